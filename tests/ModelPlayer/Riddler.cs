/*
 * Plays through the puzzles of the maps Fair and Cellar in a single pass. Play keeps a fixed order
 * of gate, pipes and mirrors, with a ClearAll of the cellar after each of them. Whether a puzzle
 * is still to be done is read from the map: when Find gives null its item is gone and the step is
 * skipped. Items are looked up anew for each step, because Session drops its snapshot after every
 * posted action.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Wins the games of the Lantern Fair that lie one behind the other: tiles, pipes and mirrors.</summary>
internal sealed class Riddler(Session session, Explorer explorer)
{
    private const int Fair = 100, Cellar = 101, Tiles = 1, TileGate = 24061, PumpHouse = 24051, Sluice = 24097, Grille = 24095, Eye = 24032, Shell = 10087, Shells = 4, PipeTime = 5;

    /// <summary>How the mirrors have to stand. The one in the middle is under rubble.</summary>
    private static readonly (Cell Mirror, LaserDirect Facing)[] light =
    [
        (new(13, 21), LaserDirect.Right), (new(7, 21), LaserDirect.Left), (new(7, 10), LaserDirect.Forward), (new(13, 10), LaserDirect.Right),
        (new(13, 17), LaserDirect.Left), (new(17, 17), LaserDirect.Back),
    ];

    private Call Look => session.Look;

    public void Play()
    {
        if (Find(Fair, TileGate) is { } gate) OpenGate(gate);
        explorer.ClearAll(Cellar);
        // Goes round until the Sluice item has left the map. Each pass first moves the clock by 5
        // seconds, which also clears the refusal that Session remembers, so a refused attempt is
        // made again instead of ending in an exception.
        while (Find(Cellar, Sluice) != null)
        {
            session.Wait(PipeTime);
            session.Do("finish_pipe", ("map_id", Cellar), ("item_id", Find(Cellar, PumpHouse)!.ItemId));
        }
        explorer.ClearAll(Cellar);
        if (Find(Cellar, Grille) != null) LeadLight();
        explorer.ClearAll(Cellar);
        session.GoTo(Fair);
    }

    /// <summary>Deals a board that one tap solves.</summary>
    private void OpenGate(MapItem gate)
    {
        // Sorted by row and then by column, so that in a full board the tile at column x of row y
        // has the index y * width + x.
        int[] tiles = [.. Look.Map(Fair).Items.Where(it => it.ResourceId == Look.Tables.Find<ReversiConfig>(Tiles)!.chess_id).OrderBy(static it => it.Y).ThenBy(static it => it.X).Select(static it => it.ItemId)];
        int width = Look.Tables.Find<ReversiConfig>(Tiles)!.chessboard[0].Items.Length;
        // With a width of 4 these are the indexes 1, 4 and 0: the corner tile with its neighbours
        // to the right and below.
        int[] tap = [tiles[1], tiles[width], tiles[0]];
        // The first deal covers the whole board and leaves only these three tiles black; the
        // second posts the same three as white, which stands for the tap.
        Turn(tiles, [.. tiles.Select(it => tap.Contains(it) ? (int)ReversiGridStat.Black : (int)ReversiGridStat.White)]);
        Turn(tap, [.. tap.Select(static _ => (int)ReversiGridStat.White)]);
        session.Do("finish_reversi", ("map_id", Fair), ("item_id", gate.ItemId), ("id", Tiles));

        void Turn(int[] items, int[] sides) => session.Do("init_reversi", ("id", Tiles), ("map_id", Fair), ("item_id", items), ("status_id", sides));
    }

    private void LeadLight()
    {
        session.Do("gm", ("gm", $"give {Shell} {Shells}"));
        foreach (var (cell, facing) in light)
        {
            // The status that is sent is the one the item has now. The next call looks the item up
            // again, as the snapshot is gone by then.
            if (At(cell) is { Status: > 0 } rubble) session.Do("upgrade", ("map_id", Cellar), ("item_id", rubble.ItemId), ("status", rubble.Status));
            session.Do("mirror_revolve", ("map_id", Cellar), ("item_id", At(cell).ItemId), ("direct", (int)facing));
        }
        session.Do("get_laser_reward", ("map_id", Cellar), ("item_id", Find(Cellar, Eye)!.ItemId));

        MapItem At(Cell cell) => Look.Map(Cellar).Items.First(it => (it.X, it.Y) == (cell.x, cell.y));
    }

    private MapItem? Find(int map, int row) => Look.Map(map).Items.FirstOrDefault(it => it.ResourceId == row);
}
