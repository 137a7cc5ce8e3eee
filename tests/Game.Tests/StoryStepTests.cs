/*
 * Writes small stories as XML into a zip bundle in the writable folder, starts them and plays the
 * part of the player. Play builds and triggers a story, Step tells which of its steps is running,
 * counted from 0, and Reach waits for a given one. Between these the tests tap, drag or let frames
 * pass, and then look at the camera, the light, the windows and the objects of the map. Each test
 * gets its own login and map, so no story meets the traces of another.
 */
using System.IO.Compression;
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Made-up stories on the home island, played by a player who knows all the real ones.</summary>
public sealed class StoryStepTests : IDisposable
{
    private const int Known = 70001, Sapling = 30010, Field = 20018;

    private readonly GameFixture game = new GameFixture().Login();
    /// <summary>
    /// Field initialisers run from top to bottom, so the login above is done before the map is
    /// entered.
    /// </summary>
    private readonly MapManager map = GameFixture.EnterInPeace();

    private static StoryDataManager Story => StoryDataManager.Instance;
    private static UIFingerAnim? Hand => GUIManager.Instance.HUDController.FrontPanel.InChildren<UIFingerAnim>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_player_clears_a_tree_sows_all_fields_and_opens_the_storehouse()
    {
        // Six steps, 0 to 5. The first two want the same tree, once to go there and once to clear
        // it, which is why it is tapped twice.
        Play($"""
            <GotoMapResourceTrigger resource_id="{Sapling}"/>
            <MineMapResourceTrigger resource_id="{Sapling}"/>
            <GotoCropsTrigger is_plant="true"/>
            <CropsTrigger is_plant="true"/>
            <UIButtonTrigger button_name="btn_bag" use_spot_light="true"/>
            <CloseUITrigger layout_type="BagView"/>
            """);
        var fields = map.GetBuildingBaseGameDataByResourceId(Field);
        var tree = map.GetObjectDataByResourceID(Sapling, false, out _)!;
        // A tap on something other than the awaited target must not move the story on.
        Tap(fields[0]);
        Assert.Equal(0, Step);
        Tap(tree);
        Reach(1);
        Tap(tree);
        Reach(2);

        Headless.Step(60);
        // The story picks the field itself, so the target is taken from Awaited and not from the
        // list.
        Tap(map.GetGameObjectData(Story.Awaited.Id)!);
        Reach(3);
        Headless.Step(60);
        // The seed is held down and drawn over the fields in one stroke. Letting go earlier would
        // leave some of them unsown.
        Headless.Touch(Headless.PointOf("item1"));
        foreach (var field in fields) Headless.MoveTo(On(field));
        Headless.Release();
        Assert.All(fields, it => Assert.False(CropsDataManager.Instance.CanCropsPlant(it.id)));

        Reach(4);
        Headless.Step(90);
        // The shop is not the button the story waits for, so this tap must do nothing. The check
        // at the end that no MarketView is open covers it.
        Headless.Tap("btn_shop");
        Headless.Tap("btn_bag");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BagView));
        // The test never closes the bag: the last step does so itself, and the story ends with it.
        Headless.Until(() => !Story.is_story_playing);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.BagView) && !GUIManager.IsShow(LayoutType.MarketView));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>In our own stories the menu waits until the player has something to do.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_menu_comes_back_after_a_talk_unless_the_scene_goes_on(bool isScene)
    {
        // The slow camera move keeps the story in step 1 while the menu is looked at. In a scene
        // the menu must stay away, otherwise it is back by then.
        Play("""<NPCTalkTrigger talk_text="story.70001.1"/><CameraMoveTrigger end_pos="24,24" speed="1"/>""", isScene);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.NPCTalkView));
        Headless.Step(120);
        Headless.Tap(new Vector2(640, 360));
        Reach(1);
        Headless.Step(60);
        Assert.Equal(!isScene, MainMenuView.IsOpen);
    }

    [Fact]
    public void The_hand_points_at_nothing_while_the_right_tree_is_cleared()
    {
        Play($"""<GatherTrigger resource_id="{Sapling}" item_id="10081" count="20"/>""");
        var tree = map.GetObjectDataByResourceID(Sapling, false, out _)!;
        Headless.Until(static () => Story.Awaited.Is(TapTarget.Kind, Sapling));
        Tap(tree);
        Headless.Until(static () => Hand != null);
        Tap(tree);
        Headless.Step(20);
        // The tree still stands, so the work is going on, and the missing hand cannot be explained
        // by a missing target.
        Assert.NotNull(map.GetGameObjectData(tree.id));
        Assert.Null(Hand);
    }

    [Theory]
    [InlineData("""<ClickMapResourceTrigger resource_id="39999"/>""")]
    [InlineData("""<GotoUniqueIdTrigger id="999999"/>""")]
    [InlineData("""<GotoMapChestTrigger chest_id="89999"/>""")]
    [InlineData("""<GotoCropsTrigger/>""")]         // nothing is ripe
    [InlineData("""<CropsTrigger is_plant="true"/>""")]     // without a window
    [InlineData("""<UIButtonTrigger button_name="btn_none"/>""")]
    [InlineData("""<AnimationTrigger res_id="29999" ani_name="work"/>""")]
    [InlineData("""<LightChangeTrigger bg_brightness="7"/>""")]     // refused
    [InlineData("""<SwitchMapTrigger mapID="1" position="20,20" actorID="201"/>""")]      // is here already
    public void Nobody_is_caught_in_a_step_that_cannot_be_done(string step)
    {
        // The long wait becomes step 1 and gives the test something to find. Without it the story
        // could end at once and Step would be -1. Arriving there within the limit of 12 shows that
        // step 0 was given up.
        Play(step + """<WaitForSecondTrigger second="30"/>""");
        Headless.Until(static () => Step == 1, 12);
    }

    [Fact]
    public void The_view_moves_the_light_changes_and_a_voice_waits_for_a_touch()
    {
        // Remembered because the camera has to return to this size when the story is over.
        float size = CameraController.Instance!.CameraSize;
        Play("""
            <CameraZoomTrigger zoom_value="9"/>
            <CameraMoveTrigger end_pos="24,24" speed="20"/>
            <LightChangeTrigger bg_brightness="0.5"/>
            <SpotlightBlackinTrigger/>
            <VoiceoverTalkTrigger talk_text="story.70001.1" is_getting_out_gradually="false"/>
            <SpotlightBlackoutTrigger/>
            """);
        // Zoom and move are steps 0 and 1, so both are finished here. Reaching 4 later means that
        // the light and the spotlight are done and the voice is speaking.
        Reach(2);
        var place = CameraController.Instance.GetCameraPositionByLogicPos(24, 24);
        Assert.Equal((9, place.X), (CameraController.Instance.CameraSize, CameraController.Instance.Node.Position.X));
        Assert.False(GUIManager.IsShow(LayoutType.MainMenuView));      // what is to be seen may lie under it
        Reach(4);
        Assert.Equal(0.5f, LightMask.instance!.bgBrightness, 0.01f);
        Headless.Step(10);
        var sea = new Vector2(640, 360);
        Headless.Tap(sea);
        Headless.Step(10);
        Assert.Equal(4, Step);      // that one has only completed the text
        Headless.Tap(sea);
        Headless.Until(static () => !Story.is_story_playing);
        Headless.Step(180);
        Assert.Equal(size, CameraController.Instance.CameraSize, 0.01f);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Somebody_is_seen_at_work_and_the_tale_goes_on_where_another_leads()
    {
        const int Hollow = 3, Marla = 201;
        game.RiseTo(12);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LevelUpView));
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        // The player is still being shown what the new level brings. The story starts only when
        // nothing is left waiting in that queue.
        Headless.Until(static () => !InTurn.Instance.IsFirst);
        Assert.True(game.Ask("gm", new() { { "gm", $"open {Hollow}" } }));
        // The story text below needs the number of whoever leads at the moment, so it is read from
        // the map.
        int leader = map.CurPlayerGameobject!.GetConfigID();
        var model = map.CurPlayerGameobject.Node.InChildren<Animator>()!;
        Play($"""
            <AnimationTrigger res_id="{leader}" ani_name="mine" is_left="true" loop_time="2"/>
            <CameraFollowTrigger resource_id="{leader}"/>
            <SwitchMapTrigger mapID="{Hollow}" position="20,20" actorID="{Marla}"/>
            <WaitForSecondTrigger second="1"/>
            """);
        Headless.Step(5);
        // The name "mine" in the step ends up as the state "work" of the animator, and facing left
        // as -1 on its axis.
        Assert.Equal(("work", -1), (model.State.Name, model.GetFloat("f_x_axis")));
        var place = map.CurPlayerGameobject.Node.Position;
        // The camera is compared with the limited position, since it need not stand right over the
        // player.
        Assert.Equal(CameraController.Instance!.LimitWorldPos(place).X, CameraController.Instance.Node.Position.X, 0.01f);
        Reach(1);
        Assert.Equal("idle", model.State.Name);

        Reach(3);
        // who leads is the server's to say, and it knows no made-up story
        Assert.Equal((Hollow, new Cell(20, 20)), (map.CurMapId, map.GetActorObjectData(Marla)!.mBaseGameObject!.GetLogicPosition()));
        Headless.Until(() => !Story.is_story_playing);
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// Gives -1 when no story is running, which keeps it apart from the first step, 0.
    /// </summary>
    private static int Step => Story.GetCurrentStory()?.current_trigger_index ?? -1;

    /// <summary>
    /// Waits for exactly this step. One that passes between two looks is missed, so aim at steps
    /// that last.
    /// </summary>
    private static void Reach(int step) => Headless.Until(() => Step == step, 30);

    /// <summary>
    /// Hands the click to the map directly. The target may be off screen, but its game object must
    /// exist.
    /// </summary>
    private void Tap(BaseGameObjectData target) => map.OnClickSceneObj(target.mBaseGameObject!, true, false);

    private static Vector2 On(BaseGameObjectData field)
    {
        var ground = field.mBaseGameObject!.GetBaseWorldPos();
        return Camera.Main!.WorldToScreen(new(ground.X, ground.Y));
    }

    /// <summary>Puts a story beside the real ones, as a newer file.</summary>
    private static void Play(string steps, bool isScene = true)
    {
        // The archive is opened in Create mode, which fails if the file is there already, so a
        // test can play one story only. The steps must be plain self-closing elements, because
        // each "<" and "/>" is replaced: <A/><B/> becomes <node><A/></node><node><B/></node>.
        string folder = FileManager.Instance.GetBundleWriteablePath();
        Directory.CreateDirectory(folder);
        using (var zip = ZipFile.Open(folder + StoryDataManager.story_bundle_name, ZipArchiveMode.Create))
        using (var text = new StreamWriter(zip.CreateEntry("template/made_up").Open()))
            text.Write($"""<model name="made_up"><StoryTriggerManager is_scene="{(isScene ? "true" : "false")}"/><node name="triggers">{steps.Replace("<", "<node><").Replace("/>", "/></node>")}</node></model>""");
        // The writer and the archive are closed by now, in that order, so the file is complete
        // when the story is loaded. The name has to match the entry and the model above.
        Story.TriggerStory(new() { id = Known, res_name = "made_up" }, 0);
        Headless.Until(static () => Step >= 0);
    }
}
