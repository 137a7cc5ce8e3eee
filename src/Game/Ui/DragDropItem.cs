using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Something that can be dragged out of a panel: it follows the finger, and lies in its place again when it is let go. What it does on the way is up to those that derive from it.</summary>
public class DragDropItem : Component, IBeginDrag, IDrag, IEndDrag
{
    [Unbound] public bool is_end;
    private Vector3 position_cache;

    /// <summary>A story that waits for something else keeps it in its place.</summary>
    protected bool IsHeldBack => EventListener.CheckIsStory() && EventListener.CheckStoryDeter(Node);

    public virtual void OnBeginDrag(PointerEvent e) => is_end = false;

    public virtual void OnDrag(PointerEvent e)
    {
        if (!is_end) Node.LocalPosition += new Vector3(e.Delta * CanvasScalerEx.scalingRatio, 0);
    }

    public virtual void OnEndDrag(PointerEvent e)
    {
        is_end = true;
        Node.LocalPosition = position_cache;
    }

    protected override void OnStart() => position_cache = Node.LocalPosition;
}
