/*
 * Keeps the figure of Silas in step with the market and routes taps on it. Refresh sorts him into
 * one of three states, resting, free to hire or hired, and from that derives the marks, the token
 * hint, his words and the picture of his first find. It runs on enabling, on market and bag
 * updates, and every second, because rest and lease also run out with time alone. OnClick tests
 * the market state anew and opens the window that fits.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Silas among his goods. He says how things are; a tap hires him, or sends him for something.</summary>
public sealed class MarketBusinessman : Component
{
    public Label tx_businessman;
    /// <summary>What he says instead to who has a token that would hire him.</summary>
    public Node hire_item;
    public Label hire_item_num;
    /// <summary>What a tap does.</summary>
    public Node does;
    public Label tx_does;
    /// <summary>Marks: he can be had for less than usual, or for an advert.</summary>
    public Node obj_offing, obj_ads_freeing;
    /// <summary>He, and the first thing that he has found.</summary>
    public RawImage figure, not_purchased;

    private readonly Listening listening = new();

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    protected override void OnCreate()
    {
        figure.SetTexture(NPCConfig.GetRow(BusinessmanMarkets.Silas)?.Portrait);
        EventListener.Get(Node).onClick = static _ => OnClick(Data.GetBusinessmanMarketInfo()!);
        Every(1, Refresh);
    }

    protected override void OnEnable()
    {
        listening.To(EventConfig.BUSINESSMAN_MARKET_UPDATE, _ => Refresh());
        listening.To(EventConfig.BAG_INFO_UPDATE, _ => Refresh());
        Refresh();
    }

    protected override void OnDisable() => listening.Stop();

    private void Refresh()
    {
        if (!Node.ActiveInTree || Data.GetBusinessmanMarketInfo() is not { } market) return;
        // Rest is tested first and wins over hiring, so at most one of the two flags is true; both
        // false means that he is hired.
        bool rests = market.IsResting(Now), is_free = !rests && !market.IsHired(Now);
        obj_ads_freeing.Active = is_free && BusinessmanMarketDataManager.Advert != null;
        obj_offing.Active = is_free && Data.IsNextHiringDiscount();
        // Needs obj_ads_freeing to be set already: the token hint gives way to an advert on offer.
        RefreshHireNum(is_free && !obj_ads_freeing.Active);
        SetBusinessmanWord(market, rests, is_free);
        not_purchased.Node.Active = !rests && !is_free && market.HasOffers;
        if (not_purchased.Node.Active) not_purchased.SetTexture(new BagItemData(BusinessmanMarketDataManager.GetItemIdByConfigId(market.BusinessmanBlocks[0].Item)).icon);
    }

    private void RefreshHireNum(bool is_wanted)
    {
        int tokens = BagDataManager.Instance.GetItemCountById(BusinessmanMarketDataManager.hire_item_id);
        hire_item.Active = is_wanted && tokens > 0;
        hire_item_num.Text = $"x{tokens}";
        tx_businessman.Node.Active = !hire_item.Active;
    }

    private void SetBusinessmanWord(BusinessmanMarket market, bool rests, bool is_free)
    {
        // A hired Silas with nothing found, for example, says tips22 and the tap is labelled
        // ui.market.send; at rest the deed stays empty because its node is hidden.
        var (words, deed) = rests ? ("businessmanmarket.tips13", "") : is_free ? ("businessmanmarket.tips21", "businessmanmarket.tips14")
            : market.HasOffers ? ("businessmanmarket.title29", "ui.market.look") : ("businessmanmarket.tips22", "ui.market.send");
        tx_businessman.Text = rests ? $"{UtilsFunc.I18n(words)}\n{MarketTime.Left(market.BusinessmanCoolingTime, BuffType.MarketRest)}" : UtilsFunc.I18n(words);
        does.Active = !rests;
        if (!rests) tx_does.Text = UtilsFunc.I18n(deed);
    }

    private static void OnClick(BusinessmanMarket market)
    {
        if (market.IsResting(Now)) BusinessmanRefrushTimeView.Show();
        else if (!market.IsHired(Now)) MarketHireBusinessmanView.Show();
        else
        {
            // The search window comes first so that the results open over it; closing only the
            // results then leads back to the search.
            BusinessmanSearchView.Show();
            if (market.BusinessmanBlocks is [{ Count: > 0 }, ..]) BusinessmanSearchResultView.Show(is_search: false);
        }
    }
}
