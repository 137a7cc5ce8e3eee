using Player;

namespace QuayMeadow.Game;

/// <summary>Offers to buy what the player lacks for something. Who shows it does the rest.</summary>
public sealed class BuyOrderItemView : LayoutBase
{
    public Node btn_deliver, btn_close;
    public Label tx_title, tx_tip, lbl_cost_gem;
    public RawImage[] tex_cost_item;
    public Label[] lbl_cost_num;

    /// <param name="items">all that it takes</param>
    /// <param name="buy">runs when the player agrees to the price</param>
    public static void Show(List<StructIDNum> items, Action buy) => GUIManager.Instance.ShowLayout<BuyOrderItemView>(view => view.UpdateInfo(items, buy));

    public void UpdateInfo(List<StructIDNum> items, Action buy)
    {
        tx_title.Text = UtilsFunc.I18n("tips.product.1");
        tx_tip.Text = UtilsFunc.I18n("button.order.buy.1");
        int cost = 0;
        for (int i = 0; i < tex_cost_item.Length; i++)
        {
            int missing = i < items.Count ? items[i].ItemNum - BagDataManager.Instance.GetItemCountById(items[i].ItemId) : 0;
            tex_cost_item[i].Node.Active = lbl_cost_num[i].Node.Active = missing > 0;
            if (missing <= 0) continue;
            var item = new BagItemData(items[i].ItemId);
            cost += missing * item.GemCost();
            tex_cost_item[i].SetTexture(item.icon);
            lbl_cost_num[i].Text = $"{items[i].ItemNum - missing}/{items[i].ItemNum}";
            lbl_cost_num[i].Colour = SettingConfig.Instance.OrderLackColor;
        }
        lbl_cost_gem.Text = $"{cost}";
        EventListener.Get(btn_deliver).onClick = _ =>
        {
            Hide();
            CostGemConfirmView.Show(cost, buy);
        };
    }

    public override void OnShow() => EventListener.Get(btn_close).onClick = Hide;
}
