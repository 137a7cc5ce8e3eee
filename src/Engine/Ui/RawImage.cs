namespace QuayMeadow.Engine;

/// <summary>A whole texture, or a part of it, in a UI rectangle. Until it has one there is nothing to see.</summary>
public sealed class RawImage : Graphic
{
    public Texture? Texture { get; set; }

    /// <summary>The part that is shown. Beyond 0 to 1 the texture repeats.</summary>
    public RectF Uv { get; set; } = RectF.Unit;

    public override string Shows => Texture?.Name ?? Node.Name;

    internal override void Draw(Painter painter)
    {
        var area = Node.Rect!.AreaNow;
        if (Texture is not { } texture || !area.Around(painter.World).Overlaps(painter.View)) return;
        if (Uv.X < 0 || Uv.Y < 0 || Uv.Right > 1 || Uv.Top > 1) texture.Repeat = true;
        painter.Quad(texture, area, Uv, painter.Pack(Colour));
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (RawImage)source;
        Texture = from.Texture;
        Uv = from.Uv;
    }
}
