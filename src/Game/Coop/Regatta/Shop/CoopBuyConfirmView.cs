/*
 * Show opens the window and hands it an offer id; SetData then picks one of two faces by the
 * player's balance. With enough of the currency it shows the goods and btnOK sends the exchange,
 * otherwise it shows the currency and btnGoto leads to the board page.
 */
namespace QuayMeadow.Game;

/// <summary>Sells an offer of the regatta's shop, or tells where its coins come from.</summary>
public sealed class CoopBuyConfirmView : LayoutBase
{
    public Node btnOK, btnGoto;
    public Label txtTitle, txtTips, txtNum, txtPrice;
    public RawImage imgIcon;

    private readonly RequestGate gate = new();

    public static void Show(int config_id) => GUIManager.Instance.ShowLayout<CoopBuyConfirmView>(view => view.SetData(config_id));

    public override void OnShow()
    {
        EventListener.Get(btnGoto).onClick = _ =>
        {
            Hide();
            GUIManager.Instance.HideLayout(LayoutType.CoopShopView);
            // it may be open behind the shop, at another page
            GUIManager.Instance.ShowLayout<CoopActivityView>(static view => view.SelectPage(CoopActivityView.Board));
        };
    }

    public void SetData(int config_id)
    {
        // An unknown id is logged and leaves texts, buttons and handlers untouched.
        if (CoopShopItemConfig.GetRow(config_id) is not { } row)
        {
            Logger.LogError($"The regatta's shop has no offer {config_id}", this);
            return;
        }
        // Having exactly the price is enough: at a cost of 50, 50 coins show btnOK and 49 show
        // btnGoto. This is worked out here only, not again on the tap.
        bool is_affordable = BagDataManager.Instance.GetItemCountById(row.cost_id) >= row.cost_num;
        (btnOK.Active, btnGoto.Active) = (is_affordable, !is_affordable);
        var shown = new BagItemData(is_affordable ? row.item_id : row.cost_id);
        imgIcon.SetTexture(shown.icon);
        txtTitle.Text = UtilsFunc.I18n(is_affordable ? "co-op_shop.title1" : "co-op_pay.title", shown.Name);
        txtTips.Text = UtilsFunc.I18n(is_affordable ? "co-op_shop.tips3" : "co-op_activities.142", shown.Name);
        txtNum.Text = is_affordable ? $"x{row.item_num}" : UtilsFunc.I18n("co-op_activities.93");
        txtPrice.Text = $"{row.cost_num}";
        EventListener.Get(btnOK).onClick = _ =>
        {
            var close = WhileOpen(Hide);
            gate.Request("coop_shop_exchange", new() { { "id", config_id } }, () =>
            {
                // The flight starts from the icon's position, so it is launched before the window
                // closes. The other callback closes without a flight.
                TakeHome(row);
                close();
            }, close);
        };
    }

    private void TakeHome(CoopShopItemConfig row)
    {
        // The flag is true for ids from BUILD_BEGIN on, and goes with the id into the search for
        // the landing place.
        var place = GUIManager.Instance.posHelper.GetTransformByItemId(row.item_id, row.item_id >= BagDataManager.BUILD_BEGIN);
        UIItemAnimationManager.Instance.PlayItemFlyRewards(row.item_id, row.item_num, imgIcon.Node.Position, place.Position);
    }
}
