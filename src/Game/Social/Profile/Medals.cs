namespace QuayMeadow.Game;

/// <summary>What the player can show on their card.</summary>
public static class Medals
{
    private static readonly SeenIds seen = new("medal");

    extension(PlayerDataManager me)
    {
        /// <summary>Places for medals that are open at the player's level.</summary>
        public int MedalPlaces => RoleLevelConfig.GetRow(me.Player?.Level ?? 0)?.show_medal_count ?? 0;

        /// <summary>The achievements that a card shows.</summary>
        public List<AchievementConfig> acountList => [.. AchievementConfig.config.Values.Where(static it => it.info_show == 1).OrderBy(static it => it.order)];
    }

    public static bool IsEarned(MedalConfig medal) => medal.IsEarned(PlayerDataManager.Instance.Player?.Level ?? 0, BagDataManager.Instance.GetItemCountById);

    public static bool IsWorn(MedalConfig medal) => PlayerDataManager.Instance.GetMedalIndex(medal.id) >= 0;

    /// <summary>The player has it, and has not looked at it yet.</summary>
    public static bool IsNew(MedalConfig medal) => IsEarned(medal) && !IsWorn(medal) && !seen.Contains(medal.id);

    /// <summary>How far the player is on the way to a medal. Those that no achievement gives come with the adventure.</summary>
    public static string HowToEarn(MedalConfig medal)
    {
        var way = (
            from achievement in AchievementConfig.config.Values
            from stage in achievement.stage
            where AchievementStageConfig.GetRow(stage.reward_id)!.reward.Exists(it => it.ids == medal.id)
            select (achievement, stage.num)).FirstOrDefault();
        if (way.achievement == null) return UtilsFunc.I18n("avatar.tips.adventure", AdventureLevelOf(medal.id));
        int progress = AchievementDataManager.Instance.GetAchievementInfo(way.achievement.id)?.Progress ?? 0;
        return progress >= way.num ? UtilsFunc.I18n("medal.waits") : $"{UtilsFunc.I18n(way.achievement.show_desc)}: {progress}/{way.num}";
    }

    private static int AdventureLevelOf(int medal) => AdventureLevelConfig.config.Values
        .FirstOrDefault(it => it.rewards.Exists(gift => AdventureRewardConfig.GetRow(gift.id)?.item_id.Contains(medal) == true))?.lvel ?? 1;

    public static void Look(int id)
    {
        seen.Add(id);
        PlayerDataManager.Instance.MedalListSort();
    }
}
