using Player;

namespace QuayMeadow.Game;

/// <summary>What the shop offers now, and the road that every purchase takes.</summary>
public sealed class PaymentDataManager : SessionSingleton<PaymentDataManager>
{
    /// <summary>Offers that are no rows of the payment table: the offer wall, the daily gift, and none at all.</summary>
    public const int TapJoy_ID = -3, DAILY_FREE_GIFT_ID = -2, NON_SHOWED_ID = -1;

    /// <summary>Stands for all subscriptions.</summary>
    public const int SUBSCRIBE_OFFER_ID = 199;

    public const string PaymentTypeInApp = "inapp", PaymentTypeSubs = "subs";

    private const int PacksOfPage = 6;

    /// <summary>Of the columns at which the shop opens.</summary>
    private const int ShortGifts = 2, ShortPairs = 2;

    private FreeGift free_gift_data = new();
    private Purse purse = new();
    private readonly RequestGate gate = new();

    /// <summary>The gift packs that stand on each page, by their ids.</summary>
    public List<int> goldList { get; private set; } = [];
    public List<int> gemList { get; private set; } = [];

    /// <summary>Whether packs have come that the player has not seen.</summary>
    public bool newGifts { get; set; }

    /// <summary>Cents that the test shop can still take.</summary>
    public int PurseCents => PlayMoney.Count(purse, Now, GlobalConfig.Number("play_money_week"), GlobalConfig.Number("play_money_most"));

    private static int Now => TimeManager.Instance.GetServerTime();
    private static Player.Player? Me => PlayerDataManager.Instance.Player;

    [Reply("resident_gift_list", order: 2)]
    [Push(SOCKET_REQUEST_ID.RESIDENTGIFT)]
    public void RpResidentGiftList(ResidentGiftList data)
    {
        int[] ids = data.ResidentGiftIds ?? [];
        newGifts |= goldList.Count > 0 && gemList.Count > 0 && ids.Except(goldList).Except(gemList).Any();
        goldList = OfKind(PaymentKind.GoldPageGift);
        gemList = OfKind(PaymentKind.GemPageGift);
        EventManager.Instance.PostEvent(EventConfig.GIFT_INFO_UPDATE);

        List<int> OfKind(PaymentKind kind) => [.. ids.Where(id => PaymentConfig.GetRow(id)?.Kind == kind).Order()];
    }

    [Reply("free_gift", order: 1)]
    public void RpFreeGift(FreeGift data)
    {
        free_gift_data = data;
        EventManager.Instance.PostEvent(EventConfig.GIFT_INFO_UPDATE);
    }

    [Reply("purse", order: 1)]
    public void RpPurse(Purse data) => purse = data;

    /// <summary>Whether the daily gift waits in the shop, on the page for gems.</summary>
    public bool FreeGiftAvailable() => free_gift_data.Status == 0 || free_gift_data.RefreshTime < Now;

    public void ClaimFreeGift()
    {
        if (FreeGiftAvailable()) gate.Request("free_gift_claim", null);
    }

    public bool ShouldShowVipBuy() => !PlayerDataManager.Instance.IsVIP() && Me is { VipShow: true };

    /// <summary>Whether the first week is free.</summary>
    public bool IsVipCanTrial() => !PlayerDataManager.Instance.IsVIP() && Me is { VipFree: true };

    /// <summary>All that a page offers, column by column. Packs of gold or gems share one.</summary>
    public List<(int first, int second)> GetPaymentOfferIDs(int page) => [.. GetMemberships(), .. GetGifts(page), .. GetPairs(page, with_free_gift: true)];

    /// <summary>What a page shows at first.</summary>
    /// <param name="page">see <see cref="PaymentView"/></param>
    /// <param name="lack">whether that is all: there are too few gift packs to leave any out</param>
    /// <param name="has_gift">keeps a place for the daily gift also when it is taken</param>
    public List<(int first, int second)> GetPaymentSimpleOfferIDs(int page, out bool lack, bool has_gift = false)
    {
        has_gift |= FreeGiftAvailable();
        List<(int, int)> memberships = [.. GetMemberships().Take(1)], gifts = [.. GetGifts(page)];
        int room = ShortGifts - memberships.Count;
        lack = HasExtras(page) || has_gift ? gifts.Count < room : gifts.Count <= room;
        return lack ? GetPaymentOfferIDs(page) : [.. memberships, .. gifts.Take(room), .. GetPairs(page, has_gift).Take(ShortPairs)];
    }

    /// <summary>Opens the shop where a pack stands that contains an item.</summary>
    /// <returns>whether there is one</returns>
    public bool GiftsIsHaveItem(int item_id)
    {
        int page = gemList.Exists(Contains) ? PaymentView.GemPage : goldList.Exists(Contains) ? PaymentView.GoldPage : 0;
        if (page != 0) PaymentView.ShowMore(page, item_id);
        return page != 0;

        bool Contains(int id) => PaymentConfig.GetRow(id)!.gift_item_ids.Contains(item_id);
    }

    /// <summary>Buys something for what it costs: money or gems.</summary>
    /// <param name="row">what</param>
    /// <param name="bought">runs when it is paid; the goods come by themselves</param>
    public static void Buy(PaymentConfig row, Action? bought = null)
    {
        if (row.gift_price == 0) PlayerDataManager.Instance.Recharge(row, bought, SubscriptionView.IsPaymentIDSubscription(row.id) ? PaymentTypeSubs : PaymentTypeInApp);
        else CostGemConfirmView.Show(row.gift_price, UtilsFunc.I18n(row.name), () => NetworkManager.Instance.Request(
            "gem_gift", new() { { "id", row.id } }, bought, pending: PlayerDataManager.Instance.SetGemCache(-row.gift_price)));
    }

    /// <summary>Whether a page begins with what costs nothing.</summary>
    private static bool HasExtras(int page) => page == PaymentView.GemPage && Me?.Level >= AdvertOffers.WallLevel;

    /// <summary>The ways to the pass and to the subscriptions.</summary>
    private IEnumerable<(int, int)> GetMemberships()
    {
        if (PassDataManager.Instance is { IsOpen: true } pass && pass.GetPassInfo()!.IsPay < PassSeason.Top) yield return (PassSeason.Pass, NON_SHOWED_ID);
        if (ShouldShowVipBuy()) yield return (SUBSCRIBE_OFFER_ID, NON_SHOWED_ID);
    }

    private IEnumerable<(int, int)> GetGifts(int page) => (page == PaymentView.GoldPage ? goldList : gemList).Select(static it => (it, NON_SHOWED_ID));

    private static IEnumerable<(int, int)> GetPairs(int page, bool with_free_gift)
    {
        var packs = Enumerable.Range((page - 1) * PacksOfPage + 1, PacksOfPage);
        if (HasExtras(page)) packs = [TapJoy_ID, .. with_free_gift ? (int[])[DAILY_FREE_GIFT_ID] : [], .. packs];
        return packs.Chunk(2).Select(static it => (it[0], it.Length > 1 ? it[1] : NON_SHOWED_ID));
    }
}
