using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Things to be found while an event runs. Who has them all is given one more.</summary>
internal static class EventSets
{
    private const string Key = "activity_achievement_list";

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply(Key, call.Get<ActivityAchievementList>(Key));

    /// <summary>The search begins when the player sets foot on the event's map.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered deed)
    {
        if (call.Tables.Find<MapConfig>(deed.MapId) is { achieve_ids.Length: > 0 })
            Begin(call, new() { MapId = deed.MapId, StartTime = call.Now });
    }

    /// <summary>That of a contest begins with it, and goes on whenever it is held again.</summary>
    [Hears]
    public static void OnBegan(Call call, EventBegan deed)
    {
        if (call.Tables.Find<RankActivityConfig>(deed.Run.Event.rank_activity_id) is { achieve_ids.Length: > 0 } contest)
            Begin(call, new() { ActId = contest.id, StartTime = deed.Run.Begins });
    }

    [Hears]
    public static void OnGained(Call call, Gained deed)
    {
        foreach (var set in call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes)
        {
            if (!IsNoted(call, set, deed.ItemId) || set.Has(deed.ItemId) || set.ActId != 0 && call.RunningRow?.id != set.ActId)
                continue;
            set.GotItems = [.. set.GotItems ?? [], deed.ItemId];
            Tell(call, set);
        }
    }

    /// <param name="map_id">The map of the event; 0: the set is that of a contest.</param>
    /// <param name="act_id">The contest; 0: the set is the map's own.</param>
    [ServerAction("claim_activity_achievement_rewards")]
    public static void Claim(Call call, int map_id, int act_id)
    {
        var set = call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes.Find(it => it.MapId == map_id && it.ActId == act_id);
        var (things, reward) = Wanted(call, map_id, act_id);
        call.Require(set?.CanClaim(things) == true, $"Set {map_id} {act_id} has no reward to be taken");
        set.ClaimedReward = true;
        Tell(call, set);
        call.Drop(DropOutType.AchievementRewards, [new StructIDNum { ItemId = reward, ItemNum = 1 }]);
    }

    extension(Call call)
    {
        /// <summary>What the player has ever found on an event's map, since they first set foot on it; null before that.</summary>
        public ActivityAchievementInfo? FindsOn(int mapId) => call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes.Find(it => it.IsOfMap(mapId));
    }

    private static void Begin(Call call, ActivityAchievementInfo set)
    {
        var known = call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes;
        if (known.Exists(it => it.MapId == set.MapId && it.ActId == set.ActId))
            return;
        known.Add(set);
        Tell(call, set);
    }

    /// <summary>Part of the set, or something that the player may change for coins when they win it again.</summary>
    private static bool IsNoted(Call call, ActivityAchievementInfo set, int item) => Wanted(call, set.MapId, set.ActId).Things.Contains(item)
        || set.ActId == 0 && call.Tables.Find<RetroActivityChangeConfig>(set.MapId)?.WorthOf(item) > 0;

    /// <summary>What is to be found, and what there is for all of it.</summary>
    private static (int[] Things, int Reward) Wanted(Call call, int mapId, int contestId)
    {
        if (contestId != 0)
            return call.Tables.Find<RankActivityConfig>(contestId) is { } contest ? (contest.achieve_ids, contest.achieve_reward) : ([], 0);
        return call.Tables.Find<MapConfig>(mapId) is { } map ? (map.achieve_ids, map.achieve_reward) : ([], 0);
    }

    private static void Tell(Call call, ActivityAchievementInfo changed) =>
        call.Reply<ActivityAchievementList>(Key).ActivityAchievementInfoes.AddOnce(changed);
}
