using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder.Tests;

/// <summary>The game asks its players for nothing that they cannot do.</summary>
public sealed class GoalContentTests
{
    private readonly Source[] sources = Source.ReadAll(TableContentTests.Content);

    [Fact]
    public void An_island_has_all_that_its_resource_task_asks_for()
    {
        var kinds = new MapKinds(sources);
        var tasks = from task in Read<ResourceTaskConfig>()
            let drawing = Array.Find(sources, it => it.Path == $"maps/{task.id}/objects.txt")
            where drawing != null
            from target in task.achieve_target.Zip(task.tmp_id)
            select (Island: task.id, Drawing: drawing, target.First.group_id, target.First.count, Shown: target.Second);

        Assert.All(tasks, task =>
        {
            var things = new MapThings(kinds, new Problems());
            things.Draw(new Drawing(task.Drawing));
            var wanted = things.All.Where(it => kinds.Find<MapResourceConfig>(it.Row)?.group == task.group_id).ToList();
            Assert.Contains(wanted, it => it.Row == task.Shown);
            Assert.True(wanted.Count >= task.count, $"island {task.Island} has {wanted.Count} of group {task.group_id}, its task wants {task.count}");
        });
    }

    /// <summary>Each goal is reached once, so the scores are all there is.</summary>
    [Fact]
    public void Every_gift_of_the_adventure_can_be_reached()
    {
        int reachable = Read<AdventureConfig>().Sum(it => it.score);
        int before = 0;
        foreach (var level in Read<AdventureLevelConfig>())
        {
            Assert.All(level.rewards, it => Assert.InRange(it.score, before + 1, level.score));
            Assert.Equal(level.score, level.rewards.Max(it => it.score));
            Assert.InRange(level.rewards.Count, 1, 4);    // as many as the window has room for
            Assert.InRange(level.score, before + 1, reachable);
            before = level.score;
        }
    }

    [Fact]
    public void Each_stage_of_an_achievement_asks_for_more() =>
        Assert.All(Read<AchievementConfig>(), it => Assert.Equal(it.stage.Select(stage => stage.num).Order().Distinct(), it.stage.Select(stage => stage.num)));

    private IEnumerable<T> Read<T>()
    {
        var source = sources.Single(it => it.Path == $"tables/{TableSource.NameOf(typeof(T))}.json");
        return new TableSource(typeof(T), new JsonFile(source.Label, File.ReadAllBytes(source.File), (_, _, _) => { })).Rows.Values.Select(it => (T)it.Row);
    }
}
