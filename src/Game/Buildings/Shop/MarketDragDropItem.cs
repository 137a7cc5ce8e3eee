namespace QuayMeadow.Game;

/// <summary>A building in the shop that can be dragged out onto the map.</summary>
public sealed class MarketDragDropItem : SidewaysDragItem
{
    [Unbound] public int building_id;

    /// <summary>What the finger has to leave.</summary>
    [Unbound] public Node drag_root;

    protected override void OnTakenOut(PointerEvent e)
    {
        base.OnTakenOut(e);
        if (MapBuildingConfig.GetRow(building_id) is { } row) MarketView.ShowRoomFor(row);
    }

    protected override void OnCarried(PointerEvent e)
    {
        if (is_end || IsHeldBack) return;
        base.OnCarried(e);
        if (Input.UiHits(e.Position).Contains(drag_root)) return;
        OnLetGo(e);
        OnBuildBuilding();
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
        StoryDataManager.Instance.EndAwaitedDrag();
    }
}
