/*
 * Builds a mesh in world units that marks a footprint given in cells, tinted by whether the place
 * is free. Each drawing empties the three shared lists and fills them anew: first the sheet, then
 * the cell lines, then the rim, so that later parts lie over earlier ones. Places and tints run in
 * step, and the triangles are indices into both.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Game;

/// <summary>A sheet half a cell larger than what it lies under: its corners are cut, its rim glows, and it shows the cells.</summary>
internal sealed class FootprintOutline
{
    private const float Out = 0.5f, Cut = 0.3f, CellLine = 0.025f;

    /// <summary>Across the rim, in units of the world: how bright and how dense it is there.</summary>
    private static readonly (float At, float White, float Alpha)[] rim = [(-0.16f, 0, 0), (-0.035f, 0.75f, 0.95f), (0.035f, 0.75f, 0.95f), (0.2f, 0, 0)];

    private static readonly Colour free_place = new(0.1f, 0.9f, 0, 0.2f), taken_place = new(0.95f, 0.1f, 0, 0.25f), cell_line = new(1, 1, 1, 0.5f);

    private readonly List<Vector2> places = [];
    private readonly List<Colour> tints = [];
    private readonly List<int> triangles = [];

    public void Draw(MeshRenderer mesh, Cell size, bool free)
    {
        places.Clear();
        tints.Clear();
        triangles.Clear();
        var (x, y) = (size.x, size.y);
        ReadOnlySpan<Vector2> corners =
        [
            ToWorld(-Out, 0), ToWorld(-Cut, -Cut), ToWorld(0, -Out), ToWorld(x, -Out), ToWorld(x + Cut, -Cut), ToWorld(x + Out, 0),
            ToWorld(x + Out, y), ToWorld(x + Cut, y + Cut), ToWorld(x, y + Out), ToWorld(0, y + Out), ToWorld(-Cut, y + Cut), ToWorld(-Out, y),
        ];
        var colour = free ? free_place : taken_place;
        // A fan from the first corner fills the sheet only because the outline is convex. Cut must
        // stay above half of Out for that, or the cut corners would bend inwards.
        for (int i = 2; i < corners.Length; i++) Add([corners[0], corners[i - 1], corners[i]], [colour, colour, colour]);
        for (int line = 0; line <= x; line++) AddLine(ToWorld(line, 0), ToWorld(line, y));
        for (int line = 0; line <= y; line++) AddLine(ToWorld(0, line), ToWorld(x, line));
        for (int i = 0; i < corners.Length; i++) AddRim(corners, i, colour);
        mesh.Set(CollectionsMarshal.AsSpan(places), CollectionsMarshal.AsSpan(triangles), CollectionsMarshal.AsSpan(tints));
    }

    private static Colour Mix(Colour colour, float white, float alpha) =>
        new(float.Lerp(colour.R, 1, white), float.Lerp(colour.G, 1, white), float.Lerp(colour.B, 1, white), alpha);

    private static Vector2 ToWorld(float x, float y) => MapManager.Instance.Logic2WorldPos(x, y);

    private void AddLine(Vector2 from, Vector2 to)
    {
        var side = Across(to - from) * CellLine;
        Add([from - side, from + side, to + side, to - side], [cell_line, cell_line, cell_line, cell_line]);
    }

    private void AddRim(ReadOnlySpan<Vector2> corners, int from, Colour colour)
    {
        int to = (from + 1) % corners.Length;
        Vector2 here = Outwards(corners, from), next = Outwards(corners, to);
        for (int band = 1; band < rim.Length; band++)
        {
            // Neighbouring bands share the place and colour of the stop between them, so the glow
            // runs on without a seam.
            var (inner, outer) = (rim[band - 1], rim[band]);
            Colour near = Mix(colour, inner.White, inner.Alpha), far = Mix(colour, outer.White, outer.Alpha);
            Add([corners[from] + here * inner.At, corners[from] + here * outer.At, corners[to] + next * outer.At, corners[to] + next * inner.At], [near, far, far, near]);
        }
    }

    /// <summary>At a corner, as long as keeps the rim equally wide on both sides.</summary>
    private static Vector2 Outwards(ReadOnlySpan<Vector2> corners, int corner)
    {
        Vector2 before = corners[(corner + corners.Length - 1) % corners.Length], here = corners[corner], after = corners[(corner + 1) % corners.Length];
        Vector2 one = Across(here - before), both = one + Across(after - here);
        return both / Vector2.Dot(one, both);
    }

    /// <summary>
    /// A quarter turn to the left, so the order in which the corners are listed decides which side
    /// of the rim is outside. Two equal points have no direction and give NaN; the footprint
    /// therefore needs at least one cell each way.
    /// </summary>
    private static Vector2 Across(Vector2 way) => Vector2.Normalize(new(-way.Y, way.X));

    private void Add(ReadOnlySpan<Vector2> corners, ReadOnlySpan<Colour> colours)
    {
        int first = places.Count;
        places.AddRange(corners);
        tints.AddRange(colours);
        // Four corners starting at index 8 give the triangles 8, 9, 10 and 8, 10, 11.
        for (int i = 2; i < corners.Length; i++) triangles.AddRange([first, first + i - 1, first + i]);
    }
}
