using Player;

namespace QuayMeadow.Game;

/// <summary>Asks before something is bought at the market: other goods, one more block, or Silas's time.</summary>
public sealed class BusinessmanPurchaseView : LayoutBase
{
    public Node btn_purchase;
    /// <summary>Pictures of what it is about.</summary>
    public Node clock, block, business_date;
    public Label tx_title, tx_tip, tx_btn, tx_cost, tx_days;
    public RawImage cost_icon;
    /// <summary>Stands in the place of the price when an advert pays.</summary>
    public SliderEffect slider_ads_purchase;

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    public static void ShowRefresh(int cost) => Show(view =>
    {
        view.SetTexts("businessmanmarket.title3", UtilsFunc.I18n("businessmanmarket.tips3"), "businessmanmarket.button");
        view.SetData(view.clock, ItemIds.Gem, $"{cost}", () => CostGemConfirmView.Show(cost, view.tx_title.Text, () => Data.RequestRefresh(cost)));
    });

    public static void ShowAddBlock(int cost) => Show(view =>
    {
        view.SetTexts("businessmanmarket.tips26", UtilsFunc.I18n("businessmanmarket.tips27"), "businessmanmarket.tips28");
        view.SetData(view.block, ItemIds.Gem, $"{cost}", () => CostGemConfirmView.Show(cost, view.tx_title.Text, Data.RequestAddBlock));
    });

    /// <param name="days">for how long</param>
    /// <param name="cost_item">what pays him</param>
    /// <param name="cost">how much of it</param>
    /// <param name="confirm_func">hires him</param>
    public static void ShowHire(int days, int cost_item, string cost, Action confirm_func) => Show(view =>
    {
        view.SetDays(days);
        view.SetData(view.business_date, cost_item, cost, confirm_func);
    });

    /// <summary>Silas for a day, for the advert that is on offer.</summary>
    public static void AdsShow() => Show(static view =>
    {
        view.SetDays(1);
        view.SetPicture(view.business_date);
        view.btn_purchase.Active = false;
        view.slider_ads_purchase.Node.Active = true;
        view.slider_ads_purchase.SetData(AdsUIType.BusinessmanMarket, left => { if (left < 0.01f) view.Hide(); });
    });

    public override void OnShow()
    {
        // it is bought, or no longer what it was
        Listen(EventConfig.BUSINESSMAN_MARKET_UPDATE, Hide);
    }

    private static void Show(Action<BusinessmanPurchaseView> fill) => GUIManager.Instance.ShowLayout(fill);

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(slider_ads_purchase.Node).onClick = static _ =>
        {
            if (BusinessmanMarketDataManager.Advert is { } advert) AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () => Data.RequstAdsHire(advert.id), null);
        };
    }

    private void SetDays(int days)
    {
        SetTexts("businessmanmarket.tips14", UtilsFunc.I18n("businessmanmarket.tips24", MarketTime.Days(days)), "businessmanmarket.tips25");
        tx_days.Text = $"{days}";
    }

    private void SetTexts(string title, string tip, string button)
    {
        tx_title.Text = UtilsFunc.I18n(title);
        tx_tip.Text = tip;
        tx_btn.Text = UtilsFunc.I18n(button);
    }

    private void SetData(Node picture, int cost_item, string cost, Action confirm_func)
    {
        SetPicture(picture);
        btn_purchase.Active = true;
        slider_ads_purchase.Node.Active = false;
        cost_icon.SetTexture(new BagItemData(cost_item).icon);
        tx_cost.Text = cost;
        EventListener.Get(btn_purchase).onClick = _ => confirm_func();
    }

    private void SetPicture(Node picture)
    {
        foreach (var it in (Node[])[clock, block, business_date]) it.Active = it == picture;
    }
}
