using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Runs one game with the moles at a time: who looks out of which hole, the score, and how it ends.</summary>
public sealed class WhackAMoleManager : SessionSingleton<WhackAMoleManager>
{
    // in 100: with nobody out, and with somebody
    private const int FirstChance = 81, NextChance = 61;

    /// <summary>Places in <see cref="holes"/> out of which nobody looks.</summary>
    private readonly List<int> free = [];
    private BuildWhackAMoleGameObject[] holes = [];
    private BuildWhackAMoleNoticeBoardGameObject? board;
    private WhackAMoleConfig config = null!;
    private int build_id;
    // after an empty second somebody comes for sure
    private bool is_next;
    private Routine? game;

    public bool Underway { get; private set; }
    public int WhackAMoleId => config.id;

    /// <summary>The score; never below 0.</summary>
    public int Integral { get; private set; }

    /// <param name="id">the game's row</param>
    /// <param name="entrance">the building that starts it, on the map that is shown</param>
    public void StartGame(int id, int entrance)
    {
        if (Underway || WhackAMoleConfig.GetRow(id) is not { resource.Count: > 0 } row) return;
        holes = [.. GamePieces.Of<BuildWhackAMoleGameObject>(row.building_id)];
        board = GamePieces.Of<BuildWhackAMoleNoticeBoardGameObject>(row.display_id).FirstOrDefault();
        if (holes.Length == 0 || board == null) return;
        (Underway, config, build_id, Integral) = (true, row, entrance, 0);
        free.Clear();
        for (int i = 0; i < holes.Length; i++)
        {
            holes[i].InitAction();
            free.Add(i);
        }
        ShowAll();
        MapCameraController.instance?.GameTouch = Touch;
        game = CoroutineManager.instance!.StartRoutine(OnGame());
    }

    /// <summary>A hole is empty again.</summary>
    public void AnuseWhackAMoleIdBuild(int index)
    {
        if (Underway) free.Add(index);
    }

    /// <summary>Somebody was hit.</summary>
    /// <returns>the points for it</returns>
    public int AddIntegral(int integral_id)
    {
        if (config.resource.Find(it => it.resource_id == integral_id) is not { } hit) return 0;
        Integral = Math.Max(0, Integral + hit.reward_number);
        board!.ShowIntegral(Integral);
        return hit.reward_number;
    }

    /// <summary>The map goes, and the game with it: nobody has won or lost.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearData()
    {
        game?.Stop();
        game = null;
        if (Underway) MapCameraController.instance?.GameTouch = null;
        Underway = false;
        holes = [];
        board = null;
    }

    public override void Destroy() => ClearData();

    /// <summary>A finger hits as it comes down: nobody waits for it to be lifted, or minds that it slips.</summary>
    private static void Touch(BaseGameObject? target)
    {
        if (target is BuildWhackAMoleGameObject hole) hole.Touch();
        else if (target is BuildWhackAMoleEntranceGameObject gate) gate.OnClick();
    }

    /// <summary>All holes are in view, and near.</summary>
    private void ShowAll()
    {
        var middle = holes.Aggregate(Vector2.Zero, static (sum, it) => sum + it.Data.GetCenterPos()) / holes.Length;
        CameraController.Instance?.MoveToPosLerp(middle, 1, open_building: true, speed: 1);
    }

    private IEnumerator OnGame()
    {
        Tell("whackamole.action.desc1", config.win_parameter);
        board!.StartGame(config.id);
        yield return Wait.Seconds(WhackAMoleConfig.Intro);
        for (int i = 0; i < config.Ticks; i++)
        {
            if (ComesNow()) ShowMole();
            yield return Wait.Seconds(1);
        }
        if (Integral >= config.win_parameter) SendVictory();
        else Tell("whackamole.over.desc2", Integral);
        GameOver();
    }

    private bool ComesNow()
    {
        int busy = holes.Length - free.Count;
        if (free.Count == 0 || busy >= config.upper_limit) return false;
        int chance = Random.Shared.Next(100);
        if (busy > 0) return chance < NextChance;
        bool comes = is_next || chance < FirstChance;
        is_next = !comes;
        return comes;
    }

    private void ShowMole()
    {
        int left = Random.Shared.Next(config.resource.Sum(static it => it.weight));
        var who = config.resource.First(it => (left -= it.weight) < 0);
        int place = Random.Shared.Next(free.Count), index = free[place];
        free.RemoveAt(place);
        holes[index].ActionAnimation(who.resource_id, index);
    }

    /// <summary>What was won is told when the server has given it.</summary>
    private void SendVictory()
    {
        int score = Integral, map_id = MapManager.Instance.CurMapId;
        int[] prizes = [.. config.change_to_id];
        NetworkManager.Instance.Request("finish_mouse", new() { { "item_id", build_id }, { "map_id", map_id } }, () =>
        {
            if (MapManager.Instance.CurMapId == map_id) Victory.CelebrateAt(prizes, "whackamole.over.desc1", score);
        });
    }

    private static void Tell(string text, params object[] values) => HUDController.Tell(text, values);

    private void GameOver()
    {
        foreach (var hole in holes) hole.GameOver();
        board!.GameOver();
        MapCameraController.instance?.Rest();
        CameraController.Instance?.MoveZPosRevert(1);
        ClearData();
    }
}
