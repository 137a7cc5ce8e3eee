/*
 * Taps buildings in a running client and checks what the player gets to see: tips, bubbles, the
 * guide arrow, and a present that is given once. Each test logs in to a fresh fixture and most
 * enter the map, find a building by its table row and tap it through the map manager. Tips and HUD
 * parts are then looked up in the whole node tree, so whatever still hangs there from an earlier
 * step counts too.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What buildings do when they are tapped, against the real server.</summary>
public sealed class BuildingTapTests
{
    private const int Hut = 20001, Hamper = 21009, Board = 20098, DaisyBed = 20202, Wheat = 10030, Carrot = 10031, Tomato = 10032;

    [Fact]
    public void A_present_waits_for_its_level_and_is_given_once()
    {
        using var game = new GameFixture().Login();
        var hamper = Find(GameFixture.Enter(), Hamper);
        Tap(hamper);
        Assert.Equal([UtilsFunc.I18n("tips.levellimited", 3)], Tips());

        game.RiseTo(3);
        int gems = PlayerDataManager.Instance.Player!.GemNum;
        // Three taps come faster than an answer has to. The gems may still rise by 2 just once.
        for (int i = 0; i < 3; i++) Tap(hamper);
        Headless.Until(() => hamper.BoxClaimed() && !NetworkManager.Instance.IsPosting());
        Assert.Equal(gems + 2, PlayerDataManager.Instance.Player!.GemNum);

        // After a restart the client knows nothing by itself, so the claimed state has to come
        // back from the server. The tap now tells what the hamper is, and a claim sent past the
        // client is refused.
        game.Restart();
        game.Login();
        hamper = Find(GameFixture.Enter(), Hamper);
        Tap(hamper);
        Assert.Equal([UtilsFunc.I18n("building.tips.hamper")], Tips());
        Assert.False(game.Ask("claim_box_building", new() { { "map_id", MapIds.Home }, { "item_id", hamper.GetID() } }));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void What_does_nothing_of_its_own_says_what_it_is_also_to_a_story_that_waits_for_its_tap()
    {
        using var game = new GameFixture().Login();
        var daisies = Find(GameFixture.Enter(), DaisyBed);
        StoryDataManager.Instance.Await(new(TapTarget.Field, daisies.GetID()));
        Tap(daisies);
        Assert.Equal([UtilsFunc.I18n(daisies.build_config.desc)], Tips());
        // The tap was the one the story awaited, so it shows the description and also ends the
        // waiting.
        Assert.Equal(AwaitedTap.Nothing, StoryDataManager.Instance.Awaited);
    }

    [Fact]
    public void What_lies_ready_hangs_over_a_building_and_leaves_from_the_front()
    {
        using var game = new GameFixture().Login();
        var board = Find(GameFixture.Enter(), Board);
        board.UpdateCurrentOutputHuds([Wheat, Carrot, Tomato]);
        Headless.Until(static () => Icons().Count() == 3);
        // The effect belongs to the front item alone. When the wheat leaves below, the carrot
        // moves up and takes it over.
        Assert.Equal([(Wheat, true), (Carrot, false), (Tomato, false)], Icons());
        board.UpdateCurrentOutputHuds([Carrot, Tomato]);
        Assert.Equal([(Carrot, true), (Tomato, false)], Icons());

        // a map that is left collects nothing
        MapManager.Instance.ClearMap();
        Assert.Empty(Icons());
        // One claim sound in total: it belongs to the wheat that was taken. The two items removed
        // with the map must make none.
        Assert.Single(Headless.Sounds, it => it == SoundManager.audio_assets_config.claim_item);

        // Sorting by item id keeps the comparison free of the order in which the nodes hang in the
        // tree.
        static IEnumerable<(int, bool)> Icons() => All<BuildingItemHud>().Where(static it => it.item_id != 0).Select(static it => (it.item_id, it.ef_go.Active)).OrderBy(static it => it.item_id);
    }

    [Fact]
    public void What_sleeps_behind_a_gate_leads_there_and_the_tip_leaves_the_arrow_free()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        var asleep = map.DictSceneObjData.Values.First(static it => it.IsLocked());
        var gate = asleep.GetLock()!;
        // Both tiles are cleared of fog, so that the gate itself can be pointed at and fog plays
        // no part in the answer.
        foreach (var tile in new[] { asleep.logic_pos.FogTile, gate.logic_pos.FogTile }) FogManager.Instance.SetFog(tile.x, tile.y, false, true, false);
        map.OnClickScene(null, asleep.logic_pos, show_nearby: true, ignore_story: false);
        Headless.Step();
        Assert.Same(gate.mBaseGameObject, GuideArrow.Instance!.GetFollowObj);
        var tip = Assert.Single(All<hud_tips_info>());
        TaskView.TaskChainUnlock(gate.LockingTask(), out string before, out _);
        Assert.Equal(before, tip.lblTips.Text);
        // The top of the tip's board has to lie lower than the gate's own point on the screen,
        // where the arrow needs its room.
        Assert.True(tip.Node.LocalPosition.Y + tip.board.Node.LocalPosition.Y < gate.mBaseGameObject!.GetUIPosition(false, is_base: true, 0).Y);
    }

    [Fact]
    public void Who_would_find_a_gate_under_fog_is_shown_what_lifts_that_first()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter();
        var asleep = map.DictSceneObjData.Values.First(static it => it.GetLock()?.IsInFog() == true);
        var tile = asleep.logic_pos.FogTile;
        // Here the sleeper's tile alone is cleared and its gate stays in the fog. The arrow must
        // follow something else that can already be seen, and the tip names that.
        FogManager.Instance.SetFog(tile.x, tile.y, false, true, false);
        map.OnClickScene(null, asleep.logic_pos, show_nearby: true, ignore_story: false);
        Headless.Step();
        var first = GuideArrow.Instance!.GetFollowObj!.Data;
        Assert.False(first.IsInFog());
        Assert.Equal([UtilsFunc.I18n("ui.lock.first", UtilsFunc.I18n(MapResourceConfig.GetRow(first.resource_id)!.name))], Tips());
    }

    [Fact]
    public void A_tip_gives_way_to_what_is_new()
    {
        using var game = new GameFixture().Login();
        // The three tips share the key "gifts". A repeated text adds no second tip, and a new text
        // takes the place of the old one.
        foreach (string text in (string[])["9 gifts left", "9 gifts left", "8 gifts left"]) GUIManager.Instance.HUDController.AddStaticTips(text, "gifts", false);
        Assert.Equal(["8 gifts left"], Tips());
    }

    [Theory]
    [InlineData(MenuPlace.Left, -0.8f)]
    [InlineData(MenuPlace.Right, 0.8f)]
    public void What_a_bubble_at_the_edge_says_is_not_behind_a_button(MenuPlace side, float aside)
    {
        using var game = new GameFixture().Login();
        var hut = Find(GameFixture.Enter(), Hut);
        Tap(hut);
        Headless.Step(30);
        var bubble = Assert.Single(All<hud_worker_info>()).Node;
        var column = Assert.Single(All<MenuButtons>()).places[(int)side];
        var buttons = All<MenuButton>().Where(it => it.Node.Parent == column && it.Node.ActiveInTree).Select(static it => Onlooker.AreaOf(it.Node)).ToList();
        Assert.NotEmpty(buttons);
        var view = Camera.Main!;
        var ground = hut.GetBaseWorldPos();
        foreach (var button in buttons)
        {
            // Turns the button's height on the screen into a range from -1 at the bottom to 1 at
            // the top; a centre at three quarters gives 0.5.
            float up = button.Centre.Y / Host.ScreenSize.Y * 2 - 1;
            // Moves the camera and not the hut. The hut then appears at the button's height, and
            // at 0.8 of half the screen's width to the chosen side, which is where its bubble
            // would run into the column.
            view.Node.Position = new(ground.X - aside * view.Aspect * view.Size, ground.Y - up * view.Size, 0);
            // The camera was set directly, so the move has to be announced before the bubble's
            // place is measured.
            EventManager.Instance.PostEvent(EventConfig.EVENT_CAMERA_MOVE);
            Assert.DoesNotContain(buttons, it => it.Overlaps(Onlooker.AreaOf(bubble)));
        }
    }

    private static BuildGameObject Find(MapManager map, int row) => (BuildGameObject)map.DictSceneObjData.Values.First(it => it.resource_id == row).mBaseGameObject!;

    private static void Tap(BuildGameObject building)
    {
        MapManager.Instance.OnClickSceneObj(building, true, false);
        Headless.Step();
    }

    private static IEnumerable<string> Tips() => All<hud_tips_info>().Select(static it => it.lblTips.Text);

    private static List<T> All<T>() where T : Component
    {
        List<T> found = [];
        // Fills the list from the root of the node tree, so it finds components of any view or map
        // object.
        Node.Root.InChildren(found);
        return found;
    }
}
