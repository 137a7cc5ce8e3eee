using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>The area of some cells with the corners worn off, as ground lies in nature.</summary>
internal sealed class SoftShape
{
    /// <summary>Samples along one cell.</summary>
    public const int Fine = 4;
    /// <summary>Cells beyond the map that are still seen.</summary>
    public const int Margin = 14;

    private readonly int width, height;
    private readonly float[] depth;

    /// <param name="map">The size in cells.</param>
    /// <param name="has">Which cells it takes.</param>
    /// <param name="softness">How far a cell is felt, in cells.</param>
    /// <param name="wobble">How much the outline strays.</param>
    public SoftShape(Cell map, Func<Cell, bool> has, float softness, float wobble = 0)
    {
        Map = map;
        width = (map.x + 2 * Margin) * Fine + 1;
        height = (map.y + 2 * Margin) * Fine + 1;
        depth = new float[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
                depth[y * width + x] = has(new(Math.Min(x, width - 2) / Fine - Margin, Math.Min(y, height - 2) / Fine - Margin)) ? 1 : 0;
        // three plain averages come close to a bell
        int reach = Math.Max(1, (int)MathF.Round(softness * Fine));
        for (int i = 0; i < 3; i++)
        {
            Average(1, width, width, height, reach);
            Average(width, height, 1, width, reach);
        }
        for (int i = 0; i < depth.Length && wobble > 0; i++)
        {
            var place = Place(i % width, i / width);
            depth[i] += wobble * (Chance.Hills(place, 2.3f, 1) + 0.5f * Chance.Hills(place, 0.9f, 2) - 0.75f);
        }
        if (wobble > 0)
            for (int i = 0; i < map.x * map.y; i++) Keep(new(i % map.x, i / map.x), has(new(i % map.x, i / map.x)));
    }

    public Cell Map { get; }

    /// <summary>From 0 outside to 1 well inside; the outline runs at a half.</summary>
    public float At(Vector2 place)
    {
        float x = Math.Clamp((place.X + Margin) * Fine, 0, width - 1.001f), y = Math.Clamp((place.Y + Margin) * Fine, 0, height - 1.001f);
        int i = (int)y * width + (int)x;
        float s = x % 1, t = y % 1;
        return float.Lerp(float.Lerp(depth[i], depth[i + 1], s), float.Lerp(depth[i + width], depth[i + width + 1], s), t);
    }

    /// <summary>The depth at a sample, and where that lies in cells.</summary>
    public float Sample(int x, int y) => depth[y * width + x];
    public static Vector2 Place(int x, int y) => new((float)x / Fine - Margin, (float)y / Fine - Margin);

    /// <summary>The middle of a cell stays what it is, however thin the land or the water around it: people walk there, or do not.</summary>
    private void Keep(Cell cell, bool inside)
    {
        const int reach = Fine - 1;
        const float clear = 0.06f;
        int x = (cell.x + Margin) * Fine + Fine / 2, y = (cell.y + Margin) * Fine + Fine / 2;
        float lack = inside ? 0.5f + clear - Sample(x, y) : 0.5f - clear - Sample(x, y);
        if (inside ? lack <= 0 : lack >= 0) return;
        for (int j = -reach; j <= reach; j++)
            for (int i = -reach; i <= reach; i++)
                depth[(y + j) * width + x + i] += lack * Math.Max(0, 1 - (float)(i * i + j * j) / (reach * reach + 1));
    }

    private void Average(int step, int count, int nextLine, int lines, int reach)
    {
        var line = new float[count];
        for (int l = 0; l < lines; l++)
        {
            int start = l * nextLine;
            for (int i = 0; i < count; i++) line[i] = depth[start + i * step];
            float sum = 0;
            for (int i = -reach; i <= reach; i++) sum += line[Math.Clamp(i, 0, count - 1)];
            for (int i = 0; i < count; i++)
            {
                depth[start + i * step] = sum / (2 * reach + 1);
                sum += line[Math.Min(i + reach + 1, count - 1)] - line[Math.Max(i - reach, 0)];
            }
        }
    }
}
