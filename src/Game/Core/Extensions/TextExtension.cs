namespace QuayMeadow.Game;

/// <summary>Shortcuts on texts.</summary>
public static class TextExtension
{
    private const string Ellipsis = "...";

    /// <summary>Shows a text that may be too long for its place, with dots for what is cut off.</summary>
    public static void SetTextWithEllipsis(this Label label, string value)
    {
        int visible = label.VisibleCharacters(value);
        if (visible < value.Length)
        {
            int end = Math.Max(0, visible - Ellipsis.Length);
            // no half of an emoji
            if (end > 0 && char.IsHighSurrogate(value[end - 1])) end--;
            value = value[..end] + Ellipsis;
        }
        label.Text = value;
    }
}
