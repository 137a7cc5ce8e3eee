/*
 * Sets up one shop cell from an id that is either a row of the payment table or one of the
 * negative constants. SetData switches the parts on or off first, then hands over to SetFreeGift
 * or SetOfferWall, or fills in the pack from its row. Each call sets the parts anew, so a cell can
 * be given another id later.
 */
namespace QuayMeadow.Game;

/// <summary>A pack of gold or gems in the shop, the daily gift, or the way to the offer wall.</summary>
public sealed class PayItem : Component
{
    public RawImage icon;
    public Label lbl_num, txt_center, lbl_btn_free_text;
    public PayButton btn_pay;
    public Node btn_free_gift, obj_free_gift_red_dot, btn_tapjoy, obj_tapjoy_reddot;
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
        // The negative ids have no row: they show a text in the middle instead of an amount and a
        // price.
        btn_pay.Node.Active = lbl_num.Node.Active = row != null;
        txt_center.Node.Active = row == null;
        btn_free_gift.Active = id == PaymentDataManager.DAILY_FREE_GIFT_ID;
        btn_tapjoy.Active = id == PaymentDataManager.TapJoy_ID;
        // Leaves out gifts whose item unlocks above the player's level; without a row the list is
        // empty and the gift stays hidden.
        var gifts = row?.Gifts.Where(static it => new BagItemData(it.ItemId).unlock <= PlayerDataManager.Instance.Player!.Level).ToList() ?? [];
        gift.Active = gifts.Count > 0;
        // There is one icon and one label, so of several gifts the last stays visible.
        foreach (var item in gifts)
        {
            icon_gift.SetTexture(new BagItemData(item.ItemId).icon);
            lbl_gift_num.Text = $"+{item.ItemNum}";
        }
        if (btn_free_gift.Active) SetFreeGift();
        else if (btn_tapjoy.Active) SetOfferWall();
        if (row == null) return;
        icon.SetTexture(row.icon);
        lbl_num.Text = $"{row.offer_num}";
        btn_pay.SetData(row);
    }

    private void SetOfferWall()
    {
        icon.SetTexture("paymenticon", "icon_tapjoy_new");
        txt_center.Text = UtilsFunc.I18n("btn.free");
        obj_tapjoy_reddot.Active = OfferReminder.Gems.IsDue;
        EventListener.Get(btn_tapjoy).onClick = _ =>
        {
            // The dot goes out at once, without waiting for another SetData.
            obj_tapjoy_reddot.Active = false;
            OfferReminder.Gems.Note();
            PlatformManager.Instance.PlatformSDK.TapJoyShowDiamonds();
        };
    }

    private void SetFreeGift()
    {
        bool waits = PaymentDataManager.Instance.FreeGiftAvailable();
        icon.SetTexture("paymenticon", "icon_free_gift");
        txt_center.Text = UtilsFunc.I18n("free.gift.title");
        lbl_btn_free_text.Text = UtilsFunc.I18n(waits ? "btn.free" : "free.gift.button");
        face.SetGreyColor(!waits);
        obj_free_gift_red_dot.Active = waits;
        // The listener is set on a grey button too; ClaimFreeGift checks again and sends nothing
        // while no gift waits.
        EventListener.Get(btn_free_gift).onClick = _ => PaymentDataManager.Instance.ClaimFreeGift();
    }
}
