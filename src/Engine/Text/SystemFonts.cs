namespace QuayMeadow.Engine;

/// <summary>The machine's fonts, opened one after the other until one has the character.</summary>
internal sealed class SystemFonts(IEnumerable<string> folders)
{
    // plain wide ranging ones: they look best beside the game's own font, and one of them mostly ends the search
    private static readonly string[] favourites =
    [
        "msyhbd", "msyh", "malgunbd", "NotoSansCJK-Bold", "NotoSansCJK", "SourceHanSans", "PingFang", "Hiragino Sans GB", "STHeiti Medium",
        "AppleSDGothicNeo", "wqy-microhei", "wqy-zenhei", "DroidSansFallbackFull", "DejaVuSans-Bold",
    ];

    private readonly List<FontFace> open = [];
    private IEnumerator<string>? files;

    /// <summary>Where this kind of machine keeps its fonts.</summary>
    public static IEnumerable<string> Folders
    {
        get
        {
            string home = Environment.GetFolderPath(Environment.SpecialFolder.UserProfile);
            if (OperatingSystem.IsWindows())
                return
                [
                    Environment.GetFolderPath(Environment.SpecialFolder.Fonts),
                    Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "Microsoft", "Windows", "Fonts"),
                ];
            if (OperatingSystem.IsMacOS()) return ["/System/Library/Fonts", "/Library/Fonts", Path.Combine(home, "Library", "Fonts")];
            return ["/usr/share/fonts", "/usr/local/share/fonts", Path.Combine(home, ".local", "share", "fonts"), Path.Combine(home, ".fonts")];
        }
    }

    public FontFace? Find(int character)
    {
        foreach (var face in open)
            if (Has(face, character)) return face;
        files ??= InOrder().GetEnumerator();
        while (files.MoveNext())
        {
            if (FontFace.Open(files.Current) is not { } face) continue;
            open.Add(face);
            if (Has(face, character)) return face;
        }
        return null;
    }

    private static bool Has(FontFace face, int character) => face.Glyph(character) is > 0 and var glyph && !face.IsEmpty(glyph);

    private IEnumerable<string> InOrder()
    {
        var everywhere = new EnumerationOptions { RecurseSubdirectories = true, IgnoreInaccessible = true };
        var found = folders.Where(Directory.Exists).SelectMany(folder => Directory.EnumerateFiles(folder, "*", everywhere));
        return found.Where(file => Path.GetExtension(file).ToLowerInvariant() is ".ttf" or ".otf" or ".ttc" or ".otc").OrderBy(Rank);
    }

    private static int Rank(string file)
    {
        int rank = Array.FindIndex(favourites, name => Path.GetFileName(file).StartsWith(name, StringComparison.OrdinalIgnoreCase));
        return rank < 0 ? favourites.Length : rank;
    }
}
