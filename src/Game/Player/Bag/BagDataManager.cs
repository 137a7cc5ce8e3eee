using Player;

namespace QuayMeadow.Game;

/// <summary>What the player holds, by the server's last word, with what is being spent on top of it; and the prizes that wait for a place on the map.</summary>
public sealed class BagDataManager : SessionSingleton<BagDataManager>
{
    public const int VOUCHER_ID = ItemIds.Voucher;
    public const int BUILD_BEGIN = 20000;
    public const int RESOURCE_BEGIN = 30000;
    public const int CHEST_BEGIN = 80000;
    public const int BombBuildingID = BuildingIds.Popper;
    public const int ItemTypeRiftKey = 6;
    public const int BombItem = ItemIds.Popper;
    private const int Tabs = 5;

    private static readonly (DropOutAttribute Mark, BoundMethod Method)[] shows = [.. Marked.Methods<DropOutAttribute>()];

    private readonly Dictionary<int, int> bag_dict = [];
    private readonly PendingCounts bag_dict_cache = new(Tell);
    private readonly PendingCounts prize_list_cache = new(Tell);
    private readonly List<int>[] bag_dict_by_type = [.. Enumerable.Range(0, Tabs).Select(static _ => new List<int>())];
    private readonly List<int> building_ids = [];
    private List<Prize> prize_list = [];

    public override int TearDownPlace => 50;

    /// <summary>Gold and gems are in the player's record, everything else in the bag.</summary>
    public int GetItemCountById(int id) => id switch
    {
        ItemIds.Gold => PlayerDataManager.Instance.GetGoldNum(),
        ItemIds.Gem => PlayerDataManager.Instance.GetGemNum(),
        _ => bag_dict.GetValueOrDefault(id) + bag_dict_cache[id],
    };

    /// <summary>As the server knows them.</summary>
    public int GetBombCount() => bag_dict.GetValueOrDefault(BombItem);

    /// <summary>A page of the bag: 0 to 3 for the item types 1 to 4, 4 for type 12.</summary>
    public List<int> GetItemIDsByType(int intType) => bag_dict_by_type[intType];

    /// <summary>Buildings in the bag that the building shop has on no page.</summary>
    public List<int> GetBuildingIDsInBag() => building_ids.FindAll(static id => MapBuildingConfig.GetRow(id) is { tag: < 1 or > 6 });

    [Reply("package", order: 1)]
    [Push(SOCKET_REQUEST_ID.PACKAGE)]
    public void UpdateDatas(Package data)
    {
        foreach (var item in data.PackageItemLists) bag_dict[item.ItemId] = item.Count;
        FillPages();
        EventManager.Instance.PostEvent(EventConfig.EVENT_ITEMS_COUNTED, data.PackageItemLists.ConvertAll(static it => it.ItemId));
        Tell();
    }

    /// <summary>Items that a request is about to take, as a negative number, or to bring.</summary>
    public PendingChange UpdateBagCache(int item_id, int delta) => bag_dict_cache.Add(item_id, delta);

    public void ClearBagCache() => bag_dict_cache.Clear();

    [Reply("prize_list", order: 2)]
    [Push(SOCKET_REQUEST_ID.PRIZE_LIST)]
    public void UpdatePrizeList(PrizeList data)
    {
        prize_list = data.Prizes;
        Tell();
    }

    [Push(SOCKET_REQUEST_ID.PRIZE_ITEM)]
    public void UpdatePrizeItem(Prize data)
    {
        prize_list.RemoveAll(it => it.Id == data.Id);
        prize_list.Add(data);
        Tell();
    }

    /// <summary>Hides a prize that a request is about to put on the map.</summary>
    public PendingChange AddPrizeCache(int cache_prize_id) => prize_list_cache.Add(cache_prize_id, 1);

    /// <summary>Shows it again.</summary>
    public void RemovePrizeCache(int cache_prize_id) => prize_list_cache.CancelOldest(cache_prize_id);

    public List<Prize> GetPrizes() => prize_list.FindAll(it => prize_list_cache[it.Id] == 0);

    // these two count what is hidden too
    public Prize? GetPrizeById(int id) => prize_list.Find(it => it.Id == id);
    public int GetPrizeCountByItemId(int id) => prize_list.Where(it => it.ResourceId == id).Sum(static it => it.Count);

    /// <summary>Adds the bundles of the buildings that wait for a place: they can stand on any map.</summary>
    public void GetPrizeDependBundles(HashSet<string> handled_res)
    {
        foreach (var prize in prize_list) MapFileUpdateManager.GetBuildDependBundle(prize.ResourceId, handled_res);
    }

    /// <summary>Shows what dropped. The counts come with the player's record and the package of the same answer.</summary>
    [Reply("drop_out", order: 1)]
    [Push(SOCKET_REQUEST_ID.DROP_OUT)]
    public void OnMineOutput(DropOut data) => Show((DropOutType)data.Type, data.ItemDrops);

    public void OnRankDropOut(RankDropOut info) => Show(DropOutType.ClaimRewards, info.ItemDrops);

    /// <summary>Buys with gems what the player lacks.</summary>
    public void RequestBuyItem(int id, int num, Action? success_callback)
    {
        if (num != 0) RequestBuyItem([id], [num], success_callback);
    }

    /// <summary>What is bought is there at once, and the gems are gone, until the server has answered.</summary>
    public void RequestBuyItem(List<int> ids, List<int> nums, Action? success_callback)
    {
        var bought = ids.Zip(nums, static (id, num) => (item: new BagItemData(id), num)).ToArray();
        NetworkManager.Instance.Request("buy_missing_ingredients", new() { { "ids", JsonHelper.ToJson(ids) }, { "nums", JsonHelper.ToJson(nums) } }, success_callback, pending:
        [
            PlayerDataManager.Instance.SetGemCache(-bought.Sum(static it => it.item.GemCostNotZero() * it.num)),
            .. bought.Select(it => UpdateBagCache(it.item.Id, it.num)),
        ]);
    }

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.BAG_INFO_UPDATE);

    private static void Show(DropOutType type, List<StructIDNum> drops)
    {
        foreach (var (mark, method) in shows)
            if (mark.Types.Contains(type)) method.Call(drops);
    }

    private void FillPages()
    {
        building_ids.Clear();
        foreach (var page in bag_dict_by_type) page.Clear();
        foreach (var (id, count) in bag_dict)
        {
            if (count == 0) continue;
            if (id > BUILD_BEGIN) building_ids.Add(id);
            else if (PageOf(id) is { } page) page.Add(id);
        }
        building_ids.Sort();
        foreach (var page in bag_dict_by_type) page.Sort(static (a, b) => (-ItemConfig.GetRow(a)!.order, a).CompareTo((-ItemConfig.GetRow(b)!.order, b)));
    }

    private List<int>? PageOf(int id) => ItemConfig.GetRow(id)?.type switch
    {
        >= 1 and <= 4 and var type => bag_dict_by_type[type - 1],
        ItemConfig.MadeGoods => bag_dict_by_type[4],
        _ => null,
    };
}
