using System.Numerics;

namespace QuayMeadow.Engine;

[Flags]
public enum Fit { None = 0, Width = 1, Height = 2, Both = 3 }

/// <summary>
/// The rectangle of a UI node, held at its parent's: the anchors are points of the parent from 0 to 1, the size is
/// what the anchors span plus <see cref="SizeDelta"/>, the pivot lies at the anchors plus <see cref="Anchored"/>.
/// </summary>
public sealed class Rect
{
    private static readonly Vector2 Half = new(0.5f);
    private readonly Node node;
    private Vector2 anchorMin = Half, anchorMax = Half, pivot = Half, anchored, sizeDelta, size, origin;
    private bool stale, waiting;

    internal Rect(Node node, Vector2 anchored) => (this.node, this.anchored) = (node, anchored);

    public Vector2 AnchorMin { get => anchorMin; set => Set(ref anchorMin, value); }
    public Vector2 AnchorMax { get => anchorMax; set => Set(ref anchorMax, value); }
    public Vector2 Pivot { get => pivot; set => Set(ref pivot, value); }
    public Vector2 SizeDelta { get { PendingLayout.Flush(); return sizeDelta; } set => Set(ref sizeDelta, value); }

    /// <summary>The pivot, seen from the anchors.</summary>
    public Vector2 Anchored
    {
        get { PendingLayout.Flush(); return anchored; }
        set => SetAnchored(value);
    }

    /// <summary>Where the size follows the content: the children of a row, the words of a label.</summary>
    public Fit Fit
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            ContentChanged();
        }
    }

    public float Width
    {
        get => Size.X;
        set => SizeDelta = new Vector2(value - ParentSpan.X, sizeDelta.Y);
    }

    public float Height
    {
        get => Size.Y;
        set => SizeDelta = new Vector2(sizeDelta.X, value - ParentSpan.Y);
    }

    public Vector2 Size
    {
        get { PendingLayout.Flush(); return SizeNow; }
        set => SizeDelta = value - ParentSpan;
    }

    /// <summary>This rectangle in its own node's space, where the pivot is 0,0.</summary>
    public RectF Area
    {
        get { PendingLayout.Flush(); return AreaNow; }
    }

    /// <summary>Corners in the world: lower left, upper left, upper right, lower right.</summary>
    public void Corners(Span<Vector2> corners)
    {
        var area = Area;
        corners[0] = node.ToWorld(new(area.X, area.Y));
        corners[1] = node.ToWorld(new(area.X, area.Top));
        corners[2] = node.ToWorld(new(area.Right, area.Top));
        corners[3] = node.ToWorld(new(area.Right, area.Y));
    }

    /// <summary>From a point of the world to this node's space.</summary>
    public Vector2 ToLocal(Vector2 world) { PendingLayout.Flush(); return node.ToLocal(world); }

    public override string ToString() => node.ToString();

    /// <summary>As it stands, without the layouts that wait: for drawing and for the layouts themselves.</summary>
    internal RectF AreaNow
    {
        get
        {
            Resolve();
            return new RectF(-pivot.X * size.X, -pivot.Y * size.Y, size.X, size.Y);
        }
    }

    internal Vector2 SizeNow { get { Resolve(); return size; } }

    internal void SetAnchored(Vector2 value)
    {
        if (anchored == value) return;
        anchored = value;
        if (!stale) node.PlaceAt(origin + anchored);
    }

    /// <summary>Sets the position that the parent's space sees.</summary>
    internal void MoveTo(Vector2 local)
    {
        Resolve();
        SetAnchored(local - origin);
    }

    /// <summary>Puts the lower left corner at a point of the parent's space.</summary>
    internal void PutCorner(Vector2 local) => MoveTo(local + pivot * SizeNow);

    /// <summary>What lies in it needs to be arranged anew, or it needs another size.</summary>
    internal void ContentChanged()
    {
        if (waiting || Fit == Fit.None && node.Layout == null) return;
        waiting = true;
        PendingLayout.Add(this, node.Depth);
    }

    internal void Arrange()
    {
        if (node.Destroyed) return;
        var layout = node.Layout is { Enabled: true } on ? on : null;
        if (Fit != Fit.None && (layout?.Preferred ?? (node.Drawable as Graphic)?.Preferred((Fit & Fit.Width) != 0 ? float.MaxValue : SizeNow.X)) is { } wanted)
        {
            var now = SizeNow;
            Size = new Vector2((Fit & Fit.Width) != 0 ? wanted.X : now.X, (Fit & Fit.Height) != 0 ? wanted.Y : now.Y);
        }
        layout?.Place();
    }

    /// <summary>From now on changes count again; what it did to its own children does not.</summary>
    internal void Arranged() => waiting = false;

    /// <returns>false when it was stale already, and so all below it</returns>
    internal bool MarkStale()
    {
        if (stale) return false;
        stale = true;
        if (anchorMin != anchorMax) ContentChanged();
        return true;
    }

    internal void Resolve()
    {
        if (!stale) return;
        stale = false;
        if (node.Parent?.Rect is { } above)
        {
            above.Resolve();
            size = (anchorMax - anchorMin) * above.size + sizeDelta;
            origin = (anchorMin + (anchorMax - anchorMin) * pivot - above.pivot) * above.size;
        }
        else (size, origin) = (sizeDelta, Vector2.Zero);
        node.PlaceAt(origin + anchored);
    }

    private Vector2 ParentSpan => anchorMin == anchorMax || node.Parent?.Rect is not { } above ? Vector2.Zero : (anchorMax - anchorMin) * above.SizeNow;

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        node.MarkRectStale();
        ContentChanged();
        node.Parent?.Rect?.ContentChanged();
    }
}
