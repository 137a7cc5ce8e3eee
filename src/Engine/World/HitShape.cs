using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Where an object of the world can be touched: a polygon, or the silhouette of the picture on the same node.</summary>
public sealed class HitShape : Component
{
    private static readonly List<HitShape> all = [];

    /// <summary>Corners in the node's own space; without any the picture decides.</summary>
    public Vector2[] Points = [];

    /// <summary>The picture can be touched too, where it reaches beyond the corners.</summary>
    public bool Picture;

    /// <summary>Fills the list with all shapes that contain a point of the world, the topmost first.</summary>
    /// <param name="layer">only shapes whose node is on it</param>
    public static void At(Vector2 point, int layer, List<HitShape> found)
    {
        found.Clear();
        foreach (var shape in all)
            if (shape.Running && shape.Node.Layer == layer && shape.Contains(point)) found.Add(shape);
        if (found.Count > 1) found.Sort(static (a, b) => Above(a.Node, b.Node));
    }

    /// <summary>Whether a point lies in it, also in a gap of its picture.</summary>
    public bool Contains(Vector2 point) => IsHit(point, gaps: true);

    /// <summary>Whether it is this that is seen there, and not what lies behind a gap.</summary>
    public bool Shows(Vector2 point) => IsHit(point, gaps: false);

    private bool IsHit(Vector2 point, bool gaps)
    {
        // what is squeezed to nothing cannot be touched
        if (!Matrix3x2.Invert(Node.World, out var toLocal)) return false;
        var at = Vector2.Transform(point, toLocal);
        if (Points.Length > 0 && (!Picture || Inside(Points, at))) return Inside(Points, at);
        if (Node.Drawable is not SpriteRenderer { Sprite: { } sprite } picture || !sprite.Bounds.Contains(at = picture.FlipX ? at with { X = -at.X } : at)) return false;
        var place = (at - new Vector2(sprite.Bounds.X, sprite.Bounds.Y)) / new Vector2(sprite.Bounds.Width, sprite.Bounds.Height);
        return gaps ? sprite.Silhouette.Surrounds(place) : sprite.Silhouette.Shows(place);
    }

    private protected override void OnAttach() => all.Add(this);
    private protected override void OnDetach() => all.Remove(this);

    private static int Above(Node a, Node b)
    {
        int order = Order(b).CompareTo(Order(a));
        return order != 0 ? order : NameIndex.TreeOrder(b, a);
    }

    /// <summary>An object lies as high as its highest picture.</summary>
    private static int Order(Node node)
    {
        int highest = node.Drawable?.SortingOrder ?? int.MinValue;
        for (int i = 0; i < node.ChildCount; i++)
            if (node.Child(i) is { Active: true, Rect: null } child) highest = Math.Max(highest, Order(child));
        return highest;
    }

    /// <summary>A ray from the point crosses the outline of what is around it an odd number of times.</summary>
    private static bool Inside(Vector2[] corners, Vector2 at)
    {
        bool inside = false;
        var last = corners[^1];
        foreach (var corner in corners)
        {
            if (corner.Y > at.Y != last.Y > at.Y && at.X < (last.X - corner.X) * (at.Y - corner.Y) / (last.Y - corner.Y) + corner.X) inside = !inside;
            last = corner;
        }
        return inside;
    }
}
