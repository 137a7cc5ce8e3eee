using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A part of a texture with the point it is held by and the borders that keep their size when it is stretched.</summary>
public sealed class Sprite
{
    private static Sprite? white, missing;

    public required string Name { get; init; }
    public required Texture Texture { get; init; }
    /// <summary>The visible part in the texture, in pixels from its lower left corner.</summary>
    public required RectF Source { get; init; }
    /// <summary>Size of the whole picture in pixels of the texture, with the empty rim that the atlas leaves out.</summary>
    public required Vector2 Size { get; init; }
    /// <summary>Where the visible part lies in the whole picture.</summary>
    public Vector2 Offset { get; init; }
    /// <summary>From 0,0 (lower left) to 1,1.</summary>
    public Vector2 Pivot { get; init; } = new(0.5f, 0.5f);
    /// <summary>Left, bottom, right and top border in pixels.</summary>
    public Vector4 Slice { get; init; }
    /// <summary>Pixels of the texture for one canvas unit.</summary>
    public float Density { get; init; } = 1;
    /// <summary>Canvas units for one unit of the world.</summary>
    public float PxPerUnit { get; init; } = 100;

    public static Sprite White => white ??= From(Texture.White, new(0.5f), 100, "white");
    public static Sprite Missing => missing ??= new Sprite
    {
        Name = "missing", Texture = Texture.Missing, Source = new RectF(0, 0, 2, 2), Size = new Vector2(2),
        Density = 2 / 64f,
    };

    /// <summary>Size in canvas units.</summary>
    public Vector2 NativeSize => Size / Density;

    /// <summary>Texture coordinates of the visible part.</summary>
    internal RectF Uv
    {
        get
        {
            if (field.Width != 0) return field;
            float x = 1f / Texture.Width, y = 1f / Texture.Height;
            return field = new RectF(Source.X * x, Source.Y * y, Source.Width * x, Source.Height * y);
        }
    }

    /// <summary>The visible part around the pivot, in world units.</summary>
    internal RectF Bounds
    {
        get
        {
            if (field.Width != 0) return field;
            float unit = 1 / (PxPerUnit * Density);
            var low = (Offset - Pivot * Size) * unit;
            return field = new RectF(low.X, low.Y, Source.Width * unit, Source.Height * unit);
        }
    }

    /// <summary>For a part of the whole picture: where its visible share goes, and where that lies in the texture.</summary>
    /// <param name="area">Where the part would go.</param>
    /// <param name="uv">The part, from 0,0 to 1,1.</param>
    /// <param name="seen">Where what is left of it goes.</param>
    /// <param name="there">Texture coordinates of that.</param>
    internal void Crop(in RectF area, in RectF uv, out RectF seen, out RectF there)
    {
        var part = uv.Intersect(Visible);
        seen = part.Mapped(uv, area);
        there = part.Mapped(Visible, Uv);
    }

    /// <summary>Where the visible part lies in the whole picture, from 0,0 to 1,1.</summary>
    internal RectF Visible => new(Offset.X / Size.X, Offset.Y / Size.Y, Source.Width / Size.X, Source.Height / Size.Y);

    /// <summary>What is seen of the visible part.</summary>
    public Silhouette Silhouette { get; init; } = Silhouette.Full;

    public static Sprite From(Texture texture, Vector2 pivot, float pxPerUnit, string? name = null) => new()
    {
        Name = name ?? texture.Name, Texture = texture, Pivot = pivot, PxPerUnit = pxPerUnit,
        Source = new RectF(0, 0, texture.Width, texture.Height), Size = new Vector2(texture.Width, texture.Height),
    };
}
