/*
 * Turns a table of sizes, weights and colours into TextLook objects and hands each to TextLook.Add
 * under the name that layouts use.
 */
namespace QuayMeadow.Game;

/// <summary>The text styles of the house, as layouts name them.</summary>
public static class HouseTexts
{
    /// <summary>
    /// Ink is the fill of some styles and the outline of others, such as "tab" and "count", so
    /// changing it alters both.
    /// </summary>
    private static readonly Colour Ink = Of("#6b4423"), Bark = Of("#4a2c14");

    public static void Register()
    {
        Add("title", 52, FontWeight.Black, Colour.White, Of("#1f7d71"), 4);
        Add("heading", 40, FontWeight.Black, Ink);
        Add("button", 40, FontWeight.Black, Colour.White, Of("#3f7f1c"), 3.5f);
        Add("button_blue", 40, FontWeight.Black, Colour.White, Of("#1f6fa0"), 3.5f);
        Add("button_orange", 40, FontWeight.Black, Colour.White, Of("#a8611f"), 3.5f);
        Add("button_red", 40, FontWeight.Black, Colour.White, Of("#a3291d"), 3.5f);
        Add("tab", 32, FontWeight.Black, Colour.White, Ink, 3);
        Add("body", 31, FontWeight.Medium, Ink);
        Add("small", 26, FontWeight.Medium, Ink);
        Add("count", 32, FontWeight.Black, Colour.White, Ink, 3.5f);
        // Reverses "count" at the same size: dark letters with a light edge.
        Add("held", 32, FontWeight.Black, Ink, Of("#fff6e0"), 4);
        Add("counter", 34, FontWeight.Black, Colour.White);
        Add("level", 50, FontWeight.Black, Colour.White);
        Add("reward", 50, FontWeight.Black, Colour.White, Ink, 5);
        Add("tip", 32, FontWeight.Bold, Colour.White, Bark, 3);
    }

    /// <summary>
    /// Without an outline the style gets width 0 and Colour.Clear, as "body" does; a width passed
    /// without a colour would also be drawn clear.
    /// </summary>
    private static void Add(string name, float size, FontWeight weight, Colour colour, Colour? outline = null, float width = 0) =>
        TextLook.Add(name, new TextLook(new TextStyle { Size = size, Weight = weight, OutlineWidth = width }, colour, outline ?? Colour.Clear));

    /// <summary>
    /// Throws on text that does not parse, so a mistyped colour in Register stops it there and the
    /// styles below are not added.
    /// </summary>
    private static Colour Of(string text) => Colour.TryParse(text, out var colour) ? colour : throw new ArgumentException(text);
}
