namespace QuayMeadow.Shared;

/// <summary>The side that a tile shows.</summary>
public enum ReversiGridStat
{
    None = 0,
    Black = 1,
    White = 2,

    /// <summary>It sleeps, or there is none.</summary>
    Empty = 3,
}

/// <summary>
/// Boards of tiles with two sides. A tap turns a tile and those beside it, and in the end all must show the same side. A board is a
/// list of its rows.
/// </summary>
public static class FlipBoards
{
    private const int Deals = 1000;

    // the highest bit of an equation; each tile has one below it
    private const ulong MustTurn = 1UL << 63;

    /// <summary>What one tap turns: the tiles above, below, left and right of the tapped one, which comes last.</summary>
    public static List<Cell> TurnedBy(ReversiGridStat[][] board, Cell tapped)
    {
        List<Cell> turned = [new(tapped.x, tapped.y - 1), new(tapped.x, tapped.y + 1), new(tapped.x - 1, tapped.y), new(tapped.x + 1, tapped.y), tapped];
        turned.RemoveAll(it => it.y < 0 || it.y >= board.Length || it.x < 0 || it.x >= board[it.y].Length || !HasSides(board[it.y][it.x]));
        return turned;
    }

    public static ReversiGridStat Opposite(ReversiGridStat side) => side switch
    {
        ReversiGridStat.Black => ReversiGridStat.White,
        ReversiGridStat.White => ReversiGridStat.Black,
        _ => ReversiGridStat.None,
    };

    /// <summary>Whether a tile is in play.</summary>
    public static bool HasSides(ReversiGridStat side) => side is ReversiGridStat.Black or ReversiGridStat.White;

    /// <summary>Whether all tiles in play show the same side. A board without any is none.</summary>
    public static bool IsSolved(IEnumerable<ReversiGridStat> tiles) => tiles.Where(HasSides).Distinct().Count() == 1;

    /// <summary>Whether some taps lead to one side or the other. Of all ways in which 4 x 4 tiles can lie, one in sixteen does.</summary>
    public static bool CanBeSolved(ReversiGridStat[][] board) => CanEnd(board, ReversiGridStat.Black) || CanEnd(board, ReversiGridStat.White);

    /// <summary>A board that can be solved, and is not solved yet; null when the row and its lists allow none.</summary>
    /// <param name="row">the game</param>
    /// <param name="presets">of all games</param>
    /// <param name="chance">a number from 0 up to, not including, the one that it gets</param>
    public static ReversiGridStat[][]? Deal(ReversiConfig row, IEnumerable<ReversiPresetListConfig> presets, Func<int, int> chance)
    {
        for (int i = 0; i < Deals; i++)
        {
            int list = row.preset_list_id.Length > 0 ? row.preset_list_id[chance(row.preset_list_id.Length)] : 0;
            var sides = presets.Where(it => it.preset_list_id == list).ToDictionary(static it => new Cell(it.position[0], it.position[1]), static it => (ReversiGridStat)it.chess_type);
            ReversiGridStat[][] board = [.. row.chessboard.Select((line, y) => line.Items.Select((tile, x) =>
                tile == 0 ? ReversiGridStat.Empty : sides.TryGetValue(new(x, y), out var side) ? side : ReversiGridStat.Black + chance(2)).ToArray())];
            if (!IsSolved(board.SelectMany(static it => it)) && CanBeSolved(board)) return board;
        }
        return null;
    }

    /// <summary>Each tile is an equation over the taps that turn it: together they must turn it an odd number of times, or an even one.</summary>
    private static bool CanEnd(ReversiGridStat[][] board, ReversiGridStat side)
    {
        var tiles = board.SelectMany((line, y) => line.Select((_, x) => new Cell(x, y))).Where(it => HasSides(board[it.y][it.x])).ToList();
        var equations = tiles.ConvertAll(tile => TurnedBy(board, tile).Aggregate(board[tile.y][tile.x] == side ? 0 : MustTurn, (taps, it) => taps | 1UL << tiles.IndexOf(it)));
        for (int tap = 0; tap < tiles.Count; tap++)
        {
            ulong bit = 1UL << tap;
            int solved = equations.FindIndex(it => (it & bit) != 0);
            if (solved < 0) continue;
            ulong solution = equations[solved];
            equations.RemoveAt(solved);
            for (int i = 0; i < equations.Count; i++)
                if ((equations[i] & bit) != 0) equations[i] ^= solution;
        }
        // a tile that has to turn, and no tap that is left for it
        return !equations.Contains(MustTurn);
    }
}
