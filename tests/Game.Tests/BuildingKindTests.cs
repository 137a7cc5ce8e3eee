/*
 * Plays two kinds of building through the client against a running game server. The first test
 * builds a cart, opens its view by a tap, decorates it and checks the materials, the time and the
 * picture. The second sets down one house for each table row that has a plan picture, switches the
 * map to the plan and back, and taps a mill in between. Both end by checking that the engine
 * logged no errors.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Buildings that can do more than stand there, against the real server.</summary>
public sealed class BuildingKindTests
{
    private const int Windmill = 20003, Cart = 21010, Fiber = 10080, Wood = 10081;

    [Fact]
    public void A_cart_is_decorated_with_one_tap_and_tells_when_it_can_be_cleared()
    {
        using var game = new GameFixture().Login();
        game.RiseTo(7);
        var map = GameFixture.Enter();
        Assert.True(game.Ask("build", new() { { "map_id", 1 }, { "x", 9 }, { "y", 15 }, { "resource_id", Cart } }));
        var cart = map.DictSceneObjData.Values.Single(static it => it.resource_id == Cart);
        map.OnClickSceneObj(cart.mBaseGameObject!, true, false);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.DecorateBuildingView));
        Headless.Step(20);
        var view = GUIManager.Live<DecorateBuildingView>()!;
        // There is nothing to pay with yet, so this tap must leave the view open.
        Headless.Tap("btnDecorate");
        Assert.True(GUIManager.IsShow(LayoutType.DecorateBuildingView));

        game.Give(Fiber, 10);
        game.Give(Wood, 4);
        view.RequestDecorateBuilding();
        // Asked twice with no engine step between. The cart must still arrive at status 2 with the
        // ten fibers spent and no error logged.
        view.RequestDecorateBuilding();
        Headless.Until(() => cart.status == 2 && !NetworkManager.Instance.IsPosting());
        Assert.Equal(0, BagDataManager.Instance.GetItemCountById(Fiber));
        Assert.True(DecorateBuildingView.GetDecorateTimeByID(Cart) > TimeManager.Instance.GetServerTime());
        Assert.Equal(["b21010_2", "b21010_2"], cart.GetResName());
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_map_reads_like_a_plan_and_each_house_comes_back_as_it_was()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.EnterInPeace();
        var here = map.CurPlayerGameobject!.GetLogicPosition();
        List<BaseGameObjectData> houses = [];
        foreach (var row in MapBuildingConfig.config.Values.Where(static it => it.simple_res_name.Count > 0))
        {
            // The houses may all share the player's tile, because they are put into the map
            // directly and not built by a request.
            houses.Add(new() { id = map.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = row.id, logic_pos = here });
            map.CreateMapGameObject(houses[^1], static _ => { });
        }
        Headless.Until(() => houses.TrueForAll(static it => it.mBaseGameObject?.HudTransform != null));

        Headless.Tap("btn_simple");
        // The plate is as wide as the building's footprint, and its sprite comes later than the
        // node, so both are waited for.
        Headless.Until(() => houses.TrueForAll(static it => it.mBaseGameObject!.Node.InChildren<PlainModel>() is { } plain && plain.Node.Scale.X == it.GetSize().x && plain.picture.Sprite != null));

        // a plate can be tapped, and what was tapped shows itself
        var mill = map.DictSceneObjData.Values.First(static it => it is { resource_id: Windmill, status: not 0 });
        GameFixture.Tap(mill);
        // Tapping the mill opens its view and takes its own plate away, while the map as a whole
        // is still a plan.
        Headless.Until(() => GUIManager.IsShow(LayoutType.BuildBuildingsView) && mill.mBaseGameObject!.Node.InChildren<PlainModel>() == null);
        GUIManager.Instance.HideLayout(LayoutType.BuildBuildingsView);
        Headless.Step(60);

        Headless.Tap("btn_simple");
        // The HUD must be there again as well as the plate gone, for otherwise a house would have
        // lost what hangs over it.
        Headless.Until(() => houses.TrueForAll(static it => it.mBaseGameObject!.HudTransform != null && it.mBaseGameObject.Node.InChildren<PlainModel>() == null));
        Assert.Empty(Headless.Errors);
    }
}
