namespace QuayMeadow.Game;

/// <summary>Looks for room on the map, ring by ring around a cell.</summary>
internal static class FreeGround
{
    public static readonly Cell None = new(-1, -1);

    private const int WayOfPerson = 8;

    /// <summary>Land between water or rock that is no wider is a pier, a bridge or a pass.</summary>
    private const int WidestPass = 4;

    /// <param name="start">the cell in the middle</param>
    /// <param name="start_radius">0 = this cell too</param>
    /// <param name="size">of what needs the room</param>
    public static Cell Near(Cell start, int start_radius, Cell size) => Search(start, start_radius, int.MaxValue, size, static it => IsFree(it) ? 0 : null);

    /// <summary>The same for something that stays there: it closes no pier, no bridge and no pass.</summary>
    /// <param name="last_radius">no farther than that</param>
    /// <param name="in_sight">a place farther away is better than one where it is hidden, or hides others</param>
    public static Cell ForBuilding(Cell start, int start_radius, Cell size, int last_radius = int.MaxValue, bool in_sight = true) =>
        Search(start, start_radius, last_radius, size, static it => IsFree(it) && !ClosesPass(it) ? 0 : null, in_sight);

    /// <summary>What the player would have to clear first where that makes room for a building soonest.</summary>
    public static BaseGameObjectData? ToClear(Cell start, Cell size)
    {
        var place = Search(start, 0, int.MaxValue, size, static it => Overgrown(it) is { } taken && !ClosesPass(it) ? taken : null);
        return place == None ? null : new Footprint(place, size).Cells.Select(PlantOn).FirstOrDefault(static it => it != null);
    }

    /// <summary>The nearest cell where somebody can stand, if possible not behind something tall.</summary>
    public static Cell ForPerson(Cell start)
    {
        var nearest = None;
        for (int radius = 0; radius <= WayOfPerson; radius++)
            foreach (var cell in Ring(start, radius))
            {
                var place = new Footprint(cell, new(1, 1));
                if (!IsFree(place)) continue;
                if (!Sight.IsHidden(place)) return cell;
                if (nearest == None) nearest = cell;
            }
        return nearest;
    }

    public static bool IsFree(Footprint place)
    {
        foreach (var cell in place.Cells)
            if (MapGridDataManager.Instance.GetGridBlockType(cell.x, cell.y) != BlockType.None) return false;
        return true;
    }

    /// <summary>Whether it would stand on a narrow piece of land, or right before one.</summary>
    public static bool ClosesPass(Footprint place) => new Footprint(place.At - new Cell(1, 1), place.Size + new Cell(2, 2)).Cells.Any(IsPass);

    private static bool IsPass(Cell cell) =>
        !BlockManager.Instance.IsBlock(cell.x, cell.y) && (IsNarrow(cell, new(1, 0)) || IsNarrow(cell, new(0, 1)));

    private static bool IsNarrow(Cell cell, Cell step)
    {
        int width = 1;
        foreach (var way in (ReadOnlySpan<Cell>)[step, default(Cell) - step])
            for (var next = cell + way; width <= WidestPass && !BlockManager.Instance.IsBlock(next.x, next.y); next += way) width++;
        return width <= WidestPass;
    }

    /// <summary>How many of its cells are taken by what can be cleared now, for good; null when anything else is in the way.</summary>
    private static int? Overgrown(Footprint place)
    {
        int taken = 0;
        foreach (var cell in place.Cells)
        {
            if (MapGridDataManager.Instance.GetGridBlockType(cell.x, cell.y) == BlockType.None) continue;
            if (PlantOn(cell) == null) return null;
            taken++;
        }
        return taken;
    }

    private static BaseGameObjectData? PlantOn(Cell cell) =>
        MapGridDataManager.Instance.GetRegistObj(cell.x, cell.y) is { type: OBJECT_TYPE.RESOURCE } thing && thing.IsCanMine() && !thing.IsLocked() && !thing.IsInFog()
            && MapResourceConfig.GetRow(thing.resource_id) is { GrowsAgain: false } ? thing : null;

    /// <param name="work">how much worse a place is for what has to be done there first; null when it does not suit</param>
    private static Cell Search(Cell start, int start_radius, int last_radius, Cell size, Func<Footprint, int?> work, bool in_sight = true)
    {
        var map = MapManager.Instance;
        var best = None;
        int farthest = Math.Max(Math.Max(start.x, map.GetMapWidth() - start.x), Math.Max(start.y, map.GetMapHeight() - start.y));
        int least = int.MaxValue;
        for (int radius = start_radius; radius <= last_radius && radius < farthest && radius < least; radius++)
            foreach (var cell in Ring(start, radius))
            {
                var place = new Footprint(cell, size);
                if (work(place) is not { } first || Sight.HidesOrders(place)) continue;
                // a ring farther for each step less that it is hidden, or hides others
                int cost = radius + first + (in_sight ? Sight.Covered(place) : 0);
                if (cost < least) (best, least) = (cell, cost);
            }
        return best;
    }

    /// <summary>Straight ahead first: what slips aside stays in line with its neighbours.</summary>
    private static IEnumerable<Cell> Ring(Cell middle, int radius)
    {
        for (int i = 0; i <= radius; i++)
            foreach (int aside in (int[])[i, -i])
                foreach (int ahead in (int[])[radius, -radius])
                {
                    yield return middle + new Cell(ahead, aside);
                    yield return middle + new Cell(aside, ahead);
                }
    }
}
