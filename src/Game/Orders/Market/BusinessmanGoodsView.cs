/*
 * Shows one market block for sale and buys it. Show opens the layout and hands the block to
 * SetData, which keeps it in BlockInfo and fills the cells, texts and prices. A tap on the buy
 * button passes that block to RequestBuy, which asks for confirmation of gems or checks the
 * balance first, and calls Celebrate once it is paid. Each market update runs Refresh, which
 * closes the view when the block no longer lies in its place.
 */
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A block of the market: what is in it, and what it costs.</summary>
public sealed class BusinessmanGoodsView : LayoutBase
{
    public Node btn_buy;
    public RewardItemEx[] item_icon;
    public Label[] item_name;
    public Label lbl_title_text, tx_describe, tx_cost;
    public RawImage purchase_btn_icon;
    /// <summary>What a bargain costs otherwise.</summary>
    public Node origin_price;
    public Label txt_origin_price;

    private BusinessmanMarketBlock BlockInfo = new();

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    public static void Show(BusinessmanMarketBlock itemInfo) => GUIManager.Instance.ShowLayout<BusinessmanGoodsView>(view => view.SetData(itemInfo));

    public override void OnShow()
    {
        EventListener.Get(btn_buy).onClick = _ =>
        {
            // Kept apart from BlockInfo, which SetData may replace before the answer comes: the
            // celebration must be for the block that was paid.
            var bought = BlockInfo;
            Data.RequestBuy(bought, is_found: false, () => Celebrate(bought));
        };
        Listen(EventConfig.BUSINESSMAN_MARKET_UPDATE, Refresh);
    }

    public void SetData(BusinessmanMarketBlock block)
    {
        BlockInfo = block;
        var items = BusinessmanMarketDataManager.ItemsOf(block);
        RewardItemEx.Fill(item_icon, items, tell: true);
        foreach (var (cell, item) in item_icon.Zip(items)) cell.lbl_count.Text = $"x{item.ItemNum}";
        foreach (var (i, name) in item_name.Index())
        {
            // A block with fewer items than there are labels hides the rest, so that no name stays
            // from the block before.
            name.Node.Active = i < items.Count;
            if (name.Node.Active) name.Text = new BagItemData(items[i].ItemId).Name;
        }
        var good = BusinessmanMarketConfig.GetRow(block.Item)!;
        bool is_bargain = block.Type == MarketBlockType.Bargain;
        lbl_title_text.Text = UtilsFunc.I18n(block.Type == MarketBlockType.Goods ? "businessmanmarket.tips28" : "businessmanmarket.title1");
        // A bargain at 75 instead of 100 reads "7.5" in Chinese and otherwise tells the percentage
        // saved.
        tx_describe.Text = is_bargain ? UtilsFunc.I18n("businessmanmarket.tips1", Discount(block, good))
            : UtilsFunc.I18n(block.Type == MarketBlockType.Chest ? "businessmanmarket.tips2" : "merchantshop.general");
        purchase_btn_icon.SetTexture(new BagItemData(BusinessmanMarketDataManager.PaidWith(block)).icon);
        tx_cost.Text = $"{block.Cost}";
        origin_price.Active = is_bargain;
        // The row's price is for one piece: at 50 each, a block of 3 shows 150.
        txt_origin_price.Text = $"{good.price * block.Count}";
    }

    /// <summary>Chinese says how many tenths are left, others how much is saved.</summary>
    private static string Discount(BusinessmanMarketBlock block, BusinessmanMarketConfig good) =>
        SettingManager.Instance.CurLanguage is LanguageEnum.zh or LanguageEnum.zh_HK or LanguageEnum.zh_TW
            ? (block.Price * 10f / good.price).ToString("f1", CultureInfo.InvariantCulture) : $"{block.PercentSaved(good)}%";

    /// <summary>The goods that it shows may have been taken away.</summary>
    private void Refresh()
    {
        // IsForSale compares item, price and count at the block's place, so a successor that
        // differs in any of them closes the view too.
        if (!Data.IsForSale(BlockInfo, is_found: false)) Hide();
    }

    private void Celebrate(BusinessmanMarketBlock bought)
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
        var items = BusinessmanMarketDataManager.ItemsOf(bought);
        // Needs at least one item in the block. Only a chest shows the whole list; the other
        // animations go by this first item.
        var item = new BagItemData(items[0].ItemId);
        var from = UIItemAnimationManager.PlaceOf(item_icon[0].Node);
        if (bought.Type == MarketBlockType.Chest) ClaimRewardsView.Show(items);
        else if (item.IsAddPower()) UIItemAnimationManager.Instance.PlayMineItemAnim([.. Enumerable.Repeat(item.Id, bought.Count)], from, is_delay: false, is_UIPos: true);
        else UIItemAnimationManager.Instance.PlayClaimItemAnim(item, from);
    }
}
