/*
 * Follows stories and tasks and collects what they pay. Listen plays the stories that are due,
 * Take hands in goods and claims finished tasks, boxes, achievements and prizes, and Think puts
 * what is still asked for on the plan. They meet in the game's state: a story can set a neighbour
 * waiting, Think then keeps the goods for them, and Take hands these over once all are in store.
 * Aims and Open are computed from the task books at each use.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>An unfinished goal of a task.</summary>
/// <param name="MapId">Where it is reached.</param>
/// <param name="Rest">What is left of it.</param>
internal readonly record struct Aim(TaskSubConfig Goal, int MapId, int Rest);

/// <summary>Listens to stories, follows the tasks, and takes whatever waits to be taken.</summary>
internal sealed class Rewards(Session session)
{
    private Call Look => session.Look;

    /// <summary>
    /// Each task travels with its own book, because the ids of its parts are looked up there.
    /// </summary>
    private IEnumerable<(MainTask Task, TaskList Book)> Tasks =>
        new[] { TaskBook.Island, TaskBook.Neighbours }.Select(Look.Get<TaskList>).SelectMany(static book => book.MainTasks.Select(task => (task, book)));

    /// <summary>What the tasks ask for, the oldest first.</summary>
    public IEnumerable<Aim> Aims =>
        from it in Tasks
        from part in it.Book.SubTasks
        where !part.IsFinish && it.Task.SubTaskIds!.Contains(part.Id)
        let goal = Look.Tables.Find<TaskSubConfig>(part.ConfigId)!
        select new Aim(goal, goal.goto_map_id != 0 ? goal.goto_map_id : it.Task.MapId, goal.demand - part.CurrentProgress);

    /// <summary>
    /// The tasks of the home island and the chapters for which there is something to do, by their rows. Events and neighbours ask for
    /// things, too.
    /// </summary>
    public IEnumerable<int> Open => from it in Tasks
                                    where (TaskKind)it.Task.TaskType == TaskKind.Ordinary
                                        && it.Book.SubTasks.Exists(part => !part.IsFinish && it.Task.SubTaskIds!.Contains(part.Id) && Look.Tables.Find<TaskSubConfig>(part.ConfigId)!.Kind != GoalKind.HearStory)
                                    select it.Task.ConfigId;

    /// <summary>Neighbours who wait for something to build with.</summary>
    private IEnumerable<MapItem> Waiting => Look.Map(MapIds.Home).Items.Where(static it => it.ResourceType == (int)OBJECT_TYPE.ACTOR && it.Status > 0);

    public void Think(Plan plan)
    {
        foreach (var (goal, _, rest) in Aims)
        {
            // Goods to hand in count from the store, so the full demand is kept: of 10 with 8
            // there, 2 are still to be got. The other goals count only new pieces, so with a
            // demand of 10 and a progress of 4, Get asks for 6 more whatever the store holds.
            if (goal.Kind == GoalKind.HandIn) plan.Keep(goal.Target, goal.demand);
            else if (goal.Kind is GoalKind.Gain or GoalKind.Harvest or GoalKind.Make) plan.Get(goal.Target, rest);
        }
        foreach (var (item, count) in Waiting.SelectMany(CostOf)) plan.Keep(item, count);
    }

    public void Listen()
    {
        // Searches again after each story, since one that has been heard can make another due. The
        // loop relies on the closing request making HasHeard true, or the same story would come up
        // again.
        while (Look.Tables.All<StoryConfig>().FirstOrDefault(it => !Look.HasHeard(it.id) && IsDue(it)) is { } story)
        {
            session.Do("fte_save", ("p_node", story.id), ("map_id", story.map_id), ("is_finish", 0));
            // People are met between the opening and the closing request of their story.
            foreach (int person in Look.Tables.StorySteps.Where(it => it.Story == story && it.Asks != 0).Select(static it => it.Asks).ToList()) Meet(person);
            session.Do("fte_save", ("p_node", story.id), ("map_id", story.map_id), ("is_finish", 1));
        }
        // Neighbours with a task of their own are heard only when the level suffices and they
        // stand on the home map within reach.
        foreach (var it in Look.Tables.FindMap(MapIds.Home)!.Objects.Where(it => it.npc_task_id != 0 && !Look.HasHeard(it.npc_task_story_id) && !Look.Tables.Find<TaskMainConfig>(it.npc_task_id)!.IsTooEarly(Look.Player.Level)
            && Look.Map(MapIds.Home).Find(it.id) is { } person && Look.Map(MapIds.Home).IsInReach(person)).ToList())
            session.Do("fte_save", ("p_node", it.npc_task_story_id), ("map_id", MapIds.Home), ("is_finish", 1), ("task_id", it.npc_task_id));
    }

    public void Take(Builder builder)
    {
        foreach (var neighbour in Waiting.Where(it => CostOf(it).All(cost => Look.Count(cost.Item) >= cost.Count)).ToList()) session.Do("npc_turn_in", ("map_id", MapIds.Home), ("item_id", neighbour.ItemId));
        while (Tasks.FirstOrDefault(IsDone).Task is { } task) session.Do("task_get", ("task_id", task.Id));

        // Boxes are buildings with a drop list and a Status other than 0. Without a list of
        // claimed ones, none counts as claimed.
        foreach (var box in Look.Map(MapIds.Home).Items.Where(it => it.Status != 0 && Look.Tables.Find<MapBuildingConfig>(it.ResourceId)?.box_drop_list_id > 0
            && Look.Get<BoxBuildingClaimed>($"box_building_claimed.{MapIds.Home}").ItemIdLists?.Contains(it.ItemId) != true).ToList())
            session.Do("claim_box_building", ("map_id", MapIds.Home), ("item_id", box.ItemId));

        foreach (var row in Look.Tables.All<AchievementConfig>().Where(it => Look.Get<Player.AchievementList>("achievement_list").AchievementInfoes.Find(known => known.AchId == it.id) is { } known && it.CanClaim(known)).ToList())
            session.Do("claim_achievement_rewards", ("ach_id", row.id));

        // The fallback is -1 because 0 is a valid reward index. A refused claim ends the loop, so
        // it cannot ask for the same reward forever.
        while (Look.Get<Adventure>("adventure") is { Level: > 0 } adventure && Look.Tables.Find<AdventureLevelConfig>(adventure.Level) is { } level
            && Enumerable.Range(0, level.rewards.Count).FirstOrDefault(it => level.CanClaim(it, adventure), -1) is >= 0 and var gift && session.Do("adventure_reward", ("reward_index", gift))) { }

        foreach (int map in Look.Tables.MapIds.Where(it => Look.Tables.Find<ResourceTaskConfig>(it) != null && Look.HasEntered(it)).ToList()) TakeClearing(map);

        foreach (var prize in Look.Get<PrizeList>("prize_list").Prizes.ToList())
        {
            // Room is looked for anew for each piece, since the one before may have taken the
            // spot; without room the rest stays in the prize list.
            for (int i = 0; i < prize.Count && builder.FindRoom(prize.ResourceId) is { } at; i++)
                session.Do("prize_place", ("map_id", MapIds.Home), ("x", at.x), ("y", at.y), ("prize_id", prize.Id));
        }
        // The pots are left alone while energy is at its maximum or above.
        if (Look.Count(ItemIds.Energy) < Look.EnergyMax && EnergyPots.StoredIn(Look) > 0) session.Do("energy_pot_claim");
    }

    /// <summary>They come to the Windmill, and wait there.</summary>
    private void Meet(int person)
    {
        // First throws if no Windmill stands on the home map.
        var mill = Look.Map(MapIds.Home).Items.First(static it => it.ResourceId == BuildingIds.Windmill);
        (string, object)[] place = [("map_id", MapIds.Home), ("item_id", person), ("x", mill.X), ("y", mill.Y), ("rotate", 0)];
        session.Do("create_npc", [.. place, ("npc_id", person)]);
        // Status 1 is what makes the neighbour show up in Waiting, and so in Think and Take. The
        // person must have been created first, under the same item_id.
        session.Do("npc_change", [.. place, ("status", 1)]);
    }

    private IEnumerable<(int Item, int Count)> CostOf(MapItem neighbour)
    {
        // The way to the price leads from the neighbour's row through item_cost to a cost row,
        // whose ids and amounts are paired by position. Both rows must exist.
        var cost = Look.Tables.Find<MapBuildingCostConfig>(Look.Tables.Find<NPCConfig>(neighbour.ResourceId)!.item_cost)!;
        return cost.cost_ids.Zip(cost.cost_nums);
    }

    private void TakeClearing(int map)
    {
        var list = Look.Get<Player.ResourceTaskList>($"resource_task_list.{map}").ResourceTasks;
        // A target is reached when its group has an undrawn task with at least its count: 50
        // cleared meets a count of 50. The groups go out in a single request.
        int[] reached = [.. Look.Tables.Find<ResourceTaskConfig>(map)!.achieve_target.Where(it => list.Exists(task => task.GroupId == it.group_id && task.IsDraw == 0 && task.CurrentNum >= it.count)).Select(static it => it.group_id)];
        if (reached.Length > 0) session.Do("resource_task_claim", ("group_id", reached), ("map_id", map));
    }

    /// <summary>What a fair asks for pays by itself.</summary>
    private bool IsDone((MainTask Task, TaskList Book) it) => (TaskKind)it.Task.TaskType != TaskKind.EventMap && it.Task.SubTaskIds!.All(id => it.Book.SubTasks.Find(part => part.Id == id) is { } part
        && (Look.Tables.Find<TaskSubConfig>(part.ConfigId) is { Kind: GoalKind.HandIn } goal ? Look.Count(goal.Target) >= goal.demand : part.IsFinish));

    /// <summary>
    /// The switch binds tighter than &amp;&amp;, so no story is due on a map that has not been
    /// entered, whatever its trigger. For FTE up to three earlier stories must have been heard; a
    /// parameter of 0 asks for none. Trigger types not listed are never due.
    /// </summary>
    private bool IsDue(StoryConfig story) => Look.HasEntered(story.map_id) && (StoryTriggerType)story.trigger_type switch
    {
        StoryTriggerType.EnterMap => true,
        StoryTriggerType.LevelUp => Look.Player.Level >= story.trigger_param,
        StoryTriggerType.FinishQuest => Look.HasReached(story.trigger_param),
        StoryTriggerType.FTE => new[] { story.trigger_param, story.trigger_param2, story.trigger_param3 }.All(it => it == 0 || Look.HasHeard(it)),
        StoryTriggerType.BuildComplete => Look.StandsAtHome(story.trigger_param),
        _ => false,
    };
}
