namespace QuayMeadow.Game;

/// <summary>A building in the shop that can be dragged out onto the map. Any other drag moves the list.</summary>
public sealed class MarketDragDropItem : DragDropItem
{
    [Unbound] public int building_id;

    /// <summary>What the finger has to leave.</summary>
    [Unbound] public Node drag_root;

    private bool horizontalBeign;

    private bool IsHeldBack => EventListener.CheckIsStory() && EventListener.CheckStoryDeter(Node);

    public override void OnBeginDrag(PointerEvent e)
    {
        horizontalBeign = e.Delta.X > 0 && e.Delta.X > Math.Abs(e.Delta.Y);
        if (horizontalBeign) base.OnBeginDrag(e);
        else Input.PassUp(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (!horizontalBeign)
        {
            Input.PassUp(e);
            return;
        }
        if (is_end || IsHeldBack) return;
        base.OnDrag(e);
        if (Input.UiHits(e.Position).Contains(drag_root)) return;
        base.OnEndDrag(e);
        OnBuildBuilding();
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (horizontalBeign) base.OnEndDrag(e);
        else Input.PassUp(e);
        horizontalBeign = false;
    }

    protected override void OnStart()
    {
        base.OnStart();
        drag_root = Node.InParents<MarketView>()!.panel;
    }

    /// <summary>The shop gives way, and the building hangs at the finger.</summary>
    public void OnBuildBuilding()
    {
        MapCameraController.instance!.PreCreatBuilding(building_id, InputManager.CurTouchPosition, isPrize: false);
        if (Node.InParents<MarketView>() is { } shop)
        {
            shop.hide_without_show_mainmenu = true;
            shop.Hide();
        }
        var story = StoryDataManager.Instance;
        if (!story.is_button_dragging_trigger) return;
        (story.is_button_dragging_trigger, story.current_button_name) = (false, "");
        story.CheckEndTrigger();
    }
}
