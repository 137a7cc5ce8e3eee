using Player;

namespace QuayMeadow.Game;

/// <summary>The sets of special pieces: what was found of them, and how often each was handed in.</summary>
public sealed class SpecialCollectionDataManager : SessionSingleton<SpecialCollectionDataManager>
{
    private const string HasNook = "HOME_EXIST_SPECIAL_COLLECT_BUILDING";

    /// <summary>The task that leads to the building for them.</summary>
    private const int Search = 43110;

    private static readonly SeenIds new_ids = new("SPECIAL_COLLECTION_NEW_IDS");

    private readonly HashSet<int> looked_at = [];
    private SpecialCollectionInfo? _info;

    private static BagDataManager Bag => BagDataManager.Instance;
    private static IEnumerable<int> AllPieces => SpecialCollectionConfig.config.Values.SelectMany(static it => it.set_ids);

    /// <summary>Whether the sets stand somewhere.</summary>
    public static bool HasShelf => UtilsFunc.GetInt(HasNook) == 1;

    private static Action? WayToSets =>
        HasShelf ? static () => GUIManager.Instance.ShowLayout(LayoutType.SpecialCollectionView)
        : Bag.GetPrizeCountByItemId(BuildingIds.TreasureNook) > 0 ? static () => GUIManager.Instance.ShowLayout(LayoutType.PrizeClaimView)
        : TaskDataManager.Instance.IsHaveMainTask(Search) ? ShowSearch
        : null;

    private static void ShowSearch()
    {
        TaskView.Show(false, Search);
        HUDController.Tell("ui.collection.noshelf", UtilsFunc.I18n(MapBuildingConfig.GetRow(BuildingIds.TreasureNook)!.name));
    }

    /// <summary>Who has the building that shows the sets is reminded of them on other maps too.</summary>
    [Reply("map_data", order: 2)]
    [Reply("map_change", order: 4)]
    public static void RpMapDatas(MapData data)
    {
        if (data.mapItems.Exists(static it => it.ResourceId == BuildingIds.TreasureNook)) UtilsFunc.SetInt(HasNook, 1);
    }

    [Reply("special_collection_info", order: 0)]
    public void RpSpecialCollectInfo(SpecialCollectionInfo data)
    {
        _info = data;
        Tell();
    }

    public bool IsSpecialItem(int item_id) => SpecialCollectionConfig.GetRowByItemID(item_id) != null;

    /// <summary>All sets, in the order of their shelves.</summary>
    public List<int> GetShowCollections() => [.. SpecialCollectionConfig.config.Keys.Order()];

    /// <summary>Null for a set that the player has not begun.</summary>
    public SpecialCollectionGroup? GetCollectionInfoByID(int config_id) => _info?.SpecialCollectionGroups.Find(it => it.GroupId == config_id);

    /// <summary>How often a set was handed in.</summary>
    public int SoldOf(int set) => GetCollectionInfoByID(set)?.SellCount ?? 0;

    /// <summary>The same for all sets.</summary>
    public int GetClaimRewardsTimes() => _info?.SpecialCollectionGroups.Sum(static it => it.SellCount) ?? 0;

    public int GetClaimRewardsMaxTimes() => SpecialCollectionConfig.config.Values.Sum(static it => it.reward.Count);

    /// <summary>All that the player has found of a piece: it is there, or was handed in.</summary>
    public int FoundOf(int item_id) => Bag.GetItemCountById(item_id) + SoldOf(SpecialCollectionConfig.GetRowByItemID(item_id)?.id ?? 0);

    /// <summary>In seconds since 1970; now, for what was not found yet.</summary>
    public int GetSpecialItemFirstGetTime(int item_id) =>
        _info?.SpecialCollectionGroups.SelectMany(static it => it.ItemTimes).FirstOrDefault(it => it.ItemId == item_id)?.ItemNum ?? TimeManager.Instance.GetServerTime();

    /// <summary>The set is whole, and still worth something.</summary>
    public bool CanClaimRewards(SpecialCollectionConfig set) => set.IsWhole(Bag.GetItemCountById) && SoldOf(set.id) < set.reward.Count;

    /// <summary>Hands in a set.</summary>
    public void RequestClaim(SpecialCollectionConfig set) =>
        NetworkManager.Instance.Request("sell_collection_special", new() { { "id", set.id } }, pending: [.. set.set_ids.Select(static it => Bag.UpdateBagCache(it, -1))]);

    /// <summary>Whether the player has a place for the sets, or can get one.</summary>
    public bool HasWayToSets => WayToSets != null;

    public void GoToSets() => WayToSets?.Invoke();

    /// <summary>Marks what was found just now, until the player has seen it among the others.</summary>
    public void AddNewSpecialID(int item_id) => new_ids.Add(item_id);

    /// <summary>All that are marked.</summary>
    public List<int> GetAllNewSpecialIDs() => [.. AllPieces.Where(new_ids.Contains)];

    /// <summary>Whether a piece that is on the screen is marked. That goes when the player leaves.</summary>
    public bool IsNewSpecialItem(int item_id)
    {
        bool is_new = new_ids.Contains(item_id);
        if (is_new) looked_at.Add(item_id);
        return is_new;
    }

    public void DeleteNewSpecialItem(int item_id)
    {
        Forget(it => it == item_id);
        Tell();
    }

    public void ClearNewSpecialIDs()
    {
        Forget(looked_at.Contains);
        looked_at.Clear();
    }

    private static void Forget(Predicate<int> which) => new_ids.KeepOnly(AllPieces.Where(it => !which(it)));

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.SPECIAL_COLLECTION_INFO_UPDATE);
}
