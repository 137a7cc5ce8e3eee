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

    private static MazeDataManager Maze => MazeDataManager.Instance;

    public void SetData(int shop_index)
    {
        // nobody knows yet what is on the shelf
        Node.Active = Maze.GetMazeShopItem(shop_index) is not null;
        if (Maze.GetMazeShopItem(shop_index) is not { } offer) return;
        obj_finish.Active = Maze.IsMazeShopItemExchanged(shop_index);
        obj_unfinish.Active = !obj_finish.Active;
        RewardItemEx.Fill(goods, offer.trade_info.ConvertAll(static it => new StructIDNum { ItemId = it.item_id, ItemNum = it.item_num }));
        foreach (var cell in goods) EventListener.Get(cell.Node).onClick = it => RankingView.Tell(it, cell.item_id);

        int cost_item = Maze.GetMazeShopCostItemID();
        bool affordable = BagDataManager.Instance.GetItemCountById(cost_item) >= offer.cost_num;
        tex_cost_item_icon.SetTexture(new BagItemData(cost_item).icon);
        lbl_cost_num.Text = $"{offer.cost_num}";
        face.SetGreyColor(!affordable);
        EventListener.Get(btn_exchange).onClick = _ =>
        {
            if (affordable) Maze.RequestExchange(shop_index);
            else GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n("tips.mazeshop.not.enough.item"), "default", false);
        };
    }
}
