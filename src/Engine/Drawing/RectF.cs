using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A plain rectangle: its lower left corner and its size.</summary>
public readonly record struct RectF(float X, float Y, float Width, float Height)
{
    /// <summary>All of a picture, in shares of its size.</summary>
    public static readonly RectF Unit = new(0, 0, 1, 1);

    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Centre => new(X + Width / 2, Y + Height / 2);

    public bool Contains(Vector2 point) => point.X >= X && point.X <= Right && point.Y >= Y && point.Y <= Top;
    public bool Overlaps(RectF other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    public RectF Intersect(RectF other)
    {
        float x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        return new RectF(x, y, Math.Max(0, Math.Min(Right, other.Right) - x), Math.Max(0, Math.Min(Top, other.Top) - y));
    }

    /// <summary>The rectangle around both.</summary>
    public RectF With(RectF other)
    {
        float x = Math.Min(X, other.X), y = Math.Min(Y, other.Y);
        return new RectF(x, y, Math.Max(Right, other.Right) - x, Math.Max(Top, other.Top) - y);
    }

    /// <summary>The rectangle that lies in the second as this one lies in the first.</summary>
    public RectF Mapped(RectF from, RectF to)
    {
        float x = to.Width / from.Width, y = to.Height / from.Height;
        return new RectF(to.X + (X - from.X) * x, to.Y + (Y - from.Y) * y, Width * x, Height * y);
    }

    /// <summary>The upright rectangle around this one after a transform.</summary>
    public RectF Around(in Matrix3x2 m)
    {
        Vector2 a = Vector2.Transform(new(X, Y), m), b = Vector2.Transform(new(Right, Y), m);
        Vector2 c = Vector2.Transform(new(X, Top), m), d = Vector2.Transform(new(Right, Top), m);
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var size = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)) - low;
        return new RectF(low.X, low.Y, size.X, size.Y);
    }
}
