/*
 * Shows one page of the bag at a time in a grid. OnShow sets up the tabs and the grid's handlers,
 * then picks a page; later a tap on a tab and a BAG_INFO_UPDATE both end in SelectTgl, which
 * fetches the page and reloads the grid. A tapped cell leads to a photo, a details window or the
 * tips.
 */
namespace QuayMeadow.Game;

/// <summary>The storehouse: what the player holds, a tab for each kind.</summary>
public sealed class BagView : LayoutBase
{
    // beside these there is room for the tips on their right only
    private const int LeftColumns = 2;

    public Node lblEmpty;
    /// <summary>
    /// A tab's index is the page number for GetItemIDsByType, which knows 0 to 4.
    /// </summary>
    public ToggleTag[] tgls;
    public GridView gvItems;
    public BagLayoutUITips objTips;

    /// <summary>The items of the selected tab: the bag's own list.</summary>
    public List<int> CurTypeIDs { get; private set; } = [];
    /// <summary>Kept while the view is closed.</summary>
    public int curSelectTgl { get; private set; }

    public override void OnShow()
    {
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        gvItems.item_temp.Active = objTips.Node.Active = false;
        ToggleTag.OnTap(tgls, SelectTgl);
        InitGridView();
        // nobody opens the bag to see an empty shelf
        if (IsEmpty(curSelectTgl)) curSelectTgl = Enumerable.Range(0, tgls.Length).FirstOrDefault(static it => !IsEmpty(it));
        // With all tabs empty the search above gives 0, and lblEmpty shows.
        Refresh([]);
    }

    public override void OnHide() => MainMenuView.Show(true);

    public void InitGridView()
    {
        EventListener.VoidDelegate click = OnClickItem;
        // Both handlers read CurTypeIDs when they are called, so they serve whichever tab is
        // selected.
        gvItems.getItemCountHandler = () => CurTypeIDs.Count;
        gvItems.updateItemHandler = (cell, row, col) =>
        {
            cell.Get<BagLayoutUIItem>()!.SetData(CurTypeIDs[gvItems.RowColToIndex(row, col)]);
            EventListener.Get(cell).onClick = click;
        };
    }

    public void Refresh(object[] param) => SelectTgl(curSelectTgl);

    public void SelectTgl(int index)
    {
        curSelectTgl = index;
        ToggleTag.Select(tgls, index);
        // Pages follow the server's counts alone: an item whose last piece is being sold keeps its
        // cell, with 0, until the next package.
        CurTypeIDs = BagDataManager.Instance.GetItemIDsByType(index);
        gvItems.ReloadData();
        gvItems.ResetPosition();
        lblEmpty.Active = CurTypeIDs.Count == 0;
    }

    private static bool IsEmpty(int tab) => BagDataManager.Instance.GetItemIDsByType(tab).Count == 0;

    private void OnClickItem(Node cell)
    {
        int id = cell.Get<BagLayoutUIItem>()!.id;
        var item = ItemConfig.GetRow(id)!;
        if (item.photo_image.Count == 2)
        {
            objTips.Node.Active = false;
            GUIManager.Instance.ShowLayout<CameraPhotoView>(view => view.SetData([.. item.photo_image]));
        }
        else if (item.details.Length > 0)
        {
            objTips.Node.Active = false;
            GUIManager.Instance.ShowLayout<DetailsView>(view => view.SetData(id, item.details));
        }
        else
        {
            // Columns 0 and 1 open the tips to their right, 2 and up to their left.
            gvItems.IndexToRowCol(CurTypeIDs.IndexOf(id), out _, out int col);
            objTips.SetData(id, cell, col < LeftColumns, gvItems.Node);
        }
    }
}
