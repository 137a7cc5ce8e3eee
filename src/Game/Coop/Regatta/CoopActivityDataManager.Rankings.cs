using Player;

namespace QuayMeadow.Game;

/// <summary>How the cooperative stands among the rivals of the week, and among all of the season.</summary>
public sealed partial class CoopActivityDataManager
{
    private const int LastWeek = 4;

    private CooperativeRankGroupReward? groupReward;
    private CooperativeRankGroupScoreLogs? rpScoreLogs;
    private int[,]? groupScoreLogs;
    private CooperativeRankGlobalInfo? ranking_info, old_ranking_info;

    private readonly List<CooperativeRankGroup> groupInfos = [];

    public void RequestGetGroupRank() => Request("coop_rank_group");
    public void RequestRankingInfo() => Request("coop_rank_global");

    // ---- The group of the week

    /// <summary>The first one first.</summary>
    public List<CooperativeRankGroup> GetGroupInfos() => groupInfos;

    /// <summary>The place of the player's cooperative, from 0 on; -1 when it is not among them.</summary>
    public int GetMyGroupRankIndex() => groupInfos.FindIndex(static it => it.CooperativeId == Coop.GetMyCoopID());

    /// <summary>The points of each cooperative of the group, step by step; null when there is nothing to replay.</summary>
    public int[,]? GetGroupScoreLogs() => groupScoreLogs;

    /// <summary>What the week that has ended pays, until it has been shown.</summary>
    public CooperativeRankGroupReward? GetGroupReward() => groupReward;

    /// <summary>The division in which the reward was won.</summary>
    public int GetLastRankLevel() => groupReward?.OldLevel ?? 1;

    public void ClearGroupReward()
    {
        (groupReward, rpScoreLogs) = (null, null);
        current_week_info?.RankGroupReward = false;
        Post(EventConfig.COOP_GROUP_RANK_UPDATE);
    }

    // ---- All cooperatives

    public CooperativeRankGlobalInfo? GetNowWorldRankingInfo() => ranking_info;
    public CooperativeRankGlobalInfo? GetOldWorldRankingInfo() => old_ranking_info;
    public int GetWorldRankCoopNum() => ranking_info?.CooperativeRankGlobals.Count ?? 0;

    /// <summary>The place of a cooperative in the ranking of the week before, from 1 on; 0 when it had none.</summary>
    public int GetCoopOverRank(int coop_id) =>
        activity_date == null ? 0 : Array.IndexOf(Prefs.GetString(RankingOf(activity_date.ActivityId - 1)).Split('|'), $"#{coop_id}") + 1;

    /// <summary>What the best of the season get; null until the server has told which season it is.</summary>
    public List<CooperativeActivityConfig.sub_rank_global>? GetRankGlobals() => activity_date == null ? null : WeekOfSeason(LastWeek)?.rank_global;

    /// <summary>How high the rows of the ranking's page are: the season, the last one, a heading, and then the places.</summary>
    public static int RankingListItemSize(int index) => index switch
    {
        0 => 505,
        1 => 397,
        2 => 114,
        3 or 6 or 13 => 170,
        _ => 90,
    };

    // ---- What the server tells

    [Reply("cooperative_rank_group_score_logs", order: 1)]
    public void RpCoopGroupScoreLogs(CooperativeRankGroupScoreLogs logs) => rpScoreLogs = logs;

    [Reply("cooperative_rank_group_reward", order: 2)]
    public void RpCoopGroupRewardsInfo(CooperativeRankGroupReward reward) => groupReward = reward;

    [Reply("cooperative_rank_group_info", order: 3)]
    public void RpCoopActivityGroupRankInfo(CooperativeRankGroupInfo group)
    {
        groupInfos.Clear();
        groupInfos.AddRange(group.CooperativeRankGroups);
        groupScoreLogs = WeekReplay.Of(groupInfos, rpScoreLogs);
        Post(EventConfig.COOP_GROUP_RANK_UPDATE);
    }

    [Reply("cooperative_rank_global_info", order: 2)]
    public void RpCoopWorldRankingInfo(CooperativeRankGlobalInfo ranking)
    {
        ranking_info = ranking;
        SaveRanking(ranking);
        Post(EventConfig.COOP_WORLD_RANK_UPDATE);
    }

    [Reply("cooperative_rank_global_info_old", order: 3)]
    public void RpCoopWorldRankingOldInfo(CooperativeRankGlobalInfo ranking)
    {
        old_ranking_info = ranking;
        Post(EventConfig.COOP_WORLD_RANK_UPDATE);
    }

    private static string RankingOf(int activity) => $"new_coop_rank{activity}";

    /// <summary>While a week runs, the ranking is still that of the week before.</summary>
    private void SaveRanking(CooperativeRankGlobalInfo ranking)
    {
        if (activity_date == null) return;
        int activity = activity_date.ActivityId;
        if (activity > 1 && IsActivityPlaying()) activity--;
        Prefs.SetString(RankingOf(activity), string.Concat(ranking.CooperativeRankGlobals.Select(static it => $"#{it.CooperativeId}|")));
    }

    private CooperativeActivityConfig? WeekOfSeason(int week) =>
        CooperativeActivityConfig.config.Values.FirstOrDefault(it => it.season_id == GetCurSeasonID() && it.week_index == week);
}
