using System.Collections;
using System.Globalization;
using System.Text.Json;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// The tiles of the map where the player is. A tap turns a tile and those beside it, and when all show the same side, something
/// opens. The client deals the boards and says what a tap turns; tiles lie as the server has answered.
/// </summary>
public sealed class ReversiDataManager : SessionSingleton<ReversiDataManager>
{
    private const string LastDeals = "LOCAL_CHESS_STAT";
    private const float FadeSeconds = 1;

    private readonly Dictionary<int, List<ReversInfo>> states = [];
    private readonly Dictionary<int, int> games = [];

    // line by line; null where the map has no board
    private ReversiGameObject[]? tiles;
    private bool isRequesting, end_cor_running;

    /// <summary>The game of the map: the one that the server has told of last.</summary>
    public ReversiConfig? cur_used_cfg => ReversiConfig.GetRow(games.GetValueOrDefault(MapId)) ?? GamesHere.FirstOrDefault();

    /// <summary>Whether taps have to wait: for the server, or for what they have set going.</summary>
    public bool IsBusy => isRequesting || end_cor_running || AnyChessReversing();

    private static int MapId => MapManager.Instance.CurMapId;
    private static IEnumerable<ReversiConfig> GamesHere => ReversiConfig.config.Values.Where(static it => it.map_id == MapId);

    /// <summary>By the map, how its board was dealt last.</summary>
    private static Dictionary<int, ReversiGridStat[][]> Deals
    {
        get
        {
            string kept = UtilsFunc.GetString(LastDeals);
            try { return kept == "" ? [] : Json.Read<Dictionary<int, ReversiGridStat[][]>>(kept); }
            catch (JsonException mistake)
            {
                Logger.LogError($"反序列化异常 message:{mistake.Message}");
                return [];
            }
        }
        set => UtilsFunc.SetString(LastDeals, Json.Write(value));
    }

    [Reply("revers_list", order: 1)]
    public void RpReversiList(ReversList data)
    {
        var known = StatesOf(data.MapId);
        foreach (var state in data.ReversInfoes)
        {
            known.RemoveAll(it => it.ItemId == state.ItemId);
            known.Add(state);
        }
        games[data.MapId] = data.Id;
    }

    /// <summary>What a building of this kind is for the map's game.</summary>
    public static ReversiObjType GetReversiObjType(int resource_id)
    {
        foreach (var row in GamesHere)
        {
            if (row.chess_id == resource_id) return ReversiObjType.Chess;
            if (row.reset_id == resource_id) return ReversiObjType.Resetter;
            if (row.restart_id == resource_id) return ReversiObjType.Restarter;
            if (Begins(row, ReversiTriggerType.Build, resource_id)) return ReversiObjType.Entrance;
        }
        Logger.LogError("翻转棋类型获取失败..");
        return ReversiObjType.None;
    }

    /// <summary>Whether a board is being played.</summary>
    public bool IsGaming() => StatesOf(MapId).Exists(static it => FlipBoards.HasSides((ReversiGridStat)it.Status));

    public bool CheckSolved() => FlipBoards.IsSolved(StatesOf(MapId).Select(static it => (ReversiGridStat)it.Status));

    public bool AnyChessReversing() => tiles != null && Array.Exists(tiles, static it => it.Chess is { reversing: true });

    /// <summary>The side that the server has told of a tile.</summary>
    public ReversiGridStat ChessStatInfo(ReversiGameObject tile) => (ReversiGridStat)(StatesOf(MapId).Find(it => it.ItemId == tile.GetID())?.Status ?? 0);

    /// <summary>Deals the first board.</summary>
    /// <param name="trigger_type">what has begun the game</param>
    /// <param name="trigger_parameter">the row of that building or story</param>
    public void RequestInit(ReversiTriggerType trigger_type, int trigger_parameter)
    {
        if (GamesHere.FirstOrDefault(it => Begins(it, trigger_type, trigger_parameter)) is not { } row) return;
        games[MapId] = row.id;
        if (tiles is [var first, .., var last]) CameraController.Instance?.TweenToField(first.Data, last.Data);
        RequestRestart();
    }

    /// <summary>Puts the tiles back to where this board began.</summary>
    public void RequestReset()
    {
        if (Deals.GetValueOrDefault(MapId) is { } last && last.Sum(static it => it.Length) == tiles?.Length) Deal(last);
        else RequestRestart();
    }

    /// <summary>Deals another board.</summary>
    public void RequestRestart()
    {
        if (cur_used_cfg is not { } row || FlipBoards.Deal(row, ReversiPresetListConfig.config.Values, static count => Rng.Range(0, count)) is not { } board) return;
        Deals = new(Deals) { [MapId] = board };
        Deal(board);
    }

    /// <summary>Turns a tile and those beside it.</summary>
    public void RequestReverse(ReversiGameObject tile)
    {
        if (tiles == null || cur_used_cfg is not { } row) return;
        if (CheckSolved())
        {
            // the server has not heard of it yet
            RequestSolved();
            return;
        }
        int place = Array.IndexOf(tiles, tile), width = row.chessboard[0].Items.Length;
        ReversiGridStat[][] board = [.. tiles.Select(ChessStatInfo).Chunk(width)];
        var turned = FlipBoards.TurnedBy(board, new(place % width, place / width));
        Ask(turned.Select(it => tiles[it.y * width + it.x]), turned.Select(it => FlipBoards.Opposite(board[it.y][it.x])), check_solve: true);
    }

    /// <summary>Tells the server that all tiles agree.</summary>
    public void RequestSolved()
    {
        if (cur_used_cfg is not { } row) return;
        Form form = [];
        BaseGameObject? gate = null;
        if ((ReversiTriggerType)row.trigger_type == ReversiTriggerType.Build)
        {
            if (MapManager.Instance.GetGameObjectByResoureId(row.trigger_parameter) is not [var found, ..]) return;
            form = new() { { "map_id", MapId }, { "item_id", found.id }, { "id", row.id } };
            gate = found.mBaseGameObject;
        }
        Request("finish_reversi", form, () => CoroutineManager.instance!.StartRoutine(End(gate)));
    }

    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    public void OnMapSwitchFinished()
    {
        tiles = Collect();
        end_cor_running = false;
        RefreshChesses(check_solve: true);
    }

    [Hears(EventConfig.CLEARMAP)]
    public void OnMapCleared() => tiles = null;

    [Hears(EventConfig.STORY_END)]
    public void OnStoryEnd(int story)
    {
        if (GamesHere.Any(it => Begins(it, ReversiTriggerType.Story, story))) RequestInit(ReversiTriggerType.Story, story);
    }

    private static bool Begins(ReversiConfig row, ReversiTriggerType type, int parameter) => row.trigger_type == (int)type && row.trigger_parameter == parameter;

    /// <summary>The tiles of the map, sorted as its board is drawn.</summary>
    private static ReversiGameObject[]? Collect()
    {
        if (GamesHere.FirstOrDefault() is not { } row) return null;
        int count = row.chessboard.Sum(static it => it.Items.Length);
        ReversiGameObject[] found =
            [.. GamePieces.Of<ReversiGameObject>(row.chess_id).OrderBy(static it => it.Data.logic_pos.y).ThenBy(static it => it.Data.logic_pos.x).Take(count)];
        return found.Length == count ? found : null;
    }

    private void Deal(ReversiGridStat[][] board) => Ask(tiles ?? [], board.SelectMany(static it => it), check_solve: false);

    private void Ask(IEnumerable<ReversiGameObject> changed, IEnumerable<ReversiGridStat> sides, bool check_solve)
    {
        if (tiles == null || cur_used_cfg is not { } row) return;
        Request("init_reversi", new()
        {
            { "item_id", string.Join('|', changed.Select(static it => it.GetID().ToString(CultureInfo.InvariantCulture))) },
            { "status_id", string.Join('|', sides.Select(static it => ((int)it).ToString(CultureInfo.InvariantCulture))) },
            { "map_id", MapId }, { "id", row.id },
        }, () => RefreshChesses(check_solve));
    }

    private void Request(string action, Form form, Action done)
    {
        isRequesting = true;
        NetworkManager.Instance.Request(action, form, () =>
        {
            isRequesting = false;
            done();
        }, () => isRequesting = false);
    }

    private void RefreshChesses(bool check_solve)
    {
        if (tiles == null) return;
        foreach (var tile in tiles) tile.Chess?.ReverseTo(ChessStatInfo(tile));
        if (AnyChessReversing()) SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.tile_turn);
        if (check_solve && CheckSolved()) RequestSolved();
    }

    /// <summary>The last tiles still turn when the server has agreed. Then the board goes, the gate opens, and what is behind it is there.</summary>
    private IEnumerator End(BaseGameObject? gate)
    {
        end_cor_running = true;
        var solved = tiles;
        int game = gate?.Data.resource_id ?? 0;
        while (AnyChessReversing()) yield return null;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.tiles_agree);
        yield return Wait.Seconds(Victory.LookSeconds);
        foreach (var tile in solved ?? []) tile.Chess?.FadeOut(FadeSeconds);
        if (gate.Alive())
        {
            CameraController.Instance?.TweenCameraPos(gate.Data, null);
            var doors = gate.Node.InChildren<Animator>();
            yield return Wait.Seconds(FadeSeconds / 2);
            doors?.Play("open");
            yield return Wait.Played(doors, "open");
        }
        else yield return Wait.Seconds(FadeSeconds);
        // whoever has left the map finds it so
        if (solved == null || solved != tiles) yield break;
        Victory.Celebrate();
        MapManager.Instance.LateRefreshServerDatas();
        Victory.ShowWay(game);
        // they sleep again: nobody stumbles over stones that cannot be seen
        RefreshChesses(check_solve: false);
        foreach (var tile in solved) tile.Chess?.FadeIn(FadeSeconds);
        end_cor_running = false;
    }

    private List<ReversInfo> StatesOf(int map_id) => states.TryGetValue(map_id, out var known) ? known : states[map_id] = [];
}
