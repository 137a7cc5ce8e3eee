using System.Text;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>The text tables as the game reads them, and every text under its key.</summary>
internal sealed record BuiltTexts(Dictionary<string, byte[]> Files, IReadOnlyDictionary<string, i18nConfig> Texts)
{
    public IReadOnlySet<string> Keys { get; } = Texts.Keys.ToHashSet();
}

/// <summary>Brings the texts of all languages together.</summary>
internal static class TextBuilder
{
    private const string Folder = "texts";

    /// <param name="sources">
    /// Every file of content/texts under its path: a folder a language, in it a file an area. "en" has a text for each key, and the
    /// other languages translate it; login.json lists the keys that are needed before the update and the other tables are there.
    /// </param>
    /// <param name="tell">Takes file, line and mistake.</param>
    public static BuiltTexts Build(IReadOnlyDictionary<string, byte[]> sources, Action<string, int, string> tell)
    {
        var files = sources.Select(it => new JsonFile(it.Key, it.Value, tell)).ToLookup(it => Path.GetFileName(Path.GetDirectoryName(it.Path))!);
        var texts = ReadEnglish(files["en"]);
        foreach (var language in files.Where(it => it.Key is not ("en" or Folder)))
            Translate(texts, language.Key, language);
        foreach (var text in texts.Values)
            Languages.FillIn(text);

        return new(new()
        {
            ["GDS/i18n.dat"] = TableModel.Write(new i18nList { configs = [.. texts.Values] }),
            ["GDS/i18nLogin.dat"] = TableModel.Write(new i18nLoginList { configs = [.. Early(texts, files[Folder].SingleOrDefault())] }),
        }, texts);
    }

    /// <summary>For checks that look beyond the texts: whoever builds them tells what is wrong with them.</summary>
    public static BuiltTexts Read(IEnumerable<Source> sources) =>
        Build(sources.Where(static it => it.IsIn(Folder)).ToDictionary(static it => it.Label, static it => File.ReadAllBytes(it.File)), static (_, _, _) => { });

    private static OrderedDictionary<string, i18nConfig> ReadEnglish(IEnumerable<JsonFile> files)
    {
        var texts = new OrderedDictionary<string, i18nConfig>();
        foreach (var file in files)
        {
            foreach (var (line, key, text) in file.ReadTexts())
            {
                if (ArgumentsOf(text) == null)
                    file.Tell(line, $"{key} has a brace that is no {{0}}; to show a brace, write it twice");
                if (!texts.TryAdd(key, new() { id = key, en = text }))
                    file.Tell(line, $"{key} has a text in another file already");
            }
        }
        return texts;
    }

    private static void Translate(OrderedDictionary<string, i18nConfig> texts, string language, IEnumerable<JsonFile> files)
    {
        foreach (var file in files)
        {
            if (!Languages.All.Contains(language))
            {
                file.Tell(0, "the game has no such language");
                return;
            }
            foreach (var (line, key, text) in file.ReadTexts())
            {
                // English has dropped it meanwhile: the list for translators tells them
                if (!texts.TryGetValue(key, out var row)) continue;
                if (ArgumentsOf(text) is not { } arguments || arguments > ArgumentsOf(row.en))
                    file.Tell(line, $"{key} must use the same {{0}} as in English");
                else
                    Languages.Set(row, language, text);
            }
        }
    }

    private static IEnumerable<i18nLoginConfig> Early(OrderedDictionary<string, i18nConfig> texts, JsonFile? login)
    {
        foreach (var (line, json) in login?.ReadArray() ?? [])
        {
            if (!texts.TryGetValue(json.ToString(), out var text))
            {
                login!.Tell(line, $"{json} has no English text");
                continue;
            }
            var early = new i18nLoginConfig { key = text.id };
            Languages.Copy(text, early);
            yield return early;
        }
    }

    /// <summary>How many arguments the text needs; null when it cannot be filled at all.</summary>
    private static int? ArgumentsOf(string text)
    {
        try
        {
            return CompositeFormat.Parse(text).MinimumArgumentCount;
        }
        catch (FormatException)
        {
            return null;
        }
    }
}
