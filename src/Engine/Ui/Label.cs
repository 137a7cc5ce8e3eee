using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>How texts of one kind look; layouts name it as style="…".</summary>
public sealed record TextLook(TextStyle Style, Colour Colour, Colour Outline)
{
    private static readonly Dictionary<string, TextLook> named = [];

    public static readonly TextLook Normal = new(new TextStyle(), Colour.White, Colour.Black);

    public static IEnumerable<string> Names => named.Keys;
    public static void Add(string name, TextLook look) => named[name] = look;
    public static TextLook? Find(string name) => named.GetValueOrDefault(name);
}

/// <summary>A text in a UI rectangle.</summary>
public sealed class Label : Graphic
{
    private TextLayout? layout;
    private EvenLabels? row;
    private TextStyle style = TextLook.Normal.Style;

    /// <summary>Finds the text of a key in the player's language.</summary>
    public static Func<string, string> Localise { get; set; } = static key => key;

    /// <summary>Of the texts, such as "ja" or "zh_TW": its own fonts come first.</summary>
    public static string Language { get => Typesetter.Language; set => Typesetter.Language = value; }

    /// <summary>What all labels share.</summary>
    internal static Typesetter Typesetter => GlyphTexture.Typesetter;

    public string Text
    {
        get;
        set
        {
            value ??= "";
            if (field == value) return;
            field = value;
            Node?.Rect?.ContentChanged();
        }
    } = "";

    /// <summary>The key of a localised text, which is shown from then on.</summary>
    public string? Key
    {
        get;
        set { field = value; if (value != null) Text = Localise(value); }
    }

    /// <summary>Name of a look of the house; what else a layout says changes a part of it.</summary>
    [InLayout("style")]
    public string? Look
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            if (TextLook.Find(value) is { } look) (Style, Colour, Outline) = (look.Style, look.Colour, look.Outline);
            else Log.Error($"There is no text style {value}", this);
        }
    }

    public TextStyle Style
    {
        get => style;
        set
        {
            if (style == value) return;
            style = value;
            Node?.Rect?.ContentChanged();
        }
    }

    public Colour Outline { get; set; } = Colour.Black;
    public float Font { get => style.Size; set => Style = style with { Size = value }; }
    public FontWeight Weight { get => style.Weight; set => Style = style with { Weight = value }; }
    public float OutlineWidth { get => style.OutlineWidth; set => Style = style with { OutlineWidth = value }; }
    public Vector2 Align { get => style.Align; set => Style = style with { Align = value }; }
    public bool Wrap { get => style.Wrap; set => Style = style with { Wrap = value }; }
    public bool Cut { get => style.Cut; set => Style = style with { Cut = value }; }
    public float LineSpacing { get => style.LineSpacing; set => Style = style with { LineSpacing = value }; }
    /// <summary>Off for the words of players: their tags are shown, not obeyed.</summary>
    public bool Rich { get => style.Rich; set => Style = style with { Rich = value }; }

    /// <summary>Off where the letters must keep their size. Texts that are cut, or whose box follows them, do so anyway.</summary>
    public bool Shrinks { get; set; } = true;

    /// <summary>The words of a row, such as those of tabs, have one size: that of the smallest.</summary>
    public bool Even { get; set; }

    public float PreferredWidth => Typesetter.PreferredWidth(Text, style);
    public float PreferredHeight => Typesetter.PreferredHeight(Text, style, Node.Rect!.SizeNow.X);

    /// <summary>How much of a text there is room for.</summary>
    public int VisibleCharacters(string text) => Typesetter.VisibleCharacters(text, style, Node.Rect!.Size);

    /// <summary>The height that another text would need in this style.</summary>
    public float HeightOf(string text, float width) => Typesetter.PreferredHeight(text, style, width);

    public override string Shows => Text;

    internal override Vector2? Preferred(float width) => new(Math.Min(width, PreferredWidth), Typesetter.PreferredHeight(Text, style, width));

    internal override void Draw(Painter painter)
    {
        var area = Node.Rect!.AreaNow;
        if (Text.Length == 0 || !style.Cut && style.Align == default && !area.Around(painter.World).Overlaps(painter.View)) return;
        layout ??= new TextLayout(Typesetter);
        layout.Set(Text, style, area, !MayShrink ? 0 : Even ? (row ??= EvenLabels.Around(this)).Scale : 1);
        SnapToPixels(painter);
        var texture = GlyphTexture.Current;
        if (layout.Outlines.Length > 0)
        {
            uint outline = painter.Pack(Outline.WithAlpha(Outline.A * Colour.A));
            Draw(painter, texture, layout.Outlines, outline, outline);
        }
        Draw(painter, texture, layout.Letters, painter.Pack(Colour), 0);
    }

    private bool MayShrink => Shrinks && !style.Cut && Node.Rect!.Fit == Fit.None;

    private void Draw(Painter painter, Texture texture, ReadOnlySpan<TextQuad> quads, uint plain, uint all)
    {
        int ink = 0;
        uint colour = plain;
        foreach (ref readonly var quad in quads)
        {
            if (all == 0 && quad.Ink != ink)
            {
                ink = quad.Ink;
                var tag = ink == 0 ? Colour : layout!.TagColours[ink - 1];
                colour = ink == 0 ? plain : painter.Pack(tag.WithAlpha(tag.A * Colour.A));
            }
            painter.Quad(texture, quad.Area, quad.Uv, colour);
        }
    }

    /// <summary>Letters are sharp and evenly spaced only when the text starts on a whole pixel.</summary>
    private static void SnapToPixels(Painter painter)
    {
        ref var world = ref painter.World;
        if (world.M12 != 0) return;
        float pixel = painter.PixelsPerUnit;
        var origin = new Vector2(world.M31, world.M32) - painter.Corner;
        origin = new Vector2(MathF.Round(origin.X * pixel), MathF.Round(origin.Y * pixel)) / pixel + painter.Corner;
        world.M31 = origin.X;
        world.M32 = origin.Y;
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (Label)source;
        Text = from.Text;
        Style = from.Style;
        Outline = from.Outline;
        Shrinks = from.Shrinks;
        Even = from.Even;
    }
}
