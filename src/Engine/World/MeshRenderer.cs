using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A surface of triangles, coloured at its corners.</summary>
public sealed class MeshRenderer : Drawable
{
    // PERF: a map's ground has thousands of corners, so they lie ready as the graphics card takes them
    private Vertex[] vertices = [];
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
        vertices = new Vertex[quads.Count];
        for (int i = 0; i < vertices.Length; i++)
        {
            int corner = quads[i];
            var place = places.IsEmpty ? new Vector2(0.5f) : places[corner];
            vertices[i] = new Vertex(corners[corner], place, (tints.IsEmpty ? Colour.White : tints[corner]).Packed, Painter.PartAt(place));
        }
        bounds = Around(vertices);
    }

    internal override void Draw(Painter painter)
    {
        var area = bounds.Around(painter.World);
        if (vertices.Length > 0 && area.Overlaps(painter.View)) painter.Surface(Texture ?? Texture.White, vertices, Colour, area);
    }

    private protected override void CopyState(Component source)
    {
        base.CopyState(source);
        var from = (MeshRenderer)source;
        (vertices, bounds, Texture) = (from.vertices, from.bounds, from.Texture);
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

    private static RectF Around(Vertex[] vertices)
    {
        if (vertices.Length == 0) return default;
        Vector2 low = vertices[0].Position, high = low;
        foreach (var vertex in vertices) (low, high) = (Vector2.Min(low, vertex.Position), Vector2.Max(high, vertex.Position));
        return new RectF(low.X, low.Y, high.X - low.X, high.Y - low.Y);
    }
}
