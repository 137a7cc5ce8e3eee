/*
 * Writes a listing for translators: each English text with its key, its context and its
 * translations, in the order of the English files. The constructor reads the sources once and
 * builds one dictionary by key for each language. Write then goes through the English files again,
 * for their line numbers and comments, and looks up the rest in those dictionaries.
 */
using System.Text.Encodings.Web;
using System.Text.Json;

namespace QuayMeadow.ContentBuilder;

/// <summary>All texts beside their translation into one language, for whoever writes it.</summary>
internal sealed class TranslationList
{
    private static readonly JsonSerializerOptions asWritten = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    private readonly Source[] sources;
    private readonly TextPlaces places;
    private readonly Dictionary<string, string> english;
    private readonly string[] languages;
    private readonly Dictionary<string, string>[] translations;

    /// <param name="content">The content folder.</param>
    /// <param name="language">One of <see cref="Languages"/>.</param>
    public TranslationList(string content, string language)
    {
        sources = Source.ReadAll(content);
        places = new TextPlaces(sources, Source.ReadAll(Path.Combine(content, "..", "src"), "src", "*.cs"));
        english = TextsOf("en");
        // The language asked for comes last, and Write counts on that. English drops out, for it
        // has a line of its own in each entry.
        languages = [.. new[] { Languages.InsteadOf(language), language }.Where(static it => it != "en")];
        translations = [.. languages.Select(TextsOf)];
    }

    public void Write(TextWriter to)
    {
        foreach (var file in FilesOf("en"))
        {
            var texts = TextsOf(file);
            // The last dictionary decides, so a text that only the language before it has still
            // counts as missing. Without any translation [^1] would throw, hence the zero.
            int missing = translations.Length == 0 ? 0 : texts.Count(it => !translations[^1].ContainsKey(it.Key));
            to.WriteLine($"=== {file.Name}.json: {texts.Count} texts, {missing} missing");
            // Counted from 1, to sort among the lines of the texts. A comment behind a text on the
            // same line is not picked up.
            var comments = File.ReadLines(file.File).Select(static (text, index) => (Line: index + 1, Text: text.Trim())).Where(static it => it.Text.StartsWith("//"));
            foreach (var (_, text) in texts.Select(it => (it.Line, Text: Describe(it.Key, it.Text))).Concat(comments).OrderBy(static it => it.Line))
                to.WriteLine(text);
            to.WriteLine();
        }
        // Both languages may hold the same stray key; it is listed once.
        foreach (string key in translations.SelectMany(static it => it.Keys).Where(key => !english.ContainsKey(key)).Distinct())
            to.WriteLine($"NOT IN ENGLISH: {key}");
    }

    private string Describe(string key, string text)
    {
        var context = places.Of(key);
        if (english.TryGetValue($"npc.name.{places.SpeakerOf(key)}", out string? speaker)) context = context.Prepend(speaker);
        string entry = $"{key}  ({string.Join(", ", context)})\n  en: {Quoted(text)}";
        for (int i = 0; i < languages.Length; i++)
            entry += $"\n  {languages[i]}: {(translations[i].TryGetValue(key, out var translation) ? Quoted(translation) : "MISSING")}";
        return entry;
    }

    private IEnumerable<Source> FilesOf(string language) => sources.Where(it => it.IsIn($"texts/{language}"));

    /// <summary>
    /// ToDictionary throws on a second equal key, so a key must be unique across all files of a
    /// language.
    /// </summary>
    private Dictionary<string, string> TextsOf(string language) => FilesOf(language).SelectMany(TextsOf).ToDictionary(static it => it.Key, static it => it.Text);

    public static List<(int Line, string Key, string Text)> TextsOf(Source file) =>
        new JsonFile(file.Label, File.ReadAllBytes(file.File), static (_, _, _) => { }).ReadTexts();

    /// <summary>
    /// JSON escapes line breaks, which keeps each text on one line of the listing.
    /// </summary>
    private static string Quoted(string text) => JsonSerializer.Serialize(text, asWritten);
}
