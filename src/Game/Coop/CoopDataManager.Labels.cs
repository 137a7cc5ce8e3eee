using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>How a cooperative's settings are called, and the parts of its badge.</summary>
public sealed partial class CoopDataManager
{
    private static readonly int[] default_badge = Numbers(Cooperatives.DefaultBadge);

    /// <summary>In the order of the table.</summary>
    public static IReadOnlyList<CooperativeColorConfig> ColorList => [.. CooperativeColorConfig.config.Values];

    public string SetOpenType(int type) => type switch
    {
        Cooperatives.Closed => UtilsFunc.I18n("Community_word_29"),
        Cooperatives.Open => UtilsFunc.I18n("Community_word_28"),
        Cooperatives.ByRequest => UtilsFunc.I18n("Community_word_27"),
        _ => "",
    };

    /// <summary>The name of a post.</summary>
    public string SetPurviewType(int type) => type switch
    {
        1 => UtilsFunc.I18n("Community_word_38"),
        2 => UtilsFunc.I18n("Community_word_39"),
        3 => UtilsFunc.I18n("Community_word_40"),
        4 => UtilsFunc.I18n("Community_word_41"),
        _ => "",
    };

    public string SetLanguageStr(LanguageEnum type) =>
        type != LanguageEnum.none && Enum.IsDefined(type) ? UtilsFunc.I18n(string.Create(CultureInfo.InvariantCulture, $"Community_word_{117 + (int)type}")) : "";

    /// <param name="type">as the cooperative keeps it; what is no language counts as English</param>
    public string SetLanguageStr(string type) => SetLanguageStr(Enum.GetNames<LanguageEnum>().Contains(type) ? Enum.Parse<LanguageEnum>(type) : LanguageEnum.en);

    /// <summary>The six parts of the own badge, or the first that everybody has.</summary>
    public int[] GetBadgeAndFlagIDs() => GetBadgeAndFlagIDs(membership.Own?.BadgeAndFlag ?? "");

    /// <param name="badge">from others: what is missing or no number is as in the first badge</param>
    public static int[] GetBadgeAndFlagIDs(string badge)
    {
        string[] parts = badge.Split('|');
        return [.. default_badge.Select((part, i) => i < parts.Length && int.TryParse(parts[i], CultureInfo.InvariantCulture, out int id) ? id : part)];
    }

    /// <summary>Where the badge's colour stands in <see cref="ColorList"/>.</summary>
    public static int GetColorIndex(string badge)
    {
        int colour = GetBadgeAndFlagIDs(badge)[^1];
        return Math.Max(0, ColorList.ToList().FindIndex(it => it.id == colour));
    }

    /// <param name="type">1 frames, 2 emblems, 3 backgrounds, 4 and 5 the flag's</param>
    public static List<CooperativeAvatarConfig> GetBadgeOrFlagPart(int type) => [.. CooperativeAvatarConfig.config.Values.Where(it => it.type == type)];

    public bool IsUnlockByCoopAvatarConfig(CooperativeAvatarConfig part) => part.target == 0 || avatar_info?.AvatarIds?.Contains(part.id) == true;

    /// <summary>How far the cooperative is on the way to a part.</summary>
    public string UnlockCoopAvatarProgress(CooperativeAvatarConfig part) =>
        string.Create(CultureInfo.InvariantCulture, $"{avatar_info?.CooperativeAvatarProgresses.Find(it => it.AvatarId == part.id)?.Progress ?? 0}/{part.target}");

    private static int[] Numbers(string badge) => [.. badge.Split('|').Select(static it => int.Parse(it, CultureInfo.InvariantCulture))];
}
