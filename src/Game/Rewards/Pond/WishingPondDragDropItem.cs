namespace QuayMeadow.Game;

/// <summary>Something that the pond takes. Let go over the water it falls in; held there, others of its kind fall in before it.</summary>
public sealed class WishingPondDragDropItem : DragDropItem
{
    /// <summary>Its place among what the pond takes.</summary>
    [Unbound] public int item_id;

    private const float HoldSeconds = 0.5f, BetweenSeconds = 0.25f;

    private WishingPondView main_view = null!;
    private bool is_over_water;
    private double next_falls;

    public void SetData(int item_id, WishingPondView main_view) => (this.item_id, this.main_view) = (item_id, main_view);

    public override void OnBeginDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnBeginDrag(e);
        main_view.stuff_tips.Node.Active = false;
    }

    public override void OnDrag(PointerEvent e)
    {
        if (IsHeldBack) return;
        base.OnDrag(e);
        bool was_over = is_over_water;
        is_over_water = IsWater(e);
        if (!was_over) next_falls = Time.Now + HoldSeconds;
    }

    public override void OnEndDrag(PointerEvent e)
    {
        var from = Node.Position;
        base.OnEndDrag(e);
        is_over_water = false;
        if (!IsHeldBack && IsWater(e)) main_view.PushItem(item_id, from);
    }

    protected override void OnUpdate()
    {
        if (!is_over_water || Time.Now < next_falls) return;
        next_falls = Time.Now + BetweenSeconds;
        main_view.Pour(item_id, Node.Position);
    }

    private bool IsWater(PointerEvent e) => Input.UiHits(e.Position).Contains(main_view.drag_root);
}
