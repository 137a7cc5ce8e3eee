using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds the keys that layouts and the game's code name and that no language has: players would read the bare key.</summary>
internal sealed partial class TextKeyChecks(IReadOnlySet<string> keys, Problems problems)
{
    // "ui" of "ui.ok": what begins so and has dots is a key, wherever it stands
    private readonly HashSet<string> areas = [.. keys.Where(it => it.Contains('.')).Select(AreaOf)];

    /// <param name="texts">the files of content/texts</param>
    /// <param name="files">layouts and models</param>
    /// <param name="code">the game's</param>
    public static Step Step(Source[] texts, AssetFile[] files, Source[] code) => new("text keys", [.. texts, .. files.Select(it => it.Source), .. code], output =>
    {
        var checks = new TextKeyChecks(TextBuilder.Read(texts).Keys, output.Problems);
        foreach (var file in files) checks.CheckLayout(file);
        foreach (var source in code) checks.CheckCode(source);
    });

    private void CheckLayout(AssetFile file)
    {
        foreach (var attribute in file.Root.DescendantsAndSelf().Attributes())
            if ((attribute.Name.LocalName.Split('.')[^1] == "key" && attribute.Value.Any(char.IsAsciiLetter)) || LooksLikeKey(attribute.Value))
                Check(attribute.Value, file.Source, ((IXmlLineInfo)attribute).LineNumber);
    }

    private void CheckCode(Source source)
    {
        int line = 0;
        foreach (string text in File.ReadLines(source.File))
        {
            line++;
            if (!text.Contains('"') || text.AsSpan().TrimStart().StartsWith("//")) continue;
            foreach (Match match in Literal().Matches(text))
                if (match.Groups["call"].Success || LooksLikeKey(match.Groups["text"].Value)) Check(match.Groups["text"].Value, source, line);
        }
    }

    private void Check(string key, Source source, int line)
    {
        if (!keys.Contains(key)) problems.Add(source.Label, line, $"there is no text {key}");
    }

    private bool LooksLikeKey(string text) => Key().IsMatch(text) && areas.Contains(AreaOf(text));

    private static string AreaOf(string key) => key[..key.IndexOf('.')];

    /// <summary>A text in quotes, alone or as what I18n is asked for. What is put together from parts is not looked at.</summary>
    [GeneratedRegex("""(?<call>I18n(Login)?\()?(?<!\$)"(?<text>[^"\\]*)["\\]""")]
    private static partial Regex Literal();

    [GeneratedRegex(@"^[a-z][a-z0-9]*(\.[A-Za-z0-9_]+)+$")]
    private static partial Regex Key();
}
