/*
 * Drives the game without a screen, against the server that GameFixture provides, and checks when
 * stories begin, wait, give way and come back. xUnit builds the class anew for each test case, so
 * each one starts with its own login with stories on, and Dispose ends it. A typical test brings
 * the player onto a map, steps frames through Headless until StoryDataManager reports the expected
 * state, then taps, ends the story or restarts. Waits for something to happen use Until; a fixed
 * number of steps before an assertion gives the unwanted thing time to happen.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class StoryTests : IDisposable
{
    /// <summary>
    /// The story that begins when a new player enters, with nothing else told before it.
    /// </summary>
    private const int First = 70001;

    private readonly GameFixture game = new GameFixture().Login(stories: true);

    /// <summary>
    /// Reads Instance at each use, so that no test holds on to a manager from before a restart.
    /// </summary>
    private static StoryDataManager Story => StoryDataManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Who_leaves_in_the_middle_of_a_story_hears_it_again()
    {
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Assert.Equal((First, true), (Story.current_story_config!.id, Story.IsHearing(First)));
        // Restarting during a request could lose what the client is just telling the server, and
        // the result would then depend on timing.
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        game.Restart();

        game.Login(stories: true);
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Assert.Equal(First, Story.current_story_config!.id);
    }

    [Fact]
    public void A_broken_off_story_leaves_nothing_behind()
    {
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        // Sets an awaited tap by hand, so that the comparison with Nothing proves that ending the
        // story clears it, whatever step the story had reached.
        Story.Await(new(TapTarget.Clearing, 30001, "btn_shop"));
        Story.ForceTriggerEnd();
        Assert.Equal((false, AwaitedTap.Nothing), (Story.IsCurrentStoryPlaying(), Story.Awaited));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MainMenuView));
    }

    [Fact]
    public void Who_has_waited_for_a_broken_off_story_begins()
    {
        const int Carrots = 70005;
        GameFixture.Enter();
        Headless.Until(() => Story.GetCurrentStory() != null);
        Assert.Equal(First, Story.current_story_config!.id);
        // Triggered while the first story is still current, so it has to wait. The assertion
        // follows the forced end without a single step between: the next story must be current as
        // soon as the call returns.
        Story.TriggerStory(StoryConfig.GetRow(Carrots)!, 0);
        Story.ForceTriggerEnd();
        Assert.Equal(Carrots, Story.current_story_config?.id);
    }

    /// <summary>The story would keep them from the settings, in a language that they may not read.</summary>
    [Fact]
    public void Who_has_tried_another_language_can_go_back_before_a_story_begins()
    {
        SettingManager.Instance.IsLanguageTried = true;
        MapFileUpdateManager.Instance.LoadMap(MapIds.Home, static () => MapManager.Instance.LoadMap(MapIds.Home, 0));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LanguageSwitchView));
        // Long enough for a story to begin wrongly behind the language view. Only closing that
        // view may let the first one start.
        Headless.Step(120);
        Assert.False(Story.IsCurrentStoryPlaying());
        Headless.Tap("btn_close");
        Headless.Until(() => Story.current_story_config?.id == First);
    }

    [Fact]
    public void Whoever_is_still_tapping_when_a_talk_begins_can_read_its_first_words()
    {
        GameFixture.Enter();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.NPCTalkView));
        int step = Story.GetCurrentStory()!.current_trigger_index;
        // Four taps with 9 steps after each make 36, and 30 more follow; the talk must still be at
        // the same step. After another 60, a single tap has to move it on.
        for (int taps = 0; taps < 4; taps++)
        {
            Headless.Tap(new Vector2(640, 200));
            Headless.Step(9);
        }
        Headless.Step(30);
        Assert.Equal(step, Story.GetCurrentStory()!.current_trigger_index);
        Headless.Step(60);
        Headless.Tap(new Vector2(640, 200));
        Headless.Until(() => Story.GetCurrentStory()!.current_trigger_index > step);
    }

    [Fact]
    public void Who_has_another_name_is_called_so_in_talks()
    {
        const int Figure = 101, Hollis = 202;
        // The name holds a format placeholder on purpose: if the talk formatted its text once more
        // after putting the name in, {0} would be replaced or throw.
        Assert.True(game.Ask("rename", new() { { "new_name", "Zack {0}" } }));
        GUIManager.Instance.ShowLayout<NPCTalkView>(static view => view.SetData(Hollis, Figure, Figure, "story.70023.2"));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.NPCTalkView));
        var talk = GUIManager.Live<NPCTalkView>()!;
        Assert.Equal("Zack {0}", talk.lbl_name_right.Text);
        Assert.StartsWith("Zack {0}. ", talk.lbl_text.Text, StringComparison.Ordinal);
    }

    /// <summary>Both the window and the talk would else wait for a touch that the other one takes.</summary>
    [Fact]
    public void A_window_that_opens_by_itself_waits_and_a_touch_on_another_goes_on_with_the_talk()
    {
        GameFixture.Enter();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.NPCTalkView));
        Headless.Step(60);
        // This view goes through the queue and so has to wait for the talk, while the bag below is
        // shown directly and opens over it.
        InTurn.Instance.Show(LayoutType.OrderBoardItemRewardAnimView);
        GUIManager.Instance.ShowLayout(LayoutType.BagView);
        Headless.Step(60);
        Assert.False(GUIManager.IsShow(LayoutType.OrderBoardItemRewardAnimView));
        int step = Story.GetCurrentStory()!.current_trigger_index;
        List<EventListener> buttons = [];
        GUIManager.Live<BagView>()!.Node.InChildren(buttons);
        // Goes straight to a listener inside the bag, not to a point on the screen, so the talk
        // can only advance if touches on other windows count for it.
        buttons[0].OnPointerDown(new());
        Headless.Until(() => Story.GetCurrentStory()!.current_trigger_index > step);
        // The end of the story is what lets the queued view appear.
        Story.ForceTriggerEnd();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.OrderBoardItemRewardAnimView));
    }

    /// <param name="begun">they have left in the middle of both</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_has_been_away_for_long_hears_one_story_at_each_arrival(bool begun)
    {
        const int SecondCup = 70106, Cake = 70107;
        // Everything before the two stories counts as finished, so that these are the next ones
        // due.
        foreach (var row in Story.all_story_config.Where(static it => it.id < SecondCup || it.id == 70171)) Save(row.id, 1);
        if (begun) foreach (int story in (int[])[SecondCup, Cake]) Save(story, 0);
        game.Ask("fte_read");
        game.RiseTo(12);
        // Each round is one arrival: the expected story is played to its end, no other may follow,
        // and only the restart and the next entry bring the second.
        foreach (int story in (int[])[SecondCup, Cake])
        {
            GameFixture.Enter();
            GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
            // Far from the player, so that the range checks below pass only if the talk itself
            // brings the view back.
            CameraController.Instance!.MoveCameraTo(1000, 0);
            Headless.Until(() => Story.current_story_config?.id == story && Story.GetCurrentStory()?.GetCurrentTrigger() is NPCTalkTrigger);
            // of those who talk, only Wren is there: wherever the view was, it shows her
            var place = MapManager.Instance.CurPlayerGameobject!.Node.Position;
            var wren = Camera.Main!.WorldToScreen(new(place.X, place.Y));
            Assert.InRange(wren.X, 0, Host.ScreenSize.X);
            Assert.InRange(wren.Y, 0, Host.ScreenSize.Y);
            while (Story.IsCurrentStoryPlaying())
            {
                Headless.Step(30);
                Headless.Tap(new Vector2(640, 200));
            }
            Headless.Step(60);
            Assert.False(Story.IsCurrentStoryPlaying());
            // The finished story must have reached the server before the restart, or the next
            // round would hear it again.
            Headless.Until(static () => !NetworkManager.Instance.IsPosting());
            game.Restart();
            game.Login(stories: true);
        }

        // Writes progress on the server: is_finish 1 for a story heard to its end, 0 for one that
        // was only begun.
        void Save(int story, int is_finish) => game.Ask("fte_save", new() { { "p_node", story }, { "map_id", MapIds.Home }, { "is_finish", is_finish } });
    }

    /// <summary>The last step of the task is to place something, and nobody is told a story while they build.</summary>
    [Fact]
    public void The_arch_that_a_player_puts_up_brings_the_homecoming()
    {
        const int Arch = 20209, Homecoming = 70159, Tea = 10138;
        game.Ask("gm", new() { { "gm", "told" } });
        game.Ask("gm", new() { { "gm", "fog" } });
        game.RiseTo(40);
        GameFixture.EnterInPeace();
        // Without its record the story counts as untold again, so that the arch can bring it.
        Story.story_server_data.Remove(Homecoming);
        game.Give(ItemIds.Gold, 10_000);
        game.Give(Tea, 6);
        var place = GameFixture.PlacesFor(Arch).First();
        var middle = MapManager.Instance.Logic2WorldPos(place.x + 1, place.y + 1);
        // The camera has to move first, because the screen point passed on below is worked out
        // from where it stands.
        CameraController.Instance!.MoveCameraTo(middle.X, middle.Y - 1);
        MapCameraController.instance!.PreCreatBuilding(Arch, Camera.Main!.WorldToScreen(middle), isPrize: false);
        Headless.Step(30);
        Headless.Tap("btn_ok");
        Headless.Until(static () => Story.current_story_config?.id == Homecoming);
    }

    /// <summary>And the player has a moment to look at it.</summary>
    [Fact]
    public void What_a_level_has_brought_stands_before_anybody_talks()
    {
        const int TaskList = 70015;
        game.Ask("gm", new() { { "gm", "told" } });
        GameFixture.Enter();
        // Has to happen before the rise to level 3, which is what makes this story due.
        Story.story_server_data.Remove(TaskList);
        game.RiseTo(3);
        Headless.Until(static () => Node.FindActive("btn_place") != null);
        Headless.Step(60);
        Headless.Tap("btn_place");
        // one from each level
        for (int i = 0; i < 2; i++)
        {
            Headless.Until(static () => MapCameraController.instance!.CurEditingObj != null);
            Headless.Step(60);
            Headless.Tap("btn_ok");
        }
        // Both things are placed, yet no story may play during these steps; it has to begin only
        // afterwards.
        Headless.Step(60);
        Assert.False(Story.IsCurrentStoryPlaying());
        Headless.Until(static () => Story.current_story_config?.id == TaskList);
    }

    [Fact]
    public void Who_passes_several_levels_at_once_hears_the_story_of_each()
    {
        // In order of level, not of id: 70015 belongs to level 3, 70005 to 4 and 70017 to 5. The
        // loop below expects them in just this order, each after the one before has ended.
        int[] stories = [70015, 70005, 70017];
        game.Ask("gm", new() { { "gm", "told" } });
        GameFixture.Enter();
        foreach (int story in stories) Story.story_server_data.Remove(story);
        game.RiseTo(5);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LevelUpView));
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        foreach (int story in stories)
        {
            Headless.Until(() => Story.current_story_config?.id == story);
            Story.ForceTriggerEnd();
        }
    }

    /// <summary>Players rise to a new level on any island.</summary>
    [Fact]
    public void A_story_of_another_island_waits_there()
    {
        const int Shore = 2, TaskList = 70015;
        game.RiseTo(3);
        GameFixture.Enter(Shore);
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        Headless.Step(60);
        // Compares with the one story only, since the shore may be telling one of its own, which
        // is ended next so that it can't stand in the way at home.
        Assert.NotEqual(TaskList, Story.current_story_config?.id);
        Story.ForceTriggerEnd();
        GameFixture.Enter();
        // No wait here: the story must already be current when Enter returns.
        Assert.Equal(TaskList, Story.current_story_config?.id);
    }
}
