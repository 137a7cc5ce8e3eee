using Player;

namespace QuayMeadow.Game;

/// <summary>The contest that runs, and the player's place in it.</summary>
public sealed class RankingDataManager : SessionSingleton<RankingDataManager>
{
    /// <summary>Seconds until a server that still tells of a contest that is over is asked again.</summary>
    private const float AskPause = 30;

    private RankActivityInfo? single_info;
    private bool is_asking;
    private float askLock;

    public void RpSingleInfo(RankActivityInfo info)
    {
        single_info = info.RankActivityId == 0 ? null : info;
        // the window is about the contest that runs: what is left of the last one comes as prizes
        if (info.IsEnd) NetworkManager.Instance.Request("rank_seen");
        EventManager.Instance.PostEvent(EventConfig.RANK_ACTIVITY_INFO_UPDATE);
    }

    /// <summary>Null while none runs.</summary>
    public RankActivityInfo? GetRankSingleInfo() => single_info?.EndTime > TimeManager.Instance.GetServerTime() ? single_info : null;

    public int GetCurRankID() => GetRankSingleInfo()?.RankActivityId ?? 1;

    /// <summary>Bundle and asset of what is collected for it; none while no contest runs.</summary>
    public string[] GetPointIcon() => RankActivityConfig.GetRow(GetCurRankID()) is { shop_cost_item_id: not 0 and var item } ? new BagItemData(item).icon : [];

    /// <summary>Asks what comes next once the contest is over.</summary>
    public void CheckContestEnd()
    {
        if (single_info is not { IsEnd: false } info || info.EndTime >= TimeManager.Instance.GetServerTime() || TimeManager.time < askLock) return;
        askLock = TimeManager.time + AskPause;
        RequestRankingInfo();
    }

    /// <summary>One question at a time.</summary>
    public void RequestRankingInfo()
    {
        if (is_asking) return;
        is_asking = true;
        NetworkManager.Instance.Request("rank_info", null, Answered, Answered);

        void Answered() => is_asking = false;
    }
}
