/*
 * Scatters small pictures over a drawn terrain and writes them out sorted for drawing. The
 * constructor does the scattering: it goes through the cells, lays planks, ridges, ledges and
 * rails where their letters stand, tries each kind of litter by chance, and last hangs blades
 * along the turf's edge. It needs a finished GroundPainter, whose soft shapes tell whether a spot
 * really is grass, sand or water. Places stay in cells until Write turns them into world units.
 * Chance depends on place and salt alone, so the same drawing gives the same litter.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>The small things that lie on the ground: tufts, flowers, pebbles, planks of a jetty.</summary>
internal sealed class GroundLitter
{
    /// <param name="Picture">In "art/ground".</param>
    /// <param name="Ground">The letters it lies on.</param>
    /// <param name="Often">How many in ten cells.</param>
    /// <param name="Vary">By which share the size differs.</param>
    private sealed record Kind(string Picture, string Ground, float Often, float Vary = 0.25f);

    /// <summary>
    /// Picture is an index into the pictures list; Place is in cells.
    /// </summary>
    private readonly record struct Thing(int Picture, Vector2 Place, float Size, bool Turned);

    private static readonly Kind[] Kinds =
    [
        new("tuft1", ".,:", 2.6f), new("tuft2", ".,:", 2.2f), new("tuft3", ".,", 1.4f), new("clover", ".,", 0.9f),
        new("daisy", ".,", 0.8f), new("buttercup", ",", 2.4f), new("violet", ",", 1.6f), new("poppy", ",", 0.8f),
        new("fern", ":", 1.4f), new("leaves", ":", 2.2f), new("toadstool", ":", 0.35f),
        new("pebble1", "s=.rc", 0.7f, 0.4f), new("pebble2", "sr=", 0.9f, 0.4f), new("crack", "rc", 1.6f), new("rubble", "r", 1.2f),
        new("shell1", "s", 0.8f), new("shell2", "s", 0.6f), new("starfish", "s", 0.25f), new("ripple", "s", 1.5f), new("beachgrass", "s", 0.7f),
        new("lily", "w-", 1.2f), new("wave", "~", 0.5f), new("reed", "m", 1.8f),
        new("chips1", "q", 1.1f, 0.4f), new("chips2", "q", 0.8f, 0.4f), new("drytuft", "q", 1.1f), new("crack", "q", 0.7f), new("crumbs", "q", 0.25f),
    ];

    private static readonly string[] Rims = ["rim1", "rim2", "rim3"], Ridges = ["ridge1", "ridge2", "ridge3"], Ledges = ["ledge1", "ledge2", "ledge3"];
    private const string AlongX = "boards_x", AlongY = "boards_y";

    /// <summary>
    /// Kinds must come first, in their own order, because the constructor uses the index of a kind
    /// as the index of its picture. "crack" is listed for two kinds and so stands here twice, which
    /// does no harm to those indices.
    /// </summary>
    private readonly List<string> pictures = [.. Kinds.Select(it => it.Picture), .. Rims, .. Ridges, .. Ledges, AlongX, AlongY, .. Rails.Pictures];
    private readonly List<Thing> things = [];

    public GroundLitter(Drawing terrain, GroundPainter ground)
    {
        foreach (var cell in terrain.Cells)
        {
            char letter = terrain[cell];
            // The longer row decides which way the planks run; a tie, such as a single plank,
            // gives the pictures along y.
            if (letter == 'b') Lay(cell, Run(terrain, cell, new(1, 0)) > Run(terrain, cell, new(0, 1)) ? AlongX : AlongY);
            if (letter == '^') Put(Pick(Ridges, cell, 40), new Vector2(cell.x + 0.5f, cell.y + 0.5f), cell, 41, 0.2f);
            if (letter == 'M') LayInside(cell, Pick(Ledges, cell, 40), turned: false);
            if (letter == '#')
                foreach (var (picture, turned) in Rails.On(terrain, cell)) LayInside(cell, pictures.IndexOf(picture), turned);
            for (int i = 0; i < Kinds.Length; i++)
            {
                var kind = Kinds[i];
                // Often counts per ten cells, so 2.6 becomes a chance of 0.26 in each cell. Every
                // kind is tried on its own, and one cell may get several things.
                if (!kind.Ground.Contains(letter) || Chance.At(cell.x, cell.y, i) > kind.Often / 10) continue;
                var place = new Vector2(cell.x + Chance.At(cell.x, cell.y, i + 50), cell.y + Chance.At(cell.x, cell.y, i + 100));
                // The rounded outline can cut through a cell, so the letter alone does not prove
                // that the chosen spot lies on its ground.
                if (Fits(letter, place, ground)) Put(i, place, cell, i + 150, kind.Vary);
            }
        }
        foreach (var line in Outlines.Trace(ground.Turf, 0.5f)) Fringe(line);
    }

    /// <summary>Names, then the things in pieces, the farthest first.</summary>
    public void Write(BinaryWriter writer)
    {
        writer.Write(pictures.Count);
        foreach (string name in pictures) writer.Write(name);
        // World height grows with x and falls with y, so the smallest y - x is the farthest piece:
        // (1, 0) gives -1 and comes before (0, 0). Sorting by the key as well settles ties. Inside
        // a piece the things are sorted by their own height.
        var pieces = things.GroupBy(it => ((int)MathF.Floor(it.Place.X / 8), (int)MathF.Floor(it.Place.Y / 8))).OrderBy(it => it.Key.Item2 - it.Key.Item1).ThenBy(it => it.Key).ToList();
        writer.Write(pieces.Count);
        foreach (var piece in pieces)
        {
            writer.Write(piece.Count());
            foreach (var thing in piece.OrderByDescending(it => GroundLayer.World(it.Place).Y))
            {
                var place = GroundLayer.World(thing.Place);
                // The index is stored in one byte, so the list of pictures must not grow beyond
                // 256.
                writer.Write((byte)thing.Picture);
                writer.Write(place.X);
                writer.Write(place.Y);
                // The sign carries the mirroring. This works because sizes stay above zero as long
                // as Vary is below 1.
                writer.Write(thing.Turned ? -thing.Size : thing.Size);
            }
        }
    }

    /// <summary>Blades that hang over the edge of the grass where it faces the player.</summary>
    private void Fringe(Vector2[] line)
    {
        float since = 0;
        for (int i = 1; i < line.Length; i++)
        {
            since += Vector2.Distance(line[i], line[i - 1]);
            var along = line[i] - line[i - 1];
            // The turned vector points out of the turf, as in GroundLayer.Band. Only stretches
            // that face clearly down the screen get blades; on others the distance keeps growing,
            // so the next one that does face down gets its blade at once.
            if (since < 0.34f || GroundLayer.World(new(along.Y, -along.X)).Y > -0.3f * along.Length()) continue;
            // Not a cell of the map, only a pair of numbers to draw chance from.
            var cell = new Cell(i, line.Length);
            // Starting below zero makes the next gap at least 0.34 to 0.64 cells, so the blades
            // are not evenly spaced.
            since = -0.3f * Chance.At(i, line.Length, 60);
            Put(Pick(Rims, cell, 61), line[i], cell, 62, 0.25f);
        }
    }

    /// <summary>How many planks lie in a row.</summary>
    private static int Run(Drawing terrain, Cell cell, Cell step)
    {
        int count = 1;
        // The walk stops only at another letter, so the drawing must also answer for cells beyond
        // its edge.
        for (var at = cell + step; terrain[at] == 'b'; at += step) count++;
        for (var at = cell - step; terrain[at] == 'b'; at -= step) count++;
        return count;
    }

    /// <summary>
    /// Outlines run at depth 0.5. The stricter limits keep things away from them: tufts well inside
    /// the turf, shells between the turf and the waterline, lilies and waves clear of land.
    /// </summary>
    private static bool Fits(char letter, Vector2 place, GroundPainter ground) => letter switch
    {
        '.' or ',' or ':' => ground.Turf.At(place) > 0.8f,
        's' => ground.Land.At(place) > 0.85f && ground.Turf.At(place) < 0.2f,
        '~' or 'w' or '-' => ground.Land.At(place) < 0.05f,
        _ => true,
    };

    /// <summary>
    /// Chance stays below 1, so the index stays below the length: with three pictures, 0.5 gives 1.
    /// </summary>
    private int Pick(string[] of, Cell cell, int salt) => pictures.IndexOf(of[(int)(Chance.At(cell.x, cell.y, salt) * of.Length)]);

    /// <summary>
    /// Uses two salts, this one for the size and the next for the mirroring. With vary 0.25 sizes
    /// run from 0.75 to 1.25.
    /// </summary>
    private void Put(int picture, Vector2 place, Cell cell, int salt, float vary) =>
        things.Add(new(picture, place, 1 + vary * (2 * Chance.At(cell.x, cell.y, salt) - 1), Chance.At(cell.x, cell.y, salt + 1) > 0.5f));

    /// <summary>Exactly on its cell, so that the next one joins.</summary>
    private void Lay(Cell cell, string picture) => things.Add(new(pictures.IndexOf(picture), new(cell.x, cell.y), 1, false));

    /// <summary>As <see cref="Lay"/>, for pictures that are held by their middle.</summary>
    private void LayInside(Cell cell, int picture, bool turned) => things.Add(new(picture, new(cell.x + 0.5f, cell.y + 0.5f), 1, turned));
}
