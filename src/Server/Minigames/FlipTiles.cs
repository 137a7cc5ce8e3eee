using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Boards of tiles: when all show the same side, the building at which the game began becomes what is behind it.</summary>
internal static class FlipTiles
{
    private const string Key = "revers_list";

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        if (call.Tables.All<ReversiConfig>().FirstOrDefault(it => it.map_id == entered.MapId) is { } game)
            call.Reply(Key, StateOf(call, game));
    }

    /// <summary>All tiles lie as the client has dealt them, or one tap turns some.</summary>
    /// <param name="item_id">The tiles. Of those that a tap turns, the tapped one comes last.</param>
    /// <param name="status_id">How each of them is to lie.</param>
    [ServerAction("init_reversi")]
    public static void Change(Call call, int id, int map_id, int[] item_id, int[] status_id)
    {
        var game = call.Tables.Find<ReversiConfig>(id);
        call.Require(game != null && game.map_id == map_id && item_id.Length == status_id.Length, $"There are no such tiles on map {map_id}");
        var state = StateOf(call, game);
        var tiles = state.ReversInfoes;
        call.Require(item_id.All(item => tiles.Exists(it => it.ItemId == item)), "These are no tiles");
        if (item_id.Distinct().Count() == tiles.Count) Deal(call, game, state, item_id, status_id);
        else Tap(call, game, state, item_id);
        state.Id = id;
        call.Reply(Key, state);
    }

    /// <param name="map_id">0 and no building for a game that no building began: the one of the map where the player is.</param>
    /// <param name="item_id">The building at which the game began.</param>
    [ServerAction("finish_reversi")]
    public static void Finish(Call call, int map_id = 0, int item_id = 0, int id = 0)
    {
        var map = call.Map(map_id == 0 ? call.Player.CurrentMap : map_id);
        var game = call.Tables.All<ReversiConfig>().FirstOrDefault(it => it.map_id == map.Id && (id == 0 || it.id == id));
        call.Require(game != null, $"There are no tiles on map {map.Id}");
        var state = StateOf(call, game);
        call.Require(FlipBoards.IsSolved(state.ReversInfoes.Select(static it => (ReversiGridStat)it.Status)), "The tiles do not agree yet");
        foreach (var tile in state.ReversInfoes)
            tile.Status = (int)ReversiGridStat.Empty;
        call.Reply(Key, state);
        if ((ReversiTriggerType)game.trigger_type != ReversiTriggerType.Build)
            return;
        var gate = map.Reach(item_id, OBJECT_TYPE.BUILD);
        call.Require(gate.ResourceId == game.trigger_parameter, $"The tiles do not open {item_id}");
        call.Win(map, gate);
    }

    private static void Deal(Call call, ReversiConfig game, ReversList state, int[] items, int[] sides)
    {
        call.Require(CanBegin(call, game), "Nothing is left for these tiles to open");
        var tiles = state.ReversInfoes;
        foreach (var (item, side) in items.Zip(sides))
            tiles.Find(it => it.ItemId == item)!.Status = side;
        var board = BoardOf(game, tiles);
        call.Require(game.chessboard.SelectMany(static it => it.Items).Zip(tiles).All(static it => (it.First != 0) == FlipBoards.HasSides((ReversiGridStat)it.Second.Status))
            && !FlipBoards.IsSolved(board.SelectMany(static it => it)) && FlipBoards.CanBeSolved(board), "Nobody could play this board");
    }

    /// <summary>What the tap turns lies the other way then, whatever the client has seen.</summary>
    private static void Tap(Call call, ReversiConfig game, ReversList state, int[] items)
    {
        var (board, tiles, width) = (BoardOf(game, state.ReversInfoes), state.ReversInfoes, game.chessboard[0].Items.Length);
        call.Require(!FlipBoards.IsSolved(board.SelectMany(static it => it)), "The tiles agree already");
        int tapped = tiles.FindIndex(it => it.ItemId == items[^1]);
        var turned = FlipBoards.TurnedBy(board, new(tapped % width, tapped / width)).ConvertAll(it => tiles[it.y * width + it.x]);
        call.Require(turned.Select(static it => it.ItemId).Order().SequenceEqual(items.Order()), $"No tap turns {string.Join(", ", items)} alone");
        foreach (var tile in turned)
            tile.Status = (int)FlipBoards.Opposite((ReversiGridStat)tile.Status);
    }

    private static bool CanBegin(Call call, ReversiConfig game) => (ReversiTriggerType)game.trigger_type switch
    {
        ReversiTriggerType.Build => call.Map(game.map_id).Items.Any(it => it.ResourceId == game.trigger_parameter),
        ReversiTriggerType.Story => call.HasBegun(game.trigger_parameter),
        _ => false,
    };

    private static ReversiGridStat[][] BoardOf(ReversiConfig game, List<ReversInfo> tiles) =>
        [.. tiles.Select(static it => (ReversiGridStat)it.Status).Chunk(game.chessboard[0].Items.Length)];

    /// <summary>The tiles, line by line. They sleep until a board is dealt, and those of the next fair sleep again.</summary>
    private static ReversList StateOf(Call call, ReversiConfig game)
    {
        var state = call.Get<ReversList>(game.map_id, Key);
        state.MapId = game.map_id;
        if (state.ReversInfoes.Count == 0)
        {
            state.ReversInfoes.AddRange(call.Map(game.map_id).Items.Where(it => it.ResourceId == game.chess_id).OrderBy(static it => it.Y).ThenBy(static it => it.X)
                .Take(game.chessboard.Sum(static it => it.Items.Length)).Select(static it => new ReversInfo { ItemId = it.ItemId, Status = (int)ReversiGridStat.Empty }));
        }
        return state;
    }
}
