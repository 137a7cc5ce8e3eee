/*
 * Builds the home of each neighbour, once for every age, from a single drawing laid over the
 * player's home map. ReadDrawing checks the drawing and collects its things in a list; HomeAt then
 * goes through that list for one age and keeps what the letters and the open fog allow. The wild
 * things of the home map are compared with the result, and those that would be in the way or have
 * been cleared are listed by id. ReadDrawing has to run before HomeAt, which would otherwise find
 * nothing drawn.
 */
using System.Text.Json;
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>
/// Neighbours live on the same ground as the player. What each of them has made of it is drawn over the home map once; its letters
/// and its fog say in which age of the island something is there.
/// </summary>
internal sealed class NeighbourBuilder
{
    /// <summary>
    /// Neither stands for a thing. They differ only for what grew there before: in open land a wild
    /// resource stays on the first and is gone if it touches the second.
    /// </summary>
    private const char Wild = ':', Free = '.';

    private readonly MapKinds kinds;
    private readonly MapThings wilds;
    private readonly Drawing terrain, drawing, fog;
    private readonly NeighbourLetters letters;
    private readonly Problems problems;
    /// <summary>
    /// Holds only letters that NeighbourLetters knows, so HomeAt can look them up without asking
    /// again.
    /// </summary>
    private readonly List<(Cell At, char Letter)> drawn = [];

    private NeighbourBuilder(Dictionary<string, Source> files, Source[] home, Problems problems)
    {
        this.problems = problems;
        kinds = new MapKinds(home);
        wilds = MapThings.Of(MapIds.Home, kinds, home);
        terrain = new Drawing(home.First(static it => it.Path == $"maps/{MapIds.Home}/terrain.txt"));
        (drawing, fog) = (new Drawing(files["objects.txt"]), new Drawing(files["fog.txt"]));
        letters = new NeighbourLetters(files["letters.txt"], kinds, problems);
    }

    /// <summary>One step for each folder "neighbours/N".</summary>
    public static IEnumerable<Step> Steps(Source[] sources)
    {
        var home = Array.FindAll(sources, static it => it.IsIn($"maps/{MapIds.Home}") || MapKinds.Needs(it));
        return sources.Where(static it => it.Path.Split('/') is ["neighbours", _, _]).GroupBy(static it => it.Path.Split('/')[1])
            .Select(one => new Step($"neighbour {one.Key}", [.. one, .. home], output => Build(one.Key, one, home, output)));
    }

    private static void Build(string userId, IEnumerable<Source> files, Source[] home, StepOutput output)
    {
        try
        {
            var builder = new NeighbourBuilder(files.ToDictionary(static it => Path.GetFileName(it.Path)), home, output.Problems);
            builder.ReadDrawing();
            // Ages count from 1, as the digits of the fog do.
            for (int age = 1; age <= NeighbourHome.Ages; age++)
                output.Write(NeighbourHome.FileOf(int.Parse(userId), age), JsonSerializer.SerializeToUtf8Bytes(builder.HomeAt(age)));
        }
        catch (Exception mistake) when (mistake is ContentException or KeyNotFoundException)
        {
            output.Problems.Add($"content/neighbours/{userId}", (mistake as ContentException)?.Line ?? 0, mistake.Message);
        }
    }

    private void ReadDrawing()
    {
        // Thrown rather than reported, because nothing below makes sense when cells and fog tiles
        // do not match.
        if ((drawing.Width, drawing.Height) != (terrain.Width, terrain.Height) || (fog.Width * 4, fog.Height * 4) != (terrain.Width, terrain.Height))
            throw new ContentException($"objects.txt has a letter for each cell of map {MapIds.Home}, fog.txt one for each 4 x 4");
        var taken = new HashSet<Cell>();
        // The filter runs lazily, cell by cell, so it sees what the loop has just added to taken.
        // Each thing is therefore met once, at its first cell in reading order.
        foreach (var cell in drawing.Cells.Where(cell => drawing[cell] is not (Wild or Free) && !taken.Contains(cell)))
        {
            char letter = drawing[cell];
            if (letters.SizeOf(letter) is not { } size)
            {
                drawing.Tell(problems, cell, $"nothing has the letter {letter}");
                continue;
            }
            var place = new Footprint(cell, size);
            // Asking also marks the cells as taken, up to the first that does not fit. A misfit is
            // reported but still added.
            if (place.Cells.Any(it => drawing[it] != letter || !taken.Add(it))) drawing.Tell(problems, cell, $"{letter} fills {size.x} x {size.y} letters");
            if (!letters.IsHarbour(letter) && place.Cells.Any(it => MapBuilder.IsBlocked(terrain[it]))) drawing.Tell(problems, cell, $"{letter} stands on no ground");
            drawn.Add((cell, letter));
        }
    }

    private NeighbourHome HomeAt(int age)
    {
        var things = new List<MapItem>();
        var crops = new List<CropData>();
        var built = new HashSet<Cell>();
        foreach (var (cell, letter) in drawn)
        {
            var place = new Footprint(cell, letters.SizeOf(letter)!.Value);
            // One cell under closed fog is enough to leave the whole thing out for this age.
            if (letters.At(letter, age) is not { } thing || !place.Cells.All(it => IsClear(it, age))) continue;
            built.UnionWith(place.Cells);
            // x is always less than the width, so each cell has its own id, and a thing keeps it
            // through all ages. On a width of 80, the cell at 5, 2 gets FirstId + 165.
            int id = NeighbourHome.FirstId + cell.x + cell.y * terrain.Width;
            things.Add(new() { ItemId = id, ResourceId = thing.Row, ResourceType = (int)thing.Type, X = cell.x, Y = cell.y, Rotate = (int)thing.Rotate });
            if (thing.Crop != 0) crops.Add(new() { ItemId = id, CropId = thing.Crop });
        }
        // whoever comes may help to load the ship
        if (!things.Exists(static it => it.ResourceId == MerchantShips.Harbour)) throw new ContentException($"there is no harbour in age {age}");
        return new([.. things], [.. crops], [.. wilds.All.Where(it => !Stays(it)).Select(static it => it.Object.id)], [.. fog.Cells.Select(tile => (byte)(IsOpen(tile, age) ? 0 : 2))]);

        // Relies on built being complete, so it may only be called after the loop. What is built
        // over goes; under closed fog the rest stays; in open land only resources without a task
        // lock stay, and only off free cells. A letter that stands for nothing yet is not free, so
        // the wild resource beneath it remains until that age.
        bool Stays(MapThing wild) => !wild.Place.Cells.Any(built.Contains)
            && (!IsClear(wild.Object.logic_pos, age) || wild.Object is { type: OBJECT_TYPE.RESOURCE, lock_task_id: 0 } && wild.Place.Cells.All(cell => drawing[cell] != Free));
    }

    private bool IsClear(Cell cell, int age) => IsOpen(cell.FogTile, age);

    /// <summary>
    /// A digit opens its tile from that age on: 3 is closed in ages 1 and 2 and open from 3. Any
    /// other letter never opens.
    /// </summary>
    private bool IsOpen(Cell tile, int age) => char.IsAsciiDigit(fog[tile]) && fog[tile] - '0' <= age;
}
