/*
 * Shows a payment row with its price and the player's play money, and passes the outcome on to
 * PlatformCallBack.PayResponse. SetData fills the view and keeps the row's id for Pay. Pay closes
 * the view and asks the server, whose answer becomes "success" or "failed"; closing it in another
 * way answers "cancel".
 */
namespace QuayMeadow.Game;

/// <summary>Asks what a store would ask, and says that nothing is charged: it takes play money. Whatever closes it, the purchase gets its answer.</summary>
public sealed class TestShopView : LayoutBase
{
    public Node btn_cancel, btn_ok;
    public RawImage icon;
    public Label lbl_name, lbl_price, lbl_purse, lbl_ok;
    /// <summary>Of the button that pays.</summary>
    public Image face;

    private int id;
    private bool is_paying;

    /// <param name="id">a row of the payment table</param>
    public static void Show(int id) => GUIManager.Instance.ShowLayout<TestShopView>(view => view.SetData(PaymentConfig.GetRow(id)!));

    public void SetData(PaymentConfig row)
    {
        id = row.id;
        int held = PaymentDataManager.Instance.PurseCents;
        // A purse of exactly the price is enough: 500 held for a price of 500 does not lack.
        bool lacks = held < row.price;
        icon.SetTexture(row.icon);
        lbl_name.Text = row.offer_num > 0 && PaymentItem.IsPack(id) ? $"{UtilsFunc.I18n(row.name)} x{row.offer_num}" : UtilsFunc.I18n(row.name);
        lbl_price.Text = PayButton.PriceOf(row).now;
        lbl_purse.Text = UtilsFunc.I18n(lacks ? "shop.test.lack" : "shop.test.purse", PlatformSDK.Dollars(held), PlatformSDK.Dollars(GlobalConfig.Number("play_money_week")));
        lbl_ok.Text = UtilsFunc.I18n(row.price == 0 ? "btn.start.for.free" : "shop.test.pay");
        face.SetGreyColor(lacks);
    }

    public override void OnShow()
    {
        is_paying = false;
        EventListener.Get(btn_cancel).onClick = Hide;
        EventListener.Get(btn_ok).onClick = _ => Pay();
    }

    public override void OnHide()
    {
        if (!is_paying) PlatformCallBack.PayResponse("cancel");
    }

    private void Pay()
    {
        // Set before Hide, because OnHide reads it: otherwise the purchase would be answered with
        // "cancel" before the server has decided.
        is_paying = true;
        Hide();
        NetworkManager.Instance.Request("pay", new() { { "id", id } }, static () => PlatformCallBack.PayResponse("success"), static () =>
        {
            HUDController.Tell("shop.test.failed");
            PlatformCallBack.PayResponse("failed");
        });
    }
}
