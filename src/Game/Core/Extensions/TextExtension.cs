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

    /// <summary>Writes a text that may be long: the smaller, the less room there is.</summary>
    /// <param name="label">where</param>
    /// <param name="value">the text</param>
    /// <param name="largest">the size of its letters when there is room enough</param>
    /// <param name="smallest">what can still be read</param>
    /// <param name="height">what there is room for; 0 = the label's own</param>
    public static void SetTextToFit(this Label label, string value, float largest, float smallest, float height = 0)
    {
        if (height == 0) height = label.Node.Rect!.Height;
        label.Text = value;
        for (label.Font = largest; label.Font > smallest && label.PreferredHeight > height; label.Font--) { }
    }
}
