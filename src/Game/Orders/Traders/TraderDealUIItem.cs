using Player;

namespace QuayMeadow.Game;

/// <summary>One thing that a trader buys.</summary>
public sealed class TraderDealUIItem : Component
{
    public RawImage tex_icon;
    public Label lbl_price, lbl_nums;
    public Node spr_price, btn_deal;
    /// <summary>What is seen of the deal, and what stands there when it is done.</summary>
    public Node obj_open, obj_done;

    /// <param name="trader">what is still wanted</param>
    /// <param name="wishes">what is bought and paid</param>
    /// <param name="deal">which one, from 0</param>
    public void SetData(BusinessmanInfo trader, OrderBusinessmanConfig wishes, int deal)
    {
        int want = trader.Wanted(deal, TimeManager.Instance.GetServerTime());
        obj_open.Active = want > 0;
        obj_done.Active = trader.SaleInfoes![deal] == 0;
        if (want == 0) return;
        bool special = deal == Traders.Special;
        int item = special ? wishes.special_id : wishes.normal_ids[deal], held = BagDataManager.Instance.GetItemCountById(item);
        tex_icon.SetTexture(new BagItemData(item).icon);
        ItemTipsView.ShowWhileHeld(tex_icon.Node, item);
        spr_price.Active = !special;
        // who has less than is wanted is paid for that
        lbl_price.Text = special ? "" : $"{(held == 0 ? want : Math.Min(held, want)) * wishes.normal_price[deal]}";
        lbl_nums.Text = $"{held}/{want}";
        lbl_nums.Colour = held < want ? SettingConfig.Instance.OrderLackColor : SettingConfig.Instance.FullColor;
        btn_deal.Get<PressFeel>()!.Usable = held > 0;
        EventListener.Get(btn_deal).onClick = _ => RequestSell(trader.BusinessmanId, deal);
    }

    /// <summary>As much as the player has. A special deal shows by itself what it brings.</summary>
    private void RequestSell(int trader, int deal)
    {
        var coin = spr_price.Position;
        MapTraderDataManager.Instance.RequestSell(trader, deal, () =>
        {
            if (deal != Traders.Special) UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new BagItemData(ItemIds.Gold), coin);
        });
    }
}
