using System.Globalization;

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
            int end = 0;
            // no half of an emoji
            while (end + StringInfo.GetNextTextElementLength(value, end) is var next && next <= visible - Ellipsis.Length) end = next;
            value = value[..end] + Ellipsis;
        }
        label.Text = value;
    }
}
