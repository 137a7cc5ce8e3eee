/*
 * Puts one sprite into the world: Area gives its rectangle around the pivot, Bounds carries that
 * through the node's transform, and Draw hands it to the painter unless it lies outside the view.
 */
namespace QuayMeadow.Engine;

/// <summary>A picture in the world.</summary>
public sealed class SpriteRenderer : Drawable
{
    public Sprite? Sprite { get; set; }
    public bool FlipX { get; set; }

    public override string Shows => Sprite?.Name ?? Node.Name;

    /// <summary>The picture's upright rectangle in the world.</summary>
    public RectF Bounds => Sprite == null ? new RectF(Node.Position.X, Node.Position.Y, 0, 0) : Area(Sprite).Around(Node.World);

    internal override void Draw(Painter painter)
    {
        if (Sprite is not { } sprite) return;
        var area = Area(sprite);
        if (!area.Around(painter.World).Overlaps(painter.View)) return;
        RectF uv = sprite.Uv, part = sprite.Visible;
        // The area is mirrored already, so the texture has to run backwards too: X 0.2 with width
        // 0.3 becomes X 0.5 with width -0.3.
        if (FlipX) (uv, part) = (Turned(uv), Turned(part));
        painter.Quad(sprite.Texture, area, uv, painter.Pack(Colour), part, alone: true);
    }

    private static RectF Turned(RectF it) => new(it.Right, it.Y, -it.Width, it.Height);

    private RectF Area(Sprite sprite)
    {
        var area = sprite.Bounds;
        // Mirrors about the pivot at 0: a picture from -1 to 2 then reaches from -2 to 1.
        return FlipX ? area with { X = -area.Right } : area;
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (SpriteRenderer)source;
        Sprite = from.Sprite;
        FlipX = from.FlipX;
    }
}
