using Player;

namespace QuayMeadow.Game;

/// <summary>What the player has in the contest that runs, or in one that is over and has not been looked at.</summary>
public sealed partial class RankingDataManager : SessionSingleton<RankingDataManager>
{
    /// <summary>The level from which on players are told of contests.</summary>
    public const int OpenLevel = 9;

    /// <summary>Seconds until a server that still tells of a contest that is over is asked again, and between two looks at what the rivals do.</summary>
    private const float AskPause = 30, LookPause = 600;

    private readonly RequestGate gate = new();
    private RankActivityInfo? single_info;
    private float askLock, lookLock;

    /// <summary>That of <see cref="GetCurRankID"/>.</summary>
    public RankActivityConfig? Row => RankActivityConfig.GetRow(GetCurRankID());

    public bool IsRunning => single_info is { IsEnd: false };

    /// <summary>A place in the lists brings something that has not been taken.</summary>
    public bool HasRankReward => single_info is { HasGroupReward: true } or { HasGlobalReward: true };

    /// <summary>Enough points to be on the lists.</summary>
    public bool IsRanked => single_info != null && single_info.Score >= Row!.enter_group_score;

    public void RpSingleInfo(RankActivityInfo info)
    {
        lookLock = TimeManager.time + LookPause;
        var before = single_info;
        single_info = info.RankActivityId == 0 ? null : info;
        if (before != null && single_info == null) Leave(RankActivityConfig.GetRow(before.RankActivityId)!);
        EventManager.Instance.PostEvent(EventConfig.RANK_ACTIVITY_INFO_UPDATE);
    }

    /// <summary>Null while there is none.</summary>
    public RankActivityInfo? GetRankSingleInfo() => single_info;

    public int GetCurRankID() => single_info?.RankActivityId ?? 1;
    public int GetCurScore() => single_info?.Score ?? 0;

    /// <summary>What the targets measure: whatever was ever found, though some of it may be spent.</summary>
    public int GetCurPersonalGoalScore() => (Row!.show_shop != 0 ? single_info?.ShopScore : single_info?.Score) ?? 0;

    /// <summary>Bundle and asset of what is collected.</summary>
    public string[] GetPointIcon() => Row!.Icon;

    public bool IsRewardClaimed(int index) => single_info?.TargetClaimedIds?.Contains(index) == true;

    /// <summary>The first target that is reached and not taken; -1 when there is none.</summary>
    public int GetClaimableTarget()
    {
        if (single_info == null) return -1;
        var targets = Row!.target;
        for (int i = 0; i < targets.Count; i++)
            if (targets[i].target_point <= GetCurPersonalGoalScore() && !IsRewardClaimed(i)) return i;
        return -1;
    }

    public bool IsRewardCanClaim() => GetClaimableTarget() >= 0;

    /// <param name="cur_level">the target that comes next, or the last one</param>
    /// <param name="cur_point">what the player has</param>
    /// <param name="cur_max">what it takes</param>
    public void CaculateProgressByPoint(out int cur_level, out int cur_point, out int cur_max)
    {
        int point = cur_point = GetCurPersonalGoalScore();
        var targets = Row!.target;
        int next = targets.FindIndex(it => it.target_point > point);
        cur_level = next < 0 ? targets.Count - 1 : next;
        cur_max = targets[cur_level].target_point;
    }

    public void RequestGetTargetReward(int index) => NetworkManager.Instance.Request("claim_target_reward", new() { { "target_id", index } });

    /// <summary>For all boxes that the player has reached.</summary>
    /// <param name="callback">called whatever the answer is</param>
    public void RequestGetMarathonReward(Action callback) => NetworkManager.Instance.Request("claim_target_reward_marathon", null, callback, callback);

    public void RequestGetGroupReward() => NetworkManager.Instance.Request("claim_group_reward");
    public void RequestGetGlobalReward() => NetworkManager.Instance.Request("claim_global_reward");

    /// <summary>The player has seen how it ended: what is left is handed to them, and the next contest is told of.</summary>
    public void LeaveEnded()
    {
        if (single_info is { AwaitsLook: true }) NetworkManager.Instance.Request("rank_seen");
    }

    /// <summary>Somebody on the home island tells of a new contest, once.</summary>
    public void Introduce()
    {
        if (IsRunning && MapManager.Instance.CurMapId == MapIds.Home && PlayerDataManager.Instance.Player!.Level >= OpenLevel)
            StoryDataManager.Instance.TriggerStoryByID(Row!.fte_enter, one_time_only: true, 0);
    }

    /// <summary>Leads to the contest. Who has not been told of it hears that first, at home.</summary>
    public void Open()
    {
        if (StoryConfig.GetRow(Row!.fte_enter) is not { } story || StoryDataManager.Instance.IsStoryFinish(story.id)) GUIManager.Instance.ShowLayout(LayoutType.RankingView);
        else if (MapManager.Instance.CurMapId != MapIds.Home) TaskDataManager.Instance.GotoMapID(MapIds.Home);
        else Introduce();
    }

    /// <summary>Whoever has won a place hears of it when they come home.</summary>
    [ArrivalOffer(order: 5, waits: true)]
    public bool ClaimRewardAutoOpen()
    {
        if (!HasRankReward) return false;
        GUIManager.Instance.ShowLayout(LayoutType.RankingView);
        return true;
    }

    /// <summary>Asks what comes next once the contest is over, and now and then who has overtaken whom.</summary>
    public void CheckContestEnd()
    {
        if (single_info is not { IsEnd: false } info) return;
        bool is_over = info.EndTime < TimeManager.Instance.GetServerTime();
        if (TimeManager.time < (is_over ? askLock : lookLock)) return;
        (askLock, lookLock) = (TimeManager.time + AskPause, TimeManager.time + LookPause);
        RequestRankingInfo();
    }

    /// <summary>One question at a time.</summary>
    public void RequestRankingInfo() => gate.Request("rank_info", null);

    /// <summary>What is open, or told, is about a contest that is no more.</summary>
    private static void Leave(RankActivityConfig row)
    {
        var story = StoryDataManager.Instance;
        if (story.current_story_config is { } told && (told.id == row.fte_enter || told.id == row.fte_tag1_reward)) story.ForceTriggerEnd();
        if (GUIManager.IsShow(LayoutType.RankingView)) GUIManager.Instance.HideLayout(LayoutType.ConfirmView);
        foreach (var view in (LayoutType[])[LayoutType.RankingTargetView, LayoutType.RankingView]) GUIManager.Instance.HideLayout(view);
    }
}
