namespace QuayMeadow.Game;

/// <summary>One of the things that opening something costs. What is missing can be bought.</summary>
public sealed class UnlockCostItem : Component
{
    public RawImage icon;
    public Label txt_name, txt_num, txt_buy_cost;
    /// <summary>There is enough of it.</summary>
    public Node obj_done;
    public Node btn_buy_item, icon_buy_cost;
    /// <summary>On the button in place of a price: gold comes from the shop.</summary>
    public Label txt_goto_recharge;

    public void SetData(int cost_id, int cost_num)
    {
        int have = BagDataManager.Instance.GetItemCountById(cost_id), lack = Math.Max(0, cost_num - have);
        var item = new BagItemData(cost_id);
        bool is_gold = cost_id == ItemIds.Gold;
        icon.SetTexture(item.icon);
        txt_name.Text = item.Name;
        txt_num.Text = is_gold ? $"{cost_num}" : $"{have}/{cost_num}";
        txt_num.Colour = lack > 0 ? SettingConfig.Instance.LackColor : SettingConfig.Instance.FullColor;
        obj_done.Active = lack == 0;
        btn_buy_item.Active = lack > 0;
        icon_buy_cost.Active = txt_buy_cost.Node.Active = !is_gold;
        txt_goto_recharge.Node.Active = is_gold;
        txt_buy_cost.Text = $"{lack * item.GemCostNotZero()}";
        EventListener.Get(btn_buy_item).onClick = _ =>
        {
            if (is_gold) PaymentView.Show(PaymentView.GoldPage);
            else BuyOrderItemView.Show(cost_id, cost_num, () => BagDataManager.Instance.RequestBuyItem(cost_id, lack, null));
        };
    }
}
