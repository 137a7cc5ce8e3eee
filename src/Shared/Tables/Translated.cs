/*
 * Ties the language columns of a row to their names: Languages reads the names off the interface,
 * and In leads from a name to its column. A new language needs both a property and a case in the
 * switch; without the case, InAll gives English in its place.
 */
namespace QuayMeadow.Shared;

/// <summary>A row with one column for each language.</summary>
public interface ITranslated
{
    string en { get; }
    string de { get; }
    string es { get; }
    string fr { get; }
    string ja { get; }
    string it { get; }
    string ko { get; }
    string pt { get; }
    string ru { get; }
    string zh { get; }
    string zh_HK { get; }
    string zh_TW { get; }
}

public static class Translated
{
    /// <summary>As the columns are called.</summary>
    public static IReadOnlyList<string> Languages { get; } = [.. typeof(ITranslated).GetProperties().Select(static it => it.Name)];

    public static IEnumerable<string> InAll(this ITranslated row) => Languages.Select(row.In);

    /// <summary>
    /// Names must match exactly: "zh_TW" finds its column, "zh-TW" ends at English.
    /// </summary>
    public static string In(this ITranslated row, string language) => language switch
    {
        nameof(row.de) => row.de,
        nameof(row.es) => row.es,
        nameof(row.fr) => row.fr,
        nameof(row.ja) => row.ja,
        nameof(row.it) => row.it,
        nameof(row.ko) => row.ko,
        nameof(row.pt) => row.pt,
        nameof(row.ru) => row.ru,
        nameof(row.zh) => row.zh,
        nameof(row.zh_HK) => row.zh_HK,
        nameof(row.zh_TW) => row.zh_TW,
        _ => row.en,
    };
}
