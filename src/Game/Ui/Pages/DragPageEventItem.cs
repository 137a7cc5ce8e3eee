/*
 * Hands the movement of each drag event to its PageTurningItem while the finger still moves, so
 * letting go does nothing more.
 */
namespace QuayMeadow.Game;

/// <summary>Dragging here turns pages.</summary>
public sealed class DragPageEventItem : Component, IBeginDrag, IDrag, IEndDrag
{
    public PageTurningItem controller;

    public void OnBeginDrag(PointerEvent e) { }
    public void OnDrag(PointerEvent e) => controller.OnDrag(e.Delta);
    public void OnEndDrag(PointerEvent e) { }
}
