namespace QuayMeadow.Game;

/// <summary>A gift pack: gems, what comes with them, and the price with the one before it.</summary>
public sealed class RechargeGiftItem : Component
{
    private const string InApp = "inapp";

    public Label lbl_name, tx_off, tx_price_off, tx_price_ori, gem_num;
    public RewardItemEx[] rewards;
    public Node btn_buy;

    /// <param name="row">the pack</param>
    /// <param name="tip">tells what a reward is: the item and its cell</param>
    /// <param name="bought">runs when it is paid</param>
    public void SetData(PaymentConfig row, Action<BagItemData, Node> tip, Action bought)
    {
        lbl_name.Text = UtilsFunc.I18n(row.title);
        tx_off.Text = row.gift_off;
        PlatformManager.Instance.PlatformSDK.GetPaymentPrice(row, out string price, out string original);
        tx_price_off.Text = price;
        tx_price_ori.Text = original;

        var items = row.Gifts.ToLookup(static it => it.ItemId == ItemIds.Gem);
        gem_num.Text = $"x{items[true].Sum(static it => it.ItemNum)}";
        RewardItemEx.Fill(rewards, [.. items[false]]);
        foreach (var cell in rewards) EventListener.Get(cell.Node).onClick = _ => tip(new BagItemData(cell.item_id), cell.Node);
        EventListener.Get(btn_buy).onClick = _ => PlayerDataManager.Instance.Recharge(row, bought, InApp);
    }
}
