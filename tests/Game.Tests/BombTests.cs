/*
 * Sets off bombs from the bag and from the airship and checks what they clear, what they cost and
 * what happens if the player goes away. Light places a popper near the player and confirms it,
 * after which map.isBombing stays true until the blast is over. GetBombIds tells beforehand what a
 * bomb on a cell would hit and how much it would take from each thing. The tests hold this
 * forecast against the map after the blast, or against the rings drawn before it.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Bombs of all kinds, with the real server.</summary>
public sealed class BombTests : IDisposable
{
    private const int Cove = 2;

    private readonly GameFixture game = new GameFixture().Login();

    private static int Poppers => BagDataManager.Instance.GetItemCountById(BagDataManager.BombItem);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_popper_clears_what_it_shows_and_lifts_the_fog_behind()
    {
        game.Give(BagDataManager.BombItem, 2);
        var map = GameFixture.Enter();
        int energy = PlayerDataManager.Instance.GetCurPower();
        var place = Light(map);
        var targets = map.GetBombIds(place, BombConfig.GetRow(1)!.power);
        // A thing is cleared when the bomb takes exactly what it has left. ToArray fixes the ids
        // now, because the query would otherwise run after the blast, when the things it looks up
        // are gone.
        var cleared = targets.Where(it => it.Value == map.GetGameObjectData(it.Key)!.LeftCost).Select(it => it.Key).ToArray();
        Assert.NotEmpty(cleared);
        int fog = FogManager.Instance.GetFogData()!.Count(it => it != 0);

        // The popper leaves the bag as soon as it is lit: of 2 there is 1 left while the bombing
        // still runs.
        Assert.Equal((1, true), (Poppers, map.isBombing));
        Headless.Until(() => !map.isBombing, 10);
        Assert.All(cleared, id => Assert.Null(map.GetGameObjectData(id)));
        Assert.True(FogManager.Instance.GetFogData()!.Count(it => it != 0) < fog);
        Headless.Step(150);
        // Checked again much later, so that a late answer cannot have taken a second popper, used
        // energy or left the bomb standing.
        Assert.Equal((1, energy, 0), (Poppers, PlayerDataManager.Instance.GetCurPower(), map.GetBuildingCountByResourceId(BagDataManager.BombBuildingID)));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_ring_lies_around_what_goes_and_not_around_the_next_that_nothing_is_left_for()
    {
        game.Give(BagDataManager.BombItem, 1);
        var map = GameFixture.Enter();
        int power = BombConfig.GetRow(1)!.power;
        var here = map.CurPlayerGameobject!.GetLogicPosition();
        // Searches the 100 cells from 5 below to 4 above the player's position in x and y for one
        // where some target would get 0, because the power is used up before its turn. First
        // throws if there is no such cell.
        var place = Enumerable.Range(0, 100).Select(i => new Cell(here.x + i % 10 - 5, here.y + i / 10 - 5)).First(it => map.GetBombIds(it, power).ContainsValue(0));
        // The half added to x and y aims at the middle of the cell, so that rounding on the way to
        // the screen and back does not end in its neighbour.
        MapCameraController.instance!.PreCreateBomb(Camera.Main!.WorldToScreen(map.Logic2WorldPos(place.x + 0.5f, place.y + 0.5f)));
        Headless.Step(30);
        Assert.Equal(place, MapCameraController.instance.CurEditingObj!.GetLogicPosition());
        var cleared = map.GetBombIds(place, power).Where(it => it.Value == map.GetGameObjectData(it.Key)!.LeftCost).Select(static it => it.Key);
        // Both sides are sorted by id, so a missing ring and a ring too many both fail.
        Assert.Equal(cleared.Order(), map.DictSceneObjData.Values.Where(HasRing).Select(static it => it.id).Order());
    }

    [Fact]
    public void A_popper_whose_map_is_left_stays_in_the_bag()
    {
        game.Give(BagDataManager.BombItem, 1);
        game.RiseTo(3);
        var map = GameFixture.Enter();
        Light(map);
        // The map is left while the bomb is still burning, so the blast must neither cost the
        // popper nor strike the new map.
        GameFixture.Enter(Cove);
        var there = map.DictSceneObjData.Keys.ToArray();
        Headless.Step(300);
        Assert.Equal((1, false), (Poppers, map.isBombing));
        // The second set has to lie within the first: new things may appear in the meantime, but
        // none of those noted on arrival may be gone.
        Assert.Subset(map.DictSceneObjData.Keys.ToHashSet(), there.ToHashSet());
    }

    [Fact]
    public void A_popper_is_dragged_out_of_its_button_to_where_the_finger_goes()
    {
        game.RiseTo(6);
        game.Give(BagDataManager.BombItem, 1);
        var map = GameFixture.EnterInPeace();
        // A drag of 20 is too short to pull a popper out of the button, so nothing is being placed
        // yet.
        Headless.Drag("btn_bomb", new(-20, 0));
        Assert.Null(MapCameraController.instance!.CurEditingObj);

        Headless.Drag("btn_bomb", new(-400, 200));
        Assert.Equal(map.GetLogicPosByScreenPos(Input.Position), MapCameraController.instance.CurEditingObj!.GetLogicPosition());
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_airship_lands_drops_a_bomb_for_nothing_and_leaves()
    {
        game.RiseTo(6);
        var map = GameFixture.Enter(Cove);
        Headless.Until(() => map.GetAirShipBomb() is { can_edit: true }, 30);
        var (ship, gems) = (map.GetAirShipBomb()!, PlayerDataManager.Instance.GetGemNum());
        // The ship has landed once it can be edited, and from then on its cell counts as occupied
        // in the grid.
        Assert.NotNull(MapGridDataManager.Instance.GetRegistObj(ship.GetLogicPosition().x, ship.GetLogicPosition().y));

        int things = map.DictSceneObjData.Count;
        // she speaks for her ship
        map.OnClickSceneObj(map.GetActorObjectData(266)!.mBaseGameObject!, false, false);
        Headless.Step(30);
        Headless.Tap("btn_free_bomb");
        // Waiting for the start comes first, because the wait for the end would be met at once if
        // the bomb had not yet begun.
        Headless.Until(() => map.isBombing);
        Headless.Until(() => !map.isBombing, 60);
        Assert.True(map.DictSceneObjData.Count < things);
        Headless.Step(60);
        Headless.Tap("btn_bye");
        Headless.Step(30);
        Headless.Tap("btn_flyaway");
        Headless.Until(() => map.GetAirShipBomb() == null, 30);
        // The gems were counted before the bomb, so this shows that neither the blast nor sending
        // the ship away cost any.
        Assert.Equal(gems, PlayerDataManager.Instance.GetGemNum());
        Assert.Null(map.GetActorObjectData(266));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// The ring is an active child of the thing's node with an active "target" under it. A thing
    /// whose object has not been made counts as having none.
    /// </summary>
    private static bool HasRing(BaseGameObjectData thing) =>
        thing.mBaseGameObject?.Node is { } node && Enumerable.Range(0, node.ChildCount).Any(i => node.Child(i) is { Active: true } mark && mark.Find("target") is { Active: true });

    /// <summary>Places a popper near the player and agrees.</summary>
    private static Cell Light(MapManager map)
    {
        var here = map.CurPlayerGameobject!.GetLogicPosition();
        MapCameraController.instance!.PreCreateBomb(Camera.Main!.WorldToScreen(map.Logic2WorldPos(here.x + 0.5f, here.y + 0.5f)));
        Headless.Step(30);
        // Returns the cell where the bomb really stands, which need not be the one aimed at. It is
        // read before the button is tapped, while the bomb is still the object being edited.
        var place = MapCameraController.instance.CurEditingObj!.GetLogicPosition();
        Headless.Tap("btn_ok");
        return place;
    }
}
