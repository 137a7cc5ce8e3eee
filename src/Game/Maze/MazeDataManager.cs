using Player;

namespace QuayMeadow.Game;

/// <summary>The hedge maze, which has grown anew each time it opens, and the shop that takes its leaves.</summary>
public sealed class MazeDataManager : SessionSingleton<MazeDataManager>
{
    /// <summary>Gems and minutes of a shop that has no price.</summary>
    private const int Unpriced = 9999;

    private readonly RequestGate gate = new();
    private RiftMapData? maze_map_data;
    private MazeShop? maze_shop_data;
    // open until an advert has been asked for, and again with the next offers
    private bool ads_request_lock = true;

    /// <summary>Seconds before the next offers in which an advert may bring them.</summary>
    public static int MazeStoreTime => GlobalConfig.Number("maze_store_time");

    private static int Now => TimeManager.Instance.GetServerTime();

    [Reply("maze_map_data", order: 1)]
    public void RpMazeMapData(RiftMapData data) => maze_map_data = data;

    [Reply("maze_shop", order: 1)]
    public void RpMazeShopData(MazeShop data)
    {
        maze_shop_data = data;
        EventManager.Instance.PostEvent(RankingMazeShopSubView.EVENT_MAZE_SHOP_REFRESH);
    }

    /// <summary>Where the maze is; after its exit, where that leads.</summary>
    public int GetMazeMapID() => maze_map_data?.MapId ?? 0;

    public bool IsMazeMap(int sceneId) => maze_map_data != null && sceneId == GetMazeMapID();

    /// <summary>Turns the things of the map's file into those of this maze.</summary>
    public void RefreshMazeMapData(IEnumerable<BaseGameObjectData> map_data, int width) => RiftDataManager.Instance.RefreshRiftMapData(map_data, width, maze_map_data!);

    /// <summary>The maze must be known before anybody can go there.</summary>
    /// <param name="callback">sets out</param>
    public void CheckMazeMapInit(Action callback)
    {
        // the one that is known may be that of another week
        if (maze_map_data is { Status: > RIFT_STATUS.LOCKED } && MapChapterDataManager.Instance.GetMapInfo(GetMazeMapID())?.BeginTime <= maze_map_data.Time) callback();
        else NetworkManager.Instance.Request("maze_init", [], callback, static () => RestartDialog.Show("network.failure.tips"));
    }

    /// <summary>Asks for new offers when there are none, or when their time is over.</summary>
    public void CheckNeedRefreshShop()
    {
        if (GetMazeShopRefreshRemainTime() == 0) gate.Ask("maze_shop_info");
    }

    public int GetMazeShopRefreshRemainTime() => maze_shop_data == null ? 0 : Math.Max(0, maze_shop_data.EndTime - Now);

    /// <summary>Gems that bring the next offers at once.</summary>
    public int GetMazeShopSpeedCostGem() =>
        Prices.OfShare(GetMazeShopRefreshRemainTime(), Math.Max(1, Setting("maze_shop_refresh_time") * 60), Setting("maze_shop_refresh_gem"));

    /// <summary>What the shop takes, also while the last contest waits to be looked at.</summary>
    public int GetMazeShopCostItemID() => RankActivityConfig.GetRow(RankingDataManager.Instance.GetCurRankID()) is { shop_cost_item_id: not 0 and var item } ? item : RankActivityConfig.config.Values.FirstOrDefault(static it => it.show_shop != 0)?.shop_cost_item_id ?? 0;

    /// <summary>The row of the trade that is offered at a place; 0 while nothing is known of it.</summary>
    public int GetMazeShopItemID(int index) => maze_shop_data?.TradeInfoes.ElementAtOrDefault(index)?.ItemId ?? 0;

    public bool IsMazeShopItemExchanged(int index) => maze_shop_data?.TradeInfoes.ElementAtOrDefault(index) is not { ItemNum: > 0 };

    public void RequestExchange(int index) => gate.Request("maze_shop_exchange", new() { { "index", index } });

    public void OnClickSpeedUpRefresh() => CostGemConfirmView.Show(GetMazeShopSpeedCostGem(), UtilsFunc.I18n("gems.for.wait"), () => BringOffers(ad_id: 0));

    /// <param name="id">the advert that the player has watched</param>
    public void WatchAds(int id) => BringOffers(id);

    /// <summary>Shortly before new offers come anyway, an advert may bring them.</summary>
    public void GetADS()
    {
        int left = GetMazeShopRefreshRemainTime();
        if (!ads_request_lock || left == 0 || left >= MazeStoreTime || AdsDataManager.Instance.GetIsHave()) return;
        ads_request_lock = false;
        NetworkManager.Instance.Request("maze_ad_check", new() { { "ac_id", RankingDataManager.Instance.GetCurRankID() } });
    }

    private static int Setting(string key) => GlobalConfig.Number(GlobalConfig.GetRow(key), Unpriced);

    private void BringOffers(int ad_id) => gate.Request("maze_shop_speed", new() { { "ad_id", ad_id } }, () => ads_request_lock = true, () => ads_request_lock = true);
}
