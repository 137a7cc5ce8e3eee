/*
 * Plays whole scenes through the client's managers against a running server: log in, enter a map,
 * tap, and step frames until something has happened. MapManager holds the things of the current
 * map, and the tests find their targets there with Nearest and IsFree instead of relying on fixed
 * places. Clear does the two taps that remove a thing and waits until it is gone from the map. As
 * answers take time, results are awaited with Headless.Until, while fixed numbers of steps let the
 * view and the drawing settle.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The first minutes on the island, played against the real server.</summary>
public sealed class MapPlayTests
{
    private const int House = 20001, Wood = 10081, Sapling = 30010;

    [Fact]
    public void From_the_first_tree_to_a_chest_at_the_edge_of_the_fog_and_all_is_still_so_the_next_day()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        var (player, bag) = (PlayerDataManager.Instance, BagDataManager.Instance);
        var (energy, wood) = (player.GetCurPower(), bag.GetItemCountById(Wood));
        var here = map.CurPlayerGameobject!.GetLogicPosition();
        var tree = Nearest(here, OBJECT_TYPE.RESOURCE, it => it.resource_id == Sapling);
        // Read before clearing, because the amount is used up afterwards.
        int cost = tree.LeftCost;
        Clear(tree);
        Assert.Equal(energy - cost, player.GetCurPower());
        Assert.True(bag.GetItemCountById(Wood) > wood);

        // A chest that is under fog but not locked can be reached by clearing alone. The loop
        // below takes the free resource nearest to it until its tile opens.
        var chest = Nearest(here, OBJECT_TYPE.CHEST, it => it.IsInFog() && !it.IsLocked());
        while (chest.IsInFog()) Clear(Nearest(chest.logic_pos, OBJECT_TYPE.RESOURCE, IsFree));
        // The last thing the chest yields is food. It is eaten on the spot, so its worth goes to
        // the energy and none of it may turn up in the bag.
        int food = MapChestConfig.GetRow(chest.chest_id)!.output_id[^1], hungry = player.GetCurPower();
        Headless.Step(60);
        var shown = chest.mBaseGameObject!;
        map.OnClickSceneObj(shown, true, false);
        Headless.Until(() => map.GetGameObjectData(chest.id) == null);
        // it stands open for a moment, and there is nothing to ask for any more
        shown.OnClick();
        // The second click must stay without a request during the whole time the open chest is
        // still to be seen, so each frame is checked.
        for (int i = 0; i < 30; i++)
        {
            Headless.Step(1);
            Assert.False(NetworkManager.Instance.IsPosting());
        }
        Assert.Equal((hungry + ItemConfig.GetRow(food)!.power_value, 0), (player.GetCurPower(), bag.GetItemCountById(food)));
        Assert.Empty(Headless.Errors);

        // Copied into arrays, since these collections belong to managers that change with the
        // restart. The ids are sorted because the order of loading does not matter here.
        var (left, fog) = (map.DictSceneObjData.Keys.Order().ToArray(), FogManager.Instance.GetFogData()!.ToArray());
        energy = player.GetCurPower();
        // From here on the state can only come from what the server has kept.
        game.Restart();
        game.Login();
        Assert.Equal(left, GameFixture.Enter().DictSceneObjData.Keys.Order());
        Assert.Equal(fog, FogManager.Instance.GetFogData());
        Assert.Equal(energy, PlayerDataManager.Instance.GetCurPower());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void Wherever_the_map_is_pulled_something_of_the_island_stays_in_view(int island)
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter(island);
        var camera = Camera.Main!;
        // Sixteen directions, 22.5 degrees apart, each pulled 1000 units far so that the view runs
        // into its limits.
        for (int turn = 0; turn < 16; turn++)
        {
            var way = Vector2.Transform(new(1000, 0), Matrix3x2.CreateRotation(turn * MathF.Tau / 16));
            CameraController.Instance!.MoveCameraTo(way.X, way.Y);
            // It is enough that the place of one thing, whichever it is, falls on the screen.
            Assert.Contains(map.DictSceneObjData.Values, it => new RectF(0, 0, Host.ScreenSize.X, Host.ScreenSize.Y).Contains(camera.WorldToScreen(map.Logic2WorldPos(it.logic_pos.x, it.logic_pos.y))));
        }
    }

    [Theory]
    [InlineData(70)]
    [InlineData(300)]       // the thing is still chosen
    public void A_second_tap_clears_what_the_first_hit_though_the_view_moves_on_between(int frames)
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        var tree = Nearest(map.CurPlayerGameobject!.GetLogicPosition(), OBJECT_TYPE.RESOURCE, it => it.resource_id == Sapling && !it.IsInFog());
        var camera = Camera.Main!;
        var crown = tree.mBaseGameObject!.GetBaseWorldPos() + new Vector3(0, 0.8f, 0);
        // The camera goes Size - 1 above the crown, which puts the tree low on the screen and
        // leaves the view room to move.
        CameraController.Instance!.MoveCameraTo(crown.X, crown.Y + camera.Size - 1);
        // Taken after the move, as the place the camera really got.
        var before = CameraController.Instance.Node.Position;
        var finger = camera.WorldToScreen(new(crown.X, crown.Y));
        Headless.Tap(finger);
        Headless.Step(frames);
        // The finger stays at the same point of the screen while the view shifts by 1.5, so the
        // second tap hits other ground. It must still count for the tree that the first one chose.
        CameraController.Instance.TweenCameraWorldPos(before + new Vector3(0, 1.5f, 0), null);
        Headless.Step(30);
        Headless.Tap(finger);
        Assert.True(map.IsTargetMining(tree));
    }

    [Fact]
    public void Nobody_comes_back_to_a_roof()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        // One cell in from the house's corner, and so on its ground. The player is set there
        // without registering and the place is recorded as the one to return to.
        var house = map.GetBuildingBaseGameDataByResourceId(House)[0].logic_pos + new Cell(1, 1);
        map.CurPlayerGameobject!.SetLogicPosition(house, updateRegister: false, updateFog: false);
        map.CurPlayerGameobject.RecordCurActorPos();
        GameFixture.Enter(2);
        // Coming back reads the recorded place. The map and the player are fetched anew, because
        // the visit to the other map has replaced them.
        map = GameFixture.Enter();
        var at = map.CurPlayerGameobject!.GetLogicPosition();
        Assert.NotEqual(BlockType.BuildingOrRes, MapGridDataManager.Instance.GetGridBlockType(at.x, at.y));
        // The player is put beside the house and not somewhere far off.
        Assert.InRange(at.DistanceTo(house), 1, 16);
    }

    /// <summary>Whoever looks at a boat behind a palm does not fell the palm.</summary>
    [Fact]
    public void What_clearing_leads_on_to_is_not_cleared_by_a_tap_on_something_else()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        var behind = map.GetBuildingBaseGameDataByResourceId(House)[0].mBaseGameObject!;
        // ToList fixes the candidates before the first tap, since each try clears things and
        // changes the dictionary. The rest runs lazily and stops at the first try that leaves
        // exactly one priced thing.
        var next = map.DictSceneObjData.Values.Where(IsFree).ToList().Select(OnlyOneAfter).OfType<BaseGameObject>().First();
        Headless.Step(30);
        next.SetRenderSortingOrder(behind.render_order + 1);
        var point = next.GetBaseWorldPos() + new Vector3(0, 0.2f, 0);
        // Moves the house until its base lies 1 below the chosen point, so that the house and the
        // thing are both under the finger.
        behind.Node.Position += point - behind.GetBaseWorldPos() - new Vector3(0, 1, 0);
        var finger = Camera.Main!.WorldToScreen(new(point.X, point.Y));
        // The thing is drawn one above the house and has a price, but the game gave it that price
        // after clearing another. Without a choice by the player the tap means the house.
        Assert.Same(behind, map.GetObjectByScreenPos(finger));

        // now the player has chosen it
        map.SelectResObject(null, show_nearby: true);
        // The choice was emptied first, so this is a fresh one, and it alone turns the answer
        // round.
        map.SelectResObject(next, show_nearby: true);
        Assert.Same(next, map.GetObjectByScreenPos(finger));

        BaseGameObject? OnlyOneAfter(BaseGameObjectData first)
        {
            // The first tap chooses and the second sends the player to clear, after which the game
            // may show prices on its own.
            for (int i = 0; i < 2; i++) map.OnClickSceneObj(first.mBaseGameObject!, true, false);
            var priced = map.DictSceneObjData.Values.Where(static it => ResourceGameObject.CostHeight(it) > 0 && !it.is_always_show_bubble).ToList();
            return priced.Count == 1 ? priced[0].mBaseGameObject : null;
        }
    }

    /// <summary>The touch sends the arrow away before anybody asks what is meant.</summary>
    [Fact]
    public void What_an_arrow_has_shown_is_chosen_by_a_tap_though_a_house_stands_before_it()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        var house = map.GetBuildingBaseGameDataByResourceId(House)[0].mBaseGameObject!;
        var bush = Nearest(house.Data.logic_pos, OBJECT_TYPE.RESOURCE, IsFree);
        // The house's base ends 0.8 below that of the bush, and with the higher order its front
        // covers the bush.
        house.Node.Position += bush.mBaseGameObject!.GetBaseWorldPos() - house.GetBaseWorldPos() - new Vector3(0, 0.8f, 0);
        house.SetRenderSortingOrder(bush.mBaseGameObject.render_order + 1);
        var finger = GameFixture.LookAt(bush);
        Assert.Same(house, map.GetObjectByScreenPos(finger));
        GuideArrow.ShowNearby(bush.mBaseGameObject);
        // Asked again because the arrow may have moved the view in the meantime.
        finger = GameFixture.LookAt(bush);
        Headless.Tap(finger);
        // A price above the bush means that it was chosen. The arrow was gone by then, so its
        // target has to be remembered beyond the touch.
        Assert.True(ResourceGameObject.CostHeight(bush) > 0);
    }

    [Fact]
    public void The_map_stays_under_the_finger_that_goes_from_price_to_price_or_takes_seeds()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        // The wanted thing is one that shows a price because its neighbour was tapped. The
        // candidates are fixed first, as the taps change the map.
        var next = map.DictSceneObjData.Values.Where(IsFree).ToList().Select(PricedBeside).OfType<BaseGameObjectData>().First();
        Headless.Step(30);
        // at the lower edge, where a thing calls the view
        PutOnScreen(next, new(640, 40));
        var before = Camera.Main!.Node.Position;
        map.OnClickSceneObj(next.mBaseGameObject!, true, false);
        Headless.Step(30);
        // A thing so close to the edge would otherwise pull the view towards itself, but here the
        // finger is already on a price.
        Assert.Equal(before, Camera.Main.Node.Position);

        // the arrow's aim lies under a button: it would come out by itself
        map.SelectResObject(null, show_nearby: true);
        PutOnScreen(next, Headless.PointOf("btn_setting"));
        before = Camera.Main.Node.Position;
        GuideArrow.Show(next.mBaseGameObject!, false, default);
        // Opening the seeds has to hold back the arrow, whose target is covered by a button.
        map.GetBuildingBaseGameDataByResourceId(BuildingIds.Field)[0].mBaseGameObject!.OnClick();
        Headless.Step(150);
        Assert.Equal((true, before), (GUIManager.IsShow(LayoutType.CropsPlantView), Camera.Main.Node.Position));
        GUIManager.Instance.HideLayout(LayoutType.CropsPlantView);
        Headless.Step(150);
        // With the seeds closed the view may move again and brings the target out, which proves
        // that it was only held back before.
        Assert.NotEqual(before, Camera.Main.Node.Position);

        BaseGameObjectData? PricedBeside(BaseGameObjectData chosen)
        {
            map.OnClickSceneObj(chosen.mBaseGameObject!, true, false);
            return map.DictSceneObjData.Values.FirstOrDefault(it => it != chosen && ResourceGameObject.CostHeight(it) > 0);
        }

        static void PutOnScreen(BaseGameObjectData thing, Vector2 at)
        {
            var ground = thing.mBaseGameObject!.GetBaseWorldPos();
            // The camera moves by the difference in pixels: a thing at (700, 100) that should be
            // at (640, 40) gives (60, 60), and the thing shifts by as much the other way.
            var way = Camera.Main!.WorldToScreen(new(ground.X, ground.Y)) - at;
            CameraController.Instance!.MoveCameraDelta(way.X, way.Y);
            Headless.Step(2);
        }
    }

    [Fact]
    public void Two_people_work_side_by_side_and_who_is_done_first_takes_the_next()
    {
        using var game = new GameFixture().Login();
        game.RiseTo(12);
        var map = GameFixture.Enter();
        // The second person may appear some time after entering, and the test needs both before it
        // hands out work.
        Headless.Until(() => map.CurControlActorList.Count == 2);
        var people = map.CurControlActorList.ConvertAll(id => (ActorGameObject)map.GetActorObjectData(id)!.mBaseGameObject!);
        Assert.NotEqual(people[0].GetLogicPosition(), people[1].GetLogicPosition());
        // The array keeps the three trees as they were found. A lazy query would look again in a
        // map from which they vanish.
        var trees = map.DictSceneObjData.Values.Where(it => it.IsCanMine() && !it.IsInFog()).OrderBy(it => it.logic_pos.DistanceTo(people[0].GetLogicPosition())).Take(3).ToArray();

        foreach (var tree in trees) map.NoticeActorMine(tree);
        // Two trees are under way at once, and the third has to wait for whoever is free first.
        Assert.All(people, it => Assert.True(it.IsMining));
        Headless.Until(() => map.GetGameObjectData(trees[2].id) == null, 100);
        // The third was started last, so once it is gone the other two must be gone as well.
        Assert.All(trees, it => Assert.Null(map.GetGameObjectData(it.id)));
    }

    [Fact]
    public void What_has_grown_on_a_building_is_harvested()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        // This patch is set up through the client's managers only. What is checked is that the
        // work leads to a harvest request and ends with it, not what the harvest brings.
        var patch = new BaseGameObjectData { id = map.GetUniqueID(), type = OBJECT_TYPE.BUILD, resource_id = 20028, logic_pos = map.CurPlayerGameobject!.GetLogicPosition() };
        map.CreateMapGameObject(patch, null);
        CropsDataManager.Instance.UpdateCropsData(new() { ItemId = patch.id, CropId = 30064, LeftCost = 6 });

        map.NoticeActorMine(patch);
        Headless.Until(() => NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "harvest");
        // While the request is on its way the patch is still being worked on, and only afterwards
        // is it let go.
        Assert.True(map.IsTargetMining(patch));
        Headless.Until(() => !map.IsTargetMining(patch));
    }

    [Fact]
    public void A_view_of_the_hollow_is_found_brought_into_focus_and_taken_home()
    {
        const int Hollow = 3, Ferns = 24004, Toadstools = 24064, Photo = 13101;
        using var game = new GameFixture().Login();
        game.RiseTo(12);
        var map = GameFixture.Enter(Hollow);
        // The default cell is (0, 0), so this is the fern building nearest to that corner. The
        // loop then clears a way to it as in the test with the chest.
        var view = Nearest(default, OBJECT_TYPE.BUILD, static it => it.resource_id == Ferns);
        while (view.IsInFog()) Clear(Nearest(view.logic_pos, OBJECT_TYPE.RESOURCE, IsFree));
        map.OnClickSceneObj(view.mBaseGameObject!, true, false);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CameraView));
        Headless.Step(20);

        // LeftCost is the number of turns still needed until the picture is sharp.
        int energy = PlayerDataManager.Instance.GetCurPower(), blurred = view.LeftCost;
        Headless.Tap("btnTakePhoto");
        for (int left = blurred - 1; left >= 0; left--)
        {
            Headless.Tap("btn_turn");
            // Waits for the number and for the end of the request, so that the next turn does not
            // fall into a running one.
            Headless.Until(() => view.LeftCost == left && !NetworkManager.Instance.IsPosting());
        }
        // A turn costs 2 energy, so 3 turns would take 6. The first attempt to take the photo cost
        // nothing.
        Assert.Equal(energy - 2 * blurred, PlayerDataManager.Instance.GetCurPower());
        // Now that nothing is left to turn, the same button takes the picture and closes the view.
        Headless.Tap("btnTakePhoto");
        // what all the energy went into is seen at once, with its title
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CameraView) && GUIManager.IsShow(LayoutType.CameraPhotoView));
        Headless.Step(10);
        Assert.Contains(UtilsFunc.I18n(ItemConfig.GetRow(Photo)!.name), Headless.Draws);
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(Photo));
        // The building at this place has changed its kind, from the ferns to the toadstools, and
        // has not moved.
        Assert.Equal(view.logic_pos, Nearest(default, OBJECT_TYPE.BUILD, static it => it.resource_id == Toadstools).logic_pos);
        Assert.Empty(Headless.Errors);
    }

    /// <summary>A finger looks for a tree at its crown, behind which lies another cell.</summary>
    [Fact]
    public void What_sleeps_says_so_when_its_crown_is_tapped()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        game.LiftFog();
        // Wider than one cell, so that its crown covers ground that is not its own.
        var tree = Nearest(map.CurPlayerGameobject!.GetLogicPosition(), OBJECT_TYPE.RESOURCE, static it => it.IsLocked() && it.GetSize().x > 1);
        var crown = tree.mBaseGameObject!.GetHUDWorldPosition() - new Vector3(0, 0.4f, 0);
        CameraController.Instance!.MoveCameraTo(crown.X, crown.Y);
        Headless.Step(10);
        // Any arrow from before has to go, or the last check could find an old one.
        GuideArrow.Hide(true);
        Headless.Tap(Camera.Main!.WorldToScreen(new(crown.X, crown.Y)));
        Headless.Step();
        // The arrow points at what the tree waits for, not at the tree itself.
        Assert.Same(tree.GetLock()!.mBaseGameObject, GuideArrow.Instance!.GetFollowObj);
    }

    /// <summary>Most of the old harbour stands in the sea, where the fog may still be thick.</summary>
    [Fact]
    public void A_ruin_in_thin_fog_tells_wherever_it_is_tapped_what_comes_first()
    {
        const int Gate = 33013;
        using var game = new GameFixture().Login();
        game.RiseTo(12);
        game.Give(ItemIds.Energy, 99);
        GameFixture.EnterInPeace();
        // These commands change the server's state. Going to map 2 and back afterwards makes the
        // client load it.
        foreach (string line in (string[])["done 40106", "fog 3 8", "fog 3 12", "fog 3 13"]) Assert.True(game.Ask("gm", new() { { "gm", line } }));
        GameFixture.Enter(2);
        var map = GameFixture.EnterInPeace();
        Clear(map.GetGameObjectData(Gate)!);

        var harbour = map.GetGameObjectByResoureId(MerchantShips.Harbour)[0];
        // The starting point must hold, or the loop would prove nothing: thin fog at the harbour's
        // own tile and thick fog on the tile next to it, where part of the harbour stands.
        Assert.Equal((FogGridType.Half, FogGridType.Full), (harbour.GetFogGridType(), FogManager.Instance.GetFogGridType(harbour.logic_pos.FogTile.x + 1, harbour.logic_pos.FogTile.y)));
        foreach (var cell in new Footprint(harbour.logic_pos, harbour.GetSize()).Cells)
        {
            GuideArrow.Hide(true);
            // No object is passed, only the cell, so the harbour has to be found from the ground.
            // Hiding the arrow first makes sure that each cell brings it out by itself.
            map.OnClickScene(null, cell, show_nearby: true, ignore_story: false);
            Assert.True(GuideArrow.Instance is { Node.Active: true }, $"{cell} says nothing");
        }
    }

    /// <summary>
    /// A thing is free when it can be cleared, lies outside the fog and waits neither for another
    /// thing nor for a task.
    /// </summary>
    private static bool IsFree(BaseGameObjectData thing) => thing.IsCanMine() && !thing.IsInFog() && !thing.IsLocked() && thing.LockingTask() == 0;

    /// <summary>
    /// Distance is measured between the cells' positions. If nothing fits, the result is null in
    /// spite of the declared type, and the caller fails on its first use.
    /// </summary>
    private static BaseGameObjectData Nearest(Cell place, OBJECT_TYPE type, Func<BaseGameObjectData, bool> fits) =>
        MapManager.Instance.DictSceneObjData.Values.Where(it => it.type == type && fits(it)).MinBy(it => it.logic_pos.DistanceTo(place))!;

    /// <summary>The first tap chooses it, the second sends the player there.</summary>
    private static void Clear(BaseGameObjectData target)
    {
        var map = MapManager.Instance;
        // The target needs a visible object and must be free, or the wait below runs into its
        // limit and the test fails there.
        for (int i = 0; i < 2; i++) map.OnClickSceneObj(target.mBaseGameObject!, true, false);
        Headless.Until(() => map.GetGameObjectData(target.id) == null, 100);
    }
}
