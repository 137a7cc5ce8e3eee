namespace QuayMeadow.Game;

/// <summary>One thing that a trader buys.</summary>
public sealed class TraderDealUIItem : Component
{
    public RawImage tex_icon;
    public Label lbl_price, lbl_nums, lbl_sell;
    public Node spr_price, btn_deal;
    /// <summary>What is seen of the deal, and what stands there when it is done.</summary>
    public Node obj_open, obj_done;

    private int _map_trader_id, _trader_id, _deal_index;

    private static MapTraderDataManager Data => MapTraderDataManager.Instance;

    private bool IsSpecial => _deal_index == Traders.Special;
    private OrderBusinessmanConfig Wishes => OrderBusinessmanConfig.GetRow(_trader_id)!;
    private int Item => IsSpecial ? Wishes.special_id : Wishes.normal_ids[_deal_index];
    private int Held => BagDataManager.Instance.GetItemCountById(Item);
    private int Wanted => Data.GetTraderInfoByID(_map_trader_id)!.Wanted(_deal_index, TimeManager.Instance.GetServerTime());

    /// <param name="map_trader_id">the trader on the map</param>
    /// <param name="trader_id">what is bought and paid</param>
    /// <param name="deal_index">which deal, from 0</param>
    public void SetData(int map_trader_id, int trader_id, int deal_index)
    {
        (_map_trader_id, _trader_id, _deal_index) = (map_trader_id, trader_id, deal_index);
        int want = Wanted, held = Held;
        obj_open.Active = want > 0;
        obj_done.Active = Data.GetTraderInfoByID(map_trader_id)!.SaleInfoes![deal_index] == 0;
        if (want == 0) return;
        tex_icon.SetTexture(new BagItemData(Item).icon);
        ItemTipsView.ShowWhileHeld(tex_icon.Node, Item);
        spr_price.Active = lbl_price.Node.Active = !IsSpecial;
        if (!IsSpecial) lbl_price.Text = $"{want * Wishes.normal_price[deal_index]}";
        lbl_nums.Text = $"{held}/{want}";
        lbl_nums.Colour = held < want ? SettingConfig.Instance.OrderLackColor : SettingConfig.Instance.FullColor;
        btn_deal.Active = held > 0 && !Data.GetTraderRequestCache(map_trader_id, deal_index);
        // the price above is for all of them
        lbl_sell.Text = held < want && !IsSpecial ? UtilsFunc.I18n("ui.trader.sell.some", held, held * Wishes.normal_price[deal_index]) : UtilsFunc.I18n(IsSpecial ? "ui.trader.swap" : "ui.trader.sell");
    }

    protected override void OnCreate() => EventListener.Get(btn_deal).onClick = _ => RequestSell();

    /// <summary>As much as the player has.</summary>
    private void RequestSell()
    {
        var (trader, coin, gifts) = (_map_trader_id, spr_price.Position, Wishes.SpecialGifts.ToList());
        bool special = IsSpecial, all = Held >= Wanted;
        Data.RequestSell(_map_trader_id, _deal_index, () =>
        {
            if (!special) UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(ItemIds.Gold), coin);
            // back to the trader, where the present for everything may wait
            else if (all) TraderView.ShowGifts(gifts, () => TraderView.Show(trader));
        });
    }
}
