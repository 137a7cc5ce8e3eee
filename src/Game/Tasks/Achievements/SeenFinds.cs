using Player;

namespace QuayMeadow.Game;

/// <summary>Which events and which of their finds the player has been shown, on this device.</summary>
internal static class SeenFinds
{
    /// <summary>Whether something has been found that nobody was told of. One find is told at a time; it counts as told from now on.</summary>
    public static bool TakeNew(ActivityAchievementInfo info)
    {
        foreach (int item in FindsOf(info))
        {
            if (IsSet(KeyOf(info, item))) continue;
            Set(KeyOf(info, item));
            return true;
        }
        return false;
    }

    /// <summary>Contests are no news.</summary>
    public static bool IsNew(ActivityAchievementInfo info) =>
        info.ActId == 0 && (!IsSet(KeyOf(info)) || FindsOf(info).Any(item => !IsSet(KeyOf(info, item))));

    public static void Look(ActivityAchievementInfo info)
    {
        if (info.ActId != 0) return;
        Set(KeyOf(info));
        foreach (int item in FindsOf(info)) Set(KeyOf(info, item));
    }

    private static IEnumerable<int> FindsOf(ActivityAchievementInfo info) => ActivitySet.Of(info)?.Targets.Where(info.Has) ?? [];

    private static string KeyOf(ActivityAchievementInfo info) => $"ACHIEVEMENT_MAP_{info.MapId}";
    private static string KeyOf(ActivityAchievementInfo info, int item) =>
        info.ActId != 0 ? $"ACHIEVEMENT_ACT_{info.ActId}_ITEM_{item}" : $"{KeyOf(info)}_ITEM_{item}";

    private static bool IsSet(string key) => UtilsFunc.GetInt(key) == 1;
    private static void Set(string key) => UtilsFunc.SetInt(key, 1);
}
