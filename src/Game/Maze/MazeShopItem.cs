/*
 * Fills one card with a shop offer and sends the trade when its button is tapped. SetData looks up
 * the row for a place through MazeDataManager and keeps both for the later tap. It can run again
 * whenever the offers or the bag change.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>An offer of the maze shop: one to three goods, and what they cost.</summary>
public sealed class MazeShopItem : Component
{
    public RewardItemEx[] goods;
    public RawImage tex_cost_item_icon;
    public Label lbl_cost_num;
    public Node btn_exchange;
    public Image face;
    /// <summary>Shown once it has been taken, and as long as it has not.</summary>
    public Node obj_finish, obj_unfinish;

    private int shop_index;
    private ActivityMarketConfig? cur_config;

    private static MazeDataManager Maze => MazeDataManager.Instance;

    /// <summary>
    /// Needs a row: without one SetData returns before it reads this or wires the button.
    /// </summary>
    private bool IsAffordable => BagDataManager.Instance.GetItemCountById(Maze.GetMazeShopCostItemID()) >= cur_config!.cost_num;

    public void SetData(int shop_index)
    {
        this.shop_index = shop_index;
        cur_config = ActivityMarketConfig.GetRow(Maze.GetMazeShopItemID(shop_index));
        // nobody knows yet what is on the shelf
        Node.Active = cur_config != null;
        if (cur_config == null) return;
        // An offer whose ItemNum is 0 counts as taken.
        obj_finish.Active = Maze.IsMazeShopItemExchanged(shop_index);
        obj_unfinish.Active = !obj_finish.Active;
        RewardItemEx.Fill(goods, cur_config.trade_info.ConvertAll(static it => new StructIDNum { ItemId = it.item_id, ItemNum = it.item_num }));
        foreach (var cell in goods)
        {
            cell.lbl_count.Text = $"X{cell.item_count}";
            EventListener.Get(cell.Node).onClick = it => RankingView.Tell(it, cell.item_id);
        }

        tex_cost_item_icon.SetTexture(new BagItemData(Maze.GetMazeShopCostItemID()).icon);
        lbl_cost_num.Text = $"{cur_config.cost_num}";
        face.SetGreyColor(!IsAffordable);
        EventListener.Get(btn_exchange).onClick = OnClickExchange;
    }

    private void OnClickExchange(Node go)
    {
        // Counted anew at the tap, since the bag may have changed after the card was greyed. The
        // server is sent the place, not the row.
        if (IsAffordable) Maze.RequestExchange(shop_index);
        else HUDController.Tell("tips.mazeshop.not.enough.item");
    }
}
