namespace QuayMeadow.Engine;

/// <summary>A glyph's place in the atlas, and its lower left corner seen from the pen, in pixels of the atlas.</summary>
internal sealed record GlyphPicture(int X, int Y, int Width, int Height, int Left, int Bottom);

/// <summary>The glyphs of one font in one size, as far as they are in the atlas. Sizes are in pixels of the atlas.</summary>
/// <param name="rim">how far they are grown beyond the letter's shape: outlines and artificial bold</param>
internal sealed class Strike(FontFace face, float size, float rim, bool slanted)
{
    public FontFace Face => face;
    public float Size => size;
    public float Rim => rim;
    public bool Slanted => slanted;
    public Dictionary<int, GlyphPicture> Pictures { get; } = [];

    public bool Is(FontFace otherFace, float otherSize, float otherRim, bool otherSlanted) =>
        face == otherFace && size == otherSize && rim == otherRim && slanted == otherSlanted;
}
