using Player;

namespace QuayMeadow.Game;

/// <summary>The contest that runs, and the player's place in it.</summary>
public sealed class RankingDataManager : SessionSingleton<RankingDataManager>
{
    private RankActivityInfo? single_info;
    private bool is_asking;

    public void RpSingleInfo(RankActivityInfo info)
    {
        single_info = info.RankActivityId == 0 ? null : info;
        EventManager.Instance.PostEvent(EventConfig.RANK_ACTIVITY_INFO_UPDATE);
    }

    /// <summary>Null while none runs.</summary>
    public RankActivityInfo? GetRankSingleInfo() => single_info?.EndTime > TimeManager.Instance.GetServerTime() ? single_info : null;

    public int GetCurRankID() => GetRankSingleInfo()?.RankActivityId ?? 1;

    /// <summary>Bundle and asset of what is collected for it; none while no contest runs.</summary>
    public string[] GetPointIcon() => RankActivityConfig.GetRow(GetCurRankID()) is { shop_cost_item_id: not 0 and var item } ? new BagItemData(item).icon : [];

    /// <summary>One question at a time.</summary>
    public void RequestRankingInfo()
    {
        if (is_asking) return;
        is_asking = true;
        NetworkManager.Instance.Request("rank_info", null, Answered, Answered);

        void Answered() => is_asking = false;
    }
}
