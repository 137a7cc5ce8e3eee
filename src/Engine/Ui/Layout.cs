using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Gives the children of its node their places. Switched off, they keep them.</summary>
public abstract class Layout : Component
{
    /// <summary>Where the children sit in the room that they do not need, from 0,0 (lower left) to 1,1 (upper right).</summary>
    public Vector2 Align { get; set => Set(ref field, value); } = new(0.5f);

    /// <summary>Room at the left, bottom, right and top.</summary>
    public Vector4 Padding { get; set => Set(ref field, value); }

    /// <summary>The size that holds all children.</summary>
    internal Vector2 Preferred => Measure() + new Vector2(Padding.X + Padding.Z, Padding.Y + Padding.W);

    internal void Invalidate() => Node.Rect!.ContentChanged();

    internal void Place()
    {
        var area = Node.Rect!.AreaNow;
        Place(new RectF(area.X + Padding.X, area.Y + Padding.Y, area.Width - Padding.X - Padding.Z, area.Height - Padding.Y - Padding.W));
    }

    private protected abstract Vector2 Measure();
    private protected abstract void Place(RectF area);

    /// <summary>The rectangles to place; asked for by index, as the walk must not allocate.</summary>
    private protected Rect? Placed(int child) => Node.Child(child) is { Active: true, Rect: { } rect } ? rect : null;

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (Node != null) Invalidate();
    }

    protected override void OnEnable() => Invalidate();

    private protected override void OnAttach()
    {
        Node.Layout = this;
        Node.UseRect().ContentChanged();
    }

    private protected override void OnDetach()
    {
        if (Node.Layout == this) Node.Layout = null;
    }

    private protected override void CopyState(Component source)
    {
        var from = (Layout)source;
        Align = from.Align;
        Padding = from.Padding;
    }
}
