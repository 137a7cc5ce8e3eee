using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>One rectangle of a text, in canvas units.</summary>
/// <param name="Ink">0 for the text's own colour, else the number of a colour from a tag</param>
internal readonly record struct TextQuad(RectF Area, RectF Uv, int Ink);

/// <summary>A text as quads from the glyph atlas. Kept between frames; asked again with the same words it does nothing.</summary>
internal sealed class TextLayout(Typesetter typesetter)
{
    private readonly ReusableList<TextQuad> outlines = new(), letters = new();
    private readonly ReusableList<Colour> tagColours = new();
    private string text = "";
    private TextStyle style;
    private RectF box;
    private float limit, scale = 1;
    private int version = -1;

    /// <summary>To be drawn first, in the outline's colour.</summary>
    public ReadOnlySpan<TextQuad> Outlines => outlines.Span;
    public ReadOnlySpan<TextQuad> Letters => letters.Span;
    public ReadOnlySpan<Colour> TagColours => tagColours.Span;

    /// <summary>Where the next letter would stand on its baseline: the place of a text cursor.</summary>
    public Vector2 End { get; private set; }

    /// <param name="newBox">in the space in which the quads are wanted; its lower left corner may lie anywhere</param>
    /// <param name="newLimit">the largest part of its size for a text that shrinks where it finds too little room; 0 for one that doesn't</param>
    public void Set(string newText, in TextStyle newStyle, RectF newBox, float newLimit = 0)
    {
        if (version == typesetter.Atlas.Version && newBox == box && newLimit == limit && newText == text && newStyle == style) return;
        // a number that counts keeps its size when it loses a digit
        bool counts = newLimit == limit && newBox == box && newStyle == style && IsSameButForNumbers(newText, text);
        (text, style, box, limit) = (newText, newStyle, newBox, newLimit);
        var (paragraph, size) = (typesetter.Paragraph, new Vector2(box.Width, box.Height));
        if (limit > 0) scale = paragraph.SetInto(text, style, size, counts ? scale : limit);
        else paragraph.Set(text, style, size);
        tagColours.Clear();
        foreach (ref readonly var colour in paragraph.TagColours) tagColours.Add(colour);
        // an atlas that grows or starts anew in the middle of a text has room for it the next time
        for (int attempt = 0; attempt < 3; attempt++)
        {
            version = typesetter.Atlas.Version;
            Place(paragraph, typesetter.Atlas);
            if (version == typesetter.Atlas.Version) return;
        }
    }

    private void Place(Paragraph paragraph, GlyphAtlas atlas)
    {
        outlines.Clear();
        letters.Clear();
        float top = box.Y + box.Height * style.Align.Y + paragraph.Size.Y * (1 - style.Align.Y);
        foreach (var line in paragraph.Lines)
        {
            float pen = box.X + (box.Width - line.Width) * style.Align.X;
            float baseline = MathF.Round((top - line.Drop) * atlas.Scale) / atlas.Scale;
            for (int i = line.First; i < line.End; i++)
            {
                ref readonly var letter = ref paragraph.Letters[i];
                if (!letter.Form.Blank && (!letter.Soft || i == line.End - 1 && line.End < paragraph.Letters.Length))
                {
                    Add(letters, atlas, letter, 0, pen, baseline);
                    if (style.OutlineWidth > 0) Add(outlines, atlas, letter, style.OutlineWidth * scale, pen, baseline);
                }
                pen += letter.Advance;
            }
            End = new Vector2(pen, baseline);
        }
    }

    private static bool IsSameButForNumbers(ReadOnlySpan<char> one, ReadOnlySpan<char> other)
    {
        const string numbers = "0123456789,.";
        while (true)
        {
            one = one.TrimStart(numbers);
            other = other.TrimStart(numbers);
            if (one.IsEmpty || other.IsEmpty) return one.IsEmpty && other.IsEmpty;
            if (one[0] != other[0]) return false;
            one = one[1..];
            other = other[1..];
        }
    }

    private static void Add(ReusableList<TextQuad> quads, GlyphAtlas atlas, in Letter letter, float outline, float pen, float baseline)
    {
        float density = atlas.Density;
        var strike = atlas.Find(letter.Form.Face, letter.Size * density, (letter.Thicken + outline) * density, letter.Slanted);
        var picture = atlas.Find(strike, letter.Form.Glyph);
        var area = new RectF(pen + picture.Left / density, baseline + picture.Bottom / density, picture.Width / density, picture.Height / density);
        quads.Add(new TextQuad(area, atlas.Uv(picture), letter.Ink));
    }
}
