namespace QuayMeadow.Game;

/// <summary>What the building shop has on each of its lists, and which of them have something new.</summary>
public sealed class MarketDataManager : SessionSingleton<MarketDataManager>
{
    /// <summary>The list of what is new; the others are those of the tags 1 to 6.</summary>
    public const int NewList = 6;

    /// <summary>The tag of fields.</summary>
    public const int Land = 1;

    /// <summary>Buildings that a level opens are new; land, animals and decorations are not worth the news.</summary>
    private static readonly int[] lists_with_news = [2, 3];

    private readonly List<int>[] list_market_building_ids = [.. Enumerable.Range(0, NewList + 1).Select(static _ => new List<int>())];
    private readonly List<int> list_static_new_ids = [];
    private readonly HashSet<int> new_list_tag = [];
    private int level;

    private static int Level => PlayerDataManager.Instance.Player?.Level ?? 0;

    public override void Init()
    {
        foreach (var building in MapBuildingConfig.config.Values)
        {
            if (building.tag is >= 1 and <= NewList) list_market_building_ids[building.tag - 1].Add(building.id);
            if (building.flag_new != 0) list_static_new_ids.Add(building.id);
        }
        foreach (var list in list_market_building_ids) SortBuildingIDs(list);
        SortBuildingIDs(list_static_new_ids);
        InitNewIDsByLevel();
    }

    [Hears(EventConfig.PLAYER_INFO_UPDATE)]
    public void OnPlayer()
    {
        if (Level == level) return;
        bool risen = level != 0;
        InitNewIDsByLevel();
        if (!risen) return;
        RefreshNewTips();
    }

    /// <summary>Finds what the player's level has just opened.</summary>
    public void InitNewIDsByLevel()
    {
        level = Level;
        var news = list_market_building_ids[NewList];
        news.Clear();
        foreach (int list in lists_with_news) news.AddRange(list_market_building_ids[list].FindAll(id => MapBuildingConfig.GetRow(id)!.unlock is [var first, ..] && first == level));
        SortBuildingIDs(news);
        news.AddRange(list_static_new_ids.Except(news).ToList());
    }

    /// <summary>Marks the lists on which there is something that the player has not built as often as allowed.</summary>
    public void RefreshNewTips()
    {
        new_list_tag.Clear();
        for (int i = 0; i < list_market_building_ids.Length; i++)
            if (list_market_building_ids[i].Exists(CanStillBuild)) new_list_tag.Add(i);
    }

    /// <summary>A list's buildings that are on sale now.</summary>
    public List<int> GetMarketIdsByType(int index)
    {
        int now = TimeManager.Instance.GetServerTime();
        return list_market_building_ids[index].FindAll(id => BuildingShop.IsInSeason(MapBuildingConfig.GetRow(id)!, now));
    }

    /// <summary>The player has looked at a list.</summary>
    public void OpenMarketList(int index) => new_list_tag.Remove(index);

    /// <summary>Whether the shop has anything new.</summary>
    public bool GetMarketNewTagByType()
    {
        for (int i = 0; i < list_market_building_ids.Length; i++)
            if (IsMarketAlwaysNewTagByType(i)) return true;
        return new_list_tag.Count > 0;
    }

    public bool GetMarketNewTagByType(int index) => new_list_tag.Contains(index);

    /// <summary>Some buildings call until the player has built all that are allowed.</summary>
    public bool IsMarketAlwaysNewTagByType(int index) =>
        list_market_building_ids[index].Exists(static id => MapBuildingConfig.GetRow(id) is { flag_remind: 1 } && CanStillBuild(id));

    /// <summary>Whether a building has a red dot of its own.</summary>
    /// <param name="building">its row</param>
    /// <param name="is_list_new">its list has not been looked at since the last level</param>
    public static bool IsMarked(MapBuildingConfig building, bool is_list_new) =>
        (is_list_new || building.flag_remind == 1) && BagDataManager.Instance.GetItemCountById(building.id) == 0 && CanStillBuild(building.id);

    private static void SortBuildingIDs(List<int> ids) =>
        ids.Sort(static (a, b) => (-MapBuildingConfig.GetRow(a)!.order, a).CompareTo((-MapBuildingConfig.GetRow(b)!.order, b)));

    private static bool CanStillBuild(int id) => MapBuildingConfig.GetRow(id) is { max_num.Length: > 0 } row && MapManager.Instance.GetBuildingCountByResourceId(id) < BuildingShop.Limit(row, Level);
}
