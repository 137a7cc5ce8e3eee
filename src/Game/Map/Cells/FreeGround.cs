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
    public static Cell Near(Cell start, int start_radius, Cell size) => Search(start, start_radius, int.MaxValue, size, static _ => true);

    /// <summary>The same for something that stays there: it closes no pier, no bridge and no pass.</summary>
    /// <param name="last_radius">no farther than that</param>
    public static Cell ForBuilding(Cell start, int start_radius, Cell size, int last_radius = int.MaxValue) =>
        Search(start, start_radius, last_radius, size, static it => !ClosesPass(it));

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

    private static Cell Search(Cell start, int start_radius, int last_radius, Cell size, Func<Footprint, bool> suits)
    {
        var map = MapManager.Instance;
        var best = None;
        int farthest = Math.Max(Math.Max(start.x, map.GetMapWidth() - start.x), Math.Max(start.y, map.GetMapHeight() - start.y));
        int least = int.MaxValue;
        for (int radius = start_radius; radius <= last_radius && radius < farthest && radius < least; radius++)
            foreach (var cell in Ring(start, radius))
            {
                var place = new Footprint(cell, size);
                if (!IsFree(place) || Sight.HidesOrders(place) || !suits(place)) continue;
                // a ring farther for each step less that it is hidden, or hides others
                int cost = radius + Sight.Covered(place);
                if (cost < least) (best, least) = (cell, cost);
            }
        return best;
    }

    private static IEnumerable<Cell> Ring(Cell middle, int radius)
    {
        foreach (int side in (int[])[radius, -radius])
        {
            for (int i = -radius; i <= radius; i++) yield return middle + new Cell(side, i);
            for (int i = -radius; i <= radius; i++) yield return middle + new Cell(i, side);
        }
    }
}
