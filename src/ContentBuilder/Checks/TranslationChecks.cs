namespace QuayMeadow.ContentBuilder;

/// <summary>Names the texts that a language still lacks. The game has them in English, so they end no build.</summary>
internal static class TranslationChecks
{
    /// <summary>A language that has only just begun lacks thousands.</summary>
    private const int Named = 20;

    /// <param name="texts">the files of content/texts</param>
    public static Step Step(Source[] texts) => new("translations", texts, output =>
    {
        // whoever reads the texts of a like language lacks none
        var languages = Languages.All.Where(it => Languages.InsteadOf(it) == "en" && texts.Any(file => file.IsIn($"texts/{it}")))
            .ToDictionary(static it => it, it => FilesOf(it).SelectMany(TranslationList.TextsOf).Select(static text => text.Key).ToHashSet());
        var missing = (from file in FilesOf("en")
                       from text in TranslationList.TextsOf(file)
                       let lacking = languages.Where(it => !it.Value.Contains(text.Key)).Select(static it => it.Key).ToList()
                       where lacking.Count > 0
                       select (file.Label, text.Line, Message: $"{text.Key} is missing in {string.Join(", ", lacking)}")).ToList();
        foreach (var (label, line, message) in missing.Take(Named)) output.Problems.Warn(label, line, message);
        if (missing.Count > Named) output.Problems.Warn("content/texts", 0, $"{missing.Count - Named} more texts are missing; --texts LANGUAGE lists them");

        IEnumerable<Source> FilesOf(string language) => texts.Where(it => it.IsIn($"texts/{language}"));
    });
}
