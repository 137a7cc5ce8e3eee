/*
 * Draws a sprite into its node's rectangle and tests pointer hits against the sprite's pixels.
 * Draw picks one of three ways: RingFill for a partial ring, NineSlice for a sprite with borders,
 * and DrawPlain for the rest. Hits repeats the aspect, flip and crop steps of the plain way, so a
 * change to those steps has to be made in both.
 */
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
    /// <summary>Fills the rectangle without being stretched; what does not fit is cut off on the sides away from the pivot.</summary>
    public bool Cover { get; set; }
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
        if (KeepAspect) area = Inside(area, sprite.Size);
        uint colour = painter.Pack(Colour);
        // A full ring needs no ring shape and goes on to the ways below, where its share is 1 by
        // 1.
        if (Fill == ImageFill.Ring && Amount < 1)
        {
            RingFill.Draw(painter, sprite, area, colour, Amount);
            return;
        }
        float amount = Math.Clamp(Amount, 0, 1);
        var share = new Vector2(Fill == ImageFill.Horizontal ? amount : 1, Fill == ImageFill.Vertical ? amount : 1);
        if (share.X * share.Y == 0) return;
        if (Slice && sprite.Slice != Vector4.Zero) NineSlice.Draw(painter, sprite, area, colour, share);
        else DrawPlain(painter, sprite, area, colour, share);
    }

    internal override bool Hits(Vector2 local)
    {
        // Without a threshold, a sprite or readable pixels, the whole rectangle takes the pointer.
        if (HitAlpha <= 0 || Sprite is not { } sprite || sprite.Texture.Pixels is not { } pixels) return true;
        var area = KeepAspect ? Inside(Node.Rect!.AreaNow, sprite.Size) : Node.Rect!.AreaNow;
        // Mirrors the point instead of the picture: in an area from 10 to 110, x = 30 becomes 90.
        if (FlipX) local.X = area.X + area.Right - local.X;
        sprite.Crop(area, RectF.Unit, out var seen, out _);
        if (!seen.Contains(local)) return false;
        var (source, width) = (sprite.Source, sprite.Texture.Width);
        // The right edge itself would fall one pixel outside the source, hence the limit of width
        // - 1.
        int x = (int)(source.X + Math.Min((local.X - seen.X) / seen.Width * source.Width, source.Width - 1));
        int y = (int)(source.Y + Math.Min((local.Y - seen.Y) / seen.Height * source.Height, source.Height - 1));
        // Four bytes a pixel, alpha last. A HitAlpha of 0.5 lets alpha 127 through and stops 128.
        return pixels[(y * width + x) * 4 + 3] >= HitAlpha * 255;
    }

    private void DrawPlain(Painter painter, Sprite sprite, RectF area, uint colour, Vector2 share)
    {
        // A flipped picture filled to 0.25 takes the sprite's part from 0.75 to 1, which after
        // mirroring is its left quarter.
        var part = Cover ? PartFor(area, sprite.Size) : new RectF(FlipX ? 1 - share.X : 0, 0, share.X, share.Y);
        area = area with { Width = area.Width * share.X, Height = area.Height * share.Y };
        sprite.Crop(area, part, out var seen, out var uv);
        if (FlipX)
        {
            seen = seen with { X = area.X + area.Right - seen.Right };
            // The negative width runs the texture from right to left.
            uv = new RectF(uv.Right, uv.Y, -uv.Width, uv.Height);
        }
        painter.Quad(sprite.Texture, seen, uv, colour);
    }

    private RectF PartFor(RectF area, Vector2 size)
    {
        // The larger scale fills both sides. A 100 by 100 sprite in 200 by 100 has scales 2 and 1,
        // so all of its width and half of its height are seen; with the pivot at 0.5 that half
        // starts at 0.25.
        var scale = new Vector2(area.Width, area.Height) / size;
        var seen = scale / Math.Max(scale.X, scale.Y);
        var low = (Vector2.One - seen) * Node.Rect!.Pivot;
        return new RectF(low.X, low.Y, seen.X, seen.Y);
    }

    private static RectF Inside(RectF area, Vector2 size)
    {
        // The smaller scale fits both sides: 50 by 50 in 200 by 100 becomes 100 by 100, centred.
        float scale = Math.Min(area.Width / size.X, area.Height / size.Y);
        var fitted = size * scale;
        return new RectF(area.Centre.X - fitted.X / 2, area.Centre.Y - fitted.Y / 2, fitted.X, fitted.Y);
    }

    /// <summary>
    /// A new property has to be added here too, or copies keep its default.
    /// </summary>
    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (Image)source;
        Sprite = from.Sprite;
        Slice = from.Slice;
        Fill = from.Fill;
        Amount = from.Amount;
        KeepAspect = from.KeepAspect;
        Cover = from.Cover;
        FlipX = from.FlipX;
        HitAlpha = from.HitAlpha;
    }
}
