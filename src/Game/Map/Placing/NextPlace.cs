/*
 * Tries the places that touch the last object, one by one, and takes the first that is free,
 * closes no pass and, for tall things, hides no orders. The places are made only as they are asked
 * for, so the search ends at the first hit.
 */
namespace QuayMeadow.Game;

/// <summary>Where the next of a row of equal things goes: beside the one before.</summary>
internal static class NextPlace
{
    private const int AlongX = 1, AlongY = 2;

    public static Cell Beside(BaseGameObjectData last)
    {
        var size = last.GetSize();
        foreach (var offset in Offsets(size, MapBuildingConfig.GetRow(last.resource_id)?.create_turn_dir ?? 0))
            if (Suits(last, new(last.logic_pos + offset, size))) return last.logic_pos + offset;
        // Nothing suited, so this place is unchecked; callers have to test it themselves.
        return last.logic_pos + new Cell(size.x, 0);
    }

    private static bool Suits(BaseGameObjectData last, Footprint place) =>
        FreeGround.IsFree(place) && !FreeGround.ClosesPass(place) && !(last.IsTall() && Sight.HidesOrders(place));

    /// <summary>The row's own direction first, then once around.</summary>
    private static IEnumerable<Cell> Offsets(Cell size, int direction)
    {
        // Without a set direction the row grows along the longer side: 2 by 3 cells go on at (0,
        // 3), a square along x.
        var ahead = direction == AlongX || direction != AlongY && size.x >= size.y ? new Cell(size.x, 0) : new(0, size.y);
        yield return ahead;
        yield return default(Cell) - ahead;
        for (int y = -size.y; y <= size.y; y++)
        {
            yield return new(size.x, y);
            yield return new(-size.x, y);
        }
        // The corners were already tried above, hence the narrower range.
        for (int x = 1 - size.x; x < size.x; x++)
        {
            yield return new(x, size.y);
            yield return new(x, -size.y);
        }
    }
}
