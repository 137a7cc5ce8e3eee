namespace QuayMeadow.Game;

/// <summary>A pack of gold or gems in <see cref="PaymentView"/>.</summary>
public sealed class PaymentItem : Component
{
    private const string InApp = "inapp";

    public RawImage icon;
    public Label lbl_num, lbl_pay_price;
    public Node btn_pay;
    /// <summary>What comes with a pack of gems.</summary>
    public Node gift;
    public RawImage icon_gift;
    public Label lbl_gift_num;

    /// <param name="id">its row of the payment table</param>
    public void SetData(int id)
    {
        var row = PaymentConfig.GetRow(id)!;
        icon.SetTexture(row.icon);
        lbl_num.Text = $"{row.offer_num}";
        gift.Active = row.gift_item_ids.Length > 0;
        foreach (var item in row.Gifts)
        {
            icon_gift.SetTexture(new BagItemData(item.ItemId).icon);
            lbl_gift_num.Text = $"+{item.ItemNum}";
        }
        PlatformManager.Instance.PlatformSDK.GetPaymentPrice(row, out string price, out _);
        lbl_pay_price.Text = price;
        EventListener.Get(btn_pay).onClick = _ => PlayerDataManager.Instance.Recharge(row, null, InApp);
    }
}
