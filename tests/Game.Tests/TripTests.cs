/*
 * Sends a boat from the pier to an island and back through the real views, against a test server
 * whose line can refuse a request or lose an answer. The constructor supplies gold, builds the
 * pier and waits for the island data, which the tests need before they can click anything. Tap
 * drives the views by node name, and the static properties read the managers afresh, so they stay
 * usable after the restart in the middle of the trip.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Boats leave the pier for far islands, and come back whether somebody waits for them or not.</summary>
public sealed class TripTests : IDisposable
{
    private const int Gulls = 1, Hour = 3600, Shell = 10087, Rope = 10113;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public TripTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(15);
        game.Give(ItemIds.Gold, 6000);
        GameFixture.EnterInPeace();
        // The command puts the pier on the map and game.Build then completes it; the Pier property
        // would find no object before that.
        game.Ask("gm", new() { { "gm", $"build {Trips.Pier} 16 14" } });
        game.Build(Trips.Pier);
        Headless.Until(static () => Data.GetMainID() != 0);
    }

    private static IslandDataManager Data => IslandDataManager.Instance;
    private static BuildGameObject Pier => (BuildGameObject)MapManager.Instance.GetGameObjectByResoureId(Trips.Pier)[0].mBaseGameObject!;
    private static BuildIslandShipGameObject Boat => Pier.Node.InChildren<BuildIslandShipGameObject>()!;
    private static int Gold => PlayerDataManager.Instance.GetGoldNum();
    private static int Shells => BagDataManager.Instance.GetItemCountById(Shell);

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_boat_sails_once_and_unloads_when_the_player_comes_back()
    {
        // the first boat is free, but somebody has to say yes
        line.Faults.Enqueue(Fault.Refused);
        Pier.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MainIsland3DView));
        Headless.Advance(1);
        Tap("btn_ship");
        Tap("btn_unlock");
        // An empty fault queue shows that the refused request has gone out. The ship list must
        // still be empty then, and the same button must work a second time.
        Headless.Until(() => line.Faults.Count == 0);
        Headless.Step(30);
        Assert.Empty(Data.GetShipsInfo()!);
        Tap("btn_unlock");
        Headless.Until(static () => Data.GetFreeShipCount() == 1);

        Tap("btn_start");
        Tap("IslandCard");
        Tap("btn_buy_item");
        Tap("btn_deliver");
        Headless.Until(static () => BagDataManager.Instance.GetItemCountById(Rope) == 6);
        Tap("btn_unlock");
        Headless.Until(static () => Data.IsUnlocked(Gulls));
        Headless.Step(40);
        Tap("IslandCard");
        int gold = Gold;
        // The server sends the boat but its answer is lost, so the client has to find out without
        // paying twice: gold falls by 20 once, not by 40.
        line.Faults.Enqueue(Fault.AnswerLost);
        Tap("btn_send");
        Headless.Until(static () => Data.GetFreeShipCount() == 0, 100);
        // The second number takes usable workers and one more from the total, so zero means that
        // exactly one worker is away.
        Assert.Equal((gold - 20, 0), (Gold, WorkerDataManager.Instance.GetTotalWorkersCount() - WorkerDataManager.Instance.GetUsableWorksCount() - 1));
        GUIManager.Instance.HideLayout(LayoutType.IslandOverviewView);

        // with no boat left an island leads to those that are away
        IslandInfoView.Show(Gulls);
        Tap("btn_prepare");
        Tap("btn_speed");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.IslandOverviewView) && !GUIManager.IsShow(LayoutType.IslandInfoView));
        GUIManager.Instance.HideLayout(LayoutType.IslandOverviewView);
        Tap("btn_return");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MainMenuView));
        Assert.False(Pier.IsWorking());

        // The hour passes on the server and the restart empties the client, so the boat's return
        // has to come from what the server reports at login.
        game.Server.Clock.Advance(Hour);
        game.Restart();
        game.Login();
        GameFixture.Enter();
        Headless.Advance(2.1f);
        Assert.True(Pier.IsWorking());
        // Counted before the clicks, because the haul varies between 5 and 14 shells and only the
        // difference can be checked.
        int shells = Shells;
        Boat.OnClick();
        Boat.OnClick();                                     // a hasty finger
        Headless.Until(static () => Data.GetFreeShipCount() == 1);
        Assert.InRange(Shells - shells, 5, 14);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void An_advert_over_the_pier_goes_with_the_menu()
    {
        game.Ask("gm", new() { { "gm", "advert Island 1" } });
        Headless.Advance(1.1f);
        Assert.NotNull(Bubble);
        GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
        Headless.Until(static () => Bubble == null);
        // Waits as long again as the bubble took to appear, to show that it does not come back
        // while the menu is hidden.
        Headless.Advance(1.1f);
        Assert.Null(Bubble);
    }

    private static Node? Bubble => Node.FindActive(nameof(hud_ads_common));

    /// <summary>
    /// The 40 frames come before the tap, so that a view opened by the previous tap has time to be
    /// ready.
    /// </summary>
    private static void Tap(string name)
    {
        Headless.Step(40);
        Headless.Tap(name);
    }
}
