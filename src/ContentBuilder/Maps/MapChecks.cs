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
        if (fog.Width != ground.Width / 4 || fog.Height != ground.Height / 4 || ground.Width % 4 + ground.Height % 4 != 0)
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
                if (!taken.TryAdd(cell, thing)) ground.Tell(problems, cell, $"{thing.Row} and {taken[cell].Row} stand on one cell");
                // buildings may reach into the water
                if (ground[cell] == ' ' || (thing.Object.type != OBJECT_TYPE.BUILD && isBlocked(ground[cell])))
                    ground.Tell(problems, cell, $"{thing.Row} stands on no ground");
            }
        }
    }

    private void CheckTiles()
    {
        foreach (var tile in Resources().GroupBy(TileOf).Where(tile => !IsClear(fog[tile.Key]) && tile.Count() > MostInATile))
            fog.Tell(problems, tile.Key, $"there are {tile.Count()} things to clear under one piece of fog, more than {MostInATile}");
    }

    /// <summary>Clears all that can be reached, and builds what keeps the fog until it is built, until nothing more happens.</summary>
    private void PlayThrough()
    {
        var tiles = new FogTiles([.. fog.Cells.Select(tile => (byte)(IsClear(fog[tile]) ? 0 : 2))], fog.Width);
        var shores = ground.Cells.Where(cell => isBlocked(ground[cell])).Select(cell => cell.FogTile).ToHashSet();
        var keepers = things.All.Where(it => kinds.Find<MapBuildingConfig>(it.Row) is { unlock_fog: > 0 }).ToList();
        var scenery = Resources().Where(it => !IsCleared(it)).ToList();
        var left = Resources().Where(IsCleared).ToList();
        var unbuilt = keepers.ToList();
        while ((Next(left) ?? Next(unbuilt)) is { } next)
        {
            (left.Remove(next) ? left : unbuilt).Remove(next);
            var held = left.Concat(scenery).Concat(keepers).Where(it => it != next).Select(TileOf).ToHashSet();
            tiles.Open(TileOf(next), tile => !held.Contains(tile) && !shores.Contains(tile));
        }
        foreach (var tile in ground.Cells.Where(cell => !isBlocked(ground[cell])).Select(cell => cell.FogTile).Distinct().Where(tile => !tiles.IsClear(tile)))
            fog.Tell(problems, tile, "nobody can lift this fog");

        // what shows through thin fog cannot be touched yet
        MapThing? Next(List<MapThing> of) => of.Find(it => tiles.IsClear(TileOf(it)) && !left.Exists(other => other.Object.id == it.Object.lock_gameobject_id));
    }

    private IEnumerable<MapThing> Resources() => things.All.Where(it => it.Object.type == OBJECT_TYPE.RESOURCE);

    private bool IsCleared(MapThing resource) => kinds.Find<MapResourceConfig>(resource.Row) is { mine_type: not 0 };

    private static Cell TileOf(MapThing thing) => thing.Object.logic_pos.FogTile;
}
