/*
 * Turns the four columns of a stone ring by tapping the screen and checks signs, energy and fog
 * against the real server. Traffic runs over a FaultyLine, so a test can queue a fault that hits
 * the next request. The constructor logs in, passes through map 100 into the cellar and clears the
 * fog over the ring, because the taps need the ring in view. Turn and Tap do the work: the first
 * tap on a column asks, the second pays and turns.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The stone ring of the Clock Cellar, turned by taps, with the real server.</summary>
public sealed class StoneRingTests : IDisposable
{
    private const int Cellar = 101, Ring = 24021, SunkenRing = 24102, MoonStone = 24103, Task = 42021, Cost = 1;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public StoneRingTests()
    {
        // The line is laid before the login, so that the session runs over it from the start.
        line = game.OverFaultyLine();
        game.Login().RiseTo(9);
        GameFixture.EnterInPeace();
        game.WaitForEvent(100);
        GameFixture.Enter(100);
        EnterCellar();
    }

    private static MapManager Map => MapManager.Instance;
    /// <summary>
    /// Needs exactly one ring on the map. Once the ring has sunk it is replaced by another
    /// resource, and reading this or Signs would then throw.
    /// </summary>
    private static BaseGameObjectData Stones => Map.DictSceneObjData.Values.Single(static it => it.resource_id == Ring);
    private static int[] Signs => [.. Enumerable.Range(0, 4).Select(static it => SpinningColumnDataManager.Instance.GetSign(Stones, it))];
    private static int Energy => PlayerDataManager.Instance.GetCurPower();

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Columns_turn_for_energy_and_sink_when_each_shows_its_sign()
    {
        game.Give(ItemIds.Energy, 60);
        int[] right = [.. Enumerable.Range(0, 4).Select(static it => SpinningColumnDataManager.GetSpinningColumnConfigByItemIdAndIndex(Stones, it).correct_status)], begin = Signs;
        int energy = Energy;
        Tap(0);                                             // tells what it costs
        Assert.Equal(begin, Signs);
        Tap(1);                                             // the bubble goes there
        Tap(1);
        // Signs run from 1 to 4 and begin again: 3 becomes 4, and 4 becomes 1.
        Assert.Equal((begin[1] % 4 + 1, begin[0], energy - Cost), (Signs[1], Signs[0], Energy));
        // A refused request must leave both the sign and the energy as they were.
        line.Faults.Enqueue(Fault.Refused);
        Turn(0);
        Assert.Equal((begin[0], energy - Cost), (Signs[0], Energy));
        // Here the server has done its part and only the answer is lost. The turn must count once,
        // neither undone nor paid twice, so after two real turns the energy is down by two costs
        // in all.
        line.Faults.Enqueue(Fault.AnswerLost);
        Turn(0);
        Assert.Equal((begin[0] % 4 + 1, energy - 2 * Cost), (Signs[0], Energy));

        // Kept to show that the signs come back from the server after a restart and a new login.
        int[] before = Signs;
        game.Restart();
        game.Login();
        GameFixture.Enter(100);
        EnterCellar();
        Assert.Equal(before, Signs);
        int fog = CountFog();
        TapFog(Stones.logic_pos + new Cell(0, 4));
        Assert.Equal(Stones, GuideArrow.Instance!.GetFollowObj!.Data);
        // A column needs three turns at most, as the signs go round in fours. The last right sign
        // takes the ring away, so the loop asks whether it is still there before it reads the
        // signs.
        for (int i = 0; i < 4; i++)
            while (Map.DictSceneObjData.Values.Any(static it => it.resource_id == Ring) && Signs[i] != right[i]) Turn(i);
        // The view has to be seen open first, or the wait for its closing would be over at once.
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Step(2);

        var sunken = Map.DictSceneObjData.Values.Single(static it => it.resource_id == SunkenRing);
        Assert.True(sunken.IsWalkable());
        Assert.True(CountFog() < fog);
        Assert.Equal(MapManager.SpecialChest, GuideArrow.Instance!.GetFollowObj!.Data.chest_id);
        Assert.Equal(1, BagDataManager.Instance.GetPrizeCountByItemId(MoonStone));
        Assert.True(game.Ask("task_get", new() { { "task_id", Task } }));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>Our own server puts a floor in its place, others may leave it there.</summary>
    [Fact]
    public void A_ring_that_the_server_calls_right_sinks_and_can_be_walked_over()
    {
        var told = SpinningColumnDataManager.Instance;
        int[] signs = Signs;
        // The message is handed to the manager directly, as if the server had sent it. It names
        // column 2 alone, counted from 0 as in Signs, and the other three must keep their signs.
        told.RpStoneColumnList(new() { StoneColumnItems = { new() { ItemId = Stones.id, StoneColumns = { new() { StoneId = 2, StoneStatus = signs[2] % 4 + 1 } } } } });
        signs[2] = signs[2] % 4 + 1;
        Assert.Equal(signs, Signs);
        Assert.False(Stones.IsWalkable());

        told.RpStoneColumnList(new() { StoneColumnItems = { new() { ItemId = Stones.id, IsRight = 1 } } });
        Headless.Until(static () => Stones.IsWalkable());
        Turn(1);
        Assert.Equal(signs, Signs);
        // whoever comes back finds it so
        MapManager.Instance.CreateGameObject(Stones, null);
        Headless.Until(static () => Stones.IsWalkable());
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Who_has_no_energy_left_is_offered_some_and_nothing_turns()
    {
        int[] begin = Signs;
        // Gives a negative amount to bring the energy to exactly 0: with 60 left, it gives -60.
        game.Ask("gm", new() { { "gm", $"give {ItemIds.Energy} {-Energy}" } });
        Turn(2);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.GemChargeView));
        Assert.Equal((0, begin[2]), (Energy, Signs[2]));
    }

    private void EnterCellar()
    {
        GameFixture.Enter(Cellar);
        var tile = Stones.logic_pos.FogTile;
        Assert.True(game.Ask("gm", new() { { "gm", $"fog {tile.x} {tile.y}" } }));
        // The command above clears the tile on the server, and this call does the same for the fog
        // held by the client.
        FogManager.Instance.SetFog(tile.x, tile.y, false, true, false);
        CameraController.Instance!.TweenCameraPos(Stones, null);
        Headless.Step(90);
    }

    private static int CountFog() => FogManager.Instance.GetFogData()!.Count(static it => it != 0);

    private static void TapFog(Cell cell)
    {
        // With the camera over the cell, the middle of the screen is the point to tap.
        CameraController.Instance!.TweenCameraPos(cell.x, cell.y, null);
        Headless.Step(90);
        Headless.Tap(Host.ScreenSize / 2);
        Headless.Step(30);
    }

    private static void Turn(int column)
    {
        Tap(column);
        Tap(column);
    }

    /// <summary>Taps on a column, and waits until it stands still.</summary>
    private static void Tap(int column)
    {
        List<SpinningColumnGameObject> columns = [];
        Stones.mBaseGameObject!.Node.InChildren(columns);
        var place = columns[column].GetHUDWorldPosition();
        // Aims 1.2 units below the place of the bubble, to hit the column itself. The order in
        // which InChildren finds the columns has to match their indexes.
        Headless.Tap(Camera.Main!.WorldToScreen(new(place.X, place.Y - 1.2f)));
        // Gives the tap time to send its request. Without these frames the wait below could end
        // before anything is posted.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
        Headless.Step(30);
    }
}
