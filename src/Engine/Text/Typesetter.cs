using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Measures texts, and keeps what all of them share. For the main thread.</summary>
internal sealed class Typesetter(Fonts fonts)
{
    private const int remembered = 2000;

    private readonly Dictionary<string, Extent> extents = [];

    private sealed record Extent(TextStyle Style, Vector2 Box, Vector2 Size, int VisibleCharacters);

    /// <summary>Sets a word for nobody: on another thread while the window opens, it saves the first real text 10 ms.</summary>
    public static void WarmUp() => new TextLayout(new Typesetter(new Fonts([]))).Set("ready", new TextStyle { OutlineWidth = 1 }, default);

    /// <summary>Of the texts. With another one all letters are drawn anew.</summary>
    public string Language
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            fonts.Speak(value);
            extents.Clear();
            Atlas.Clear();
        }
    } = "";

    public GlyphAtlas Atlas { get; } = new();
    public Paragraph Paragraph { get; } = new(fonts);

    public float PreferredWidth(string text, in TextStyle style) => Measure(text, style, new Vector2(float.MaxValue)).Size.X;

    public float PreferredHeight(string text, in TextStyle style, float width) => Measure(text, style, new Vector2(width, float.MaxValue)).Size.Y;

    /// <summary>How many characters the box shows, counted with the tags: all of them, or those up to the end of the last line that fits.</summary>
    public int VisibleCharacters(string text, in TextStyle style, Vector2 box) => Measure(text, style with { Wrap = true, Cut = true }, box).VisibleCharacters;

    private Extent Measure(string text, in TextStyle style, Vector2 box)
    {
        if (extents.TryGetValue(text, out var known) && known.Box == box && known.Style == style) return known;
        Paragraph.Set(text, style, box);
        var last = Paragraph.Lines[^1];
        bool all = last.End == Paragraph.Letters.Length;
        if (extents.Count == remembered) extents.Clear();
        return extents[text] = new Extent(style, box, Paragraph.Size, all ? text.Length : Paragraph.Letters[last.End - 1].Next);
    }
}
