/*
 * Asks TaskGoto for the way to goals from the task tables and checks that the player sees where to
 * go. The way can show as the guide arrow, a tip in the HUD, the chart of islands in ChapterView
 * or another window such as the market. The long cases walk through many goals in one game,
 * collect the failures as text and assert only at the end, so that one run names them all. What
 * one goal has left on the screen must be cleared before the next, or it would pass for an answer.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whoever is asked for something is led to it.</summary>
public sealed class TaskWayTests
{
    private const int Experience = 10_000_000;

    /// <summary>
    /// Walks the labels below the HUD anew at each use, so it must be read while the tip in
    /// question is still there.
    /// </summary>
    private static IEnumerable<string> Told
    {
        get
        {
            List<Label> labels = [];
            GUIManager.Instance.HUDController.Node.InChildren(labels);
            return labels.Select(static it => it.Text);
        }
    }

    [Fact]
    public void Every_goal_has_a_way_from_the_map_that_asks_for_it()
    {
        using var game = new GameFixture().Login();
        game.Give(ItemIds.Exp, Experience);
        List<string> lost = [];
        var onlooker = new Onlooker();
        // Grouped by map, so that each map is entered once for all its goals, after its event has
        // begun.
        foreach (var tasks in TaskMainConfig.config.Values.GroupBy(static it => it.map_id).OrderBy(static it => it.Key))
        {
            game.WaitForEvent(tasks.Key);
            GameFixture.Enter(tasks.Key);
            foreach (var goal in tasks.SelectMany(static it => it.sub_task_ids).Select(static id => TaskSubConfig.GetRow(id)!).Where(static it => it.show_goto != 0 && it.Kind != GoalKind.BuildForNeighbour))    // their story brings them
            {
                // Tips and arrow of the goal before are put away, so that what shows afterwards
                // belongs to this one.
                GUIManager.Instance.HUDController.HideUITips();
                GuideArrow.Hide(true);
                if (!TaskDataManager.Instance.TaskGoto(goal, null)) lost.Add($"{goal.id} on map {tasks.Key}");
                Headless.Step(25);      // the view has arrived
                onlooker.Look($"{goal.id} on map {tasks.Key}");
            }
        }
        Assert.Empty(lost);
        onlooker.Report();
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void What_the_player_is_led_to_brings_the_goal_nearer()
    {
        using var game = new GameFixture().Login();
        game.Give(ItemIds.Exp, Experience);
        List<string> useless = [];
        int shown = 0;
        foreach (var tasks in TaskMainConfig.config.Values.GroupBy(static it => it.map_id))
        {
            game.WaitForEvent(tasks.Key);
            var map = GameFixture.Enter(tasks.Key);
            FogManager.Instance.ClearAllFog();
            foreach (var goal in tasks.SelectMany(static it => it.sub_task_ids).Select(static id => TaskSubConfig.GetRow(id)!).Where(static it => it.Kind is GoalKind.Clear or GoalKind.OpenChest))
            {
                GuideArrow.Hide(true);
                // Drops the last selection, whose fading object would otherwise be found in place
                // of the one for this goal.
                map.SelectResObject(null, show_nearby: true);
                TaskDataManager.Instance.TaskGoto(goal, null);
                Headless.Step(25);
                // who has cleared the one needs the next
                bool runs_out = goal is { goto_type: (int)TaskGotoType.ByUniqueId, demand: > 1 };
                // The goal's object is the one that the arrow follows or that fades in and out;
                // things without an object on the map cannot be either.
                var found = map.DictSceneObjData.Values.FirstOrDefault(static it => it.mBaseGameObject is { } there && (there == GuideArrow.Instance!.GetFollowObj || there.render_style == OBJ_RENDER_STYLE.FADE_IN_FADE_OUT));
                if (found != null) shown++;
                // A goal fits if it names no target, or if its target is the found thing's
                // resource, its chest or the group of its resource. Finding nothing passes as
                // well, which is why shown is counted.
                bool counts = found == null || goal.Target == 0 || goal.Target == found.resource_id || goal.Target == found.chest_id || goal.Target == MapResourceConfig.GetRow(found.resource_id)?.group;
                // A goal that leads to one thing by its unique id but demands several is noted
                // even if that thing counts, as it cannot meet the demand alone.
                if (runs_out || !counts) useless.Add($"{goal.id} on map {tasks.Key}");
            }
        }
        // Without this floor the case would also pass if no goal had shown anything.
        Assert.True(shown > 50, $"{shown}");
        Assert.Empty(useless);
    }

    /// <summary>The Orchard Gate, a gate of Fern Hollow, and berries, which grow at home.</summary>
    [Theory]
    [InlineData(50104, null)]
    [InlineData(50303, null)]
    [InlineData(50121, MapIds.Home)]
    public void From_another_island_the_way_leads_over_the_chart(int goal, int? named)
    {
        using var game = new GameFixture().Login();
        GameFixture.Enter(2);
        Assert.True(TaskDataManager.Instance.TaskGoto(TaskSubConfig.GetRow(goal)!, null));
        // Only a row that names an island checks the tip for it; all rows must open the chart.
        if (named is { } island) Assert.Contains(Told, it => it.Contains(UtilsFunc.I18n(MapConfig.GetRow(island)!.name), StringComparison.Ordinal));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChapterView));
    }

    /// <summary>One goal of each kind that is reached at home, sought from Pebble Cove.</summary>
    [Fact]
    public void Whoever_is_led_to_another_island_is_led_on_there()
    {
        using var game = new GameFixture().Login();
        game.Give(ItemIds.Exp, Experience);
        GameFixture.EnterInPeace();
        List<string> lost = [];
        // Keeps the first goal for each pair of goto_type and Kind, so that every way of leading
        // is sailed once and not every goal.
        var goals = TaskMainConfig.config.Values.Where(static it => it.map_id == MapIds.Home).SelectMany(static it => it.sub_task_ids).Select(static id => TaskSubConfig.GetRow(id)!)
            .Where(static it => it.show_goto != 0 && it.Kind != GoalKind.BuildForNeighbour).DistinctBy(static it => (it.goto_type, it.Kind)).ToList();
        int journeys = 0;
        foreach (var goal in goals)
        {
            // The journey before may have ended at home, so each goal starts from island 2 again.
            GameFixture.Enter(2);
            Headless.Step(60);
            Assert.True(TaskDataManager.Instance.TaskGoto(goal, null));
            Headless.Step(60);
            // No chart means that no journey was needed; such a goal is not counted and not judged
            // further.
            if (GUIManager.Live<ChapterView>() is not { isShow: true } chart) continue;
            journeys++;
            chart.Sail(MapIds.Home);
            GameFixture.Arrive(MapIds.Home);
            Headless.Step(120);
            // A goal is lost if the arrow is hidden and neither the market nor hud_cost_info nor
            // purple_guide is to be seen after landing.
            if (GuideArrow.Instance is { Node.Active: false } && !GUIManager.IsShow(LayoutType.MarketView) && Node.FindActive("hud_cost_info") == null && Node.FindActive("purple_guide") == null)
                lost.Add($"{goal.id}: {goal.Kind} by {(TaskGotoType)goal.goto_type}");
            // A market left open would count as the sign for the next goal.
            GUIManager.Instance.HideLayout(LayoutType.MarketView);
        }
        // Guards against a run in which nearly every goal was passed over for want of a chart.
        Assert.True(journeys > 5, $"{journeys} of {goals.Count}");
        Assert.Empty(lost);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Driftwood_that_sleeps_behind_other_driftwood_says_that_the_other_one_comes_first()
    {
        using var game = new GameFixture().Login();
        var map = GameFixture.Enter(2);
        // Two heaps of the same kind are needed; the second is then locked by hand behind the
        // first, with the list of locks emptied so that the single id decides.
        var heaps = map.DictSceneObjData.Values.Where(static it => it.resource_id == 30051).Take(2).ToList();
        var asleep = heaps[1];
        (asleep.lock_gameobject_id, asleep.lock_gameobject_ids) = (heaps[0].id, null);
        FogManager.Instance.ClearAllFog();
        // The tap goes to the sleeping heap, yet the arrow must point to the one that holds it
        // back.
        map.OnClickScene(null, asleep.logic_pos, show_nearby: true, ignore_story: false);
        Headless.Step(10);
        Assert.Same(heaps[0], GuideArrow.Instance!.GetFollowObj!.Data);
        Assert.Contains(UtilsFunc.I18n("ui.twin.first", UtilsFunc.I18n("resource.name.30051")), Told);
    }
}
