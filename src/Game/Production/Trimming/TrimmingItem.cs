namespace QuayMeadow.Game;

/// <summary>A piece on one of the wheels, or the place for none.</summary>
public sealed class TrimmingItem : Component
{
    public RawImage icon;
    /// <summary>The player does not have it.</summary>
    public Node locks;
    /// <summary>It was never tried on.</summary>
    public Node task_tips;
    /// <summary>Lies over all that are not chosen.</summary>
    public Node mash;
    public Node null_item_icon;

    /// <summary>0 for none.</summary>
    public int id { get; private set; }

    /// <param name="item_id">the piece; 0 for none</param>
    /// <param name="resource_id">the kind of statue</param>
    /// <param name="tips">shown over it while it is held</param>
    /// <param name="click">a tap on it</param>
    public void SetData(int item_id, int resource_id, StuffTipsItem tips, Action click)
    {
        id = item_id;
        bool owned = id == 0 || BagDataManager.Instance.GetItemCountById(id) > 0;
        mash.Active = true;
        locks.Active = !owned;
        task_tips.Active = id != 0 && TrimmingManager.Instance.IsNewItem(resource_id, id);
        (null_item_icon.Active, icon.Node.Active) = (id == 0, id != 0);
        icon.SetTexture(ItemConfig.GetRow(id)?.icon);
        icon.SetGreyColor(!owned);
        var listener = EventListener.Get(Node);
        listener.onClick = _ => click();
        listener.onLongPress = id == 0 ? null : (_, held) =>
        {
            tips.Node.Active = held;
            if (!held) return;
            tips.SetData(item_id);
            tips.Node.Position = Node.Position;
        };
    }

    public void HidTaskTips() => task_tips.Active = false;
    public void SetMash() => mash.Active = false;
}
