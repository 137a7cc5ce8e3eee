/*
 * Lists the sets by ascending id and starts at the first that can be handed in. OnShow sorts the
 * ids and sets the list's handlers before Refresh first reloads it, since they supply the count,
 * heights and contents. Later bag updates run Refresh again, which works out shelves and progress
 * from the bag.
 */
namespace QuayMeadow.Game;

/// <summary>The inside of the Curio Cabinet: a shelf for each set.</summary>
public sealed class ItemCollectionView : LayoutBase
{
    public Label lbl_done_collection;
    public ListView lv_sets;
    /// <summary>Bursts over a set that is handed in.</summary>
    public Confetti sparks;

    private int[] tb_set_ids = [];

    public static void Show() => GUIManager.Instance.ShowLayout(LayoutType.ItemCollectionView);

    public static bool IsWhole(ItemCollectionConfig set) => set.Copies(BagDataManager.Instance.GetItemCountById) > 0;

    /// <summary>Of a shelf: under the last one there is the foot.</summary>
    public static int HeightOf(bool is_last) => is_last ? 311 : 291;

    public override void OnShow()
    {
        sparks.Node.Active = lv_sets.item_temp.Active = false;
        tb_set_ids = [.. ItemCollectionConfig.config.Keys.Order()];
        lv_sets.getItemCountHandler = () => tb_set_ids.Length;
        lv_sets.GetItemSizeHandler = index => HeightOf(IsLast(index));
        lv_sets.updateItemHandler = (cell, index) => cell.Get<ItemCollectionSetItem>()!.SetData(tb_set_ids[index], IsLast(index), sparks.BurstOver);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Refresh();
        // FindIndex gives -1 when no set is whole; Max turns that into the first shelf.
        lv_sets.MoveToItemPos(Math.Max(0, Array.FindIndex(tb_set_ids, static it => IsWhole(ItemCollectionConfig.GetRow(it)!))), false, 0.5f, true);
    }

    private bool IsLast(int index) => index == tb_set_ids.Length - 1;

    private void Refresh()
    {
        lv_sets.ReloadData();
        // Counts sets that are whole in the bag now, so handing in the only copy of one lowers the
        // number.
        lbl_done_collection.Text = UtilsFunc.I18n("ui.completed.title", tb_set_ids.Count(static it => IsWhole(ItemCollectionConfig.GetRow(it)!)), tb_set_ids.Length);
    }
}
