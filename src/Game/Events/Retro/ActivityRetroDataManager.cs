using Player;

namespace QuayMeadow.Game;

/// <summary>
/// Event maps that are open again for this player. Such a map has a coin of its own: targets pay it, prizes that the player has already
/// can be changed for it, and a shop takes it.
/// </summary>
public sealed class ActivityRetroDataManager : SessionSingleton<ActivityRetroDataManager>
{
    private readonly Dictionary<int, Player.RetroTaskList> task_info_dic = [];
    // by the row of the shop
    private readonly Dictionary<int, int> bought = [];

    [Reply("retro_task_list", order: 1)]
    public void RpRetroTaskInfo(Player.RetroTaskList data)
    {
        if (task_info_dic.TryGetValue(data.MapId, out var known))
        {
            // those that it does not name are as they were
            data.RetroTasks.AddRange(known.RetroTasks.Where(it => !data.RetroTasks.Exists(target => target.TaskId == it.TaskId)).ToList());
        }
        task_info_dic[data.MapId] = data;
        EventManager.Instance.PostEvent(EventConfig.ACTIVITY_RETRO_TASK_INFO);
    }

    [Reply("retro_shop_list", order: 2)]
    public void RpRetroShopInfo(RetroShopList data)
    {
        foreach (var offer in data.RetroShops) bought[offer.ItemId] = offer.ItemNum;
        EventManager.Instance.PostEvent(EventConfig.ACTIVITY_RETRO_SHOP_INFO);
    }

    /// <summary>The map that the player is on, or the one that it lies below.</summary>
    public int CurMapId() => MapManager.Instance.Alive() ? MapChapterDataManager.Instance.GetParentMapID(MapManager.Instance.CurMapId) : 0;

    /// <summary>Whether the player has been here before, another time.</summary>
    public bool IsActivityRetroMap() => IsOpenAgain(CurMapId());

    /// <summary>The same of a map that the player may have left for a while.</summary>
    public bool IsOpenAgain(int map_id) => task_info_dic.ContainsKey(map_id);

    /// <summary>The targets of the current map. Only asked for where there are any.</summary>
    public Player.RetroTaskList? GetRetroTaskList()
    {
        if (Targets == null) Log.Error("缺少活动复刻信息");
        return Targets;
    }

    /// <summary>What is collected on the current map for the shop there; null where there is none.</summary>
    public BagItemData? GetCurMapRetroCoin() => GetRetroCoin(CurMapId());

    public BagItemData? GetRetroCoin(int map_id) => IsOpenAgain(map_id) && RetroActivityTemplateConfig.GetRow(map_id) is { } row ? new(row.currency_id) : null;

    /// <summary>Coins of a map for a piece of something; 0 = it stays what it is.</summary>
    public int GetExchangeCoinNum(int map_id, int item_id) => IsOpenAgain(map_id) ? RetroActivityChangeConfig.GetRow(map_id)?.WorthOf(item_id) ?? 0 : 0;

    /// <summary>Whether the player has won this building there before.</summary>
    public bool IsAgainGetCurBuild(int map_id, int build_id) =>
        IsOpenAgain(map_id) && AchievementDataManager.Instance.GetActivityAchievementInfoByMapId(map_id)?.Has(build_id) == true;

    /// <summary>How many the player has: in the bag, among the prizes, and on this map.</summary>
    public int GetItemNumById(int item_id)
    {
        int num = BagDataManager.Instance.GetItemCountById(item_id) + BagDataManager.Instance.GetPrizeCountByItemId(item_id);
        return new BagItemData(item_id).type == BagItemType.building ? num + MapManager.Instance.GetGameObjectByResoureId(item_id).Count : num;
    }

    /// <summary>What the shop here sells.</summary>
    public List<RetroShopItemConfig> GetCurMapRetroItem => [.. RetroShopItemConfig.config.Values.Where(it => it.map_id == CurMapId())];

    /// <summary>How often something can still be bought.</summary>
    public int GetLastBuyNum(int config_id, int max_num) => max_num - bought.GetValueOrDefault(config_id);

    public bool IsCanClaimTaskReward() =>
        Row is { } row && Targets is { } list && (list.RetroTasks.Exists(row.CanClaim) || row.CanClaimLast(list));

    public bool IsCanClaimLastReward() => Row is { } row && Targets is { } list && row.CanClaimLast(list);

    public bool FinallyRewardIsClaimed() => Targets?.LastRewardStatus == 1;

    /// <param name="task_id">the target; 0 with the reward for all of them</param>
    /// <param name="is_finally_reward">that one</param>
    /// <param name="success_func">runs when it has been given</param>
    public void RequestCliamRetroTask(int task_id, bool is_finally_reward, Action? success_func) =>
        NetworkManager.Instance.Request("retro_claim", new() { { "map_id", CurMapId() }, { "task_id", task_id }, { "type", is_finally_reward ? 1 : 0 } }, success_func);

    /// <param name="id">a row of the shop</param>
    /// <param name="success_func">runs when it is the player's</param>
    public void RequestExchangeItem(int id, Action? success_func = null) => NetworkManager.Instance.Request("retro_buy", new() { { "id", id } }, success_func);

    private Player.RetroTaskList? Targets => task_info_dic.GetValueOrDefault(CurMapId());
    private RetroTaskConfig? Row => RetroTaskConfig.GetRow(CurMapId());
}
