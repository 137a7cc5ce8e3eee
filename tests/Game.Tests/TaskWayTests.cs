using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whoever is asked for something is led to it.</summary>
public sealed class TaskWayTests
{
    private const int Experience = 10_000_000;

    [Fact]
    public void Every_goal_has_a_way_from_the_map_that_asks_for_it()
    {
        using var game = new GameFixture().Login();
        game.Give(ItemIds.Exp, Experience);
        List<string> lost = [];
        foreach (var tasks in TaskMainConfig.config.Values.GroupBy(static it => it.map_id).OrderBy(static it => it.Key))
        {
            GameFixture.Enter(tasks.Key);
            foreach (var goal in tasks.SelectMany(static it => it.sub_task_ids).Select(static id => TaskSubConfig.GetRow(id)!).Where(static it => it.show_goto != 0))
            {
                GUIManager.Instance.HUDController.HideUITips();
                if (!TaskDataManager.Instance.TaskGoto(goal, null)) lost.Add($"{goal.id} on map {tasks.Key}");
                Headless.Step(5);
            }
        }
        Assert.Empty(lost);
        Assert.Empty(Headless.Errors);
    }
}
