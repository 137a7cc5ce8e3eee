/*
 * Checks the content tables and maps for demands that a player could not meet. The sources are
 * shared by the tests: Read turns one table into typed rows, while MapKinds and MapThings turn a
 * drawn map into the things that stand on it. What tasks, buildings, recipes and levels ask for is
 * then compared with what can be had.
 */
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
        // Zip pairs each target with the tmp_id at the same place and stops at the shorter list.
        // Tasks whose island has no drawing drop out.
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

    /// <summary>Other islands close behind those who move on, and what does not grow again is gone one day.</summary>
    [Fact]
    public void Home_never_runs_out_of_what_is_built_and_made_with()
    {
        var steps = Read<MapBuildingCostConfig>().ToDictionary(static it => it.id, static it => it.cost_ids);
        var recipes = Read<ItemComposeConfig>().ToDictionary(static it => it.id, static it => it.cost_id);
        var plants = Read<MapResourceConfig>().ToDictionary(static it => it.id);
        // Stuff is the set of items for all stages together: each entry of Items is the id of a
        // cost row, which steps turns into item ids. Below, a building counts only when the whole
        // set can be had.
        var buildings = Read<MapBuildingConfig>().Select(it => (Row: it, Stuff: it.stage_cost.SelectMany(static copy => copy.Items).SelectMany(step => steps[step]).ToHashSet())).ToList();

        var endless = MapThings.Of(1, new MapKinds(sources), sources).All.Select(it => plants.GetValueOrDefault(it.Row))
            .Where(static it => it is { GrowsAgain: true }).SelectMany(static it => it!.output_id).Append(ItemIds.Gold).ToHashSet();
        int known;
        // Goes round until nothing new turns up, because the product of one building may be what
        // another is built of or works with. The set only grows, so an unchanged count means the
        // end.
        do
        {
            known = endless.Count;
            foreach (var maker in buildings.Where(it => endless.IsSupersetOf(it.Stuff)).Select(static it => it.Row))
            {
                // A product without a recipe needs what maker.melt_from lists. If the product is
                // itself a plant, its yield is added and not the plant.
                foreach (int product in maker.compose_item_id.Where(it => endless.IsSupersetOf(recipes.GetValueOrDefault(it) ?? maker.melt_from)))
                    endless.UnionWith(plants.TryGetValue(product, out var plant) ? plant.output_id : [product]);
                if (maker.type == (int)BuildType.Market)
                    endless.UnionWith(Read<BusinessmanMarketConfig>().Where(static it => it.cost_id == ItemIds.Gold).Select(static it => it.item_id));
            }
        } while (endless.Count > known);

        var handedIn = Read<TaskSubConfig>().Where(static it => it.task_type == (int)GoalKind.HandIn).Select(static it => it.goto_param)
            .Concat(Read<NPCConfig>().Where(static it => it.item_cost != 0).SelectMany(it => steps[it.item_cost]));
        Assert.Empty(buildings.SelectMany(static it => it.Stuff).Concat(recipes.Values.SelectMany(static it => it)).Concat(handedIn).Except(endless));
    }

    /// <summary>Where the window of a new level tells of a higher limit it has no room for energy: there food brings it.</summary>
    [Fact]
    public void A_new_level_gives_no_energy_that_its_window_does_not_show()
    {
        var levels = Read<RoleLevelConfig>().OrderBy(static it => it.id).ToList();
        // Pairs each level with the next, 1 with 2 and then 2 with 3; the reward looked at is that
        // of the higher one.
        Assert.DoesNotContain(levels.Zip(levels.Skip(1)), static it => it.First.energy_max != it.Second.energy_max && it.Second.reward_id.Contains(ItemIds.Energy));
    }

    [Fact]
    public void Something_counts_for_every_achievement() => Assert.DoesNotContain(0, Read<AchievementConfig>().Select(static it => it.type));

    /// <summary>Each goal is reached once, so the scores are all there is.</summary>
    [Fact]
    public void Every_gift_of_the_adventure_can_be_reached()
    {
        int reachable = Read<AdventureConfig>().Sum(it => it.score);
        // The score at which the level before ended. If that was 100, the rewards of the next must
        // lie between 101 and its own score, with the highest exactly there, so the rows have to
        // stand in rising order.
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

    /// <summary>
    /// Sorting and dropping doubles must leave the list as it was, so it has to rise strictly: 5,
    /// 5, 10 becomes 5, 10 and fails, and so does 10, 5.
    /// </summary>
    [Fact]
    public void Each_stage_of_an_achievement_asks_for_more() =>
        Assert.All(Read<AchievementConfig>(), it => Assert.Equal(it.stage.Select(stage => stage.num).Order().Distinct(), it.stage.Select(stage => stage.num)));

    /// <summary>
    /// Reads the file again at each call. Single throws if the table is missing or there twice, and
    /// the callback given to JsonFile does nothing.
    /// </summary>
    private IEnumerable<T> Read<T>()
    {
        var source = sources.Single(it => it.Path == $"tables/{TableSource.NameOf(typeof(T))}.json");
        return new TableSource(typeof(T), new JsonFile(source.Label, File.ReadAllBytes(source.File), (_, _, _) => { })).Rows.Values.Select(it => (T)it.Row);
    }
}
