/*
 * Plays the sea view: boats that sail by the server's times, bottles to fish out, the camera, and
 * the signs on islands. The constructor builds a pier and unlocks one boat and one island for a
 * first player; SailOut then opens the sea by tapping the pier, and has to be called again after a
 * restart or after leaving. Tests send trips straight to the server and read the result off the
 * scene objects. Two theories without a view check the arithmetic of a trip and of a route.
 */
using System.Numerics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The sea between the islands: boats on their way, and what drifts by.</summary>
public sealed class SeaTests : IDisposable
{
    private const int Gulls = 1, Teacup = 2, Ember = 6, Hour = 3600, Rope = 10113, FairWind = 10002;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public SeaTests()
    {
        line = game.OverFaultyLine();
        Settle("Wren's device");
    }

    private static IslandDataManager Data => IslandDataManager.Instance;
    private static BuildGameObject Pier => (BuildGameObject)MapManager.Instance.GetGameObjectByResoureId(Trips.Pier)[0].mBaseGameObject!;
    private static Island3dRoot Sea => Island3dRoot.Instance!;
    private static Island3dShipObj Boat => Sea.shipObjs[0];
    private static Island3dBoxObj Bottle => Sea.Node.InChildren<Island3dBoxObj>()!;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void A_boat_is_seen_on_its_way_out_and_home_and_is_unloaded_at_the_pier()
    {
        SailOut();
        Assert.False(GUIManager.IsShow(LayoutType.MainMenuView));
        Assert.Equal((true, false, false), (Boat.boat.Active, Boat.waypoints.Node.Active, Boat.obj_gift.Active));

        // Kept to show later that the boat returns to precisely this spot.
        var berth = Boat.boat.Position;
        Assert.True(game.Ask("pier_transport", Trip(new() { { "island_config_id", Gulls } })));
        // A quarter of the hour-long trip is half of the way out, so the boat is still empty and
        // away from its berth.
        game.Advance(Hour / 4);
        Assert.Equal((true, Boat.meshEmpty, false), (Boat.waypoints.Node.Active, Boat.ship_trans.Mesh, Boat.obj_gift.Active));
        float away = Vector3.Distance(berth, Boat.boat.Position);
        Assert.InRange(away, 0.3f, 3);
        // 2700 of 3600 seconds have passed, and the boat is half way home with its load.
        game.Advance(Hour / 2);
        Assert.Same(Boat.meshFull, Boat.ship_trans.Mesh);
        // One second beyond the end, so that the trip is surely over.
        game.Advance(Hour / 4 + 1);
        Assert.Equal((false, true, berth), (Boat.waypoints.Node.Active, Boat.obj_gift.Active, Boat.boat.Position));

        Touch(Boat.boat.Position + new Vector3(0, 0.2f, 0));
        Headless.Until(static () => Data.GetFreeShipCount() == 1);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        // The reward view is closed first, so that the next tap can reach the sea.
        GUIManager.Instance.HideLayout(LayoutType.ClaimRewardsView);
        Headless.Step(60);

        Touch(Sea.home.Node.Position);
        Headless.Until(static () => Island3dRoot.Instance == null && GUIManager.IsShow(LayoutType.MainMenuView));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_boat_that_is_called_back_hurries_home_before_it_can_be_unloaded()
    {
        game.Give(FairWind, 1);
        SailOut();
        Assert.True(game.Ask("pier_transport", Trip(new() { { "island_config_id", Gulls } })));
        game.Advance(Hour / 4);
        Assert.True(game.Ask("pier_speed", Trip(new() { { "status", 0 }, { "cost_id", FairWind } })));
        // The boat is shown sailing home for a moment even after the speed-up was granted, and the
        // gift must not appear before it has arrived.
        Headless.Advance(1);
        Assert.Equal((true, false), (Boat.waypoints.Node.Active, Boat.obj_gift.Active));
        Headless.Advance(3.5f);
        Assert.Equal((false, true), (Boat.waypoints.Node.Active, Boat.obj_gift.Active));
    }

    [Fact]
    public void A_bottle_is_fished_out_once_and_drifts_on_when_that_goes_wrong()
    {
        SailOut();
        Headless.Until(static () => Bottle.chest.Active);
        line.Faults.Enqueue(Fault.Refused);
        Bottle.OnClick();
        // The bottle vanishes on the tap, before the server has answered, and comes back when the
        // answer is a refusal.
        Assert.False(Bottle.chest.Active);
        Headless.Until(static () => Bottle.chest.Active);
        Assert.Equal(0, Data.GetChestInfo(1)!.ClaimTime);

        Bottle.OnClick();
        Bottle.OnClick();                                   // a hasty finger
        Headless.Until(static () => Data.GetChestInfo(1)!.Count == 1);
        Headless.Advance(3);
        // Time for a second request to show itself; the count must still be 1.
        Assert.Equal((false, 1), (Bottle.chest.Active, Data.GetChestInfo(1)!.Count));
        // Past the hour after which another bottle may be fished out. The sea is then left and
        // entered anew, which builds its objects afresh.
        game.Advance(Hour + 2);
        Island3dRoot.UnLoad();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MainMenuView));
        Headless.Advance(1);
        SailOut();                                          // there is another one
        Headless.Until(static () => Bottle.chest.Active);
        List<Island3dBoxObj> all = [];
        Sea.Node.InChildren(all);
        // Bottles must not lie on top of one another.
        Assert.Distinct(all.Select(static it => it.Node.Position));
    }

    [Fact]
    public void The_view_follows_a_finger_to_the_edge_of_the_sea_and_a_drag_taps_nothing()
    {
        SailOut();
        var view = Sea.island3DCamera;
        Headless.Wheel("sea", -200);
        Headless.Advance(1);
        Assert.Equal(view.max_size, view.CameraSize);
        // nearer to what lies under the pointer
        var ember = Sea.IslandOf(Ember).Node;
        var before = view._camera.WorldToScreen(new(ember.Position.X, ember.Position.Y));
        Headless.Wheel(ember.Name, 10);
        // Zooming keeps the island under the pointer in place on the screen, to within one pixel.
        Assert.True(Vector2.Distance(before, view._camera.WorldToScreen(new(ember.Position.X, ember.Position.Y))) < 1);
        Headless.Wheel("sea", -200);
        // Fully zoomed out and then a little nearer, so that the view has room to be dragged.
        Headless.Wheel("sea", 15);
        Headless.Advance(1);
        // over the pier, which would lead home
        var at = view._camera.WorldToScreen(new(Sea.home.Node.Position.X, Sea.home.Node.Position.Y));
        Headless.Touch(at);
        // The finger moves in ten steps with a frame after each, as a drag would, 900 to the side
        // and 400 down in all.
        for (int i = 1; i <= 10; i++)
        {
            Headless.MoveTo(at + new Vector2(90 * i, -40 * i));
            Headless.Step();
        }
        Headless.Release();
        Headless.Advance(1);
        // The view stops where its left edge meets -19.2 and its upper edge 10.8. With a size of 5
        // and an aspect of 1.6 the centre would be at -11.2 and 5.8.
        Assert.Equal((view.CameraSize * view._camera.Aspect - 19.2f, 10.8f - view.CameraSize), (view.Node.Position.X, view.Node.Position.Y));
        Assert.NotNull(Island3dRoot.Instance);

        // who is led to something on the map is taken there
        CameraController.Instance!.MoveToPosLerp(new(12, 12), 0, open_building: false, speed: 1);
        Headless.Until(static () => Island3dRoot.Instance == null && GUIManager.IsShow(LayoutType.MainMenuView));
    }

    [Fact]
    public void What_drifts_by_keeps_its_place_for_each_player()
    {
        SailOut();
        Headless.Until(static () => Bottle.chest.Active);
        var place = Bottle.Node.Position;
        var other = new Vector3(8, -6, 0);
        game.Restart();
        Settle("Pip's device");
        // The place is stored as x|y under a key that ends in the user id, so it can be written
        // only after the login, and must be before the sea is opened.
        Prefs.SetString($"chestPos1{PlayerDataManager.Instance.Player!.UserId}", "8|-6");
        SailOut();
        Headless.Until(static () => Bottle.chest.Active);
        Assert.Equal(other, Bottle.Node.LocalPosition);

        game.Restart();
        game.Login();
        GameFixture.EnterInPeace();
        SailOut();
        Headless.Until(static () => Bottle.chest.Active);
        Assert.Equal(place, Bottle.Node.Position);
    }

    [Fact]
    public void The_boats_call_for_a_player_who_has_none()
    {
        game.Restart();
        // Only the pier is built, without the boat that Settle would unlock.
        BuildPier("Tam's device");
        SailOut();
        var call = Node.Root.InChildren<MainIsland3DView>()!.obj_new;
        Assert.True(call.Active);
        Assert.True(game.Ask("pier_unlock_ship", new() { { "pier_id", Data.GetMainID() } }));
        Assert.False(call.Active);
    }

    [Fact]
    public void An_island_opens_as_soon_as_the_player_has_its_level()
    {
        SailOut();
        var sign = Sea.IslandOf(Teacup).hud;
        Assert.Equal((true, false), (sign.lock_tips.Active, sign.btn_unlock.Active));
        // The sign changes while the sea stays open; nothing is reloaded between the two
        // assertions.
        game.RiseTo(18);
        Assert.Equal((false, true), (sign.lock_tips.Active, sign.btn_unlock.Active));
    }

    /// <summary>
    /// The position is the distance from the pier, 0 at the berth and 1 at the island, so it rises
    /// and then falls. Half of the trip is rounded down: for 101 seconds it is 50, the boat is at
    /// 50 / 50 = 1 after 50 seconds and at (101 - 51) / 50 = 1 on its way home after 51. A trip of
    /// one second has a half of 0 and must not divide by it.
    /// </summary>
    [Theory]
    [InlineData(100, 25, 0.5f, true)]
    [InlineData(100, 50, 1, false)]
    [InlineData(100, 75, 0.5f, false)]
    [InlineData(100, 100, 0, false)]
    [InlineData(101, 50, 1, true)]                          // the odd second belongs to the way out
    [InlineData(101, 51, 1, false)]
    [InlineData(1, 0, 0, true)]
    [InlineData(100, -5, 0, true)]                          // a clock that is behind
    public void Half_of_the_time_a_boat_sails_out_and_half_home(int trip, int passed, float at, bool leaving) =>
        Assert.Equal(new SeaLeg(at, leaving), SeaLeg.Of(new PierShip { StartTime = 1000, FinishTime = 1000 + trip }, 1000 + passed));

    [Fact]
    public void A_route_begins_and_ends_at_its_ends_and_bends_towards_the_others()
    {
        var route = new BezierCurve(new(0, 0, 0), new(2, 4, 0), new(4, 0, 0));
        // A step of 0.5 gives the points at 0, 0.5 and 1. The middle one is a quarter of each end
        // plus half of the bend: x = 0 + 1 + 1 = 2, y = 0 + 2 + 0 = 2.
        Assert.Equal([new(0, 0, 0), new(2, 2, 0), new(4, 0, 0)], route.GetWayPoints(0.5f));
        // Beyond 1 the route stays at its end, and a route of one point is that point everywhere.
        Assert.Equal(new(4, 0, 0), route.GetLerpPos(7));
        Assert.Equal(new(3, 1, 5), new BezierCurve(new Vector3(3, 1, 5)).GetLerpPos(0.3f));
    }

    /// <summary>
    /// Puts the pier and the boat in front of the fields of the particular request. The pier id is
    /// read at the call, as it differs between players.
    /// </summary>
    private static Form Trip(Form more) => [.. new Form { { "pier_id", Data.GetMainID() }, { "ship_id", 1 } }, .. more];

    /// <summary>A player with a pier, a boat and a first island.</summary>
    private void Settle(string device)
    {
        BuildPier(device);
        Assert.True(game.Ask("pier_unlock_ship", new() { { "pier_id", Data.GetMainID() } }));
        Assert.True(game.Ask("pier_unlock_island", new() { { "pier_id", Data.GetMainID() }, { "island_config_id", Gulls } }));
    }

    private void BuildPier(string device)
    {
        game.Login(device);
        game.RiseTo(15);
        game.Give(ItemIds.Gold, 6000);
        game.Give(Rope, 6);
        GameFixture.EnterInPeace();
        game.Ask("gm", new() { { "gm", $"build {Trips.Pier} 16 14" } });
        game.Build(Trips.Pier);
        // The requests that follow carry the pier's id, so nothing may go on before the client
        // knows it.
        Headless.Until(static () => Data.GetMainID() != 0);
    }

    private static void SailOut()
    {
        Pier.OnClick();
        Headless.Until(static () => Island3dRoot.Instance != null && GUIManager.IsShow(LayoutType.MainIsland3DView));
        // Gives the view time to come to rest before anything is tapped or measured.
        Headless.Advance(3);
    }

    private static void Touch(Vector3 place)
    {
        Headless.Tap(Sea.island3DCamera._camera.WorldToScreen(new(place.X, place.Y)));
        Headless.Step(5);
    }
}
