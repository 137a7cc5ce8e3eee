using System.Numerics;

namespace QuayMeadow.ContentBuilder;

/// <summary>The shape by which a picture is touched: its left and right edge from bottom to top.</summary>
internal static class Outline
{
    private const int Bands = 10;
    /// <summary>Fainter pixels are shadow or glow.</summary>
    private const byte Solid = 100;

    /// <returns>Corners in pixels from the lower left; those of the whole picture when it is faint everywhere.</returns>
    public static Vector2[] Trace(byte[] rgba, int width, int height)
    {
        var rows = new List<(int Y, int Left, int Right)>();
        for (int y = 0; y < height; y++)
        {
            int left = 0, right = width - 1, start = (height - 1 - y) * width * 4 + 3;
            while (left < width && rgba[start + left * 4] < Solid) left++;
            if (left == width) continue;
            while (rgba[start + right * 4] < Solid) right--;
            rows.Add((y, left, right + 1));
        }
        if (rows.Count == 0) return [new(0, 0), new(width, 0), new(width, height), new(0, height)];
        List<Vector2> up = [], down = [];
        int bands = Math.Min(Bands, rows.Count);
        for (int band = 0; band < bands; band++)
        {
            var within = rows[(band * rows.Count / bands)..((band + 1) * rows.Count / bands)];
            float left = within.Min(it => it.Left), right = within.Max(it => it.Right);
            // the outermost bands reach to the ends of the picture
            float y = band == 0 ? within[0].Y : band == bands - 1 ? within[^1].Y + 1 : (within[0].Y + within[^1].Y + 1) / 2f;
            up.Add(new(right, y));
            down.Add(new(left, y));
        }
        down.Reverse();
        return [.. up, .. down];
    }
}
