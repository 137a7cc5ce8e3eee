namespace QuayMeadow.Game;

/// <summary>Something that a workshop can make, to be chosen.</summary>
public sealed class ComposeTargetUIItem : Component
{
    public int item_id;
    public RawImage icon;
    public Node lock_obj, frame;

    /// <param name="itemID">the product</param>
    /// <param name="chosen">whether it is the one whose recipe is shown</param>
    /// <param name="press">called when it is touched and when it is let go; what the player's level does not allow yet does not answer</param>
    /// <param name="click">called with the cell's picture</param>
    public void SetData(int itemID, bool chosen, EventListener.BoolDelegate press, EventListener.VoidDelegate click)
    {
        if (PlayerDataManager.Instance.Player is not { } player) return;
        // asked at every movement of the list
        if (itemID != item_id) icon.SetTexture(new BagItemData(itemID).icon);
        item_id = itemID;
        frame.Active = chosen;
        bool locked = player.Level < new BagItemData(itemID).unlock;
        lock_obj.Active = locked;
        icon.SetGreyColor(locked);
        var listener = EventListener.Get(icon.Node);
        listener.onPress = locked ? null : press;
        listener.onClick = click;
    }
}
