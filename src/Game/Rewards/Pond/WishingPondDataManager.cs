using Player;

namespace QuayMeadow.Game;

/// <summary>What the player has wished for, by pond.</summary>
public sealed class WishingPondDataManager : SessionSingleton<WishingPondDataManager>
{
    private readonly Dictionary<int, WishingPoll> wishing_dic = [];

    /// <summary>Whether the player knows that things come back when nothing was wished.</summary>
    public bool is_have_show { get; set; }

    [Reply("wishing_poll_list", order: 1)]
    public void RefreshWishingPondData(WishingPollList data)
    {
        foreach (var pond in data.WishingPolls) wishing_dic[pond.ItemId] = pond;
        EventManager.Instance.PostEvent(EventConfig.WISHING_POLL_INFO_REDER);
    }

    /// <summary>How many wishes a pond has granted.</summary>
    public int MissingCount(int build_id) => wishing_dic.GetValueOrDefault(build_id)?.WishingCount ?? 0;

    /// <summary>The gifts of a pond, from 0, that the player has taken.</summary>
    public int[]? ClaimedIndexs(int build_id) => wishing_dic.GetValueOrDefault(build_id)?.ClaimedIndexs;

    /// <summary>Wishes. What is thrown in is gone at once.</summary>
    public void GetTreasutr(int build_id, int[] wish_item_id, int[] wish_item_num)
    {
        if (wish_item_id.Length == 0 || wish_item_num.Length == 0) return;
        Form form = OnThisMap(build_id);
        form.Add("wish_item_ids", string.Join('|', wish_item_id));
        form.Add("wish_item_nums", string.Join('|', wish_item_num));
        NetworkManager.Instance.Request("wishing", form, pending: [.. wish_item_id.Zip(wish_item_num, static (id, num) => BagDataManager.Instance.UpdateBagCache(id, -num))]);
    }

    public void GetWishingClaimReward(int build_id, int index, Action refused)
    {
        Form form = OnThisMap(build_id);
        form.Add("index", index);
        NetworkManager.Instance.Request("wishing_claim_reward", form, onFailed: refused);
    }

    private static Form OnThisMap(int build_id) => new() { { "item_id", build_id }, { "map_id", MapManager.Instance.GetSceneID() } };
}
