namespace QuayMeadow.Engine;

/// <summary>The machine's fonts, opened one after the other until one has the character.</summary>
/// <param name="folders">Where they lie.</param>
/// <param name="language">The same character is written differently in China, Japan and Korea: fonts of this language come first.</param>
internal sealed class SystemFonts(IEnumerable<string> folders, string language)
{
    // what the machines' own ones are called, and how those in a collection for all these languages end
    private static readonly Dictionary<string, (string Family, string[] Files)> ofLanguage = new()
    {
        ["ja"] = (" JP", ["YuGothB", "meiryob", "ヒラギノ角ゴシック W6", "NotoSansJP", "NotoSansCJKjp"]),
        ["ko"] = (" KR", ["malgunbd", "AppleSDGothicNeo", "NanumGothicBold", "NotoSansKR", "NotoSansCJKkr"]),
        ["zh"] = (" SC", ["msyhbd", "PingFang", "NotoSansSC", "NotoSansCJKsc"]),
        ["zh_TW"] = (" TC", ["msjhbd", "PingFang", "NotoSansTC", "NotoSansCJKtc"]),
        ["zh_HK"] = (" HK", ["msjhbd", "PingFang", "NotoSansHK", "NotoSansCJKhk"]),
    };

    // plain wide ranging ones: they look best beside the game's own font, and one of them mostly ends the search
    private static readonly string[] favourites =
    [
        "msyhbd", "msyh", "malgunbd", "NotoSansCJK-Bold", "NotoSansCJK", "SourceHanSans", "PingFang", "Hiragino Sans GB", "STHeiti Medium",
        "AppleSDGothicNeo", "wqy-microhei", "wqy-zenhei", "DroidSansFallbackFull", "DejaVuSans-Bold",
    ];

    private readonly (string Family, string[] Files) own = ofLanguage.GetValueOrDefault(language, ("", []));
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
            if (FontFace.Open(files.Current, own.Family) is not { } face) continue;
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

    private int Rank(string file)
    {
        string name = Path.GetFileName(file);
        return own.Files.Concat(favourites).TakeWhile(it => !name.StartsWith(it, StringComparison.OrdinalIgnoreCase)).Count();
    }
}
