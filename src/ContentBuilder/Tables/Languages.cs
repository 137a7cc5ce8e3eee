using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>The columns of a row that is there in every language.</summary>
internal static class Languages
{
    public static readonly HashSet<string> All = [.. typeof(ITranslated).GetProperties().Select(language => language.Name)];

    public static void Set(ITranslated row, string language, string text) => row.GetType().GetProperty(language)!.SetValue(row, text);

    /// <summary>The game shows a key where a text is missing, so what is not translated yet is English.</summary>
    public static void FillIn(ITranslated row)
    {
        foreach (var language in All.Where(language => row.In(language) == ""))
            Set(row, language, row.en);
    }
}
