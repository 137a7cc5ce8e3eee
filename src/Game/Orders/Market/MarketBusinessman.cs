using Player;

namespace QuayMeadow.Game;

/// <summary>Silas among his goods. He says how things are; a tap hires him, or sends him for something.</summary>
public sealed class MarketBusinessman : Component
{
    public Label tx_businessman, hire_item_num;
    /// <summary>Marks: tokens that would hire him, less than usual, for an advert.</summary>
    public Node hire_item, obj_offing, obj_ads_freeing;
    /// <summary>He, and the first thing that he has found.</summary>
    public RawImage figure, not_purchased;

    private readonly Listening listening = new();

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    protected override void OnCreate()
    {
        figure.SetTexture(NPCConfig.GetRow(BusinessmanMarkets.Silas)?.figure);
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
        bool rests = market.IsResting(Now), is_hired = market.IsHired(Now), is_free = !rests && !is_hired, has_offers = is_hired && !rests && market.HasOffers;
        string words = UtilsFunc.I18n(rests ? "businessmanmarket.tips13" : has_offers ? "businessmanmarket.title29" : is_hired ? "businessmanmarket.tips22" : "businessmanmarket.tips21");
        tx_businessman.Text = rests ? $"{words}\n{MarketTime.Left(market.BusinessmanCoolingTime, BuffType.MarketRest)}" : words;

        int tokens = BagDataManager.Instance.GetItemCountById(BusinessmanMarkets.HireToken);
        obj_ads_freeing.Active = is_free && BusinessmanMarketDataManager.Advert != null;
        obj_offing.Active = is_free && Data.DiscountLeft > 0;
        hire_item.Active = is_free && tokens > 0 && !obj_ads_freeing.Active;
        hire_item_num.Text = $"x{tokens}";
        not_purchased.Node.Active = has_offers;
        if (has_offers) not_purchased.SetTexture(new BagItemData(BusinessmanMarketDataManager.GetItemIdByConfigId(market.BusinessmanBlocks[0].Item)).icon);
    }

    private static void OnClick(BusinessmanMarket market)
    {
        if (market.IsResting(Now)) BusinessmanRefrushTimeView.Show();
        else if (!market.IsHired(Now)) MarketHireBusinessmanView.Show();
        else
        {
            BusinessmanSearchView.Show();
            if (market.HasOffers) BusinessmanSearchResultView.Show(is_search: false);
        }
    }
}
