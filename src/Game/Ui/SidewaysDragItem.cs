namespace QuayMeadow.Game;

/// <summary>A part of a list's cell that can be dragged out to the right. Any other drag moves the list.</summary>
public abstract class SidewaysDragItem : DragDropItem
{
    private bool horizontalBegin;

    public override void OnBeginDrag(PointerEvent e)
    {
        horizontalBegin = !IsHeldBack && e.Delta.X > 0 && e.Delta.X > Math.Abs(e.Delta.Y);
        if (horizontalBegin) OnTakenOut(e);
        else Input.PassUp(e);
    }

    public override void OnDrag(PointerEvent e)
    {
        if (horizontalBegin) OnCarried(e);
        else Input.PassUp(e);
    }

    public override void OnEndDrag(PointerEvent e)
    {
        if (horizontalBegin) OnLetGo(e);
        else Input.PassUp(e);
        horizontalBegin = false;
    }

    protected virtual void OnTakenOut(PointerEvent e) => base.OnBeginDrag(e);
    protected virtual void OnCarried(PointerEvent e) => base.OnDrag(e);
    protected virtual void OnLetGo(PointerEvent e) => base.OnEndDrag(e);
}
