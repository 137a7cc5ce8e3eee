/*
 * Fills one cell per way of hiring Silas and passes the chosen one on to the purchase window.
 * OnShow fixes is_discount and prices the cells from it: the first by token, the others from the
 * gem rows. A tap hides this window and hands over the days, the price and the action that hires;
 * for gems that action goes through a confirmation first. Refresh runs every second and closes the
 * window once the discount that its prices rest on has ended.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>Ways to hire Silas: a token, gems, or an advert. Right after he has been hired it costs less.</summary>
public sealed class MarketHireBusinessmanView : LayoutBase
{
    public Label lbl_desc;
    /// <summary>What he does for it; gives way to the discount.</summary>
    public Node terms;
    /// <summary>The first one takes a token.</summary>
    public HireType[] hire_type;
    /// <summary>A day for the advert that is on offer.</summary>
    public Node ads_hire_item;
    public SliderEffect ads_hire_btn;

    private bool is_discount;

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    [Record]
    public sealed class HireType
    {
        public Node hire_block, btn_hire;
        public Label tx_days, tx_hire_data, tx_now_cost_num;
        public RawImage cost_icon;
        /// <summary>What it costs otherwise, and how much is saved.</summary>
        public Node obj_original, obj_off;
        public Label lbl_original_price, lbl_off;
    }

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.MarketHireBusinessmanView);

    public override void OnShow()
    {
        Listen(EventConfig.BUSINESSMAN_MARKET_UPDATE, Hide);
        is_discount = Data.IsNextHiringDiscount();
        int tokens = BagDataManager.Instance.GetItemCountById(BusinessmanMarketDataManager.hire_item_id);
        hire_type[0].hire_block.Parent!.Active = tokens > 0;
        Offer(hire_type[0], 1, BusinessmanMarketDataManager.hire_item_id, $"{tokens}/1", () => Hire(BusinessmanMarkets.ByToken));
        // Pairs the cells after the first with the hire ids in order; surplus cells or ids on
        // either side are passed over.
        foreach (var (cell, id) in hire_type.Skip(1).Zip(BusinessmanMarketDataManager.businessman_hire)) Offer(cell, GemBuyingConfig.GetRow(id)!);
        ads_hire_btn.SetData(AdsUIType.BusinessmanMarket, left => { if (left < 0.01f) Hide(); });
        Refresh();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(ads_hire_btn.Node).onClick = _ =>
        {
            Hide();
            BusinessmanPurchaseView.AdsShow();
        };
        Every(1, Refresh);
    }

    /// <summary>
    /// Only buy_id 0 goes on to the search window afterwards; for the others no follow-up is
    /// passed.
    /// </summary>
    private static void Hire(int buy_id) => Data.RequsetHireBusinessman(buy_id, buy_id == 0 ? BusinessmanSearchView.Show : null);

    private void Offer(HireType cell, GemBuyingConfig row)
    {
        // The price is fixed here, shown in the confirmation and then compared with a fresh one.
        // If 80 was agreed and the discount has ended so that it costs 100, 100 <= 80 fails:
        // nothing is hired and the purchase window closes.
        int price = BusinessmanMarkets.HirePrice(row, is_discount);
        Offer(cell, row.item_num, ItemIds.Gem, $"{price}", () => CostGemConfirmView.Show(price, UtilsFunc.I18n("businessmanmarket.tips14"), () =>
        {
            // nobody pays more than was agreed
            if (BusinessmanMarkets.HirePrice(row, Data.IsNextHiringDiscount()) <= price) Hire(row.id);
            else GUIManager.Instance.HideLayout(LayoutType.BusinessmanPurchaseView);
        }));
        // Must follow the general Offer, which switches both marks off. They return only when the
        // price is below row.gem.
        cell.obj_original.Active = cell.obj_off.Active = price < row.gem;
        cell.lbl_original_price.Text = $"{row.gem}";
        cell.lbl_off.Text = $"{row.discount}%";
    }

    private void Offer(HireType cell, int days, int cost_item, string cost, Action hire)
    {
        cell.tx_days.Text = $"{days}";
        cell.tx_hire_data.Text = MarketTime.Days(days);
        cell.cost_icon.SetTexture(new BagItemData(cost_item).icon);
        cell.tx_now_cost_num.Text = cost;
        cell.obj_original.Active = cell.obj_off.Active = false;
        EventListener.Get(cell.btn_hire).onClick = _ =>
        {
            Hide();
            BusinessmanPurchaseView.ShowHire(days, cost_item, cost, hire);
        };
    }

    private void Refresh()
    {
        if (!isShow) return;
        int left = Data.DiscountLeft;
        if (is_discount && left == 0) Hide();
        lbl_desc.Node.Active = left > 0;
        terms.Active = left == 0;
        lbl_desc.Text = $"{UtilsFunc.I18n("ui.market.trader.employdesc")}\n{UtilsFunc.I18n("ui.market.trader.limit.time", UtilsFunc.FormatH2M2S2Trim(left, 0))}";
        ads_hire_item.Active = BusinessmanMarketDataManager.Advert != null;
    }
}
