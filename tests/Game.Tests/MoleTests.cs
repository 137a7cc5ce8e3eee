/*
 * Plays the mole game at the fair by tapping holes on the screen, and checks its reward, its hints
 * and how it ends. The constructor brings each test to the fair with its fog lifted and its holes
 * ready. Begin starts a game at the gate, and Play goes on to tap the chosen animals until
 * WhackAMoleManager says the game is over. Claim bypasses the client and asks the server for the
 * reward directly, which shows what the server itself allows.
 */
using System.Numerics;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>The moles of the fair, hit by a finger.</summary>
public sealed class MoleTests : IDisposable
{
    private const int Fair = 100, Gate = 24040, Vault = 24105, Treasure = 83040, Ticket = 13000, Task = 42040;
    /// <summary>
    /// Name of the animation state in which the hedgehog looks out; Play hands such names to its
    /// predicate.
    /// </summary>
    private const string Hedgehog = "3";

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public MoleTests()
    {
        // The line has to be in place before the login, so that the calls of the session run over
        // it.
        line = game.OverFaultyLine();
        game.Login().RiseTo(9);
        GameFixture.EnterInPeace();
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        // The fog is lifted twice, on the server by this command and in the client by the next
        // line.
        game.Ask("gm", new() { { "gm", "fog" } });
        FogManager.Instance.ClearAllFog();
        Headless.Until(static () => Holes.All(static it => it.Node.InChildren<MoleHole>() != null));
    }

    /// <summary>
    /// Evaluated anew at each enumeration, so it follows the objects of the map that is loaded.
    /// </summary>
    private static IEnumerable<BuildWhackAMoleGameObject> Holes =>
        MapManager.Instance.GetBuildingBaseGameDataByResourceId(28524).Select(static it => (BuildWhackAMoleGameObject)it.mBaseGameObject!);

    /// <summary>
    /// Null before the vault has been opened, and again once the chest has been emptied.
    /// </summary>
    private static BaseGameObjectData? Chest => MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(static it => it.chest_id == Treasure);

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Whoever_hits_enough_moles_opens_their_vault_once_though_the_answer_is_lost()
    {
        Assert.False(Claim());                                    // nobody has played yet
        // Hitting only hedgehogs ends with a score of 0, and the client does not even ask for a
        // reward.
        Play(static who => who == Hedgehog);                      // leaves them all in the red
        Assert.Equal((0, false), (WhackAMoleManager.Instance.Integral, NetworkManager.Instance.IsPosting()));

        line.Faults.Enqueue(Fault.AnswerLost);
        // One game may not bring enough points, so up to four are played until the chest appears.
        // The lost answer waits in the queue until a call is made.
        for (int games = 0; Chest == null && games < 4; games++)
        {
            Play(static who => who != Hedgehog);
            Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
        }
        // An empty queue proves that an answer really was lost on the way to the chest.
        Assert.Empty(line.Faults);
        Assert.Empty(MapManager.Instance.GetBuildingBaseGameDataByResourceId(Vault));
        Assert.False(Claim());                                    // not without another game
        game.Advance(60);
        Assert.True(Claim());
        // The claim is accepted once more after the pause, but the treasure is still there only
        // once.
        Assert.Single(MapManager.Instance.DictSceneObjData.Values, static it => it.chest_id == Treasure);

        int tickets = BagDataManager.Instance.GetItemCountById(Ticket);
        Headless.Advance(2);                                      // the view goes to the chest by itself
        Tap(Chest!.mBaseGameObject!);
        Headless.Until(static () => Chest == null);
        Assert.Equal(tickets + 5, BagDataManager.Instance.GetItemCountById(Ticket));
        Assert.True(game.Ask("task_get", new() { { "task_id", Task } }));
    }

    [Fact]
    public void Whoever_taps_an_empty_hole_is_shown_where_to_knock()
    {
        GameFixture.Tap(Holes.First().Data);
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj is BuildWhackAMoleEntranceGameObject);
    }

    [Fact]
    public void Whoever_has_cleared_the_way_to_the_gate_has_cleared_it_to_all_holes()
    {
        var gate = MapManager.Instance.GetBuildingBaseGameDataByResourceId(Gate)[0].logic_pos;
        // Checks the fog tiles of the holes that lie further along x than the gate, and the tile
        // of the gate itself. Holes in the gate's own column or before it are left out.
        foreach (var place in Holes.Select(static it => it.Data.logic_pos).Where(it => it.FogTile.x > gate.FogTile.x).Append(gate))
            Assert.True(FogManager.Instance.GetFogGridData(place.x, place.y)!.IsGridEmpty(), $"Something keeps the fog beside {place}");
    }

    [Fact]
    public void Who_leaves_the_fair_leaves_the_game()
    {
        CameraController.Instance!.SetCameraSize(-2);
        // The size is read back instead of assumed, so the later check compares with what the
        // camera really took on before the game.
        float size = CameraController.Instance.CameraSize;
        Begin();
        Headless.Advance(5);
        GameFixture.Enter();
        Assert.Equal((false, size), (WhackAMoleManager.Instance.Underway, CameraController.Instance.CameraSize));
        // Gives anything the abandoned game left running time to come due; an error from it would
        // show up below.
        Headless.Advance(40);
        Assert.Empty(Headless.Errors);
    }

    private bool Claim() => game.Ask("finish_mouse", new() { { "item_id", MapManager.Instance.GetBuildingBaseGameDataByResourceId(Gate)[0].id }, { "map_id", Fair } });

    private static void Begin()
    {
        var gate = MapManager.Instance.GetBuildingBaseGameDataByResourceId(Gate)[0].mBaseGameObject!;
        // Tap works with a position on the screen, so the gate has to be in view first.
        CameraController.Instance!.MoveCameraTo(gate.GetBaseWorldPos().X, gate.GetBaseWorldPos().Y);
        Headless.Advance(2);                                      // the last taps of a game are not heard
        Tap(gate);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(30);
        Headless.Tap("btn_ok");
        Headless.Until(static () => WhackAMoleManager.Instance.Underway);
    }

    /// <summary>One game, in which whoever is meant gets a tap as soon as they have looked out.</summary>
    private void Play(Predicate<string> means)
    {
        Begin();
        for (int frame = 0; WhackAMoleManager.Instance.Underway; frame++)
        {
            // The server's clock is moved on by hand, one second for every 60 frames, so that the
            // game takes time there too.
            if (frame % 60 == 0) game.Server.Clock.Advance(1);
            Headless.Step();
            // Only states with a name of one character are animals looking out. The length has to
            // be checked as well, because "anyone but the hedgehog" would also accept the longer
            // names. The time window leaves out the beginning and the end of the animation.
            foreach (var hole in Holes)
                if (hole.Node.InChildren<Animator>()!.State is { Time: > 0.2f and < 0.8f } state && means(state.Name) && state.Name.Length == 1) Tap(hole);
        }
    }

    /// <summary>
    /// Aims 0.3 above the foot of the object, in world units, and turns that into a point on the
    /// screen.
    /// </summary>
    private static void Tap(BaseGameObject target) => Headless.Tap(Camera.Main!.WorldToScreen(new Vector2(target.GetBaseWorldPos().X, target.GetBaseWorldPos().Y + 0.3f)));
}
