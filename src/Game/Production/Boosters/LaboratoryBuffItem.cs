/*
 * Fills one cell of the laboratory's list from a row of LaboratoryConfig and hands that row to the
 * picture that can be dragged. The view lends its tips panel to the cell, which fills and moves it
 * when pressed.
 */
namespace QuayMeadow.Game;

/// <summary>Something that the laboratory can mix.</summary>
public sealed class LaboratoryBuffItem : Component
{
    public RawImage icon_buff;
    public Label txt_name, txt_nums;
    /// <summary>It can be started; and it takes materials.</summary>
    public Node obj_mark, obj_active;
    public LaboratoryDragDropItem drag_drop_item;
    /// <summary>Tells more while the cell is held.</summary>
    [Unbound] public LaboratoryTipsItem tips_item;

    public void SetData(int buff_id)
    {
        var row = LaboratoryConfig.GetRow(buff_id)!;
        icon_buff.SetTexture(row.icon);
        txt_name.Text = UtilsFunc.I18n(row.name);
        drag_drop_item.BuffID = buff_id;
        // An item_id of 0 means that the row has no ready-made item, so only materials count. With
        // 2 ready, obj_mark and the number 2 show; with none ready but all materials there,
        // obj_mark and obj_active show.
        int ready = row.item_id == 0 ? 0 : BagDataManager.Instance.GetItemCountById(row.item_id);
        bool affordable = row.cost.TrueForAll(static it => BagDataManager.Instance.GetItemCountById(it.item_id) >= it.count);
        obj_mark.Active = ready > 0 || affordable;
        obj_active.Active = ready == 0 && affordable;
        txt_nums.Node.Active = ready > 0;
        txt_nums.Text = $"{ready}";
        EventListener.Get(Node).onPress = (_, pressed) =>
        {
            tips_item.Node.Active = pressed;
            if (!pressed) return;
            tips_item.Node.Position = drag_drop_item.Node.Position;
            tips_item.SetData(buff_id);
        };
    }
}
