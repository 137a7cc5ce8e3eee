/*
 * Shows one stall item with its price and sends the purchase. SetData compares the player's
 * balance with the price and leaves one of two buttons: btnOK to buy, or btnGoto, which only
 * closes the window. Buy sends the request, and both callbacks it hands over close the window.
 */
namespace QuayMeadow.Game;

/// <summary>Asks before something is bought at an event's stall.</summary>
public sealed class ActivityBuyConfirmView : LayoutBase
{
    public Node btnOK, btnGoto;
    public Label txtTitle, txtDesc, txtPrice, txt_ok, txt_goto;
    public RawImage imgIcon, priceIcon;

    private int config_id;

    // until it is answered
    private bool buy_lock;

    public static void Show(int id) => GUIManager.Instance.ShowLayout<ActivityBuyConfirmView>(view => view.SetData(id));

    public override void OnShow()
    {
        buy_lock = false;
        EventListener.Get(btnGoto).onClick = Hide;
        EventListener.Get(btnOK).onClick = Buy;
        txt_ok.Text = UtilsFunc.I18n("shop_tips4");
        txt_goto.Text = UtilsFunc.I18n("key.confirm");
    }

    public void SetData(int id)
    {
        // Kept even when the id has no row; Buy looks it up again and then does nothing.
        config_id = id;
        if (ActivityShopItemConfig.GetRow(id) is not { } row)
        {
            Log.Error($"奖励商店id不存在{id}");
            return;
        }
        var item = new BagItemData(row.item_id);
        // A balance equal to the price is enough: 50 coins buy what costs 50.
        bool affordable = BagDataManager.Instance.GetItemCountById(row.cost_id) >= row.cost_num;
        imgIcon.SetTexture(item.icon);
        priceIcon.SetTexture(new BagItemData(row.cost_id).icon);
        txtTitle.Text = UtilsFunc.I18n("shop_title1");
        txtPrice.Text = $"{row.cost_num}";
        txtDesc.Text = affordable ? UtilsFunc.I18n("shop_text", item.NameWithCount(row.item_num)) : UtilsFunc.I18n("shop_tips3");
        btnOK.Active = affordable;
        btnGoto.Active = !affordable;
    }

    private void Buy(Node _)
    {
        if (buy_lock || ActivityShopItemConfig.GetRow(config_id) is not { } row) return;
        // Stays set until OnShow runs again, so a second tap cannot send another request while the
        // first is under way.
        buy_lock = true;
        var close = WhileOpen(Hide);
        NetworkManager.Instance.Request("activity_shop_exchange", new() { { "id", config_id } }, () =>
        {
            // Ids from BUILD_BEGIN upwards count as prizes when the target is looked up.
            var target = GUIManager.Instance.posHelper.GetTransformByItemId(row.item_id, is_prize: row.item_id >= BagDataManager.BUILD_BEGIN);
            UIItemAnimationManager.Instance.PlayItemFlyRewards(row.item_id, row.item_num, imgIcon.Node.Position, target.Position);
            close();
        }, close);
    }
}
