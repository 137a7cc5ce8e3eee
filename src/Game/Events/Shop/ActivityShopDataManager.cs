using Player;

namespace QuayMeadow.Game;

/// <summary>What the stall of the event that runs sells, and how much of it the player has had.</summary>
public sealed class ActivityShopDataManager : SessionSingleton<ActivityShopDataManager>
{
    private readonly Dictionary<int, int> curBuyInfo = [];

    private static MapChapterDataManager Maps => MapChapterDataManager.Instance;

    [Reply("activity_shop_exchange_info", order: 1)]
    public void RpShopInfo(ActivityShopExchangeInfo data)
    {
        curBuyInfo.Clear();
        foreach (var entry in data.ExchangeItems) curBuyInfo[entry.ItemId] = entry.ItemNum;
        EventManager.Instance.PostEvent(EventConfig.ACTIVITY_SHOP_INFO_UPDATE);
    }

    /// <summary>Its rows, wherever the player is; none while no event has a stall.</summary>
    public static List<int> GetCurAllShopItemID()
    {
        int now = TimeManager.Instance.GetServerTime();
        // the next one is announced before it begins, and the last one known for a moment longer
        return Maps.GetMapInfo(Maps.GetCurFirstActivityMapId()) is { } map && map.BeginTime <= now && now < map.Timestamp
            ? [.. ActivityShopItemConfig.config.Values.Where(it => it.map_id == map.MapId).Select(static it => it.id).Order()] : [];
    }

    /// <summary>How often something can still be bought.</summary>
    public int GetCanCurShopBuyNum(int id) => ActivityShopItemConfig.GetRow(id) is { } row ? row.buy_count - curBuyInfo.GetValueOrDefault(id) : 0;

    /// <summary>When it closes: with its event. Now, when there is none.</summary>
    public static int GetShopRefreshTime() =>
        GetCurAllShopItemID().Count > 0 ? Maps.GetMapInfo(Maps.GetCurFirstActivityMapId())!.Timestamp : TimeManager.Instance.GetServerTime();
}
