using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// How far a player has come with a goal though nobody has counted it for them. A goal never asks for more than can still be done: of
/// what there is only so much, all counts as done that is no longer there.
/// </summary>
internal readonly struct Before
{
    /// <summary>What grows again, is made or comes again and again never runs out.</summary>
    private const int Endless = int.MaxValue;

    public Before(Call call, TaskSubConfig goal, int mapId, int task)
    {
        var map = call.IsMapOpen(mapId) ? call.Map(mapId) : null;
        var buildings = map == null ? [] : map.Items.Where(it => it.ResourceType == (int)OBJECT_TYPE.BUILD && it.ResourceId == goal.Target).ToList();
        Stage = goal.Kind is GoalKind.Repair or GoalKind.Build or GoalKind.Place ? buildings.Find(static it => it.Status != 0)?.Status ?? 0 : 0;

#pragma warning disable CS8524 // there are no other kinds, and a new one has to name its rule here
        Count = goal.Kind switch
        {
            // how things are
            GoalKind.ReachLevel => call.Player.Level,
            GoalKind.EnterMap => call.HasEntered(goal.Target) ? 1 : 0,
            GoalKind.HearStory => call.HasHeard(goal.Target) ? 1 : 0,
            GoalKind.FinishTask => call.HasFinished(goal.Target) ? 1 : 0,
            GoalKind.Join => call.Membership != null ? 1 : 0,
            GoalKind.Repair or GoalKind.Build => buildings.Count(static it => it.Status == 0),
            GoalKind.Place => buildings.Count,

            // what comes to an end
            GoalKind.Clear => goal.demand - LeftOn(call, map, task, it => new Did(GoalKind.Clear, it.id, Group: it.group).IsAbout(goal.Target) ? 1 : 0),
            GoalKind.Gain => goal.demand - PiecesOn(call, map, task, goal),
            GoalKind.OpenChest => goal.demand - ChestsOn(call, map, task, goal.Target),
            GoalKind.LiftFog => goal.demand - (map?.FogLeft ?? Endless),
            GoalKind.Win => goal.demand - (map == null ? Endless : call.GamesOn(map, goal.Target)),
            GoalKind.BuildForNeighbour => call.HasBeenHelped(map, goal.Target) ? 1 : 0,

            // what has been begun: nobody has to begin it again
            GoalKind.FillOrder when goal.Target == MerchantShips.Harbour => call.Get<OrderShipInfo>("order_ship_info").IsFull ? 1 : 0,
            GoalKind.FillOrder when goal.Target == Trains.Station => call.Get<OrderTrainList>("order_train_list").Trains.Count(static it => it.BackTime != 0),
            GoalKind.Sail => call.BoatsAwayTo(goal.Target),

            // what can be done again and again
            GoalKind.FillOrder or GoalKind.Harvest or GoalKind.Collect or GoalKind.Spend or GoalKind.Blast or GoalKind.HandIn or GoalKind.HandInSet
                or GoalKind.Make or GoalKind.Buy or GoalKind.Help or GoalKind.Shoot => 0,
        };
#pragma warning restore CS8524
    }

    /// <summary>May be less than 0: then there is more than is asked for.</summary>
    public int Count { get; }

    /// <summary>The step at which a building waits that is to be repaired.</summary>
    public int Stage { get; }

    /// <param name="worth">how much each resource of a kind still is for the goal</param>
    private static int LeftOn(Call call, PlayerMap? map, int task, Func<MapResourceConfig, int> worth)
    {
        if (map == null) return Endless;
        int left = 0;
        foreach (var thing in map.Ahead(task).Where(static it => it.ResourceType == (int)OBJECT_TYPE.RESOURCE))
        {
            var row = call.Tables.Find<MapResourceConfig>(thing.ResourceId)!;
            if (worth(row) is not (> 0 and var much)) continue;
            if (row.GrowsAgain) return Endless;
            left += much;
        }
        return left;
    }

    /// <summary>An item may come from anywhere. It can run out where the goal's own map had enough of it, and nothing else gives any.</summary>
    private static int PiecesOn(Call call, PlayerMap? map, int task, TaskSubConfig goal)
    {
        bool isMade = call.Tables.SourcesOf(goal.Target).Append(goal.Target).SelectMany(call.Tables.MakersOf).Any(it => it.unlock.FirstOrDefault() <= call.Player.Level);
        if (map == null || isMade || call.Tables.FindMap(map.Id)!.Objects.Where(static it => it.type == OBJECT_TYPE.RESOURCE).Sum(it => Yield(call.Tables.Find<MapResourceConfig>(it.resource_id)!)) < goal.demand)
            return Endless;
        // nobody has to open half of their home first
        return LeftOn(call, call.Map(MapIds.Home), task: 0, Yield) == Endless ? Endless : LeftOn(call, map, task, Yield);

        int Yield(MapResourceConfig row) => Array.IndexOf(row.output_id, goal.Target) is >= 0 and var place ? row.output_num[place] : 0;
    }

    /// <summary>Those that a game hides are still to come, and so is one of any kind.</summary>
    private static int ChestsOn(Call call, PlayerMap? map, int task, int chest) =>
        map != null && chest != 0 && call.Tables.FindMap(map.Id)!.Objects.Any(it => it.chest_id == chest)
            ? map.Ahead(task).Count(it => it.ResourceType == (int)OBJECT_TYPE.CHEST && it.ChestId == chest) : Endless;
}
