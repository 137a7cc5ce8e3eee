using System.Numerics;
using System.Runtime.InteropServices;
using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>One sheet of the ground: coloured triangles, in pieces so that only those on the screen are drawn.</summary>
/// <param name="name">The node that shows it.</param>
/// <param name="picture">Repeated over all of it; null for plain colour.</param>
internal sealed class GroundLayer(string name, string? picture = null)
{
    /// <summary>Cells along the side of a piece.</summary>
    private const int PieceSize = 8;
    private static readonly Vector2 AlongX = new(0.88235283f, 0.47058827f), AlongY = new(0.88235283f, -0.47058827f);

    private sealed class Piece
    {
        public readonly List<Vector2> Places = [];
        public readonly List<uint> Colours = [];
        public readonly List<ushort> Triangles = [];
    }

    private readonly SortedDictionary<(int, int), Piece> pieces = [];

    /// <summary>Cells to the units of the world.</summary>
    public static Vector2 World(Vector2 place) => place.X * AlongX + place.Y * AlongY;

    /// <summary>Adds an area without dents, by its corners in turn.</summary>
    /// <param name="near">Decides the piece that it belongs to, in cells.</param>
    /// <param name="corners">In the world.</param>
    public void Add(Vector2 near, params ReadOnlySpan<(Vector2 Place, Colour Colour)> corners)
    {
        var key = ((int)MathF.Floor(near.X / PieceSize), (int)MathF.Floor(near.Y / PieceSize));
        if (!pieces.TryGetValue(key, out var piece)) pieces[key] = piece = new Piece();
        int first = piece.Places.Count;
        foreach (var (place, colour) in corners)
        {
            piece.Places.Add(place);
            piece.Colours.Add(colour.Packed);
        }
        for (int i = 2; i < corners.Length; i++) piece.Triangles.AddRange([(ushort)first, (ushort)(first + i - 1), (ushort)(first + i)]);
    }

    /// <summary>Fills what is deeper in the shape than the level.</summary>
    /// <param name="colour">By the place in cells.</param>
    /// <param name="hidden">What covers it from above, so that its inside need not be drawn.</param>
    /// <param name="plain">From this depth on the colour changes so slowly that one square a cell will do instead of four.</param>
    public void Fill(SoftShape shape, float level, Func<Vector2, Colour> colour, SoftShape? hidden = null, float plain = 0)
    {
        const int fine = SoftShape.Fine, margin = SoftShape.Margin;
        // squares that touch overlap a little, or specks of what lies below shine through; translucent ones would show it
        float overlap = level < 0.1f ? 0 : 0.012f;
        var part = new List<Outlines.Corner>();
        for (int y = 0; y < shape.Map.y + 2 * margin; y++)
        {
            for (int x = 0; x < shape.Map.x + 2 * margin; x++)
            {
                var (least, most) = Depths(shape, x * fine, y * fine);
                if (most < level || hidden != null && Depths(hidden, x * fine, y * fine).Least > 0.75f) continue;
                var cell = new Vector2(x - margin, y - margin);
                if (least >= level)
                {
                    int parts = least >= plain ? 1 : 2;
                    for (int i = 0; i < parts * parts; i++) Square(cell + new Vector2(i % parts, i / parts) / parts, 1f / parts);
                    continue;
                }
                for (int i = 0; i < fine * fine; i++)
                {
                    Outlines.Cut(shape, x * fine + i % fine, y * fine + i / fine, level, part);
                    if (part.Count > 2) Add(cell, [.. part.Select(it => At(it.Place, 0, 0))]);
                }
            }
        }

        void Square(Vector2 at, float side) => Add(at, At(at, -overlap, -overlap), At(at + new Vector2(side, 0), overlap, -overlap),
            At(at + new Vector2(side), overlap, overlap), At(at + new Vector2(0, side), -overlap, overlap));

        (Vector2, Colour) At(Vector2 place, float x, float y) => (World(place + new Vector2(x, y)), colour(place));
    }

    /// <summary>A band along a closed line.</summary>
    /// <param name="line">In cells.</param>
    /// <param name="from">One edge: how many cells outside the line.</param>
    /// <param name="to">The other edge.</param>
    /// <param name="colours">Of both edges, by the place on the line and the direction in which outside lies on the screen.</param>
    /// <param name="drop">How far both edges are moved down, in units of the world.</param>
    public void Band(Vector2[] line, float from, float to, Func<Vector2, Vector2, (Colour From, Colour To)> colours, (float From, float To) drop = default)
    {
        var last = Edge(line.Length - 1);
        for (int i = 0; i < line.Length; i++)
        {
            var edge = Edge(i);
            if (last.Colours.From.A + last.Colours.To.A + edge.Colours.From.A + edge.Colours.To.A > 0)
                Add(line[i], (last.From, last.Colours.From), (edge.From, edge.Colours.From), (edge.To, edge.Colours.To), (last.To, last.Colours.To));
            last = edge;
        }

        (Vector2 From, Vector2 To, (Colour From, Colour To) Colours) Edge(int i)
        {
            var along = line[(i + 1) % line.Length] - line[(i + line.Length - 1) % line.Length];
            var outside = Vector2.Normalize(new Vector2(along.Y, -along.X));
            return (World(line[i] + outside * from) - new Vector2(0, drop.From), World(line[i] + outside * to) - new Vector2(0, drop.To),
                colours(line[i], Vector2.Normalize(World(outside))));
        }
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(name);
        writer.Write(picture ?? "");
        writer.Write(pieces.Count);
        foreach (var piece in pieces.Values)
        {
            writer.Write(piece.Places.Count);
            writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(piece.Places)));
            writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(piece.Colours)));
            writer.Write(piece.Triangles.Count);
            writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(piece.Triangles)));
        }
    }

    private static (float Least, float Most) Depths(SoftShape shape, int x, int y)
    {
        float least = 1, most = 0;
        for (int j = 0; j <= SoftShape.Fine; j++)
            for (int i = 0; i <= SoftShape.Fine; i++)
                (least, most) = (Math.Min(least, shape.Sample(x + i, y + j)), Math.Max(most, shape.Sample(x + i, y + j)));
        return (least, most);
    }
}
