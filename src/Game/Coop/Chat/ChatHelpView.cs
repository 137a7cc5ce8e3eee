/*
 * Lets the player pick one item from a set of tabs and sends it as a request for help. OnShow
 * wires the handlers, hides tabs that have no items, opens the first one left and clears the
 * choice. SelectTab fills the grid, and Select keeps the item id that the request button sends.
 */
namespace QuayMeadow.Game;

/// <summary>Here the player chooses what to ask the members for.</summary>
public sealed class ChatHelpView : LayoutBase
{
    /// <summary>What kind of items each tab has.</summary>
    private static readonly int[] types = [1, 2, 3, ItemConfig.MadeGoods];

    public Node btnHelp;
    /// <summary>Those behind which there is nothing are not shown.</summary>
    public ToggleTag[] tgls;
    public GridView gvSelectItems;
    public Node objUnSelected, objSelected;
    public Label itemName, txtHelpNum;
    public RawImage itemIcon;
    public Node btnRequestHelp;

    private List<int> gvItemIDs = [];
    private int curSelectItemID;

    public override void OnShow()
    {
        EventListener.Get(btnHelp).onClick = static _ => HelpView.Show(UtilsFunc.I18n("Community_word_76"));
        ToggleTag.OnTap(tgls, SelectTab);
        // Tab i goes with types[i], so there must not be more tabs than types. The parent's Active
        // flag set here is read again below to find the first tab to open.
        foreach (var (i, tab) in tgls.Index()) tab.obj.Parent!.Active = ChatDataManager.GetCanHelpItemIds(types[i]).Count > 0;
        EventListener.Get(btnRequestHelp).onClick = _ =>
        {
            ChatDataManager.Instance.RequestResHelp(curSelectItemID);
            Hide();
        };
        gvSelectItems.item_temp.Active = false;
        gvSelectItems.getItemCountHandler = () => gvItemIDs.Count;
        gvSelectItems.updateItemHandler = (cell, row, col) =>
        {
            // A local copy, so the click keeps this cell's id even after another tab has replaced
            // gvItemIDs.
            int item = gvItemIDs[gvSelectItems.RowColToIndex(row, col)];
            cell.Get<BagLayoutUIItem>()!.SetData(item);
            EventListener.Get(cell).onClick = _ => Select(item);
        };
        // FindIndex gives -1 when no tab is shown; Max turns that into tab 0, whose grid is then
        // empty.
        SelectTab(Math.Max(0, Array.FindIndex(tgls, static it => it.obj.Parent!.Active)));
        Select(0);
    }

    private void SelectTab(int index)
    {
        ToggleTag.Select(tgls, index);
        gvItemIDs = ChatDataManager.GetCanHelpItemIds(types[index]);
        gvSelectItems.ReloadData();
        gvSelectItems.ResetPosition();
    }

    /// <param name="item">0 = nothing yet</param>
    private void Select(int item)
    {
        curSelectItemID = item;
        (objUnSelected.Active, objSelected.Active) = (item == 0, item != 0);
        btnRequestHelp.Get<PressFeel>()!.Usable = item != 0;
        if (item == 0) return;
        var chosen = new BagItemData(item);
        itemName.Text = chosen.Name;
        itemIcon.SetTexture(chosen.icon);
        txtHelpNum.Text = $"x{ItemOrderConfig.GetRow(item)!.coop_help_num}";
    }
}
