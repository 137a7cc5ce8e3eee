namespace QuayMeadow.Game;

/// <summary>How long somebody could be a VIP, and for how much.</summary>
public sealed class SubscriptionItem : Component
{
    public Toggle toggle;
    public RawImage icon;
    public Label lbl_name, lbl_price, lbl_save;

    public void SetData(PaymentConfig row, string name)
    {
        icon.SetTexture(row.icon);
        lbl_name.Text = name;
        lbl_price.Text = PayButton.PriceOf(row).now;
        lbl_save.Text = row.gift_off == "" ? "" : UtilsFunc.I18n("subscription.save.tips", row.gift_off);
    }
}
