using Player;

namespace QuayMeadow.Game;

/// <summary>A cell with an item and a plain number.</summary>
public class RewardItemEx : Component
{
    public RawImage tex_icon;
    public Label lbl_count;
    [Unbound] public int item_id, item_count;

    /// <summary>Shows as many as there are cells, and hides the cells that are left.</summary>
    /// <param name="cells">the cells</param>
    /// <param name="items">one for each</param>
    /// <param name="tell">a touch says what it is</param>
    public static void Fill(RewardItemEx[] cells, List<StructIDNum> items, bool tell = false)
    {
        for (int i = 0; i < cells.Length; i++)
        {
            cells[i].Node.Active = i < items.Count;
            if (i >= items.Count) continue;
            cells[i].SetData(items[i].ItemId, items[i].ItemNum, null);
            if (tell) ItemTipsView.ShowWhileHeld(cells[i].Node, items[i].ItemId);
        }
    }

    /// <param name="item_id_">the item</param>
    /// <param name="item_count_">how many</param>
    /// <param name="click">gets the item and its picture; null keeps what a click did before</param>
    public virtual void SetData(int item_id_, int item_count_, Action<BagItemData, Node>? click)
    {
        item_id = item_id_;
        item_count = item_count_;
        var item = new BagItemData(item_id);
        tex_icon.Enabled = true;
        // the old picture must not stand beside the new number
        tex_icon.SetTexture();
        tex_icon.SetTexture(item.icon);
        lbl_count.Text = $"{item_count}";
        if (click != null) EventListener.Get(Node).onClick = _ => click(item, tex_icon.Node);
    }
}
