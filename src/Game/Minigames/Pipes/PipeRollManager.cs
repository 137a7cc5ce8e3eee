using System.Collections;

namespace QuayMeadow.Game;

/// <summary>
/// The game of pipes of the map where the player is: water runs from the springs through all pipes whose ends meet, and a level is
/// won when it has reached every drain.
/// </summary>
public sealed class PipeRollManager : SessionSingleton<PipeRollManager>
{
    private const float AdmireSeconds = 1;

    /// <summary>How long the water takes to the next pipe, and to the last one at most.</summary>
    private const float StepSeconds = 0.05f, WaySeconds = 0.6f;

    // line by line
    private BuilldPipeRollGameObject[] pipes = [];
    private int[] springs = [], drains = [];
    private int finished, build_id;
    private Routine? win;

    /// <summary>The level that is played, or was played last.</summary>
    public PipeRollListConfig? CurConfig { get; private set; }

    /// <summary>From the beginning of a level until the server has counted it.</summary>
    public bool Underway { get; private set; }

    /// <summary>The water is there: nothing can be turned any more.</summary>
    public bool is_judgment { get; private set; }

    /// <summary>Whether the map has a level that the player has not finished.</summary>
    public bool HasLevel => finished < Levels.Length;

    /// <summary>How the pipes of the level lie that the player has begun, one after the other.</summary>
    private string Turns
    {
        get => UtilsFunc.GetString($"pipes_{CurConfig!.id}");
        set => UtilsFunc.SetString($"pipes_{CurConfig!.id}", value);
    }

    private static int[] Levels => PipeRollConfig.GetRow(MapManager.Instance.CurMapId)?.customs ?? [];

    /// <summary>It is always about the map that the player is on.</summary>
    [Reply("pipe_info", order: 1)]
    public void RpCalenderInfos(Player.PipeInfo data)
    {
        // the next fair has the level once more
        if (Underway) Turns = "";
        finished = data.FinishGames;
    }

    /// <summary>Lays out the next level, or the one that the player has left, as they have left it.</summary>
    /// <param name="build_id">the building at which the game begins</param>
    /// <returns>false when there is none</returns>
    public bool ActionGame(int build_id)
    {
        if (PipeRollListConfig.GetRow(Levels.ElementAtOrDefault(finished)) is not { } level) return false;
        pipes = [.. GamePieces.Of<BuilldPipeRollGameObject>(level.build_res_id).OrderBy(static it => it.GetID())];
        if (pipes.Length == 0) return false;
        (this.build_id, CurConfig, Underway, is_judgment) = (build_id, level, true, false);
        CameraController.Instance?.TweenToField(pipes[0].Data, pipes[^1].Data);
        springs = CellsOf(level.rev_point);
        drains = CellsOf(level.terminus);
        string[] turns = Turns.Split('|');
        for (int i = 0; i < pipes.Length; i++)
        {
            var cell = level.pipe_rool_list.ElementAtOrDefault(i);
            bool can_turn = !springs.Contains(i) && !drains.Contains(i);
            int direction = can_turn && turns.Length == pipes.Length && int.TryParse(turns[i], out int turned) ? turned : cell?.type ?? 0;
            pipes[i].SetData(cell?.id ?? PipeRollItemConfig.Blank, direction, can_turn);
        }
        Judgment();
        return true;

        int[] CellsOf(int[] kinds) => [.. Enumerable.Range(0, Math.Min(pipes.Length, level.pipe_rool_list.Count)).Where(it => kinds.Contains(level.pipe_rool_list[it].id))];
    }

    /// <summary>Lets the water run as far as it gets.</summary>
    public void Judgment()
    {
        var ways = PipeFlow.From(springs, pipes.Length, CurConfig!.x, cell => pipes[cell].Openings);
        float step = Math.Min(StepSeconds, WaySeconds / Math.Max(1, ways.Max()));
        for (int i = 0; i < pipes.Length; i++) pipes[i].SetIsFinish(ways[i] >= 0, ways[i] * step);
        if (drains.Any(it => ways[it] < 0)) return;
        is_judgment = true;
        win = CoroutineManager.instance!.StartRoutine(Win());
    }

    public void KeepTurns() => Turns = string.Join('|', pipes.Select(static it => it.Direction));

    /// <summary>Whoever leaves the map begins the level again at the pump house.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearData()
    {
        win?.Stop();
        pipes = [];
        Underway = is_judgment = false;
    }

    private IEnumerator Win()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.water_runs);
        yield return Wait.Seconds(AdmireSeconds);
        Form form = new() { { "item_id", build_id }, { "map_id", MapManager.Instance.CurMapId } };
        if (finished + 1 < Levels.Length || MapManager.Instance.GetGameObjectData(build_id) is not { } house)
        {
            NetworkManager.Instance.Request("finish_pipe", form, () => Victory.Admire(LeadOn), GameOver);
            yield break;
        }
        // with the last level the water does its work
        WinningMove move = new(house);
        move.Send("finish_pipe", form, () => Victory.Admire(() =>
        {
            GameOver();
            move.ShowSpoils();
        }), GameOver);
    }

    /// <summary>There is more to lay, at the same house.</summary>
    private void LeadOn()
    {
        // nobody who has left in the meantime is called back
        if (!Underway) return;
        GameOver();
        if (MapManager.Instance.GetGameObjectData(build_id)?.mBaseGameObject is not { } house) return;
        GuideArrow.Show(house, move_camera: true, default);
        HUDController.Tell("piperoll.more", finished, Levels.Length);
    }

    private void GameOver()
    {
        foreach (var pipe in pipes) pipe.SetData(PipeRollItemConfig.Blank, 0, can_turn: false);
        Underway = is_judgment = false;
    }
}
