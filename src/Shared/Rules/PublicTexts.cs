namespace QuayMeadow.Shared;

/// <summary>What players write for others to read.</summary>
public static class PublicTexts
{
    /// <summary>As many letters as a sheet on a message board takes.</summary>
    public const int LongestLetter = 120;

    public static bool HasForbiddenWord(string text, IEnumerable<CooperativeFitterWordConfig> words) =>
        words.Any(row => row.word != "" && text.Contains(row.word, StringComparison.Ordinal));
}
