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
    public bool Slanted, EndsLine, MayStartLine, StartsPhrase;
    /// <summary>A hyphen that is seen only where its line ends.</summary>
    public bool Soft;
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
    /// <summary>Steps between the ordinary letters of a machine's font and the game's thinnest ones.</summary>
    private const float ordinary = 0.8f;
    /// <summary>How far the last line may reach below the box, as a part of its size: there is nothing but the tails of letters.</summary>
    private const float tails = 0.2f;
    /// <summary>A text on one line is set so small before it is wrapped.</summary>
    private const float smallOnOneLine = 0.75f;

    /// <summary>How full a line has to be to end with a phrase: the first that takes no more lines.</summary>
    private static readonly float[] fullEnough = [0.5f, 0.7f, 0.85f];

    // few sizes, so that few letters are drawn anew
    private static readonly float[] scales = [1, 0.95f, 0.9f, 0.85f, 0.8f, smallOnOneLine, Smallest];

    private readonly ReusableList<Letter> letters = new();
    private readonly ReusableList<Line> lines = new();
    private readonly OpenTags tags = new();
    private bool cutsWord, isJapanese;

    public ReadOnlySpan<Letter> Letters => letters.Span;
    public ReadOnlySpan<Line> Lines => lines.Span;
    public Vector2 Size { get; private set; }
    public ReadOnlySpan<Colour> TagColours => tags.Colours;

    /// <summary>No text that finds too little room becomes smaller than this part of its size.</summary>
    public const float Smallest = 0.7f;

    /// <param name="box">lines are broken at its width, and left out below its height, where the style says so</param>
    public void Set(string text, in TextStyle style, Vector2 box)
    {
        Read(text, style);
        Break(style, style.Wrap ? box.X : float.MaxValue, style.Cut ? box.Y : float.MaxValue);
    }

    /// <summary>The same for a text that becomes smaller where the box has too little room.</summary>
    /// <param name="largest">of the scales to choose from</param>
    /// <returns>the part of its size in which it is set now</returns>
    public float SetInto(string text, in TextStyle style, Vector2 box, float largest)
    {
        Set(text, style, box);
        if (largest == 1 && Fits(style, box, 1)) return 1;
        float scale = LargestFor(style, box, largest);
        Break(style, style.Wrap ? box.X / scale : float.MaxValue, float.MaxValue);
        Scale(scale);
        return scale;
    }

    private float LargestFor(in TextStyle style, Vector2 box, float largest)
    {
        float wrapped = style.Wrap ? Try(style, box, box.X, largest) : 0;
        if (wrapped == largest) return wrapped;
        float onOneLine = Try(style, box, float.MaxValue, largest);
        return onOneLine >= smallOnOneLine ? onOneLine : Math.Max(Smallest, Math.Max(onOneLine, wrapped));
    }

    /// <returns>0 when it does not fit in any size</returns>
    private float Try(in TextStyle style, Vector2 box, float width, float largest)
    {
        foreach (float scale in scales)
        {
            if (scale > largest) continue;
            // half as large is like a box of twice the width
            Break(style, width / scale, float.MaxValue);
            if (Fits(style, box, scale)) return scale;
        }
        return 0;
    }

    private bool Fits(in TextStyle style, Vector2 box, float scale) =>
        !cutsWord && Size.X * scale <= box.X + tolerance && (lines.Count == 1 || (Size.Y - style.Size * tails) * scale <= box.Y);

    private void Scale(float scale)
    {
        Size *= scale;
        foreach (ref var letter in letters.Span)
        {
            letter.Size *= scale;
            letter.Advance *= scale;
            letter.Thicken *= scale;
        }
        foreach (ref var line in lines.Span)
        {
            line.Width *= scale;
            line.Drop *= scale;
            line.Bottom *= scale;
        }
    }

    private void Read(string text, in TextStyle style)
    {
        letters.Clear();
        tags.Clear();
        isJapanese = false;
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
            letters[^1].StartsPhrase = !LineBreaks.InPhrase(previous, character);
            isJapanese |= LineBreaks.IsKana(character);
            previous = character;
        }
    }

    private void Add(Rune character, in TextStyle style, int next)
    {
        var weight = tags.Bold && style.Weight < FontWeight.Black ? style.Weight + 1 : style.Weight;
        bool soft = character.Value == LineBreaks.SoftHyphen;
        var form = fonts.Find(soft ? new Rune('-') : character, weight);
        float size = tags.Size ?? style.Size;
        if (letters.Count > 0)
        {
            ref var before = ref letters[^1];
            if (before.Form.Face == form.Face && before.Size == size && !soft && !before.Soft) before.Advance += form.Face.Kerning(before.Form.Glyph, form.Glyph) * size;
        }
        letters.Add(new Letter
        {
            Form = form, Size = size, Advance = soft ? 0 : form.Advance * size, Soft = soft,
            Thicken = form.Face == fonts[weight] || form.Face.Bold ? 0 : Math.Max(ordinary, (int)weight) * boldStep * size,
            Slanted = tags.Italic, Ink = tags.Ink, EndsLine = character.Value == '\n', Next = next,
        });
    }

    private void Break(in TextStyle style, float width, float height)
    {
        const float never = float.PositiveInfinity;
        Break(style, width, height, never);
        if (!isJapanese || lines.Count == 1) return;
        var (fewest, end) = (lines.Count, lines[^1].End);
        foreach (float full in fullEnough)
        {
            Break(style, width, height, full);
            if (lines.Count <= fewest && lines[^1].End == end) return;
        }
        Break(style, width, height, never);
    }

    /// <param name="full">the part of the width from which on a line rather ends with a phrase than goes on</param>
    private void Break(in TextStyle style, float width, float height, float full)
    {
        lines.Clear();
        Size = default;
        cutsWord = false;
        var face = fonts[style.Weight];
        float top = 0;
        Line line;
        do
        {
            line = Fit(lines.Count == 0 ? 0 : lines[^1].End, width + tolerance, width * full);
            float size = Tallest(line) ?? tags.Size ?? style.Size;
            line.Drop = top + face.Ascent * size;
            line.Bottom = line.Drop + face.Descent * size;
            if (line.Bottom > height + tolerance && lines.Count > 0) return;
            lines.Add(line);
            Size = new Vector2(Math.Max(Size.X, line.Width), line.Bottom);
            top += (line.Bottom - top) * style.LineSpacing;
        }
        while (line.End < letters.Count || line.End > line.First && letters[^1].EndsLine);
    }

    /// <summary>The longest line from here on; a word that is wider than the box is cut.</summary>
    /// <param name="full">how wide a line is that ends with a phrase, though more would fit</param>
    private Line Fit(int first, float limit, float full)
    {
        var all = Letters;
        float pen = 0, width = 0;
        Line atGap = new(first, first, 0), atPhrase = atGap;
        for (int i = first; i < all.Length; i++)
        {
            ref readonly var letter = ref all[i];
            if (letter.MayStartLine)
            {
                float end = i > first && all[i - 1].Soft ? pen + all[i - 1].Form.Advance * all[i - 1].Size : width;
                if (end <= limit) atGap = new Line(first, i, end);
                if (letter.StartsPhrase) atPhrase = atGap;
            }
            if (i > first && !letter.Form.Blank && pen + letter.Advance > limit)
            {
                if (atPhrase.Width >= full) return atPhrase;
                if (atGap.End > first) return atGap;
                cutsWord = true;
                return new Line(first, i, width);
            }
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
