/*
 * Solves the light puzzle of the cellar by tapping mirrors, and checks when the cellar can be
 * entered at all. The tests wait for the fair, since the cellar is open only while it lasts, and
 * EnterHall then works the pump so that light reaches the first mirror. Turn taps and waits for
 * the new direction, while At and IdOf find whatever stands on a cell at that moment. The first
 * test also disturbs the connection, to show that turns and the reward survive lost or refused
 * calls.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The mirrors of the Clock Cellar, turned by taps on the map.</summary>
public sealed class MirrorTests : IDisposable
{
    /// <summary>
    /// Fair and Cellar are map ids and Shell is an item for the bag. Stairs, PumpHouse, Grille and
    /// OpenGrille are resource ids, while TurnedMirror is the id of one object on the map, a key of
    /// DictSceneObjData.
    /// </summary>
    private const int Fair = 100, Cellar = 101, Stairs = 24099, PumpHouse = 24051, Grille = 24095, OpenGrille = 24096, Shell = 10087, TurnedMirror = 22013;
    /// <summary>
    /// Light passes first, dusty and last before it meets the eye. The cell behind lies in fog
    /// until the grille opens.
    /// </summary>
    private static readonly Cell first = new(13, 21), dusty = new(13, 17), last = new(17, 17), eye = new(17, 11), behind = new(6, 3);

    /// <summary>
    /// Not logged in here, because the first test puts the faulty line in place before the login.
    /// </summary>
    private readonly GameFixture game = new();

    private static MapManager Map => MapManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Light_that_is_led_into_the_eye_opens_the_grille_once()
    {
        using var line = game.OverFaultyLine();
        game.Login().RiseTo(9);
        game.WaitForEvent(Fair);
        GameFixture.EnterInPeace();
        EnterHall();
        int waking = At(eye).GetID();
        Assert.True(At(first).isActive);
        // The light has not arrived yet, so the server must refuse the reward even when asked
        // directly.
        Assert.False(game.Ask("get_laser_reward", new() { { "map_id", Cellar }, { "item_id", waking } }));

        // a refused turn leaves the mirror as it is, and it can be tapped again; an answer that gets lost is asked for once more
        line.Faults.Enqueue(Fault.Refused);
        Tap(first);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Equal(LaserDirect.Forward, At(first).direct);
        line.Faults.Enqueue(Fault.AnswerLost);
        // Although the answer is lost and the call repeated, the mirror ends one step on, from
        // Forward to Right, and not two.
        Turn(first, to: LaserDirect.Right);
        Assert.NotEmpty(LaserRenderManager.LineEffects);

        // Each mirror is tapped until it stands as listed, with no tap if it already does. Turn
        // waits after each tap, so the next direction is worked out from a mirror at rest.
        foreach (var (place, direct) in ((Cell, LaserDirect)[])[(new(7, 21), LaserDirect.Left), (new(7, 10), LaserDirect.Forward), (new(13, 10), LaserDirect.Right)])
            while (At(place).direct != direct) Turn(place, At(place).direct.NextDirect);
        Assert.True(At(dusty).isActive);

        game.Give(Shell, 4);
        Tap(dusty);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BuildBuildingsView));
        Headless.Step(30);
        Headless.Tap("btnBuild");
        // Nothing can be turned on this cell until the shells have paid for the building; only
        // then is it a Column, and lit.
        Headless.Until(() => At(dusty) is { type: LaserObjType.Column, isActive: true });
        Headless.Step(60);
        Turn(dusty, to: LaserDirect.Left);
        Assert.True(At(last).isActive);
        Assert.True(FogManager.Instance.IsFog(behind.x, behind.y));

        // a server that does not agree leaves the mirrors to the player
        line.Others = static action => action == "get_laser_reward" ? """{"code":400}""" : null;
        Turn(last, to: LaserDirect.Back);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        line.Others = static _ => null;
        // Four turns make a full circle. Three from Back leave the mirror one step short, so the
        // next turn brings it to Back again and the light into the eye a second time.
        for (int i = 0; i < 3; i++) Turn(last, At(last).direct.NextDirect);

        line.Faults.Enqueue(Fault.Lost);
        line.Faults.Enqueue(Fault.AnswerLost);
        Turn(last, to: LaserDirect.Back);
        Headless.Until(static () => Map.IsExistGameObjectByResourceID(OpenGrille));
        Assert.Contains("light_arrives", Headless.Sounds);
        Assert.False(Map.IsExistGameObjectByResourceID(Grille));
        Assert.False(FogManager.Instance.IsFog(behind.x, behind.y));
        Assert.True(At(eye).isActive);
        // The reward was given already, so asking again is refused.
        Assert.False(game.Ask("get_laser_reward", new() { { "map_id", Cellar }, { "item_id", waking } }));

        // what is solved stays so, also for who comes back
        GameFixture.Enter();
        GameFixture.Enter(Cellar);
        Headless.Until(() => At(eye).isActive);
        // A tap on a solved mirror must change nothing, so Turn, which waits for a new direction,
        // cannot be used here.
        Tap(last);
        Headless.Step(30);
        Assert.Equal(LaserDirect.Back, At(last).direct);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_cellar_closes_with_the_fair_and_whoever_is_there_comes_home()
    {
        game.Login().RiseTo(9);
        GameFixture.EnterInPeace();
        Assert.False(game.Ask("enter_map", new() { { "map_id", Cellar } }));
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        Assert.True(game.Ask("gm", new() { { "gm", "fog" } }));
        // The fair is on and its fog is gone, but without the stairs the cellar still stays shut.
        Assert.False(game.Ask("enter_map", new() { { "map_id", Cellar } }));
        // as if the tiles had opened their gate
        Assert.True(game.Ask("gm", new() { { "gm", $"build {Stairs} 40 17" } }));
        Assert.True(game.Ask("refresh_map"));
        GameFixture.Enter();
        GameFixture.Enter(Fair);
        Climb(to: Cellar);
        Climb(to: Fair);
        Climb(to: Cellar);

        game.Server.Clock.Advance(2 * Calendar.Week);
        Assert.True(game.Ask("refresh_map"));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(30);
        Headless.Tap("btn_ok");
        GameFixture.Arrive(MapIds.Home);

        // the next fair has forgotten how the mirrors stood
        game.WaitForEvent(Fair);
        EnterHall();
        Assert.True(game.Ask("mirror_revolve", new() { { "map_id", Cellar }, { "item_id", TurnedMirror }, { "direct", 2 } }));
        GameFixture.Enter();
        // Four weeks on, a fair is running again, as the cellar can be entered straight away. The
        // direction set above must not have outlived the one before.
        game.Server.Clock.Advance(4 * Calendar.Week);
        Assert.True(game.Ask("refresh_map"));
        GameFixture.Enter(Cellar);
        Assert.Equal(LaserDirect.Forward, LaserDataManager.Instance.GetColumnDirectByItemId(Map.DictSceneObjData[TurnedMirror]));

        // and who was away when it closed wakes up at home
        game.Server.Clock.Advance(4 * Calendar.Week);
        game.Restart();
        game.Login();
        Assert.Equal(MapIds.Home, PlayerDataManager.Instance.Player!.CurrentMap);
    }

    /// <summary>Water has lifted the sluice before it.</summary>
    private void EnterHall()
    {
        // The cellar must be open already. The pump takes three rounds, with the clock moved on
        // before each. Leaving and entering again loads the map as the server now has it.
        GameFixture.Enter(Cellar);
        int pump = Map.GetObjectDataByResourceID(PumpHouse, find_in_fog: false, out _)!.id;
        for (int level = 0; level < 3; level++)
        {
            game.Advance(5);
            Assert.True(game.Ask("finish_pipe", new() { { "map_id", Cellar }, { "item_id", pump } }));
        }
        GameFixture.Enter();
        GameFixture.Enter(Cellar);
        Headless.Until(() => At(first) is { isActive: true });
    }

    private static void Climb(int to)
    {
        // Stairs have the same resource id on both maps, so one method serves both ways; the
        // argument only says where to wait for the arrival.
        GameFixture.Tap(Map.GetObjectDataByResourceID(Stairs, find_in_fog: false, out _)!);
        GameFixture.Arrive(to);
    }

    /// <summary>Taps a mirror once, and waits until it stands still.</summary>
    private static void Turn(Cell mirror, LaserDirect to)
    {
        // The direction given must be the very next one, since there is only one tap and the wait
        // looks for exactly that direction.
        Tap(mirror);
        Headless.Until(() => At(mirror).direct == to);
        Headless.Step(20);
    }

    private static void Tap(Cell cell) => GameFixture.Tap(Map.DictSceneObjData[IdOf(cell)]);

    private static LaserGameObject At(Cell cell) => (LaserGameObject)Map.DictSceneObjData[IdOf(cell)].mBaseGameObject!;

    /// <summary>
    /// An empty cell gives null and throws here, so only ask for cells on the loaded map where
    /// something stands.
    /// </summary>
    private static int IdOf(Cell cell) => MapGridDataManager.Instance.GetRegistObj(cell.x, cell.y)!.id;
}
