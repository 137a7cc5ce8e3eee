/*
 * Keeps the grid and the panel beside it in step with the list of MarathonDataManager. Opening the
 * page, choosing an order and each update from the server lead to RefreshInfoFromServer, which
 * redraws the grid, looks up the chosen order anew and ends in CashIn.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The board of a marathon, and beside it the chosen order. A full one is cashed in as soon as the player sees it.</summary>
[TabPage(LayoutType.RankingView, RankingView.Personal, order: 1, "rank.tab.2")]
public sealed class RankingMarathonSubView : TabPage
{
    public GridView gv_marathon_order;
    /// <summary>In place of the order when none is chosen.</summary>
    public Node empty;
    public MarathonOrderInfo obj_order_info;
    public MarathonOrderWait obj_delete_info;

    /// <summary>
    /// Index of the chosen order, 0 for none. The index is kept and not the order, because the
    /// manager puts new objects in the list when the server reports.
    /// </summary>
    private int selected;

    private static MarathonDataManager Data => MarathonDataManager.Instance;
    private static List<MarathonOrder> Orders => Data.GetOrderList();

    public override bool Exists => MarathonDataManager.IsShown && Orders.Count > 0;
    public override bool HasNews => Data.IsFull;

    public override void OnShow()
    {
        Listen(EventConfig.MARATHON_INFO_UPDATE, RefreshInfoFromServer);
        selected = Data.CurStartedOrder?.Index ?? 0;
        RefreshInfoFromServer();
        // Has to follow the refresh that fills the grid. The running order is sorted last, hence
        // Count - 1.
        gv_marathon_order.MoveToItemPos(selected == 0 ? 0 : Orders.Count - 1, tween: false);
        StoryDataManager.Instance.TriggerStoryByID(RankingDataManager.Instance.Row!.fte_tag1_reward, one_time_only: true, 0);
    }

    public void Choose(MarathonOrder? order)
    {
        selected = order?.Index ?? 0;
        RefreshInfoFromServer();
    }

    /// <summary>The one that was chosen has moved to the end of the board.</summary>
    public void ShowStarted() => gv_marathon_order.MoveToItemPos(Orders.Count - 1, tween: true);

    protected override void OnCreate()
    {
        gv_marathon_order.item_temp.Active = false;
        gv_marathon_order.getItemCountHandler = static () => Orders.Count;
        gv_marathon_order.updateItemHandler = (cell, row, column) =>
        {
            // The cell's number is a position in the sorted list, not the order's Index.
            var order = Orders[gv_marathon_order.RowColToIndex(row, column)];
            cell.Get<MarathonOrderItem>()!.SetData(order, order.Index == selected);
            EventListener.Get(cell).onClick = _ => Choose(order);
        };
    }

    private void RefreshInfoFromServer()
    {
        gv_marathon_order.ReloadData();
        // A tap on the gap would select -1; leaving gaps out turns that into no choice.
        var order = Orders.Find(it => it.Index == selected && !MarathonDataManager.IsGap(it));
        empty.Active = order == null;
        obj_order_info.Node.Active = order is { Status: not MarathonOrders.Deleted };
        obj_delete_info.Node.Active = order is { Status: MarathonOrders.Deleted };
        if (obj_order_info.Node.Active) obj_order_info.SetData(order!, this);
        else if (order != null) obj_delete_info.SetData(order);
        CashIn();
    }

    /// <summary>Its points fly to the others.</summary>
    private void CashIn()
    {
        // True just once until the claim is answered, so refreshes during the flight don't start a
        // second one.
        if (!Data.TakeFullOrder()) return;
        // Read now, since the running order may have changed by the time the callback sends the
        // claim.
        int index = Data.CurStartedOrder!.Index;
        var from = gv_marathon_order.GetItemByIndex(Orders.Count - 1) ?? gv_marathon_order.Node;
        UIItemAnimationManager.Instance.PlayMarathonRewards(from.Position, Node.InParents<RankingView>()!.icon_point.Node.Position, () => Data.RequestClaimOrder(index));
    }
}
