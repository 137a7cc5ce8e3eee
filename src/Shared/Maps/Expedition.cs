namespace QuayMeadow.Shared;

/// <summary>Something on an island that is to be reached, or that keeps others from being reached.</summary>
/// <param name="Tile">The piece of fog that it lies under.</param>
/// <param name="KeepsFog">The fog beside it stays until it is gone, or finished.</param>
/// <param name="CanGo">The player can clear it. A building is finished instead, and stays.</param>
/// <param name="Behind">What has to go before it can be touched.</param>
public sealed record Landmark(int Id, Cell Tile, bool KeepsFog, bool CanGo, bool IsBuilding, IEnumerable<int> Behind);

/// <summary>Plays an island through.</summary>
public static class Expedition
{
    /// <summary>Clears all that can be reached, and builds what keeps the fog until it is built, until nothing more happens.</summary>
    /// <param name="fog">It is lifted on the way.</param>
    /// <returns>The ids of all that was reached.</returns>
    public static HashSet<int> Play(FogTiles fog, IReadOnlyCollection<Landmark> all, Func<Cell, bool> isShore)
    {
        var keepers = all.Where(static it => it.KeepsFog).CountBy(static it => it.Tile).ToDictionary();
        HashSet<int> reached = [], there = [.. all.Select(static it => it.Id)];
        // a building lifts the fog once: nothing beside it may be in the way by then
        while (Go(buildings: false) || Go(buildings: true)) { }
        return reached;

        bool Go(bool buildings)
        {
            int before = reached.Count;
            foreach (var thing in all)
            {
                if (!thing.CanGo || thing.IsBuilding != buildings || reached.Contains(thing.Id) || !fog.IsClear(thing.Tile) || thing.Behind.Any(there.Contains)) continue;
                reached.Add(thing.Id);
                there.Remove(thing.Id);
                if (thing.KeepsFog) keepers[thing.Tile]--;
                fog.Open(thing.Tile, tile => keepers.GetValueOrDefault(tile) == 0 && !isShore(tile));
                if (!buildings) continue;
                if (thing.KeepsFog) keepers[thing.Tile]++;
                break;
            }
            return reached.Count > before;
        }
    }
}
