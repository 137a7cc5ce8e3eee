namespace QuayMeadow.Game;

/// <summary>A popper that can be dragged out of its button onto the map.</summary>
public sealed class BombDragDropItem : DragDropItem
{
    /// <summary>What the finger has to leave.</summary>
    [Unbound] public Node drag_root;

    public override void OnDrag(PointerEvent e)
    {
        if (is_end || IsHeldBack) return;
        base.OnDrag(e);
        if (Input.UiHits(e.Position).Contains(drag_root)) return;
        OnEndDrag(e);
        MapCameraController.instance?.PreCreateBomb(e.Position);
    }

    protected override void OnStart()
    {
        base.OnStart();
        drag_root = Node.InParents<BombMenuButton>()!.Node;
    }
}
