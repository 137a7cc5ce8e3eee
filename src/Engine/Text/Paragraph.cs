using System.Numerics;
using System.Text;

namespace QuayMeadow.Engine;

/// <summary>One character as it is set.</summary>
internal struct Letter
{
    public Letterform Form;
    public float Size, Advance;
    /// <summary>What a thin font from the machine is grown by to stand beside the game's bold one.</summary>
    public float Thicken;
    /// <summary>0 is the text's own colour; the others come from tags.</summary>
    public int Ink;
    public bool Slanted, EndsLine, MayStartLine;
    /// <summary>Where the text goes on behind it.</summary>
    public int Next;
}

/// <summary>Letters from First up to End.</summary>
/// <param name="Width">without the blanks at its end</param>
internal record struct Line(int First, int End, float Width)
{
    /// <summary>From the top of the text down to the baseline, and to the line's lower edge.</summary>
    public float Drop, Bottom;
}

/// <summary>A text cut into letters and lines, in canvas units. One object serves all texts in turn.</summary>
internal sealed class Paragraph(Fonts fonts)
{
    private const float tolerance = 0.01f;
    /// <summary>What one step of <see cref="FontWeight"/> adds to the strokes, as a part of the size.</summary>
    private const float boldStep = 1 / 60f;

    private readonly ReusableList<Letter> letters = new();
    private readonly ReusableList<Line> lines = new();
    private readonly OpenTags tags = new();

    public ReadOnlySpan<Letter> Letters => letters.Span;
    public ReadOnlySpan<Line> Lines => lines.Span;
    public Vector2 Size { get; private set; }
    public ReadOnlySpan<Colour> TagColours => tags.Colours;

    /// <param name="box">lines are broken at its width, and left out below its height, where the style says so</param>
    public void Set(string text, in TextStyle style, Vector2 box)
    {
        Read(text, style);
        Size = default;
        Break(style, style.Wrap ? box.X + tolerance : float.MaxValue, style.Cut ? box.Y + tolerance : float.MaxValue);
    }

    private void Read(string text, in TextStyle style)
    {
        letters.Clear();
        tags.Clear();
        var previous = new Rune('\n');
        for (int at = 0; at < text.Length;)
        {
            if (style.Rich && Markup.ReadTag(text.AsSpan(at), out var tag) is > 0 and var length)
            {
                tags.Apply(tag);
                at += length;
                continue;
            }
            Rune.DecodeFromUtf16(text.AsSpan(at), out var character, out int used);
            at += used;
            Add(character, style, at);
            letters[^1].MayStartLine = LineBreaks.Between(previous, character);
            previous = character;
        }
    }

    private void Add(Rune character, in TextStyle style, int next)
    {
        var weight = tags.Bold && style.Weight < FontWeight.Black ? style.Weight + 1 : style.Weight;
        var form = fonts.Find(character, weight);
        float size = tags.Size ?? style.Size;
        if (letters.Count > 0)
        {
            ref var before = ref letters[^1];
            if (before.Form.Face == form.Face && before.Size == size) before.Advance += form.Face.Kerning(before.Form.Glyph, form.Glyph) * size;
        }
        letters.Add(new Letter
        {
            Form = form, Size = size, Advance = form.Advance * size, Thicken = form.Face.Bold ? 0 : (int)weight * boldStep * size,
            Slanted = tags.Italic, Ink = tags.Ink, EndsLine = character.Value == '\n', Next = next,
        });
    }

    private void Break(in TextStyle style, float width, float height)
    {
        lines.Clear();
        var face = fonts[style.Weight];
        float top = 0;
        Line line;
        do
        {
            line = Fit(lines.Count == 0 ? 0 : lines[^1].End, width);
            float size = Tallest(line) ?? tags.Size ?? style.Size;
            line.Drop = top + face.Ascent * size;
            line.Bottom = line.Drop + face.Descent * size;
            if (line.Bottom > height && lines.Count > 0) return;
            lines.Add(line);
            Size = new Vector2(Math.Max(Size.X, line.Width), line.Bottom);
            top += (line.Bottom - top) * style.LineSpacing;
        }
        while (line.End < letters.Count || line.End > line.First && letters[^1].EndsLine);
    }

    /// <summary>The longest line from here on; a word that is wider than the box is cut.</summary>
    private Line Fit(int first, float limit)
    {
        var all = Letters;
        float pen = 0, width = 0;
        var atGap = new Line(first, first, 0);
        for (int i = first; i < all.Length; i++)
        {
            ref readonly var letter = ref all[i];
            if (letter.MayStartLine) atGap = new Line(first, i, width);
            if (i > first && !letter.Form.Blank && pen + letter.Advance > limit) return atGap.End > first ? atGap : new Line(first, i, width);
            pen += letter.Advance;
            if (!letter.Form.Blank) width = pen;
            if (letter.EndsLine) return new Line(first, i + 1, width);
        }
        return new Line(first, all.Length, width);
    }

    private float? Tallest(in Line line)
    {
        float? size = null;
        foreach (ref readonly var letter in Letters[line.First..line.End]) size = Math.Max(size ?? 0, letter.Size);
        return size;
    }
}
