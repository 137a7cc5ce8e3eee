/*
 * Fills one cell of the stall's list from a config id: the goods, the price and how many can still
 * be bought. ActivityShopView calls SetData for the cells it draws, and a tap leads on to
 * ActivityBuyConfirmView.
 */
namespace QuayMeadow.Game;

/// <summary>One of the goods of an event's stall.</summary>
public sealed class ActivityShopItem : Component
{
    private const float ItemSize = 200, BuildingSize = 240;

    public Label txt_name, txt_num, txt_price;
    public RawImage img_icon, img_price, output_icon;
    public Node btn_help, mask, btn_buy, output_bg;

    public void SetData(int id)
    {
        var (row, left) = (ActivityShopItemConfig.GetRow(id)!, ActivityShopDataManager.Instance.GetCanCurShopBuyNum(id));
        var item = new BagItemData(row.item_id);
        bool is_building = item.type == BagItemType.building;
        txt_name.Text = item.NameWithCount(row.item_num);
        img_icon.SetTexture(item.icon);
        img_icon.Node.Rect!.SizeDelta = new(is_building ? BuildingSize : ItemSize);
        // Only a building can show an output: the first of its compose ids is looked up, and
        // output_bg hides when that gives no row.
        var made = is_building ? ItemConfig.GetRow(ComposeDataManager.Instance.GetComposeIds(row.item_id).FirstOrDefault()) : null;
        output_bg.Active = made != null;
        if (made != null) output_icon.SetTexture(made.icon);
        txt_price.Text = $"{row.cost_num}";
        img_price.SetTexture(new BagItemData(row.cost_id).icon);
        mask.Active = left < 1;
        btn_buy.Active = left > 0;
        txt_num.Text = left < 1 ? UtilsFunc.I18n("shop_tips5") : $"{UtilsFunc.I18n("shop_buy")}{left}";
        EventListener.Get(btn_help).onClick = it => ActivityShopView.s_ShowTips(id, it.Position);
        // Null when sold out, which also clears the handler of a row that the cell showed before.
        EventListener.Get(Node).onClick = EventListener.Get(btn_buy).onClick = left < 1 ? null : _ => ActivityBuyConfirmView.Show(id);
    }
}
