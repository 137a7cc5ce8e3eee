/*
 * Picks things to clear and strikes them with energy, going to their map first and opening chests
 * that are within reach afterwards. Clear asks Next for one thing at a time, then uses spare
 * poppers and goes home, while ClearOn, ClearAll and ClearWay work on the map they are given.
 * Towards turns a goal into something that can be struck now, choosing from the list that InReach
 * keeps for the current Look.
 */
using Player;
using QuayMeadow.Server;
using QuayMeadow.Shared;

namespace QuayMeadow.ModelPlayer;

/// <summary>Spends the energy: on what the tasks lead to, on what is wanted, and on whatever lies in the way.</summary>
internal sealed class Explorer(Session session, Rewards rewards)
{
    /// <summary>
    /// The first number counts poppers in the bag and in the plan; the second finds their power in
    /// the table and names them in the action.
    /// </summary>
    private const int Popper = 10099, PopperRow = 1;

    private bool followsTasks;

    private Call Look => session.Look;

    private IEnumerable<int> Maps => Look.Tables.MapIds.Where(it => (MapType)Look.Tables.Find<MapConfig>(it)!.type is MapType.HOME or MapType.NORMAL or MapType.RIFT or MapType.MAZE && Look.IsMapOpen(it));

    /// <summary>New islands are looked at as soon as they are open.</summary>
    public void Discover()
    {
        foreach (int map in Maps.Where(it => !Look.HasEntered(it)).ToList()) session.GoTo(map);
    }

    /// <param name="think">what is wanted</param>
    /// <param name="pace">things that the player clears before they do something else</param>
    public void Clear(Func<Plan> think, int pace)
    {
        // The plan is made anew for each thing, as the last one may have changed what is wanted.
        // Pace and energy are checked first, so Next does not use up a turn in vain.
        for (; pace > 0 && Look.Count(ItemIds.Energy) > 0 && Next(think()) is { Thing: { } thing } next; pace--)
        {
            if (!Mine(next.MapId, thing)) break;
        }
        Blast(think());
        session.GoTo(MapIds.Home);
    }

    /// <summary>Follows the tasks of an event's map, else clears what costs the least.</summary>
    public void ClearOn(int map, int energy)
    {
        // With 50 in hand and 20 to spend, the loop stops at 30 or below: a strike is not cut down
        // to the allowance, so the last one may overshoot.
        int left = Look.Count(ItemIds.Energy) - energy;
        while (Look.Count(ItemIds.Energy) > left
            && (rewards.Aims.Where(it => it.MapId == map).Select(aim => Towards(map, it => Leads(aim.Goal, it))).FirstOrDefault(static it => it != null) ?? InReach(map).MinBy(static it => it.LeftCost)) is { } thing
            && Mine(map, thing)) { }
    }

    /// <summary>Everything, wherever it leads.</summary>
    public void ClearAll(int map)
    {
        session.GoTo(map);
        while (InReach(map) is { Count: > 0 } things)
            foreach (var thing in things.ToList()) Mine(map, thing);
    }

    /// <returns>whether the energy has lasted until the way to something was clear</returns>
    public bool ClearWay(int map, Func<MapItem, bool> isSought)
    {
        while (!Look.Map(map).Items.Any(it => isSought(it) && Look.Map(map).IsClear(it)))
        {
            // Gives up without energy, when nothing in reach leads to what is sought, or when the
            // strike is refused.
            if (Look.Count(ItemIds.Energy) == 0 || Towards(map, isSought) is not { } thing || !Mine(map, thing)) return false;
        }
        return true;
    }

    /// <summary>Whether there is anything left to clear.</summary>
    public void Complain()
    {
        if (Look.Count(ItemIds.Energy) > 0) session.Diary.Wait("nothing to clear");
        foreach (var aim in rewards.Aims) session.Diary.Wait($"task: {aim.Goal.Kind} {Names.Of(aim.Goal.Target)}");
    }

    private bool Mine(int map, MapItem thing)
    {
        session.GoTo(map);
        if (!session.Do("mine", ("map_id", map), ("item_id", thing.ItemId), ("mine_power", Math.Min(thing.LeftCost, Look.Count(ItemIds.Energy))))) return false;
        OpenChests(map);
        return true;
    }

    /// <summary>Poppers go to what would cost the most. What they have left over strikes its neighbours.</summary>
    private void Blast(Plan plan)
    {
        int power = Look.Tables.All<BombConfig>().First(static it => it.type == PopperRow).power;
        while (plan.Spare(Popper) > 0 && Look.Count(Popper) > 0 && InReach(MapIds.Home).MaxBy(static it => it.LeftCost) is { } target)
        {
            var (ids, hits) = (new List<int>(), new List<int>());
            // Must stay lazy: TakeWhile looks at the hits that the loop body adds. With a power of
            // 10, a target that has 6 left and neighbours with 3 and 4, the hits are 6, 3 and 1,
            // and then the sum ends the loop.
            foreach (var thing in InReach(MapIds.Home).OrderBy(it => new Cell(it.X, it.Y).DistanceTo(new(target.X, target.Y))).TakeWhile(_ => hits.Sum() < power))
            {
                ids.Add(thing.ItemId);
                hits.Add(Math.Min(power - hits.Sum(), thing.LeftCost));
            }
            if (!session.Do("bomb", ("map_id", MapIds.Home), ("bomb_id", PopperRow), ("bomb_area_ids", ids), ("bomb_area_nums", hits))) return;
        }
    }

    private void OpenChests(int map)
    {
        foreach (var chest in Look.Map(map).Items.Where(it => it.ResourceType == (int)OBJECT_TYPE.CHEST && Look.Map(map).IsInReach(it)).ToList())
            session.Do("receive_chest", ("map_id", map), ("item_id", chest.ItemId));
    }

    /// <summary>Tasks and wants in turn, or one would starve the other.</summary>
    private (int MapId, MapItem? Thing) Next(Plan plan)
    {
        // The turn changes with each call, even if the favoured side finds nothing. The other side
        // is then tried, and after it the cheapest thing on the first map that has any. An empty
        // result ends Clear.
        followsTasks = !followsTasks;
        var (tasks, wants) = (ForTasks(), ForWants(plan));
        foreach (var next in (followsTasks ? tasks.Concat(wants) : wants.Concat(tasks)).Concat(Maps.Select(map => (map, InReach(map).MinBy(static it => it.LeftCost)))))
            if (next.Item2 != null) return next;
        return default;
    }

    /// <summary>What the maze asks for can wait the least: it closes.</summary>
    private IEnumerable<(int, MapItem?)> ForTasks() => rewards.Aims.Where(it => Maps.Contains(it.MapId)).OrderByDescending(static it => it.MapId == MapIds.HedgeMaze)
        .Select(aim => (aim.MapId, Towards(aim.MapId, it => Leads(aim.Goal, it))));

    private IEnumerable<(int, MapItem?)> ForWants(Plan plan) =>
        from item in plan.Gather.Keys
        let sources = Look.Tables.SourcesOf(item).ToHashSet()
        from map in Maps
        select (map, Towards(map, it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE && sources.Contains(it.ResourceId)));

    /// <summary>
    /// Repair leads only to a building still out of reach, since clearing does nothing more for it
    /// after that. Goals of other kinds lead nowhere, so Towards finds nothing and the next
    /// candidate is tried.
    /// </summary>
    private bool Leads(TaskSubConfig goal, MapItem thing) => goal.Kind switch
    {
        GoalKind.Clear when goal.goto_type == (int)TaskGotoType.ByUniqueId => thing.ItemId == goal.goto_param || thing.ResourceId == goal.Target,
        GoalKind.Clear => thing.ResourceType == (int)OBJECT_TYPE.RESOURCE && Look.Tables.Find<MapResourceConfig>(thing.ResourceId) is { mine_type: > 0 } row && new Did(GoalKind.Clear, row.id, Group: row.group).IsAbout(goal.Target),
        GoalKind.Gain => thing.ResourceType == (int)OBJECT_TYPE.RESOURCE && Look.Tables.SourcesOf(goal.Target).Contains(thing.ResourceId),
        GoalKind.Repair => thing.ResourceId == goal.Target && !Look.Map(MapIds.Home).IsInReach(thing),
        GoalKind.OpenChest => thing.ResourceType == (int)OBJECT_TYPE.CHEST,
        _ => false,
    };

    /// <summary>What is sought, or what lies nearest to it.</summary>
    private MapItem? Towards(int map, Func<MapItem, bool> isSought)
    {
        var sought = Look.Map(map).Items.Where(isSought).ToList();
        if (sought.Count == 0) return null;
        var reach = InReach(map);
        // The cheapest match in reach wins. Failing that, it is the thing closest to any match,
        // leaving out what grows again, as that would not keep the way open.
        return reach.Where(isSought).MinBy(static it => it.LeftCost)
            ?? reach.Where(it => Look.Tables.Find<MapResourceConfig>(it.ResourceId) is { GrowsAgain: false }).MinBy(it => sought.Min(goal => new Cell(it.X, it.Y).DistanceTo(new(goal.X, goal.Y))));
    }

    private Call? seen;
    private readonly Dictionary<int, List<MapItem>> reach = [];

    private List<MapItem> InReach(int id)
    {
        // The lists hold for one Look only; another one drops those of all maps, since an action
        // can change what is in reach.
        if (seen != Look)
        {
            reach.Clear();
            seen = Look;
        }
        if (reach.TryGetValue(id, out var known)) return known;
        var map = Look.Map(id);
        // Keeps what can be mined, has finished growing by now and is in reach. Callers get the
        // kept list itself, so they must not change it.
        return reach[id] = [.. map.Items.Where(it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE && Look.Tables.Find<MapResourceConfig>(it.ResourceId) is { mine_type: > 0 } && map.GrowsUntil(it.ItemId) <= Look.Now && map.IsInReach(it))];
    }
}
