using Player;

namespace QuayMeadow.Server.Tests;

public sealed class TaskTests : ServerTest
{
    private const int First = 40101, Second = 40102, Gather = 50101, Own = 50102;

    [Fact]
    public async Task One_task_leads_to_the_next_and_each_pays_once()
    {
        var list = await Enter();
        Assert.Equal([First], list.MainTasks.Select(it => it.ConfigId));
        Assert.NotEqual(200, (await Wren.Post("task_get", new { task_id = First })).Code);
        await Wren.Gets(TestContent.Wheat, 2);
        Assert.Equal(2, GoalIn(await List(), Gather).CurrentProgress);
        // the reply that finishes it says so, and no later one
        var done = (await Wren.Post("gm", new { gm = $"give {TestContent.Wheat} 5" })).Get<TaskList>("main_task_list")!;
        Assert.Equal((First, Gather, 3), (Assert.Single(done.MainTaskIdsNewFinishs!), Assert.Single(done.SubTaskIsFinishs!), GoalIn(done, Gather).CurrentProgress));
        Assert.Null((await List()).MainTaskIdsNewFinishs);

        // nobody is asked to build what stands there already
        Assert.Equal(200, (await Wren.Post("gm", new { gm = $"build {TestMap.Fence} 2 0" })).Code);
        int gold = Wren.Record.GoldNum;
        list = (await Wren.Post("task_get", new { task_id = First })).Get<TaskList>("main_task_list")!;
        Assert.Equal((Second, gold + 60), (Assert.Single(list.MainTasks).ConfigId, Wren.Record.GoldNum));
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
        Assert.Equal((true, gems - 4), (GoalIn(list, Gather).IsFinish, Wren.Record.GemNum));
    }

    /// <summary>Players leave, or lose the server, before the game can tell them more.</summary>
    [Fact]
    public async Task A_story_that_follows_on_a_task_waits_for_the_next_login()
    {
        await Enter();
        Assert.Empty(await Stories());
        await Wren.Gets(TestContent.Wheat, 3);
        Assert.Equal((70003, 0), (Assert.Single(await Stories()).Node, (await Stories())[0].IsFinish));

        async Task<List<FteItem>> Stories() => (await Wren.Post("fte_read")).Get<Fte>("fte")!.FteItems;
    }

    private static SubTask GoalIn(TaskList list, int id) => list.SubTasks.Single(it => it.Id == id);

    private async Task<TaskList> List() => (await Wren.Post("task_list")).Get<TaskList>("main_task_list")!;

    private async Task<TaskList> Enter()
    {
        Assert.Equal(200, (await Wren.Post("enter_map", new { map_id = 1 })).Code);
        return await List();
    }
}
