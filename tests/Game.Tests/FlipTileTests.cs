/*
 * Plays the puzzle in which a tap turns a tile and its neighbours until all show one side and the
 * gate gives way to stairs. GoToTheFair and Begin must run in this order before a tile answers.
 * Board then reads the tiles into lines of four, Solve finds the shortest way to win, and TapTile
 * carries it out, waiting each time for server and animation. Other tests lose an answer, restart
 * the game in between, or send the server boards and taps that no play could give. The rule that
 * dealt boards can be solved is tried on 200 deals without a game on the screen.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The tiles before the Fair Clock, and the gate that asks them.</summary>
public sealed class FlipTileTests : IDisposable
{
    private const int Fair = 100, Cellar = 101, Gate = 24061, Tile = 24060, ResetStone = 24062, Stairs = 24099, GateTask = 42010;

    private readonly GameFixture game = new GameFixture().Login();

    private static ReversiDataManager Tiles => ReversiDataManager.Instance;

    /// <summary>
    /// A fresh copy at each reading, so a board kept in a variable does not change with later taps.
    /// Lines go by y and places by x, which makes tile x, y number y * 4 + x in Things.
    /// </summary>
    private static ReversiGridStat[][] Board => [.. Things(Tile).Select(static it => Tiles.ChessStatInfo((ReversiGameObject)it.mBaseGameObject!)).Chunk(4)];

    public void Dispose() => game.Dispose();

    [Fact]
    public void From_the_first_tap_to_the_open_gate()
    {
        GoToTheFair();
        // Before the game has begun a tile only sends the arrow to the gate, where it starts.
        GameFixture.Tap(Things(Tile)[0]);                       // asleep
        Assert.Same(Things(Gate)[0].mBaseGameObject, GuideArrow.Instance!.GetFollowObj);
        Assert.False(Tiles.IsGaming());
        Assert.False(game.Ask("enter_map", new() { { "map_id", Cellar } }));
        Begin();
        var dealt = Board;
        var moves = Solve(dealt)!;
        // One tap makes a difference that the reset stone must undo. The moves were found for the
        // dealt board, so they fit again only after that.
        TapTile(moves[0]);
        Assert.NotEqual(dealt, Board);
        Answer(() => GameFixture.Tap(Things(ResetStone)[0]));
        Answer(static () => Headless.Tap("btn_ok"));
        Assert.Equal(dealt, Board);

        foreach (var move in moves) TapTile(move);
        Headless.Until(static () => Things(Stairs).Count == 1);
        Assert.Empty(Things(Gate));
        Assert.Same(Things(Stairs)[0].mBaseGameObject, GuideArrow.Instance!.GetFollowObj);     // the way on
        Assert.False(Tiles.IsGaming());
        Assert.Contains(GateTask, TaskDataManager.Instance.GetFinishedTaskConfigIDs());
        // The stairs stand where the game is over, so finishing once more must fail.
        Assert.False(game.Ask("finish_reversi", new() { { "map_id", Fair }, { "item_id", Things(Stairs)[0].id }, { "id", 1 } }));
        Assert.Empty(Headless.Errors);
        GameFixture.Tap(Things(Stairs)[0]);
        Headless.Until(static () => MapManager.Instance.CurMapId == Cellar && !MapManager.Instance.is_loading, 20);

        // the next fair has forgotten it
        GameFixture.Enter();
        game.Server.Clock.Advance(4 * Calendar.Week);
        Assert.True(game.Ask("refresh_map"));
        GameFixture.Enter(Fair);
        Assert.Single(Things(Gate));
        Assert.False(Tiles.IsGaming());
        Assert.False(game.Ask("enter_map", new() { { "map_id", Cellar } }));
    }

    [Fact]
    public void A_lost_answer_and_a_restart_lock_nobody_out()
    {
        // The line has to be in place before this login, so that what follows goes through it.
        using var line = game.OverFaultyLine();
        game.Login();
        GoToTheFair();
        Begin();
        var moves = Solve(Board)!;
        // The server turns the tiles, but the client never hears of it.
        line.Faults.Enqueue(Fault.AnswerLost);
        TapTile(moves[0]);
        var turned = Board;
        // The tap must count once. Turning twice undoes itself, so a repeated tap would leave as
        // many moves as before, not one fewer.
        Assert.Equal(moves.Count - 1, Solve(turned)!.Count);
        game.Restart();
        game.Login();
        GameFixture.Enter(Fair);
        Assert.Equal(turned, Board);

        // the game ends before it can tell that all agree: the gate opens when the player comes back
        foreach (var move in moves[1..^1]) TapTile(move);
        var tiles = Things(Tile);
        // Sent past the client, which therefore does not know that the board is solved and does
        // not ask for the gate to open. That is left to the next visit.
        Assert.True(game.Ask("init_reversi", Form([.. FlipBoards.TurnedBy(Board, moves[^1]).Select(it => tiles[it.y * 4 + it.x].id)], 1)));
        game.Restart();
        game.Login();
        GameFixture.Enter(Fair);
        Headless.Until(static () => Things(Stairs).Count == 1);
    }

    [Fact]
    public void The_server_takes_no_board_and_no_tap_that_cannot_be()
    {
        GoToTheFair();
        Begin();
        int[] tiles = [.. Things(Tile).Select(static it => it.id)];
        // Whole boards and single taps go by the same action, so each has its own way to be wrong.
        Assert.False(game.Ask("init_reversi", Form(tiles, 1)));                                 // solved already
        Assert.False(game.Ask("init_reversi", Form(tiles, 2, 1)));                              // a single moon: nobody can
        // Even a tap in a corner turns three: the tile itself and two neighbours.
        Assert.False(game.Ask("init_reversi", Form([tiles[0]], 1)));                            // no tap turns one alone
        Assert.False(game.Ask("finish_reversi", new() { { "map_id", Fair }, { "item_id", Things(Gate)[0].id }, { "id", 1 } }));
    }

    [Fact]
    public void Every_board_that_is_dealt_can_be_solved()
    {
        for (int i = 0; i < 200; i++)
        {
            var board = FlipBoards.Deal(ReversiConfig.GetRow(1)!, ReversiPresetListConfig.config.Values, static count => Rng.Range(0, count))!;
            // Fails for a board without a solution, where Solve gives null, and for one that is
            // solved already, where the list is empty.
            Assert.NotEmpty(Solve(board)!);
        }
    }

    /// <summary>Tries each way to tap the first line; from there on, each tap is forced by the tile above it.</summary>
    private static List<Cell>? Solve(ReversiGridStat[][] dealt)
    {
        List<Cell>? best = null;
        foreach (var side in (ReversiGridStat[])[ReversiGridStat.Black, ReversiGridStat.White])
            for (int first = 0; first < 1 << dealt[0].Length; first++)
            {
                // Each try turns tiles, so it needs a copy of its own.
                ReversiGridStat[][] board = [.. dealt.Select(static it => it.ToArray())];
                List<Cell> taps = [];
                for (int y = 0; y < board.Length; y++)
                    for (int x = 0; x < board[y].Length; x++)
                        if (y == 0 ? (first >> x & 1) != 0 : board[y - 1][x] != side)
                        {
                            taps.Add(new(x, y));
                            // Beyond the edge the lookup yields null or 0 and is left out. 3 minus
                            // the side swaps 1 and 2.
                            foreach (var (dx, dy) in ((int, int)[])[(0, 0), (1, 0), (-1, 0), (0, 1), (0, -1)])
                                if (board.ElementAtOrDefault(y + dy)?.ElementAtOrDefault(x + dx) is not (null or 0)) board[y + dy][x + dx] = 3 - board[y + dy][x + dx];
                        }
                // The lines above are right by the way they were tapped; only the last has nothing
                // below to mend it.
                if (board[^1].All(it => it == side) && taps.Count < (best?.Count ?? int.MaxValue)) best = taps;
            }
        return best;
    }

    /// <summary>
    /// Level and event come first, since the fair cannot be entered without them. The fog is lifted
    /// last, on the map that is then open.
    /// </summary>
    private void GoToTheFair()
    {
        game.RiseTo(9);
        game.WaitForEvent(Fair);
        GameFixture.EnterInPeace();
        GameFixture.Enter(Fair);
        game.LiftFog();
    }

    private static void Begin()
    {
        // The gate asks before it begins, and the window gets half a second before its button is
        // pressed.
        GameFixture.Tap(Things(Gate)[0]);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(30);
        Answer(static () => Headless.Tap("btn_ok"));
        Assert.True(Tiles.IsGaming());
    }

    private static void TapTile(Cell place) => Answer(() => GameFixture.Tap(Things(Tile)[place.y * 4 + place.x]));

    /// <summary>Until the server has answered, and nothing moves any more.</summary>
    private static void Answer(Action act)
    {
        act();
        // Gives the request time to set out. Without it the wait could end at once, before
        // anything was posted or moved.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting() && !Tiles.AnyChessReversing());
    }

    /// <summary>
    /// The last side given holds for the remaining tiles: sides 2, 1 with many tiles become 2|1|1|1
    /// and so on.
    /// </summary>
    private static Form Form(int[] tiles, params int[] sides) => new()
    {
        { "id", 1 }, { "map_id", Fair }, { "item_id", string.Join('|', tiles) },
        { "status_id", string.Join('|', tiles.Select((_, i) => i < sides.Length ? sides[i] : sides[^1])) },
    };

    /// <summary>
    /// Sorted by line and then by place, which the tile numbers rely on. Empty when nothing of the
    /// kind stands on the current map.
    /// </summary>
    private static List<BaseGameObjectData> Things(int row) =>
        [.. MapManager.Instance.DictSceneObjData.Values.Where(it => it.resource_id == row).OrderBy(static it => it.logic_pos.y).ThenBy(static it => it.logic_pos.x)];
}
