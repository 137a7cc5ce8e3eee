using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>The columns of a row that is there in every language.</summary>
internal static class Languages
{
    public static readonly HashSet<string> All = [.. Translated.Languages];

    public static void Set(ITranslated row, string language, string text) => row.GetType().GetProperty(language)!.SetValue(row, text);

    /// <summary>Gives a row the texts of another one.</summary>
    public static void Copy(ITranslated from, ITranslated to)
    {
        foreach (string language in All) Set(to, language, from.In(language));
    }

    /// <summary>The game shows a key where a text is missing, so what is not translated yet is that of another language.</summary>
    public static void FillIn(ITranslated row)
    {
        foreach (string language in All.Where(language => row.In(language) == ""))
            Set(row, language, row.In(InsteadOf(language)) is { Length: > 0 } text ? text : row.en);
    }

    /// <summary>Whose texts a language has where it lacks its own: Hong Kong reads what is written for Taiwan.</summary>
    public static string InsteadOf(string language) => language == nameof(ITranslated.zh_HK) ? nameof(ITranslated.zh_TW) : nameof(ITranslated.en);
}
