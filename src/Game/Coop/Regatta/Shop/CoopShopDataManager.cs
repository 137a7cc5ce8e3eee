using Player;

namespace QuayMeadow.Game;

/// <summary>What the regatta's shop offers this season, and how often the player has bought it.</summary>
public sealed class CoopShopDataManager : SessionSingleton<CoopShopDataManager>
{
    /// <summary>The season in which the player last looked in.</summary>
    private const string SeenSeason = "COOP_ACTIVITY_LAST_ID";

    private readonly Dictionary<int, int> curBuyInfo = [];

    private static int Season => CoopActivityDataManager.Instance.GetCurSeasonID();

    /// <summary>A season has begun, and the player has not seen its goods yet.</summary>
    public static bool HasNewGoods => Season != 0 && UtilsFunc.GetInt(SeenSeason) != Season;

    /// <summary>How many coins the player has, of how many they are told to have at most.</summary>
    public static string Coins => $"{BagDataManager.Instance.GetItemCountById(ItemIds.CoopCoin)}/{GlobalConfig.Number("coop_coin_max")}";

    public static void SeeGoods()
    {
        if (Season != 0) UtilsFunc.SetInt(SeenSeason, Season);
    }

    /// <summary>How often the player has bought an offer.</summary>
    public int GetItemBuyTimes(int config_id) => curBuyInfo.GetValueOrDefault(config_id);

    /// <summary>The offers of this season; what every division may buy comes first.</summary>
    public static List<int> GetCurAllShopItemID() =>
        [.. CoopShopItemConfig.config.Values.Where(static it => it.season_id == Season).OrderBy(static it => (it.coop_level, it.id)).Select(static it => it.id)];

    [Reply("cooperative_shop_exchange_info", order: 1)]
    public void RpShopInfo(CooperativeShopExchangeInfo info)
    {
        curBuyInfo.Clear();
        foreach (var bought in info.ExchangeItems) curBuyInfo[bought.ItemId] = bought.ItemNum;
        EventManager.Instance.PostEvent(EventConfig.COOP_SHOP_INFO_UPDATE);
    }
}
