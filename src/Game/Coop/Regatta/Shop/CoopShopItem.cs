/*
 * SetData puts an offer into one of three states: for sale, sold out, or locked by division. A tap
 * on the cell opens the confirm window, while the mask has its own handler, which asks the shop
 * view for a tip.
 */
namespace QuayMeadow.Game;

/// <summary>An offer of the regatta's shop.</summary>
public sealed class CoopShopItem : Component
{
    public Label txtName, txtNum, txtPrice, txtSellOut;
    public RawImage imgIcon;
    /// <summary>Lies over what the player cannot buy.</summary>
    public Node mask;
    /// <summary>What is paid with.</summary>
    public Node price;
    /// <summary>The division that may.</summary>
    public Image imgDivision;

    public void SetData(int config_id, CoopShopView shop)
    {
        var row = CoopShopItemConfig.GetRow(config_id)!;
        var item = new BagItemData(row.item_id);
        txtName.Text = item.Name;
        txtNum.Text = $"x{row.item_num}";
        imgIcon.SetTexture(item.icon);
        bool is_locked = CoopActivityDataManager.Instance.GetCurRankLevel() < row.coop_level;
        // A buy_count of 0 means no limit. With a limit of 3, the third purchase sells it out. A
        // locked offer never counts as sold out, so the two labels exclude each other.
        bool is_sold_out = !is_locked && row.buy_count != 0 && CoopShopDataManager.Instance.GetItemBuyTimes(config_id) >= row.buy_count;
        mask.Active = is_locked || is_sold_out;
        price.Active = !mask.Active;
        txtPrice.Text = $"{row.cost_num}";
        txtSellOut.Node.Active = is_sold_out;
        imgDivision.Node.Active = is_locked;
        if (is_locked) imgDivision.SetDivision(row.coop_level);
        // A sold out offer is masked too, but a tap on it does nothing.
        EventListener.Get(mask).onClick = _ => { if (is_locked) shop.ShowTips(row.coop_level, Node); };
        EventListener.Get(Node).onClick = _ => CoopBuyConfirmView.Show(config_id);
    }
}
