/*
 * Checks the game's own content folder instead of made-up rows. One test runs the text and table
 * builders over it and expects no mistakes, one holds translations against patterns of wrong
 * punctuation, and one looks for pictures that tables name but nothing supplies. They all find the
 * folder through Content and read it from disk.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

public sealed class TableContentTests
{
    [Fact]
    public void The_games_own_tables_and_texts_are_in_order()
    {
        var mistakes = new List<string>();
        void Tell(string file, int line, string mistake) => mistakes.Add($"{file}:{line}: {mistake}");
        Dictionary<string, byte[]> Read(string folder) => Directory.GetFiles(Path.Combine(Content, folder), "*.json", SearchOption.AllDirectories)
            .ToDictionary(path => path, File.ReadAllBytes);

        // Texts are built first because the tables are checked against them.
        var texts = TextBuilder.Build(Read("texts"), Tell);
        TableBuilder.Build(Read("tables"), texts.Texts, Tell);

        Assert.Empty(mistakes);
    }

    /// <summary>As docs/languages has them.</summary>
    /// <param name="wrong">marks and blanks of other languages</param>
    [Theory]
    [InlineData("de", """[^\u00a0]%|[«»"]""")]
    [InlineData("es", """\s%|[«»"']""")]
    [InlineData("fr", """'|[^\u00a0?!][?!;:%»](?!\w*})|«(?!\u00a0)|"|\s\.\.\.""")]
    [InlineData("it", """\s%|[«»’"]""")]
    [InlineData("pt", """\s%|[«»’"]|\s\.\.\.""")]
    [InlineData("ru", """\s%|["“”]|\s\.\.\.|\s[-–]\s""")]
    [InlineData("ja", """\u3000|[！？](?![！？「」』）\s]|$)|["“”]|(?<!…)…(?!…)|\.\.\.""")]
    [InlineData("ko", """\s…|["']""")]
    [InlineData("zh", """\p{IsCJKUnifiedIdeographs} [\d{+]|[\d}%] \p{IsCJKUnifiedIdeographs}|[,?!;"]|(?<!…)…(?!…)""")]
    [InlineData("zh_TW", """\p{IsCJKUnifiedIdeographs} [\d{+]|[\d}%] \p{IsCJKUnifiedIdeographs}|[,?!;"“”]|(?<!…)…(?!…)""")]
    public void Each_language_keeps_to_its_own_marks(string language, string wrong)
    {
        // players type as they like, and what is not translated yet is English
        var texts = TextBuilder.Read(Source.ReadAll(Content)).Texts.Values.Where(it => !it.id.StartsWith("voice.crew.hears.") && it.In(language) != it.en);
        Assert.All(texts, it => Assert.DoesNotMatch(wrong, it.In(language)));
    }

    /// <summary>Whoever adds a row draws what it shows.</summary>
    [Fact]
    public void All_that_tables_show_is_drawn()
    {
        var sources = Source.ReadAll(Content);
        var drawn = sources.Where(BundlePlan.IsDrawing).Select(it => $"{BundlePlan.BundleOf(it)}/{it.Name}")
            .Concat(AssetFile.ReadAll(sources, new Problems()).Select(it => it.Path)).ToHashSet();

        // The row type is found by the table's name, so Item leads to ItemConfig. An asset is a
        // bundle and a name, and lists of another length are skipped. The bundle is compared in
        // lower case, the name exactly as written.
        var missing = from source in sources.Where(it => it.IsIn("tables"))
            let type = typeof(ItemConfig).Assembly.GetType($"QuayMeadow.Shared.{source.Name}Config")!
            from row in new TableSource(type, new JsonFile(source.Label, File.ReadAllBytes(source.File), (_, _, _) => { })).Rows.Values
            from column in TableSource.ColumnsOf(type).Where(it => it.IsDefined(typeof(AssetAttribute), false))
            from asset in Assets(column.GetValue(row.Row)!)
            where asset.Count == 2 && !drawn.Contains($"{asset[0].ToLowerInvariant()}/{asset[1]}")
            select $"{source.Label}:{row.Line}: {column.Name} shows {string.Join('/', asset)}";

        Assert.Empty(missing);
    }

    internal static string Content
    {
        get
        {
            // Climbs from the folder of the test binaries to the one that holds QuayMeadow.slnx.
            // Outside the repository Parent ends up null and the loop throws.
            var root = new DirectoryInfo(AppContext.BaseDirectory);
            while (!File.Exists(Path.Combine(root.FullName, "QuayMeadow.slnx"))) root = root.Parent!;
            return Path.Combine(root.FullName, "content");
        }
    }

    /// <summary>
    /// A column holds one asset as a list of strings or several as a list of such lists. Other
    /// types, and null, give none.
    /// </summary>
    private static IEnumerable<IList<string>> Assets(object value) => value switch
    {
        List<string> one => [one],
        List<PBstringArray> several => several.Select(it => (IList<string>)it.Items),
        _ => [],
    };
}
