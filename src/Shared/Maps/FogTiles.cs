namespace QuayMeadow.Shared;

/// <summary>The fog over a map: a byte for each tile of 4x4 cells, row after row. All but 0 hides what lies there.</summary>
public sealed class FogTiles(byte[] bytes, int width)
{
    private static readonly Cell[] sides = [new(-1, 0), new(1, 0), new(0, -1), new(0, 1)];

    public byte[] Bytes => bytes;

    public bool Contains(Cell tile) => tile.x >= 0 && tile.x < width && tile.y >= 0 && tile.y < bytes.Length / width;

    public bool IsClear(Cell tile) => Contains(tile) && bytes[tile.x + tile.y * width] == 0;

    /// <summary>Whether what lies there can be got at: the tile is clear, or fog at the edge, which is thin.</summary>
    /// <param name="tile">Its place among the tiles.</param>
    /// <param name="holdsBack">Whether a clear tile has something on it that keeps the fog beside it thick.</param>
    public bool IsInReach(Cell tile, Func<Cell, bool> holdsBack)
    {
        if (IsClear(tile)) return true;
        foreach (var side in sides)
            if (IsClear(tile + side) && !holdsBack(tile + side)) return true;
        return false;
    }

    /// <summary>The tiles through which an opening would reach a foggy one, from the nearest clear tile on; null when none would.</summary>
    /// <param name="hidden">The tile under fog.</param>
    /// <param name="leadsOn">Whether an opening would go on from a tile.</param>
    public List<Cell>? WayTo(Cell hidden, Func<Cell, bool> leadsOn)
    {
        if (!Contains(hidden) || IsClear(hidden)) return null;
        List<(Cell Tile, int Towards)> reached = [(hidden, 0)];
        for (int i = 0; i < reached.Count; i++)
        {
            foreach (var side in sides)
            {
                var next = reached[i].Tile + side;
                if (!Contains(next) || reached.Exists(it => it.Tile == next) || !leadsOn(next)) continue;
                reached.Add((next, i));
                if (!IsClear(next)) continue;
                List<Cell> way = [];
                for (int at = reached.Count - 1; at > 0; at = reached[at].Towards) way.Add(reached[at].Tile);
                return way;
            }
        }
        return null;
    }

    /// <summary>
    /// Lifts the fog from a tile where something has gone. From a tile that lets it pass the opening goes on to the fog on its four sides.
    /// </summary>
    /// <returns>The tiles that were opened.</returns>
    public List<Cell> Open(Cell from, Func<Cell, bool> letsPass)
    {
        var reached = new List<Cell> { from };
        for (int i = 0; i < reached.Count; i++)
        {
            if (!letsPass(reached[i])) continue;
            foreach (var side in sides)
            {
                var next = reached[i] + side;
                if (Contains(next) && !IsClear(next) && !reached.Contains(next)) reached.Add(next);
            }
        }
        reached.RemoveAll(tile => !Contains(tile) || IsClear(tile));
        foreach (var tile in reached) bytes[tile.x + tile.y * width] = 0;
        return reached;
    }
}
