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

    /// <summary>The mushrooms of Fern Hollow sleep behind a rockfall that a later task clears; logs have some too.</summary>
    [Fact]
    public void Nobody_is_led_to_what_a_later_task_opens()
    {
        const int Hollow = 3, Mushrooms = 50304, Rockfall = 30023;
        using var game = new GameFixture().Login();
        game.RiseTo(20);
        var map = GameFixture.Enter(Hollow);
        foreach (var tile in map.DictSceneObjData.Values.Select(static it => it.logic_pos.FogTile).Distinct().ToList()) FogManager.Instance.SetFog(tile.x, tile.y, false, false, false);
        Assert.True(TaskDataManager.Instance.TaskGoto(TaskSubConfig.GetRow(Mushrooms)!, null));
        Headless.Advance(4);
        Assert.NotEqual(Rockfall, GuideArrow.Instance!.GetFollowObj?.Data.resource_id);
    }
}
