using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// How far a player has come with a goal before anybody asked for it. Nobody is asked to do what can be done only once and is
/// done: a building that stands, a stone that is gone. Nor to do again at once what is still under way.
/// </summary>
internal readonly struct Before
{
    public Before(Call call, TaskSubConfig goal, int mapId)
    {
        Count = goal.Kind switch
        {
            GoalKind.ReachLevel => call.Player.Level,
            GoalKind.EnterMap => call.HasEntered(goal.Target) ? 1 : 0,
            GoalKind.HearStory => call.HasHeard(goal.Target) ? 1 : 0,
            GoalKind.FillOrder when goal.Target == MerchantShips.Harbour => call.Get<OrderShipInfo>("order_ship_info").IsFull ? 1 : 0,
            GoalKind.FillOrder when goal.Target == Trains.Station => call.Get<OrderTrainList>("order_train_list").Trains.Count(static it => it.BackTime != 0),
            GoalKind.Join => call.Membership != null ? 1 : 0,
            GoalKind.Sail => call.BoatsAwayTo(goal.Target),
            _ => 0,
        };
        if (!call.IsMapOpen(mapId))
            return;
        switch (goal.Kind)
        {
            case GoalKind.Repair or GoalKind.Build or GoalKind.Place:
                var buildings = On(call, mapId, OBJECT_TYPE.BUILD).Where(it => it.ResourceId == goal.Target).ToList();
                Count = buildings.Count(it => it.Status == 0 || goal.Kind == GoalKind.Place);
                Stage = buildings.Find(static it => it.Status != 0)?.Status ?? 0;
                break;
            // what a game hides has not been there before
            case GoalKind.OpenChest when goal.Target != 0 && call.Tables.FindMap(mapId)?.Objects.Any(it => it.chest_id == goal.Target) == true:
                Count = goal.demand - On(call, mapId, OBJECT_TYPE.CHEST).Count(it => it.ChestId == goal.Target);
                break;
            case GoalKind.Clear:
                var left = On(call, mapId, OBJECT_TYPE.RESOURCE).Select(it => call.Tables.Find<MapResourceConfig>(it.ResourceId)!)
                    .Where(row => new Did(GoalKind.Clear, row.id, Group: row.group).IsAbout(goal.Target)).ToList();
                if (!left.Exists(static row => row.GrowsAgain))
                    Count = goal.demand - left.Count;
                break;
        }
    }

    /// <summary>May be less than 0: then there is more than is asked for.</summary>
    public int Count { get; }

    /// <summary>The step at which a building waits that is to be repaired.</summary>
    public int Stage { get; }

    private static IEnumerable<MapItem> On(Call call, int mapId, OBJECT_TYPE type) => call.Map(mapId).Items.Where(it => it.ResourceType == (int)type);
}
