/*
 * Follows the people on the home island through their errands and stories. A test brings the
 * player to a level, enters the map, taps a person through the map's click handler and reads the
 * errand's state from the actor in the scene. That state hangs together with the player's level,
 * the bag, the server's record of tasks and the story that is playing, so the tests wait for
 * stories and requests to end before they look. People are fetched anew after a map is entered,
 * because the map builds its objects again.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;
using static QuayMeadow.Game.NpcTaskDataManager;

namespace QuayMeadow.Game.Tests;

public sealed class NeighbourTests : IDisposable
{
    private const int Nell = 204, Bram = 203, Ines = 205, Greeting = 70018, Carrot = 10031, Wheat = 10030;

    private readonly GameFixture game = new GameFixture().Login();

    private static BaseGameObjectData? Person(int id) => MapManager.Instance.GetActorObjectData(id);

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_errand_goes_from_a_greeting_to_its_reward()
    {
        GameFixture.EnterInPeace();
        var nell = Person(Nell)!;
        // A fog tile is four cells wide, and the division drops the rest: somebody at cell (11,
        // 13) stands on tile (2, 3).
        Assert.True(game.Ask("gm", new() { { "gm", $"fog {nell.logic_pos.x / 4} {nell.logic_pos.y / 4}" } }));
        game.RiseTo(2);
        GameFixture.EnterInPeace();
        // The person is fetched again inside the check, as the island has been entered anew since
        // the first look.
        Assert.Equal(NpcTaskState.CanAccept, StateOf(nell = Person(Nell)!));
        Tap(nell);

        // two who talk, line by line
        for (int line = 1; line <= 3; line++)
        {
            string words = UtilsFunc.I18n($"story.{Greeting}.{line}");
            Headless.Until(() => Headless.Draws.Contains(words));
            Headless.Advance(1.5f);
            Headless.Tap(new Vector2(640, 300));
        }
        // The story is over when nothing plays and the main window is back. Reaching the end of
        // the talk is what accepts the errand.
        Headless.Until(static () => !StoryDataManager.Instance.IsCurrentStoryPlaying() && GUIManager.IsShow(LayoutType.MainMenuView));
        Assert.Equal(NpcTaskState.NotFinish, StateOf(nell));

        int task = NpcTaskDataManager.Instance.GetNpcTask(nell.npc_task_id)!.Id;
        // Accepted but not paid for: the server has to refuse the reward until the goods are in
        // the bag.
        Assert.False(game.Ask("task_get", new() { { "task_id", task } }));
        game.Give(Carrot, 11);
        game.Give(Wheat, 15);
        Assert.Equal(NpcTaskState.Finished, StateOf(nell));
        // Read after the goods are given and before the reward, so the difference holds what the
        // claim brought.
        int gold = PlayerDataManager.Instance.Player!.GoldNum;
        Tap(nell);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.NpcTaskView));
        Headless.Step(20);
        Headless.Tap("btn_claim");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.NpcTaskView));
        // One carrot more than needed was given, and it must still be there: the errand takes its
        // price and no more.
        Assert.Equal((NpcTaskState.Claimed, 1), (StateOf(nell), BagDataManager.Instance.GetItemCountById(Carrot)));
        // The reward is at least 110 gold. The upper end is open, so further gold that arrives
        // meanwhile does no harm.
        Assert.InRange(PlayerDataManager.Instance.Player!.GoldNum, gold + 110, int.MaxValue);

        // she says thanks, and from then on what one says to neighbours
        Headless.Until(static () => Headless.Draws.Contains(UtilsFunc.I18n("task.thanks.40180")));
        Headless.Advance(6);
        Tap(nell);
        // What is said depends on map, person and day. The day is taken from the server's time, as
        // a test that used the machine's date could look for the wrong words.
        string today = ActorGameObject.SmallTalkOf(MapIds.Home, Nell, Calendar.DayOf(TimeManager.Instance.GetServerTime()))!;
        Headless.Until(() => Headless.Draws.Contains(UtilsFunc.I18n(today)));
    }

    /// <param name="again">they have come to the level, and start the game again</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nobody_asks_for_what_the_player_cannot_make_by_far(bool again)
    {
        GameFixture.EnterInPeace();
        var ines = Person(Ines)!;
        // Below the level that her errand needs, she counts as having nothing to ask. The server
        // keeps the same rule and refuses to save the start of the task.
        Assert.Equal(NpcTaskState.Claimed, StateOf(ines));
        Assert.False(game.Ask("fte_save", new() { { "p_node", ines.npc_task_story_id }, { "map_id", MapIds.Home }, { "task_id", ines.npc_task_id } }));
        game.RiseTo(12);
        if (again)
        {
            game.Restart();
            game.Login();
        }
        else Assert.Equal(NpcTaskState.CanAccept, StateOf(ines));
        // she waits until she is spoken to, also when the player has been away
        GameFixture.Enter(MapIds.FernHollow);
        GameFixture.EnterInPeace();
        // Twenty seconds give a story that starts by itself the time to show up. Nothing may play,
        // and the errand must still be on offer.
        Headless.Advance(20);
        Assert.Equal((NpcTaskState.CanAccept, false), (StateOf(Person(Ines)!), StoryDataManager.Instance.IsCurrentStoryPlaying()));
    }

    /// <summary>Our own server counts a greeting as told once it has come to the errand; others wait for its end.</summary>
    [Fact]
    public void Who_was_interrupted_goes_on_at_the_next_arrival()
    {
        game.RiseTo(2);
        GameFixture.EnterInPeace();
        game.LiftFog();
        Tap(Person(Nell)!);
        Headless.Until(static () => StateOf(Person(Nell)!) == NpcTaskState.NotFinish);
        var story = StoryDataManager.Instance;
        // Breaks the greeting off after it has brought the errand, then hands the client a record
        // in which the greeting is begun but not ended. Coming back to the island has to take it
        // up again.
        story.ForceTriggerEnd();
        story.OnRpFTEData(new() { FteItems = { new() { Node = Greeting } } });
        GameFixture.Enter(MapIds.FernHollow);
        GameFixture.Enter();
        Headless.Until(() => story.current_story_config?.id == Greeting);
    }

    [Fact]
    public void Who_comes_with_a_story_is_there_the_next_day()
    {
        GameFixture.EnterInPeace();
        StoryDataManager.Instance.Save(StoryConfig.GetRow(Greeting)!, 0, 0);
        Play(new NPCDisappearTrigger { resource_id = Nell });
        Assert.Null(Person(Nell));
        // She appears at (11, 13), walks one cell and has (12, 13) saved as her place. After the
        // restart that saved place counts, not the one where she appeared.
        Play(new NPCAppearTrigger { resource_id = Nell, position = new(11, 13), dir = NPC_ROTATE.RIGHT },
            new NPCMoveTrigger { resource_id = Nell, end_pos = new(12, 13) },
            new NPCSavePositionTrigger { resource_id = Nell, position = new(12, 13), dir = OBJ_ROTATE.RIGHT },
            new NPCMoveTrigger { resource_id = Bram + 1000 });    // nobody: the story goes on
        Assert.Equal(new Cell(12, 13), Person(Nell)!.logic_pos);

        game.Restart();
        game.Login();
        GameFixture.Enter();
        // The direction was saved as RIGHT, for which the actor answers false.
        Assert.Equal((new Cell(12, 13), false), (Person(Nell)!.logic_pos, ((ActorGameObject)Person(Nell)!.mBaseGameObject!).GetFacingDir()));
    }

    [Fact]
    public void Who_mends_something_waits_until_they_are_given_what_it_takes()
    {
        const int Marla = 201, Boats = 40020, Moorings = 70156, Mending = 40147;
        game.RiseTo(20);
        GameFixture.EnterInPeace();
        game.LiftFog();
        game.Ask("gm", new() { { "gm", $"build {Trips.Pier} 16 14" } });
        var story = StoryDataManager.Instance;
        // Plays until Marla is there with a status above 0, which means that she waits for
        // material, and no story runs. Talk windows are tapped away as they come, because the
        // story would stand still otherwise.
        story.TriggerStoryByID(Moorings, one_time_only: false, 0);
        while (Person(Marla) is not { status: > 0 } || story.IsCurrentStoryPlaying())
        {
            Headless.Step(30);
            if (GUIManager.IsShow(LayoutType.NPCTalkView)) Headless.Tap(new Vector2(640, 200));
        }

        // her task begins when the one before it is paid for
        Assert.True(game.Ask("gm", new() { { "gm", $"done {Boats}" } }));
        Tap(Person(Marla)!);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BuildBuildingsView));
        // The cost hangs on the person's own row, and ids and numbers belong together by position.
        // The goods are given while the window is open, so the button has to become usable without
        // opening it again.
        var cost = MapBuildingCostConfig.GetRow(NPCConfig.GetRow(Marla)!.item_cost)!;
        // the window sees them come
        foreach (var (item, count) in cost.cost_ids.Zip(cost.cost_nums)) game.Give(item, count);
        Headless.Step(60);
        Headless.Tap("btnBuild");
        // Status 0 means that the mending is paid for. Then the goods must be gone and the task
        // done.
        Headless.Until(static () => Person(Marla)!.status == 0);
        Assert.Equal(0, BagDataManager.Instance.GetItemCountById(cost.cost_ids[0]));
        Assert.Contains(Mending, TaskDataManager.Instance.GetFinishedTaskConfigIDs());
    }

    /// <summary>
    /// Needs a person whose actor is in the scene; the state lives there and not in the map data.
    /// </summary>
    private static NpcTaskState StateOf(BaseGameObjectData person) => ((ActorGameObject)person.mBaseGameObject!).TaskState;
    private static void Tap(BaseGameObjectData person) => MapManager.Instance.OnClickSceneObj(person.mBaseGameObject!, true, false);

    /// <summary>Without a template: a story of its own.</summary>
    private static void Play(params StoryTrigger[] steps)
    {
        // Builds a story by hand: the manager holds the steps in order, and each step sits on a
        // child node of its own. It is over when the index has passed the last step and no request
        // is under way, so that a restart right afterwards finds what the steps have saved.
        var story = new Node("story", Node.Root).Add<StoryTriggerManager>();
        story.triggers = steps;
        foreach (var step in steps) new Node("step", story.Node).Add(step);
        story.StartPlayStory(0);
        Headless.Until(() => story.current_trigger_index == steps.Length && !NetworkManager.Instance.IsPosting());
    }
}
