namespace QuayMeadow.Engine;

/// <summary>The glyph atlas as the texture that all texts share.</summary>
internal static class GlyphTexture
{
    private static Texture? current;

    public static Typesetter Typesetter { get; } = new(new Fonts(SystemFonts.Folders));

    /// <summary>A new one after the atlas has grown.</summary>
    public static Texture Current
    {
        get
        {
            var atlas = Typesetter.Atlas;
            if (current is { Destroyed: false } && current.Height == atlas.Height) return current;
            current?.Destroy();
            return current = Texture.OfLetters(GlyphAtlas.Width, atlas.Height, atlas.Pixels);
        }
    }

    /// <summary>Hands new glyphs to the graphics card, after all texts of a frame have asked for theirs.</summary>
    public static void Refresh()
    {
        if (Typesetter.Atlas.TakeChange(out int first, out int rows)) Current.ChangedRows = (first, rows);
    }
}
