/*
 * Plays production in workshops from the ingredients to the finished goods, with the real server
 * behind a line that can lose messages. A test builds a workshop, starts a batch by dragging in
 * the open window or through ComposeDataManager, lets Settle wait for the answers, and moves the
 * clock on with Advance until the goods are ready. The bag is charged before the server answers,
 * so counts read before Settle show the client's own reckoning and later ones what the server made
 * of it. Other tests follow what changes the time a batch takes and where a player in need of
 * goods is led.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Goods become other goods, dragged by a finger and made by the real server.</summary>
public sealed class WorkshopTests : IDisposable
{
    private const int Windmill = 20003, Bakery = 20004, Sawbench = 20007, Kiln = 20015, FeedBarn = 20019, Laboratory = 29009, Academy = 29010, Field = 20018;
    private const int Wheat = 10030, Carrot = 10031, Fiber = 10080, Wood = 10081, Clay = 10083, Salt = 10097, Flour = 10100, SunflowerOil = 10101, Bread = 10105, Plank = 10112, Rope = 10113, Brick = 10115, Trough = 20021, DewVial = 10577, SparkPowder = 10579, Blueprint = 10544, Gear = 10545;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public WorkshopTests()
    {
        // The line is put in before the login, so that the requests of the tests run over it.
        line = game.OverFaultyLine();
        game.Login().RiseTo(13);
        game.Give(ItemIds.Gold, 10000);
        GameFixture.Enter();
        // Rising to 13 can bring up the level-up window, which would lie over what the tests tap.
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        Headless.Step(60);
    }

    private static BagDataManager Bag => BagDataManager.Instance;
    /// <summary>
    /// Null while no workshop window is open; the tests wait on this to see it open or close.
    /// </summary>
    private static ItemComposeView? Window => GUIManager.Live<ItemComposeView>();

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Wheat_becomes_flour_and_flour_becomes_bread()
    {
        game.Give(Wheat, 7);
        var mill = Build(Windmill);
        mill.mBaseGameObject!.OnClick();
        Headless.Until(() => Window != null);
        Headless.Step(60);
        DropIngredients();
        // A batch costs 3 wheat, so 7 becomes 4 and then 1. The third drop cannot be paid and
        // leaves two batches in the queue.
        Assert.Equal(4, Bag.GetItemCountById(Wheat));
        DropIngredients();
        DropIngredients();      // one grain short
        Assert.Equal((1, 2), (Bag.GetItemCountById(Wheat), ComposeDataManager.Instance.GetOccupied(mill.id)));
        Assert.True(((BuildGameObject)mill.mBaseGameObject).IsWorking());

        // the open window collects what is ready
        game.Advance(181);
        // A batch takes 180 seconds and the second starts after the first, so 181 seconds give one
        // flour. Another 180 make 361, enough for both.
        Headless.Until(() => Bag.GetItemCountById(Flour) == 1);
        Window!.Hide();
        Headless.Until(() => Window == null);

        game.Advance(180);
        // With the window closed, a click on a mill that has something ready collects it and opens
        // nothing.
        mill.mBaseGameObject.OnClick();
        Headless.Until(() => Bag.GetItemCountById(Flour) == 2);
        Assert.Null(Window);

        Make(Build(Bakery), Bread);
        Assert.Equal((0, 1), (Bag.GetItemCountById(Flour), Bag.GetItemCountById(Bread)));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_double_tap_buys_one_place_in_the_queue()
    {
        var mill = Build(Windmill);
        mill.mBaseGameObject!.OnClick();
        Headless.Until(() => Window != null);
        Headless.Step(60);
        int gems = PlayerDataManager.Instance.GetGemNum(), places = mill.queue_num;
        // The second tap comes before the first has been answered and must not buy another place.
        Headless.Tap("btn_add_queue_num");
        Headless.Tap("btn_add_queue_num");
        Settle();
        Headless.Tap("btn_add_queue_num");      // now at another price
        Settle();
        // Three taps have bought one place for 5 gems. The third came too soon after the purchase
        // to count; after 30 more steps a tap buys again, for 10, which makes 15 in all.
        Assert.Equal((places + 1, gems - 5), (mill.queue_num, PlayerDataManager.Instance.GetGemNum()));
        Headless.Step(30);
        Headless.Tap("btn_add_queue_num");
        Settle();
        Assert.Equal((places + 2, gems - 15), (mill.queue_num, PlayerDataManager.Instance.GetGemNum()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_window_shows_what_to_drag_unless_a_story_does(bool story)
    {
        Build(Windmill).mBaseGameObject!.OnClick();
        Headless.Until(() => Window != null);
        StoryDataManager.Instance.is_story_playing = story;
        Window!.recipe.ShowGuide(0, true);
        Assert.Equal(!story, Window.recipe.parts[0].spr_guide_arrow.Active);
        // The story manager is shared, so the flag has to be put back for the tests that follow.
        StoryDataManager.Instance.is_story_playing = false;
    }

    /// <summary>
    /// After workshop and product come pairs of ingredient and count: Clay, 3, Wood, 1 is split by
    /// Chunk(2) into 3 clay and 1 wood. Exactly that much is given, so nothing of it may be left
    /// afterwards.
    /// </summary>
    [Theory]
    [InlineData(Sawbench, Plank, Wood, 3)]
    [InlineData(Sawbench, Rope, Fiber, 4)]
    [InlineData(Kiln, Brick, Clay, 3, Wood, 1)]
    [InlineData(FeedBarn, Trough, Wheat, 6, Carrot, 2)]
    // Dairy: milk, butter; Jam Kitchen: relish; Loom House: cotton, thread, cloth; Smithy: copper ingots, nails
    [InlineData(20005, 10119, 10062, 2)]
    [InlineData(20016, 10122, 10032, 4, 10097, 1)]
    [InlineData(20006, 10126, 10035, 3)]
    [InlineData(20006, 10127, 10126, 3)]
    [InlineData(20008, 10132, 10143, 1)]
    public void Each_workshop_makes_its_goods(int workshop, int product, params int[] ingredients)
    {
        foreach (int[] one in ingredients.Chunk(2)) game.Give(one[0], one[1]);
        Make(Build(workshop), product);
        Assert.Equal(1, Bag.GetItemCountById(product));
        Assert.All(ingredients.Chunk(2), one => Assert.Equal(0, Bag.GetItemCountById(one[0])));
    }

    [Fact]
    public void What_the_server_refuses_or_never_hears_costs_nothing_and_what_it_hears_twice_is_done_once()
    {
        var (mill, queue) = (Build(Windmill), ComposeDataManager.Instance);
        game.Give(Wheat, 4);
        // The first try reaches the server but its answer is lost, the second never arrives, and a
        // later one gets through. The batch must still be made and paid for once.
        line.Faults.Enqueue(Fault.AnswerLost);
        line.Faults.Enqueue(Fault.Lost);
        // The wheat leaves the bag while the arguments are worked out, before the request is sent;
        // that is why the next check, made without Settle, already sees 1 of 4.
        queue.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -3)]);
        Assert.Equal((1, 1), (Bag.GetItemCountById(Wheat), queue.GetOccupied(mill.id)));
        Settle();
        Assert.Equal((1, 1, 1), (Bag.GetItemCountById(Wheat), queue.GetOccupied(mill.id), queue.GetComposeListByBuilding(mill.id).Count));

        queue.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -1)]);      // too little
        queue.RequestAdsSpeedProduction(mill.id, 1);                                // nobody has offered that
        queue.RequestGetProduction(mill.id);                                        // not ready
        // Still the client's own view: the last grain is spent, though the server will refuse it.
        Assert.Equal((0, 1), (Bag.GetItemCountById(Wheat), queue.GetOccupied(mill.id)));
        Settle();
        // After the refusals the grain is back, the first batch is still in the queue and no flour
        // has come.
        Assert.Equal((1, 1, 0), (Bag.GetItemCountById(Wheat), queue.GetOccupied(mill.id), Bag.GetItemCountById(Flour)));

        // The two requests go out without a wait between them, so the batch has to be finished
        // before the collecting is handled.
        queue.RequestSpeedProduction(mill.id);
        queue.RequestGetProduction(mill.id);
        Settle();
        Assert.Equal((0, 1), (queue.GetOccupied(mill.id), Bag.GetItemCountById(Flour)));
    }

    [Fact]
    public void What_is_ready_hides_with_the_main_menu_and_nobody_collects_it_while_moving_a_building()
    {
        var (mill, barn) = (Build(Windmill), Build(FeedBarn));
        game.Give(Wheat, 3);
        ComposeDataManager.Instance.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -3)]);
        Settle();
        game.Advance(ItemComposeConfig.GetRow(Flour)!.cost_time);
        Headless.Until(static () => Icon != null);
        // The spot is kept because the icon is about to vanish, and the tap below must land where
        // it was.
        var place = (Vector2)GUIManager.Instance.CameraUI!.WorldToScreen(new(Icon!.Position.X, Icon.Position.Y));

        MapCameraController.instance!.EditorBuilding(barn);
        Headless.Step(2);
        // While a building is being moved the icon is hidden, and a tap on its place collects
        // nothing: the flour count is still 0 further down.
        Assert.Null(Icon);
        Headless.Tap(place);
        Settle();
        MapCameraController.instance.CancelBuilding();
        csConsoleLayout.Instance.HideConsole();
        Headless.Until(static () => Icon != null);
        Headless.Step(30);
        Assert.Equal(0, Bag.GetItemCountById(Flour));
        // the second half of a double tap opens nothing, neither on the icon, which may still hang there when the answer comes
        GUIManager.Instance.SetUpdateBuildingItemHud(false);
        Headless.Tap(place);
        // This second touch goes down before the flour arrives and is lifted after it, so its
        // release meets a mill with nothing left to collect. It must not open the window.
        Headless.Touch(place);
        Headless.Until(static () => Bag.GetItemCountById(Flour) == 1);
        Headless.Release();
        Headless.Step(30);
        Assert.Null(Window);
        GUIManager.Instance.SetUpdateBuildingItemHud(true);

        // nor on the mill
        game.Give(Wheat, 3);
        ComposeDataManager.Instance.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -3)]);
        Settle();
        game.Advance(ItemComposeConfig.GetRow(Flour)!.cost_time);
        place = GameFixture.LookAt(mill);
        // The first tap collects the second flour. The one right after it finds nothing ready and
        // must neither collect again nor open the window.
        for (int i = 0; i < 2; i++)
        {
            Headless.Tap(place);
            Settle();
            Assert.Equal(2, Bag.GetItemCountById(Flour));
        }
        Headless.Step(30);
        Assert.Null(Window);
        // Once 30 steps have passed, a tap counts as a new one and opens the window.
        Headless.Tap(place);
        Headless.Until(static () => Window != null);
    }

    [Fact]
    public void What_an_advert_would_bring_hangs_over_the_workshop_until_something_is_ready_there()
    {
        var (mill, queue) = (Build(Windmill), ComposeDataManager.Instance);
        game.Give(Wheat, 6);
        for (int i = 0; i < 2; i++) queue.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -3)]);
        // A developer's command makes the server offer the advert for this mill, so the test need
        // not wait for one to turn up.
        Assert.True(game.Ask("gm", new() { { "gm", $"advert ComposeSpeed {mill.id}" } }));
        Headless.Until(static () => Node.FindActive(nameof(hud_compose_ads)) != null);

        // Taking up the offer makes the first of the two batches ready. The sign for the advert
        // goes, the offer is used up, and a click then collects one flour while the second batch
        // stays in the queue.
        queue.RequestAdsSpeedProduction(mill.id, AdsDataManager.Instance.GetAdsByType(Player.AdsUIType.ComposeSpeed)!.id);
        Settle();
        Headless.Step(30);
        Assert.Null(Node.FindActive(nameof(hud_compose_ads)));
        Assert.Null(AdsDataManager.Instance.GetAdsByType(Player.AdsUIType.ComposeSpeed));
        mill.mBaseGameObject!.OnClick();
        Settle();
        Assert.Equal((1, 1), (Bag.GetItemCountById(Flour), queue.GetOccupied(mill.id)));
    }

    [Fact]
    public void A_mixture_dragged_to_a_free_place_makes_the_mill_faster_for_a_while()
    {
        // Brings the count to exactly 1 whatever the bag held: with 3 in it, this gives -2.
        game.Give(SparkPowder, 1 - Bag.GetItemCountById(SparkPowder));
        game.Give(DewVial, 1 - Bag.GetItemCountById(DewVial));
        game.Give(Wheat, 3);
        Build(Laboratory).mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LaboratoryView));
        Headless.Step(30);
        var view = GUIManager.Live<LaboratoryView>()!;
        var mixture = view.lv_buffs.GetItemByIndex(1)!.Get<LaboratoryBuffItem>()!.drag_drop_item.Node;
        // The mixture is dropped on the place at index 2, yet it shows up at index 0 below, the
        // first free one.
        Carry(mixture, view.cur_active_buffs[2].Node);

        // one powder is missing and is bought with gems
        foreach (string button in (string[])["btn_ok", "btn_deliver"])
        {
            Headless.Step(40);
            Headless.Tap(button);
        }
        Settle();
        Assert.Equal((0, 0, 1), (Bag.GetItemCountById(SparkPowder), Bag.GetItemCountById(DewVial), LaboratoryDataManager.Instance.GetCurActiveBuffs().Count));
        Assert.True(view.cur_active_buffs[0].obj_activie_info.Active);

        var mill = Build(Windmill);
        // The empty list means that no wheat is taken from the bag beforehand; the server finds
        // the 3 given above.
        ComposeDataManager.Instance.RequestCompose(mill.id, Flour, []);
        Settle();
        // The mixture cuts a flour batch from 180 seconds to 120. It has run out when 3600 seconds
        // have passed.
        Assert.Equal(120, ComposeDataManager.Instance.GetComposeListByBuilding(mill.id)[0].EndTime - game.Server.Clock.Now);
        game.Advance(3600);
        Assert.False(view.cur_active_buffs[0].obj_activie_info.Active);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_academy_makes_the_mill_faster_for_good_and_leads_back_to_it()
    {
        game.RiseTo(14);
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        game.Give(Blueprint, 2 - Bag.GetItemCountById(Blueprint));
        game.Give(Gear, 1 - Bag.GetItemCountById(Gear));
        game.Give(Wheat, 3);
        var mill = Build(Windmill);
        // Without an academy this opens nothing, which the next line relies on.
        AcademyUpgradeView.Show(Windmill, null);
        Assert.False(GUIManager.IsShow(LayoutType.AcademyUpgradeView));
        // the fields make room for it
        foreach (var field in MapManager.Instance.GetGameObjectByResoureId(Field).ToList())
            Assert.True(game.Ask("pack_up", new() { { "map_id", 1 }, { "item_id", field.id } }));
        Build(Academy).mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.AcademyOverviewView));
        Assert.Equal(Windmill, AcademyDataManager.Instance.GetBuildingID(0));
        GUIManager.Instance.HideLayout(LayoutType.AcademyOverviewView);

        mill.mBaseGameObject!.OnClick();
        Headless.Until(() => Window != null);
        Headless.Step(60);
        Headless.Tap("btn_Up_lv");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.AcademyUpgradeView));
        var view = GUIManager.Live<AcademyUpgradeView>()!;
        view.ShowSeletedUpgrade(view.upgradeKinds[0]);
        // one gear is missing and is bought with gems
        foreach (string button in (string[])["btn_upgrade", "btn_deliver"])
        {
            Headless.Step(40);
            Headless.Tap(button);
        }
        // When the upgrade is done, the player is led back to the window of the mill they came
        // from.
        Headless.Until(() => Window != null);
        Assert.Equal((0, 0), (Bag.GetItemCountById(Blueprint), Bag.GetItemCountById(Gear)));

        ComposeDataManager.Instance.RequestCompose(mill.id, Flour, []);
        Settle();
        // Five percent less than 180 seconds is 171.
        Assert.Equal(171, ComposeDataManager.Instance.GetComposeListByBuilding(mill.id)[0].EndTime - game.Server.Clock.Now);
        game.Restart();
        game.Login();
        // Asked again after a restart and a new login, so the upgrade has to have been kept beyond
        // the running game.
        Assert.Equal("-5%", AcademyDataManager.Instance.GetBuildingUpgradeValue(Windmill, (int)AcademyUpgrade.ProductTime, is_next_level: false, is_sign: true));
        Assert.Equal(2, AcademyDataManager.Instance.getBuildingLv(Windmill));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void What_one_building_has_learned_hides_nothing_of_the_next_one()
    {
        // The levels are handed to the client as if the server had sent them; no academy is built
        // for this test.
        AcademyDataManager.Instance.RpAcademyInfos(new() { Academies = { new() { ResourceId = Windmill, LevelProductTime = 2, LevelQueue = 2 } } });
        AcademyUpgradeView? view = null;
        GUIManager.Instance.ShowLayout<AcademyUpgradeView>(opened => (view = opened).SetData(Windmill, null));
        Headless.Until(() => view != null);
        view!.ShowSeletedUpgrade(view.upgradeKinds[1]);
        Assert.False(view.resouce.Node.ActiveInTree);
        // The same open window gets another building. What it hid for the mill has to be shown
        // again for the bakery, which has learned nothing.
        view.SetData(Bakery, null);
        Assert.True(view.resouce.Node.ActiveInTree);
    }

    [Fact]
    public void Answers_for_the_map_that_was_left_tell_nothing_of_the_next()
    {
        var (mill, queue) = (Build(Windmill), ComposeDataManager.Instance);
        game.Give(Wheat, 3);
        queue.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -3)]);
        // The map is left without Settle, so the answer about the mill can come in when the second
        // map is already there.
        GameFixture.Enter(2);
        Settle();
        // Nothing of the first map may show up in the queues of the second. Back home the batch is
        // there again, as the server had accepted it.
        Assert.Equal((0, 0), (queue.GetOccupied(mill.id), queue.GetAllComposeList().Count));
        GameFixture.Enter();
        Settle();
        Assert.Equal(1, queue.GetOccupied(mill.id));
    }

    [Fact]
    public void Who_needs_goods_is_led_to_the_shop_and_later_to_the_workshop_that_opens_at_them()
    {
        // As long as the barn is not built, the way leads to the market that sells it. The three
        // goods below are treated alike, since their workshops are missing too.
        Assert.True(TaskDataManager.Instance.GotoBuilding(FeedBarn, compose_id: Trough + 1));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MarketView));
        GUIManager.Instance.HideLayout(LayoutType.MarketView);
        foreach (int item in new[] { Salt, Bread, Rope })
        {
            MapManager.Instance.ItemTipsGoto(item);
            Headless.Until(static () => GUIManager.IsShow(LayoutType.MarketView));
            GUIManager.Instance.HideLayout(LayoutType.MarketView);
        }

        var barn = Build(FeedBarn);
        Assert.True(TaskDataManager.Instance.GotoBuilding(FeedBarn, compose_id: Trough + 1));
        barn.mBaseGameObject!.OnClick();
        Headless.Until(static () => Window != null);
        // The window opens at the goods that were asked for before the click, not at its first
        // recipe.
        Assert.Equal(Trough + 1, Window!.recipe.cur_select_item);
    }

    [Theory]
    [InlineData(SunflowerOil, true)]
    [InlineData(Flour, false)]      // it lies there
    public void Where_an_arrow_has_led_for_other_goods_a_tap_also_opens_the_workshop(int wanted, bool opens)
    {
        var mill = Build(Windmill);
        game.Give(Wheat, 3);
        ComposeDataManager.Instance.RequestCompose(mill.id, Flour, [Bag.UpdateBagCache(Wheat, -3)]);
        Settle();
        game.Advance(181);
        MapManager.Instance.ItemTipsGoto(wanted);
        // The tap has to wait until the arrow points at the mill, because the arrow is what makes
        // the tap open the window.
        Headless.Until(() => GuideArrow.Instance!.GetFollowObj == mill.mBaseGameObject);
        GameFixture.Tap(mill);
        Headless.Until(() => Bag.GetItemCountById(Flour) == 1);
        Headless.Step(30);
        // With oil wanted, the tap collects the flour and opens the window at the oil. With flour
        // wanted, it only collects, so Window is null and so is the number compared.
        Assert.Equal(opens ? wanted : null, Window?.recipe.cur_select_item);
    }

    [Fact]
    public void Who_needs_what_the_fog_hides_is_led_to_what_has_to_go_first()
    {
        const int Resin = 10088;
        var map = MapManager.Instance;
        // Makes sure of the ground for this test: whatever yields the resin still lies in the fog,
        // or the arrow could point straight at it.
        Assert.All(map.DictSceneObjData.Values.Where(static it => it.Yields(Resin)), static it => Assert.True(it.IsInFog()));
        map.ItemTipsGoto(Resin);
        Headless.Until(static () => GuideArrow.Instance!.GetFollowObj is { } first && !first.Data.IsInFog());
    }

    /// <summary>Who has been to the next beach knows that stones lie about there.</summary>
    [Fact]
    public void Who_needs_what_lies_deep_in_the_fog_is_led_to_the_island_that_has_some_too()
    {
        // The second map has to be visited first, so that the game knows it as a place to send the
        // player to.
        GameFixture.Enter(2);
        var map = GameFixture.Enter();
        // Deep means that more than 3 keepers stand before the fog tile of the object.
        var deep = map.DictSceneObjData.Values.Where(static it => it.IsInFog() && FogManager.Instance.KeepersOf(it.logic_pos.FogTile) > 3).ToHashSet();
        // The item is searched for instead of fixed: it must have sources at home, all of them
        // deep in the fog, and its group must also be found on map 2. If the map data no longer
        // hold such an item, First throws here.
        int item = MapResourceConfig.config.Values.SelectMany(static it => it.output_id).Distinct().First(wanted =>
            map.DictSceneObjData.Values.Where(it => it.Yields(wanted)).ToList() is { Count: > 0 } sources && sources.TrueForAll(deep.Contains)
            && MapChapterDataManager.Instance.FindOtherIsland(MapResourceConfig.GetRow(TaskDataManager.Instance.GetMapResourceIDsByOutput(wanted)![0])!.group) == 2);
        map.ItemTipsGoto(item);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChapterView));
        // what belongs to no group is not all of a kind
        Assert.Equal(0, MapChapterDataManager.Instance.FindOtherIsland(0));
    }

    /// <summary>All ingredients, from their slots onto the workshop.</summary>
    private static void DropIngredients()
    {
        Carry(Window!.recipe.dragDropItems[0].Node, Window.drag_root);
        Settle();
    }

    private static void Carry(Node what, Node to)
    {
        var camera = GUIManager.Instance.CameraUI!;
        // Both nodes are turned from their place in the interface into points on the screen, as
        // the finger works with those.
        Vector2 from = camera.WorldToScreen(new(what.Position.X, what.Position.Y)), goal = camera.WorldToScreen(new(to.Position.X, to.Position.Y));
        Headless.Touch(from);
        // The finger goes in five steps of a fifth of the way, and the last, at 5 / 5, lies
        // exactly on the goal before it is lifted.
        for (int i = 1; i <= 5; i++) Headless.MoveTo(Vector2.Lerp(from, goal, i / 5f));
        Headless.Release();
    }

    /// <summary>
    /// Null also when the sign exists but its root is switched off, so hidden and missing look the
    /// same to the tests.
    /// </summary>
    private static Node? Icon => Node.Root.InChildren<BuildingItemHud>() is { root.Active: true } shown ? shown.tex_icon.Node : null;

    private static void Settle()
    {
        // The two steps let a request that was just made get under way; otherwise the wait could
        // end before it had been sent.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
    }

    private void Make(BaseGameObjectData workshop, int product)
    {
        var recipe = ItemComposeConfig.GetRow(product)!;
        // Pairs each ingredient with its count and takes it from the bag at once, so 3 wheat
        // becomes a change of -3. The caller must have given enough beforehand.
        ComposeDataManager.Instance.RequestCompose(workshop.id, product, [.. recipe.cost_id.Zip(recipe.cost_num, (id, count) => Bag.UpdateBagCache(id, -count))]);
        Settle();
        game.Advance(recipe.cost_time);
        // The batch is ready by now, so this click collects it.
        workshop.mBaseGameObject!.OnClick();
        Settle();
    }

    private BaseGameObjectData Build(int building) => game.Build(building);
}
