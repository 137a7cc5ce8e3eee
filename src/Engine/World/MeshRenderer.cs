using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A surface of triangles, coloured at its corners.</summary>
public sealed class MeshRenderer : Drawable
{
    // four corners for each pair of triangles, as the painter takes them
    private Vector2[] positions = [], uvs = [];
    private Colour[] colours = [];
    private RectF bounds;

    public Texture? Texture { get; set; }

    /// <summary>Takes a copy of everything: to change the surface, set it again.</summary>
    /// <param name="corners">in the node's own space</param>
    /// <param name="triangles">three indices each</param>
    /// <param name="tints">one for each corner, or none for white</param>
    /// <param name="places">in the texture, one for each corner, or none for its middle</param>
    public void Set(ReadOnlySpan<Vector2> corners, ReadOnlySpan<int> triangles, ReadOnlySpan<Colour> tints = default, ReadOnlySpan<Vector2> places = default)
    {
        var quads = Pairs(triangles);
        positions = new Vector2[quads.Count];
        uvs = new Vector2[quads.Count];
        colours = tints.IsEmpty ? [] : new Colour[quads.Count];
        for (int i = 0; i < positions.Length; i++)
        {
            positions[i] = corners[quads[i]];
            uvs[i] = places.IsEmpty ? new Vector2(0.5f) : places[quads[i]];
            if (!tints.IsEmpty) colours[i] = tints[quads[i]];
        }
        bounds = Around(positions);
    }

    internal override void Draw(Painter painter)
    {
        if (!bounds.Around(painter.World).Overlaps(painter.View)) return;
        Span<uint> packed = stackalloc uint[4];
        packed.Fill(painter.Pack(Colour));
        for (int first = 0; first < positions.Length; first += 4)
        {
            for (int i = 0; i < 4 && colours.Length > 0; i++) packed[i] = painter.Pack(colours[first + i] * Colour);
            painter.Corners(Texture ?? Texture.White, positions.AsSpan(first, 4), uvs.AsSpan(first, 4), packed);
        }
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (MeshRenderer)source;
        positions = from.positions;
        uvs = from.uvs;
        colours = from.colours;
        bounds = from.bounds;
        Texture = from.Texture;
    }

    /// <summary>Two triangles in a row with a common side are one quad; others repeat a corner.</summary>
    private static List<int> Pairs(ReadOnlySpan<int> triangles)
    {
        var quads = new List<int>(triangles.Length * 4 / 3);
        for (int i = 0; i + 2 < triangles.Length; i += 3)
        {
            var one = triangles.Slice(i, 3);
            var two = i + 5 < triangles.Length ? triangles.Slice(i + 3, 3) : [];
            int apart = Alone(one, two), other = Alone(two, one);
            if (apart < 0 || other < 0) quads.AddRange([one[0], one[1], one[2], one[2]]);
            else
            {
                quads.AddRange([one[(apart + 2) % 3], one[apart], one[(apart + 1) % 3], two[other]]);
                i += 3;
            }
        }
        return quads;
    }

    /// <summary>Place of the only corner that the other triangle does not have; -1 when there are more.</summary>
    private static int Alone(ReadOnlySpan<int> triangle, ReadOnlySpan<int> other)
    {
        int place = -1;
        for (int i = 0; i < triangle.Length; i++)
        {
            if (other.Contains(triangle[i])) continue;
            if (place >= 0) return -1;
            place = i;
        }
        return place;
    }

    private static RectF Around(Vector2[] points)
    {
        if (points.Length == 0) return default;
        Vector2 low = points[0], high = points[0];
        foreach (var point in points) (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        return new RectF(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
