namespace QuayMeadow.Engine;

/// <summary>All glyphs in use, in one texture, row 0 at the bottom. It grows upwards, and starts anew when it is full.</summary>
internal sealed class GlyphAtlas
{
    public const int Width = 1024;
    // room for the letters of most sessions: when it grows, all texts are set anew in one frame
    private const int firstHeight = 2048, lastHeight = 8192;

    /// <summary>Drawn at half its size, a letter stays sharp wherever it lies between two pixels.</summary>
    private const int oversampling = 2;

    private readonly GlyphPainter painter = new();
    private readonly List<Strike> strikes = [];
    private readonly ShelfPacker packer = new(Width);
    private GlyphPicture white = null!;
    private int dirtyFrom = int.MaxValue, dirtyTo;

    public GlyphAtlas() => Clear();

    /// <summary>How much of each pixel a glyph covers, row by row. Another array after the atlas has grown.</summary>
    public byte[] Pixels { get; private set; } = new byte[Width * firstHeight];
    public int Height => Pixels.Length / Width;

    /// <summary>Counts up when texture coordinates given before are no longer true.</summary>
    public int Version { get; private set; }

    /// <summary>Screen pixels for one canvas unit. Another value discards all glyphs.</summary>
    public float Scale
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Clear();
        }
    } = 1;

    /// <summary>Pixels of the atlas for one canvas unit.</summary>
    public float Density => Scale * oversampling;

    /// <summary>A white spot, so that plain areas can be drawn between texts without another texture.</summary>
    public RectF WhiteUv => Uv(white with { X = white.X + 2, Y = white.Y + 2, Width = 1, Height = 1 });

    public RectF Uv(GlyphPicture it) => new((float)it.X / Width, (float)it.Y / Height, (float)it.Width / Width, (float)it.Height / Height);

    /// <summary>The rows that have changed since the last call: all that the graphics card needs anew.</summary>
    public bool TakeChange(out int firstRow, out int rows)
    {
        firstRow = dirtyFrom;
        rows = dirtyTo - dirtyFrom;
        dirtyFrom = int.MaxValue;
        dirtyTo = 0;
        return rows > 0;
    }

    /// <summary>The glyphs of a font in a size, to be asked for single ones. Sizes are in pixels of the atlas.</summary>
    /// <param name="rim">how far they are grown beyond the letter's shape</param>
    public Strike Find(FontFace face, float size, float rim, bool slanted)
    {
        foreach (var known in strikes)
            if (known.Is(face, size, rim, slanted)) return known;
        var strike = new Strike(face, size, rim, slanted);
        strikes.Add(strike);
        return strike;
    }

    /// <summary>The picture of a glyph, drawn on first use.</summary>
    public GlyphPicture Find(Strike strike, int glyph)
    {
        if (strike.Pictures.TryGetValue(glyph, out var picture)) return picture;
        painter.Draw(strike, glyph);
        return strike.Pictures[glyph] = Add(painter.Coverage, painter.Width, painter.Height, painter.Left, painter.Bottom);
    }

    private GlyphPicture Add(ReadOnlySpan<byte> coverage, int width, int height, int left, int bottom)
    {
        if (width > Width || height > lastHeight / 2) return new GlyphPicture(0, 0, 0, 0, 0, 0);
        int x, y;
        while (!packer.Place(width, height, Height, out x, out y))
            if (Height < lastHeight) Grow();
            else Clear();
        for (int row = 0; row < height; row++) coverage.Slice(row * width, width).CopyTo(Pixels.AsSpan((y + row) * Width + x));
        dirtyFrom = Math.Min(dirtyFrom, y);
        dirtyTo = Math.Max(dirtyTo, y + height);
        return new GlyphPicture(x, y, width, height, left, bottom);
    }

    private void Grow()
    {
        dirtyFrom = 0;
        dirtyTo = Height;
        var larger = new byte[Pixels.Length * 2];
        Pixels.CopyTo(larger, 0);
        Pixels = larger;
        Version++;
    }

    public void Clear()
    {
        strikes.Clear();
        packer.Clear();
        // between the new letters nothing of the old ones must shine through
        Array.Clear(Pixels);
        dirtyFrom = 0;
        dirtyTo = Height;
        // with an empty rim, like every glyph: else it shines through at the corner of its neighbour
        white = Add([0, 0, 0, 0, 0, 0, 255, 255, 255, 0, 0, 255, 255, 255, 0, 0, 255, 255, 255, 0, 0, 0, 0, 0, 0], 5, 5, 0, 0);
        Version++;
    }
}
