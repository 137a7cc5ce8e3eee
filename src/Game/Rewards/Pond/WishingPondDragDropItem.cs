namespace QuayMeadow.Game;

/// <summary>Something that the pond takes. Let go over the water it falls in.</summary>
public sealed class WishingPondDragDropItem : DragDropItem
{
    /// <summary>Its place among what the pond takes.</summary>
    [Unbound] public int item_id;

    private WishingPondView main_view = null!;

    public void SetData(int item_id, WishingPondView main_view) => (this.item_id, this.main_view) = (item_id, main_view);

    public override void OnBeginDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnBeginDrag(e);
        main_view.stuff_tips.Node.Active = false;
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!IsHeldBack) base.OnDrag(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        var from = Node.Position;
        base.OnEndDrag(e);
        if (!IsHeldBack && Input.UiHits(e.Position).Contains(main_view.drag_root)) main_view.PushItem(item_id, from);
    }
}
