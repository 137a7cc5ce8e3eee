/*
 * Plays through tasks over the server's actions, from the first goal to the reward and the task
 * that follows it. Most tests call Enter to arrive on the home map and fetch the list, then change
 * the bag or the map and look at the goals with List and GoalIn. Where the common rows do not
 * suit, Ask stops the server, writes other task tables and starts it again for the same player.
 * Two tests need no server action and try Did and TaskRules directly.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

public sealed class TaskTests : ServerTest
{
    /// <summary>
    /// First pays 60 gold and opens Second. Gather asks for 3 Wheat and Own for a standing Fence,
    /// unless a test calls Ask and gives these ids other rows.
    /// </summary>
    private const int First = 40101, Second = 40102, Gather = 50101, Own = 50102;

    [Fact]
    public async Task One_task_leads_to_the_next_and_each_pays_once()
    {
        var list = await Enter();
        Assert.Equal([First], list.MainTasks.Select(it => it.ConfigId));
        // A reward cannot be fetched while its goal is still open.
        Assert.NotEqual(200, (await Wren.Post("task_get", new { task_id = First })).Code);
        await Wren.Gets(TestContent.Wheat, 2);
        Assert.Equal(2, GoalIn(await List(), Gather).CurrentProgress);
        // the reply that finishes it says so, and no later one
        var done = (await Wren.Post("gm", new { gm = $"give {TestContent.Wheat} 5" })).Get<TaskList>("main_task_list")!;
        // The bag has received 2 + 5 Wheat, but progress stops at the demand of 3.
        Assert.Equal((First, Gather, 3), (Assert.Single(done.MainTaskIdsNewFinishs!), Assert.Single(done.SubTaskIsFinishs!), GoalIn(done, Gather).CurrentProgress));
        Assert.Null((await List()).MainTaskIdsNewFinishs);

        // nobody is asked to build what stands there already
        Assert.Equal(200, (await Wren.Post("gm", new { gm = $"build {TestMap.Fence} 2 0" })).Code);
        // Read after the Fence is built, so that only the reward of 60 lies between the two
        // figures.
        int gold = Wren.Record.GoldNum;
        list = (await Wren.Post("task_get", new { task_id = First })).Get<TaskList>("main_task_list")!;
        Assert.Equal((Second, gold + 60), (Assert.Single(list.MainTasks).ConfigId, Wren.Record.GoldNum));
        // Own was met before Second began, so what stands on the map must be looked at when a task
        // starts.
        Assert.True(GoalIn(list, Own).IsFinish);
        Assert.NotEqual(200, (await Wren.Post("task_get", new { task_id = First })).Code);
    }

    [Fact]
    public async Task Gems_reach_a_goal_that_has_a_price()
    {
        await Enter();
        await Wren.Gets(TestContent.Wheat, 1);
        int gems = Wren.Record.GemNum;
        var list = (await Wren.Post("task_sub_finish", new { task_id = Gather })).Get<TaskList>("main_task_list")!;
        // One Wheat of three is there, and the two missing ones cost 2 gems each, hence 4.
        Assert.Equal((true, gems - 4), (GoalIn(list, Gather).IsFinish, Wren.Record.GemNum));
    }

    /// <summary>A gate stays shut for good when its task is done before it has been cleared.</summary>
    [Fact]
    public void What_is_cleared_elsewhere_does_not_open_a_gate()
    {
        // A deed that names its map counts there only, while one without a map, like the Gain
        // below, counts on map 2 as well.
        var here = new Did(GoalKind.Clear, 7, MapId: 1);
        Assert.Equal((true, false, true), (here.IsOn(1), here.IsOn(2), new Did(GoalKind.Gain, 7).IsOn(2)));
    }

    /// <summary>
    /// A goto_map_id of 0 accepts the deed from any island, while 1 wants it done at home, so
    /// clearing on map 3 counts once and then not at all.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 0)]
    public async Task Who_clears_things_on_another_island_has_done_what_is_asked_for_anywhere(int asked, int counted)
    {
        const int Hollow = 3;
        await Ask(new() { id = Second, map_id = 1, sub_task_ids = [Own] }, new TaskSubConfig { id = Own, task_type = (int)GoalKind.Clear, goto_map_id = asked, demand = 2 });
        await Enter();
        // The order matters: the island is opened, then entered, then mined. Grass costs 1, so a
        // single stroke of power 1 clears it.
        foreach (var (action, form) in new (string, object)[] { ("gm", new { gm = $"open {Hollow}" }), ("enter_map", new { map_id = Hollow }), ("mine", new { map_id = Hollow, item_id = TestMap.Grass, mine_power = 1 }) })
            Assert.Equal(200, (await Wren.Post(action, form)).Code);
        Assert.Equal(counted, GoalIn(await List(), Own).CurrentProgress);
    }

    /// <summary>Players leave, or lose the server, before the game can tell them more.</summary>
    [Fact]
    public async Task A_story_that_follows_on_a_task_waits_for_the_next_arrival()
    {
        await Enter();
        Assert.Empty(await Stories());
        await Wren.Gets(TestContent.Wheat, 3);
        await Enter();
        // Story 70003 waits for task 40101. It is read twice to show that reading alone does not
        // finish it.
        Assert.Equal((70003, 0), (Assert.Single(await Stories()).Node, (await Stories())[0].IsFinish));

        async Task<List<FteItem>> Stories() => (await Wren.Post("fte_read")).Get<Fte>("fte")!.FteItems;
    }

    [Fact]
    public async Task A_task_that_a_new_version_no_longer_has_keeps_nobody_from_their_island()
    {
        await Enter();
        // The player has already begun First, which the new table lacks. Second has no condition
        // here, so it can start at once.
        await Ask(new() { id = Second, map_id = 1, sub_task_ids = [Own] }, new TaskSubConfig { id = Own, task_type = (int)GoalKind.FillOrder, demand = 1 });
        var list = await Enter();
        Assert.Equal((Second, Own), (Assert.Single(list.MainTasks).ConfigId, Assert.Single(list.SubTasks).ConfigId));
    }

    [Fact]
    public async Task Points_lead_from_prize_to_prize_each_of_which_comes_once()
    {
        // Gather scores 10 and passes the marks of 5 and 10 together; Own adds 20 and reaches 30.
        // The second Wheat finishes Gather, and until then a half-done goal scores nothing.
        TaskMainConfig score = new() { id = First, map_id = 1, task_type = (int)TaskKind.EventMap, sub_task_ids = [Gather, Own], reward_points = [5, 10, 30] };
        score.reward_ids.Add(new() { Items = [TestContent.Wheat, TestContent.Egg, TestContent.Bread] });
        score.reward_nums.Add(new() { Items = [1, 2, 3] });
        await Ask(score, new TaskSubConfig { id = Gather, task_type = (int)GoalKind.Gain, target_ids = TestContent.Wheat, demand = 2, points = 10 },
            new TaskSubConfig { id = Own, task_type = (int)GoalKind.Gain, target_ids = TestContent.Egg, demand = 1, points = 20 });
        await Enter();
        await Wren.Gets(TestContent.Wheat, 1);
        Assert.Empty(await Prizes());
        await Wren.Gets(TestContent.Wheat, 5);
        Assert.Equal([(TestContent.Wheat, 1), (TestContent.Egg, 2)], await Prizes());
        await Wren.Gets(TestContent.Egg, 1);
        Assert.Equal(400, (await Wren.Post("task_get", new { task_id = First })).Code);     // it has paid already
        Assert.Equal([(TestContent.Wheat, 1), (TestContent.Egg, 2), (TestContent.Bread, 3)], await Prizes());

        async Task<IEnumerable<(int, int)>> Prizes()
        {
            // Prizes arrive with the login reply, and earlier ones are still in it, so a prize
            // given twice would show up as an extra entry.
            var login = await Wren.Login("Wren's device");
            return login.Get<PrizeList>("prize_list")!.Prizes.Select(it => (it.ResourceId, it.Count));
        }
    }

    [Theory]
    [InlineData(MapType.MAZE, 9, 0)]
    [InlineData(MapType.MAZE, 10, 1)]
    [InlineData(MapType.ACTIVITY, 20, 2)]
    [InlineData(MapType.SUB_MAP, 20, 2)]
    [InlineData(MapType.ACTIVITY, 99, 2)]   // there is no better one
    [InlineData(MapType.NORMAL, 99, 0)]
    public void Events_pay_more_to_whoever_came_at_a_higher_level(MapType type, int level, int which)
    {
        // Map 2 hangs below map 1, which is an event, so the SUB_MAP case can take its nature from
        // the map above.
        MapConfig above = new() { id = 1, type = (int)MapType.ACTIVITY }, map = new() { id = 2, type = (int)type, map_main = 1 };
        var task = new TaskMainConfig { map_id = map.id, reward_ids = [new(), new(), new()] };
        // The reward index is the number of marks reached: 9 gives 0, 10 gives 1, 20 gives 2.
        // Level 99 passes all three marks but stays at 2, the last of three rewards.
        Assert.Equal(which, TaskRules.RewardOf(task, id => id == above.id ? above : map, level, [10, 20, 30]));
    }

    private static SubTask GoalIn(TaskList list, int id) => list.SubTasks.Single(it => it.Id == id);

    /// <summary>A new version asks for nothing but this.</summary>
    private async Task Ask(TaskMainConfig task, params TaskSubConfig[] goals)
    {
        // The old server has to be gone before its tables change, and the new one reads them as it
        // starts. The player is made anew for the new address, and the same device name brings
        // back the same progress.
        await Server.DisposeAsync();
        File.WriteAllBytes(Path.Combine(ContentFolder, "GDS", "TaskMain.dat"), TableModel.Write(new TaskMainList { configs = { task } }));
        File.WriteAllBytes(Path.Combine(ContentFolder, "GDS", "TaskSub.dat"), TableModel.Write(new TaskSubList { configs = [.. goals] }));
        Server = await Start();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
    }

    private async Task<TaskList> List() => (await Wren.Post("task_list")).Get<TaskList>("main_task_list")!;

    private async Task<TaskList> Enter()
    {
        Assert.Equal(200, (await Wren.Post("enter_map", new { map_id = 1 })).Code);
        return await List();
    }
}
