namespace QuayMeadow.Game;

/// <summary>Looks for room on the map, ring by ring around a cell.</summary>
internal static class FreeGround
{
    public static readonly Cell None = new(-1, -1);

    /// <summary>So many rings farther a better place is looked for than the nearest.</summary>
    private const int WayToBetter = 8;

    /// <param name="start">the cell in the middle</param>
    /// <param name="start_radius">0 = this cell too</param>
    /// <param name="size">of what needs the room</param>
    public static Cell Near(Cell start, int start_radius, Cell size)
    {
        var map = MapManager.Instance;
        var best = None;
        int least_covered = int.MaxValue;
        int farthest = Math.Max(Math.Max(start.x, map.GetMapWidth() - start.x), Math.Max(start.y, map.GetMapHeight() - start.y));
        for (int radius = start_radius; radius < farthest; radius++)
            foreach (var cell in Ring(start, radius))
            {
                var place = new Footprint(cell, size);
                if (!IsFree(place) || Sight.HidesOrders(place)) continue;
                int covered = Sight.Covered(place);
                if (covered == 0) return cell;
                if (best == None) farthest = Math.Min(farthest, radius + 1 + WayToBetter);
                if (covered < least_covered) (best, least_covered) = (cell, covered);
            }
        return best;
    }

    /// <summary>The nearest cell where somebody can stand, if possible not behind something tall.</summary>
    public static Cell ForPerson(Cell start)
    {
        var nearest = None;
        for (int radius = 0; radius <= WayToBetter; radius++)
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

    private static IEnumerable<Cell> Ring(Cell middle, int radius)
    {
        foreach (int side in (int[])[radius, -radius])
        {
            for (int i = -radius; i <= radius; i++) yield return middle + new Cell(side, i);
            for (int i = -radius; i <= radius; i++) yield return middle + new Cell(i, side);
        }
    }
}
