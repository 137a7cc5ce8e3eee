using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A picture whose borders keep their size while its middle is stretched.</summary>
internal static class NineSlice
{
    /// <param name="share">how much of the area is filled, from the lower left</param>
    public static void Draw(Painter painter, Sprite sprite, RectF whole, uint colour, Vector2 share)
    {
        var area = whole with { Width = whole.Width * share.X, Height = whole.Height * share.Y };
        var border = sprite.Slice / sprite.Density;
        // borders that do not fit share the room
        float squeezeX = Math.Min(1, area.Width / Math.Max(1, border.X + border.Z)), squeezeY = Math.Min(1, area.Height / Math.Max(1, border.Y + border.W));
        // the atlas never cuts the rim of pictures with borders
        var source = sprite.Source;
        ReadOnlySpan<float> x = [area.X, area.X + border.X * squeezeX, area.Right - border.Z * squeezeX, area.Right];
        ReadOnlySpan<float> y = [area.Y, area.Y + border.Y * squeezeY, area.Top - border.W * squeezeY, area.Top];
        ReadOnlySpan<float> u = [source.X, source.X + sprite.Slice.X, source.Right - sprite.Slice.Z, source.Right];
        ReadOnlySpan<float> v = [source.Y, source.Y + sprite.Slice.Y, source.Top - sprite.Slice.W, source.Top];
        float toU = 1f / sprite.Texture.Width, toV = 1f / sprite.Texture.Height;
        for (int row = 0; row < 3; row++)
            for (int column = 0; column < 3; column++)
            {
                var part = new RectF(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]);
                if (part.Width <= 0 || part.Height <= 0) continue;
                var uv = new RectF(u[column] * toU, v[row] * toV, (u[column + 1] - u[column]) * toU, (v[row + 1] - v[row]) * toV);
                var place = new RectF((part.X - whole.X) / whole.Width, (part.Y - whole.Y) / whole.Height, part.Width / whole.Width, part.Height / whole.Height);
                painter.Quad(sprite.Texture, part, uv, colour, place);
            }
    }
}
