namespace QuayMeadow.Shared;

/// <summary>What players write for others to read.</summary>
public static class PublicTexts
{
    /// <summary>As many letters as a sheet on a message board takes.</summary>
    public const int LongestLetter = 120;

    public static bool HasForbiddenWord(string text, IEnumerable<CooperativeFitterWordConfig> words) =>
        words.Any(row => row.word != "" && text.Contains(row.word, StringComparison.Ordinal));

    /// <summary>The text with a star for each letter of such a word.</summary>
    public static string WithoutForbiddenWords(string text, IEnumerable<CooperativeFitterWordConfig> words) =>
        words.Where(static row => row.word != "").Aggregate(text, static (left, row) => left.Replace(row.word, new('*', row.word.Length), StringComparison.Ordinal));
}
