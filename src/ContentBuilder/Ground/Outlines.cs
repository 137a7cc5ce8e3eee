using System.Numerics;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds where a shape ends: the part of each small square that lies in it, and closed lines around the whole.</summary>
internal static class Outlines
{
    private static readonly (int X, int Y)[] Corners = [(0, 0), (1, 0), (1, 1), (0, 1)];

    /// <summary>A corner of what lies in the square, and the key of the square's side when it lies on one.</summary>
    public readonly record struct Corner(Vector2 Place, long Side);

    /// <summary>Fills the list with the part of a square that is deeper than the level; empty when there is none.</summary>
    public static void Cut(SoftShape shape, int x, int y, float level, List<Corner> found)
    {
        found.Clear();
        for (int i = 0; i < 4; i++)
        {
            var (a, b) = (Corners[i], Corners[(i + 1) % 4]);
            float here = shape.Sample(x + a.X, y + a.Y) - level, there = shape.Sample(x + b.X, y + b.Y) - level;
            var from = SoftShape.Place(x + a.X, y + a.Y);
            if (here >= 0) found.Add(new(from, 0));
            if (here >= 0 != there >= 0)
                found.Add(new(Vector2.Lerp(from, SoftShape.Place(x + b.X, y + b.Y), here / (here - there)), Side(x, y, i)));
        }
    }

    /// <summary>The lines around the shape in cells, each closed, with the shape on the same side.</summary>
    public static List<Vector2[]> Trace(SoftShape shape, float level)
    {
        var next = new Dictionary<long, (long To, Vector2 From)>();
        var part = new List<Corner>();
        int width = (shape.Map.x + 2 * SoftShape.Margin) * SoftShape.Fine, height = (shape.Map.y + 2 * SoftShape.Margin) * SoftShape.Fine;
        for (int y = 0; y < height; y++)
        {
            for (int x = 0; x < width; x++)
            {
                Cut(shape, x, y, level, part);
                for (int i = 0; i < part.Count; i++)
                    if (part[i].Side != 0 && part[(i + 1) % part.Count] is { Side: not 0 } to) next[part[i].Side] = (to.Side, part[i].Place);
            }
        }
        var lines = new List<Vector2[]>();
        while (next.Count > 0)
        {
            var line = new List<Vector2>();
            for (long at = next.Keys.First(); next.Remove(at, out var step); at = step.To) line.Add(step.From);
            if (line.Count > 4) lines.Add([.. line]);
        }
        return lines;
    }

    /// <summary>Two squares that touch give their common side the same key.</summary>
    private static long Side(int x, int y, int side) => side switch
    {
        0 => Key(x, y, 0),
        1 => Key(x + 1, y, 1),
        2 => Key(x, y + 1, 0),
        _ => Key(x, y, 1),
    };

    private static long Key(int x, int y, int upright) => ((long)y << 24 | (uint)x << 1 | (uint)upright) + 1;
}
