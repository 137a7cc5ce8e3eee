/*
 * Lets the player pick a kind of goods and then one item to send Silas for. A tab fills
 * search_item_list, which the grid reads through its handlers, and Select turns a tapped item into
 * the config id that the search request needs. The request's callback opens the results with their
 * animation. A tick each second keeps the lease countdown current and hides the window when the
 * lease is over.
 */
namespace QuayMeadow.Game;

/// <summary>What the hired Silas can be sent for.</summary>
public sealed class BusinessmanSearchView : LayoutBase
{
    /// <summary>The item type behind each tab.</summary>
    private static readonly int[] kinds = [ItemConfig.MadeGoods, 2, 1];

    public Node btn_search;
    public ToggleTag[] btn_type;
    public GridView gv_search;
    public RawImage selecteditem;
    public Label tx_name, tx_tip, tx_time;

    private List<int> search_item_list = [];
    /// <summary>A row of the market's goods; 0 = nothing is chosen yet.</summary>
    private int selected_itemId;
    // the tab stays the same while the view is closed
    private int selected_type;

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.BusinessmanSearchView);

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, gv_search.ReloadData);
        // Also clears the earlier choice, since SelectType ends with Select(0).
        SelectType(selected_type);
        RefrushTime();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_search).onClick = _ => Data.RequestSearch(selected_itemId, static () => BusinessmanSearchResultView.Show(is_search: true));
        ToggleTag.OnTap(btn_type, SelectType);
        gv_search.item_temp.Active = false;
        gv_search.getItemCountHandler = () => search_item_list.Count;
        // The item is held in a local, so a tap picks what the cell was filled with, even if
        // search_item_list has been replaced since.
        gv_search.updateItemHandler = (cell, row, col) =>
        {
            int item = search_item_list[gv_search.RowColToIndex(row, col)];
            cell.Get<BagLayoutUIItem>()!.SetData(item);
            EventListener.Get(cell).onClick = _ => Select(item);
        };
        Every(1, RefrushTime);
    }

    private void SelectType(int tab)
    {
        selected_type = tab;
        ToggleTag.Select(btn_type, tab);
        search_item_list = BusinessmanMarketDataManager.GetCanSearchGoodsID(kinds[tab]);
        gv_search.ReloadData();
        gv_search.ResetPosition();
        Select(0);
    }

    private void Select(int item_id)
    {
        // An item whose lookup gives 0 counts as no choice: the search button and the picture go
        // away and the hint returns.
        selected_itemId = BusinessmanMarketDataManager.GetConfigIDByItemID(item_id);
        btn_search.Active = selecteditem.Node.Active = selected_itemId != 0;
        tx_tip.Node.Active = selected_itemId == 0;
        if (selected_itemId == 0) return;
        var item = new BagItemData(item_id);
        selecteditem.SetTexture(item.icon);
        tx_name.Text = item.Name;
    }

    private void RefrushTime()
    {
        if (!isShow || Data.GetBusinessmanMarketInfo() is not { } market) return;
        int now = TimeManager.Instance.GetServerTime();
        tx_time.Text = UtilsFunc.formatH2M2S2Timer(Math.Max(0, market.BusinessmanLeaseTime - now));
        if (!market.IsHired(now)) Hide();
    }
}
