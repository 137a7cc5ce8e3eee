using System.Numerics;

namespace QuayMeadow.Engine;

public enum ImageFill { None, Horizontal, Vertical, Ring }

/// <summary>A sprite in a UI rectangle: stretched, nine-sliced, or filled up to a share.</summary>
public sealed class Image : Graphic
{
    public Sprite? Sprite { get; set; }
    /// <summary>Keeps the sprite's borders when it is stretched.</summary>
    public bool Slice { get; set; }
    public ImageFill Fill { get; set; }
    /// <summary>How much is shown, 0 to 1, when <see cref="Fill"/> is set.</summary>
    public float Amount { get; set; } = 1;
    public bool KeepAspect { get; set; }
    public bool FlipX { get; set; }
    /// <summary>Fainter parts of the picture let the pointer through.</summary>
    public float HitAlpha { get; set; }

    public override string Shows => Sprite?.Name ?? Node.Name;

    /// <summary>Takes the size of its picture.</summary>
    public void NativeSize()
    {
        if (Sprite != null) Node.Rect!.Size = Sprite.NativeSize;
    }

    internal override void Draw(Painter painter)
    {
        var sprite = Sprite ?? Sprite.White;
        var area = Node.Rect!.AreaNow;
        if (area.Width <= 0 || area.Height <= 0 || !area.Around(painter.World).Overlaps(painter.View)) return;
        uint colour = painter.Pack(Colour);
        if (KeepAspect) area = Inside(area, sprite.Size);
        if (Slice && sprite.Slice != Vector4.Zero) DrawSliced(painter, sprite, area, colour);
        else if (Fill == ImageFill.Ring && Amount < 1) DrawRing(painter, sprite, area, colour);
        else DrawPlain(painter, sprite, area, colour);
    }

    internal override bool Hits(Vector2 local)
    {
        if (HitAlpha <= 0 || Sprite?.Texture.Pixels is not { } pixels) return true;
        var area = Node.Rect!.AreaNow;
        var texture = Sprite.Texture;
        int x = (int)(Sprite.Source.X + (local.X - area.X) / area.Width * Sprite.Source.Width);
        int y = (int)(Sprite.Source.Y + (local.Y - area.Y) / area.Height * Sprite.Source.Height);
        int at = (Math.Clamp(y, 0, texture.Height - 1) * texture.Width + Math.Clamp(x, 0, texture.Width - 1)) * 4 + 3;
        return pixels[at] >= HitAlpha * 255;
    }

    private void DrawPlain(Painter painter, Sprite sprite, RectF area, uint colour)
    {
        // the atlas leaves out the empty rim: shrink the area to what is there
        var scale = new Vector2(area.Width, area.Height) / sprite.Size;
        var uv = sprite.Uv;
        var offset = FlipX ? sprite.Offset with { X = sprite.Size.X - sprite.Offset.X - sprite.Source.Width } : sprite.Offset;
        var seen = new RectF(area.X + offset.X * scale.X, area.Y + offset.Y * scale.Y, sprite.Source.Width * scale.X, sprite.Source.Height * scale.Y);
        if (FlipX) uv = new RectF(uv.Right, uv.Y, -uv.Width, uv.Height);
        if (Fill == ImageFill.Horizontal) Cut(ref seen, ref uv, new Vector2(Math.Clamp(Amount, 0, 1), 1));
        if (Fill == ImageFill.Vertical) Cut(ref seen, ref uv, new Vector2(1, Math.Clamp(Amount, 0, 1)));
        painter.Quad(sprite.Texture, seen, uv, colour);
    }

    private static void Cut(ref RectF area, ref RectF uv, Vector2 share)
    {
        area = area with { Width = area.Width * share.X, Height = area.Height * share.Y };
        uv = uv with { Width = uv.Width * share.X, Height = uv.Height * share.Y };
    }

    // the atlas never cuts the rim of pictures with borders
    private void DrawSliced(Painter painter, Sprite sprite, RectF area, uint colour)
    {
        float width = Fill == ImageFill.Horizontal ? area.Width * Math.Clamp(Amount, 0, 1) : area.Width;
        if (width <= 0) return;
        var border = sprite.Slice / sprite.Density;
        // borders that do not fit share the room
        float squeezeX = Math.Min(1, width / Math.Max(1, border.X + border.Z)), squeezeY = Math.Min(1, area.Height / Math.Max(1, border.Y + border.W));
        var source = sprite.Source;
        Span<float> x = [area.X, area.X + border.X * squeezeX, area.X + width - border.Z * squeezeX, area.X + width];
        Span<float> y = [area.Y, area.Y + border.Y * squeezeY, area.Top - border.W * squeezeY, area.Top];
        Span<float> u = [source.X, source.X + sprite.Slice.X, source.Right - sprite.Slice.Z, source.Right];
        Span<float> v = [source.Y, source.Y + sprite.Slice.Y, source.Top - sprite.Slice.W, source.Top];
        float toU = 1f / sprite.Texture.Width, toV = 1f / sprite.Texture.Height;
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                var part = new RectF(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (part.Width <= 0 || part.Height <= 0) continue;
                var uv = new RectF(u[column] * toU, v[row] * toV, (u[column + 1] - u[column]) * toU, (v[row + 1] - v[row]) * toV);
                var share = new RectF((part.X - area.X) / area.Width, (part.Y - area.Y) / area.Height, part.Width / area.Width, part.Height / area.Height);
                painter.Quad(sprite.Texture, part, uv, colour, share);
            }
    }

    /// <summary>A clockwise pie from the top, as a fan of quads around the middle.</summary>
    private void DrawRing(Painter painter, Sprite sprite, RectF area, uint colour)
    {
        const int steps = 32;
        if (Amount <= 0) return;
        Span<Vector2> ring = stackalloc Vector2[4], uvs = stackalloc Vector2[4];
        Span<uint> colours = [colour, colour, colour, colour];
        float end = Amount * steps;
        for (float step = 0; step < end; step++)
        {
            ring[0] = area.Centre;
            ring[1] = Rim(area, step / steps);
            ring[2] = ring[3] = Rim(area, Math.Min(step + 1, end) / steps);
            for (int i = 0; i < 4; i++)
                uvs[i] = new Vector2(sprite.Uv.X + (ring[i].X - area.X) / area.Width * sprite.Uv.Width, sprite.Uv.Y + (ring[i].Y - area.Y) / area.Height * sprite.Uv.Height);
            painter.Corners(sprite.Texture, ring, uvs, colours);
        }
    }

    /// <summary>Where a clock hand meets the rectangle.</summary>
    private static Vector2 Rim(RectF area, float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        float reach = 1 / Math.Max(Math.Abs(sin), Math.Abs(cos));
        return area.Centre + new Vector2(sin * reach * area.Width, cos * reach * area.Height) / 2;
    }

    private static RectF Inside(RectF area, Vector2 size)
    {
        float scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        var fitted = size * scale;
        return new RectF(area.Centre.X - fitted.X / 2, area.Centre.Y - fitted.Y / 2, fitted.X, fitted.Y);
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (Image)source;
        (Sprite, Slice, Fill, Amount) = (from.Sprite, from.Slice, from.Fill, from.Amount);
        (KeepAspect, FlipX, HitAlpha) = (from.KeepAspect, from.FlipX, from.HitAlpha);
    }
}
