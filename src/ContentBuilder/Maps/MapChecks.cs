/*
 * Tests a finished map and reports what it finds without changing the things on it. The sizes of
 * ground and fog are compared first, since the later checks go from cells to fog tiles. Then come
 * overlaps and bad ground, crowded tiles, and last a simulated expedition that shows which fog
 * stays for good. Gates must have been locked beforehand, because the expedition reads each
 * thing's lock.
 */
using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>Looks for what would spoil a map: things in each other's way, and fog that no player could ever lift.</summary>
internal sealed class MapChecks(Drawing ground, Drawing fog, MapThings things, MapKinds kinds, Problems problems, Func<char, bool> isBlocked)
{
    /// <summary>A tile is to be a matter of a minute.</summary>
    private const int MostInATile = 6;

    /// <summary>Small letters are clear from the start, though the area may have a gate.</summary>
    public static bool IsClear(char fog) => fog == '.' || char.IsAsciiLetterLower(fog);

    public void Run()
    {
        // Remainders are never negative, so their sum is 0 only if both sides divide evenly. With
        // a side of 4, a ground of 40 x 30 is refused: 30 leaves 2.
        if (fog.Width != ground.Width / Cell.FogSide || fog.Height != ground.Height / Cell.FogSide || ground.Width % Cell.FogSide + ground.Height % Cell.FogSide != 0)
        {
            fog.Tell(problems, default, $"fog has a letter for each 4 x 4 of the {ground.Width} x {ground.Height} cells");
            return;
        }
        CheckPlaces();
        CheckTiles();
        PlayThrough();
    }

    private void CheckPlaces()
    {
        var taken = new Dictionary<Cell, MapThing>();
        foreach (var thing in things.All)
        {
            foreach (var cell in thing.Place.Cells)
            {
                // The first thing keeps the cell, so a third one there is reported against the
                // first as well.
                if (!taken.TryAdd(cell, thing)) ground.Tell(problems, cell, $"{thing.Row} and {taken[cell].Row} stand on one cell");
                // buildings may reach into the water
                if (ground[cell] == ' ' || (thing.Object.type != OBJECT_TYPE.BUILD && isBlocked(ground[cell])))
                    ground.Tell(problems, cell, $"{thing.Row} stands on no ground");
            }
        }
    }

    private void CheckTiles()
    {
        // A resource counts only for the tile of its own position, even if it reaches into the
        // next. Six under one fogged tile pass, seven are reported.
        foreach (var tile in Resources().GroupBy(TileOf).Where(tile => !IsClear(fog[tile.Key]) && tile.Count() > MostInATile))
            fog.Tell(problems, tile.Key, $"there are {tile.Count()} things to clear under one piece of fog, more than {MostInATile}");
    }

    private void PlayThrough()
    {
        var tiles = new FogTiles([.. fog.Cells.Select(tile => (byte)(IsClear(fog[tile]) ? 0 : 2))], fog.Width);
        // One blocked cell is enough to make its tile a shore.
        var shores = ground.Cells.Where(cell => isBlocked(ground[cell])).Select(cell => cell.FogTile).ToHashSet();
        Expedition.Play(tiles, [.. things.All.Select(AsLandmark).OfType<Landmark>()], shores.Contains);
        // Only tiles with at least one open cell are looked at; fog over nothing but blocked
        // ground may stay.
        foreach (var tile in ground.Cells.Where(cell => !isBlocked(ground[cell])).Select(cell => cell.FogTile).Distinct().Where(tile => !tiles.IsClear(tile)))
            fog.Tell(problems, tile, "nobody can lift this fog");
    }

    /// <summary>
    /// Null for what is neither a resource nor a building with unlock_fog above 0, and the caller
    /// drops those. A keeper can always go, a resource only if its mine_type is not 0.
    /// </summary>
    private Landmark? AsLandmark(MapThing thing)
    {
        bool isResource = thing.Object.type == OBJECT_TYPE.RESOURCE, isKeeper = kinds.Find<MapBuildingConfig>(thing.Row) is { unlock_fog: > 0 };
        return !isResource && !isKeeper ? null
            : new(thing.Object.id, TileOf(thing), KeepsFog: true, CanGo: isKeeper || kinds.Find<MapResourceConfig>(thing.Row) is { mine_type: not 0 }, isKeeper, [thing.Object.lock_gameobject_id]);
    }

    private IEnumerable<MapThing> Resources() => things.All.Where(it => it.Object.type == OBJECT_TYPE.RESOURCE);

    private static Cell TileOf(MapThing thing) => thing.Object.logic_pos.FogTile;
}
