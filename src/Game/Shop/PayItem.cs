namespace QuayMeadow.Game;

/// <summary>A pack of gold or gems in the shop, or the daily gift.</summary>
public sealed class PayItem : Component
{
    public RawImage icon;
    public Label lbl_num, txt_center, lbl_btn_free_text;
    public PayButton btn_pay;
    public Node btn_free_gift, obj_free_gift_red_dot;
    public Image face;
    /// <summary>What comes with a pack of gems.</summary>
    public Node gift;
    public RawImage icon_gift;
    public Label lbl_gift_num;

    /// <param name="id">see <see cref="PaymentDataManager"/></param>
    public void SetData(int id)
    {
        Node.Active = id != PaymentDataManager.NON_SHOWED_ID;
        if (!Node.Active) return;
        var row = PaymentConfig.GetRow(id);
        btn_pay.Node.Active = lbl_num.Node.Active = row != null;
        btn_free_gift.Active = txt_center.Node.Active = row == null;
        var gifts = row?.Gifts.Where(static it => new BagItemData(it.ItemId).unlock <= PlayerDataManager.Instance.Player!.Level).ToList() ?? [];
        gift.Active = gifts.Count > 0;
        foreach (var item in gifts)
        {
            icon_gift.SetTexture(new BagItemData(item.ItemId).icon);
            lbl_gift_num.Text = $"+{item.ItemNum}";
        }
        if (row == null)
        {
            SetFreeGift();
            return;
        }
        icon.SetTexture(row.icon);
        lbl_num.Text = $"{row.offer_num}";
        btn_pay.SetData(row);
    }

    private void SetFreeGift()
    {
        bool waits = PaymentDataManager.Instance.FreeGiftAvailable();
        icon.SetTexture("paymenticon", "icon_free_gift");
        lbl_btn_free_text.Text = UtilsFunc.I18n(waits ? "btn.free" : "free.gift.button");
        face.SetGreyColor(!waits);
        obj_free_gift_red_dot.Active = waits;
        EventListener.Get(btn_free_gift).onClick = _ => PaymentDataManager.Instance.ClaimFreeGift();
    }
}
