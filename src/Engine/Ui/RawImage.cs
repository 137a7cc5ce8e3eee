namespace QuayMeadow.Engine;

/// <summary>A whole texture, or a part of it, in a UI rectangle. Until it has one there is nothing to see; one that comes late comes softly.</summary>
public sealed class RawImage : Graphic
{
    private const double ComeSeconds = 0.15;

    private double missedAt = double.MinValue;

    public Texture? Texture { get; set; }

    /// <summary>The part that is shown. Beyond 0 to 1 the texture repeats.</summary>
    public RectF Uv { get; set; } = RectF.Unit;

    public override string Shows => Texture?.Name ?? Node.Name;

    internal override void Draw(Painter painter)
    {
        var area = Node.Rect!.AreaNow;
        if (Texture is not { } texture || !area.Around(painter.World).Overlaps(painter.View)) return;
        if (Uv.X < 0 || Uv.Y < 0 || Uv.Right > 1 || Uv.Top > 1) texture.Repeat = true;
        if (!(texture.Part?.Texture ?? texture).Ready) missedAt = Time.Now;
        var there = (float)Math.Min(1, (Time.Now - missedAt) / ComeSeconds);
        painter.Quad(texture, area, Uv, painter.Pack(there < 1 ? Colour.WithAlpha(there * Colour.A) : Colour));
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (RawImage)source;
        Texture = from.Texture;
        Uv = from.Uv;
    }
}
