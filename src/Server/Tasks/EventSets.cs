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
        if (call.Tables.Find<MapConfig>(deed.MapId) is not { achieve_ids.Length: > 0 } || call.FindsOn(deed.MapId) != null)
            return;
        var set = new ActivityAchievementInfo { MapId = deed.MapId, StartTime = call.Now };
        call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes.Add(set);
        Tell(call, set);
    }

    [Hears]
    public static void OnGained(Call call, Gained deed)
    {
        foreach (var set in call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes)
        {
            if (call.Tables.Find<MapConfig>(set.MapId)?.achieve_ids.Contains(deed.ItemId) != true || set.GotItems?.Contains(deed.ItemId) == true)
                continue;
            set.GotItems = [.. set.GotItems ?? [], deed.ItemId];
            Tell(call, set);
        }
    }

    /// <param name="map_id">The map of the event.</param>
    /// <param name="act_id">0: the set is the map's own.</param>
    [ServerAction("claim_activity_achievement_rewards")]
    public static void Claim(Call call, int map_id, int act_id)
    {
        var set = call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes.Find(it => it.MapId == map_id && it.ActId == act_id);
        var map = call.Tables.Find<MapConfig>(map_id);
        call.Require(set != null && map != null && set.CanClaim(map.achieve_ids.Length), $"Set {map_id} has no reward to be taken");
        set.ClaimedReward = true;
        Tell(call, set);
        call.Drop(DropOutType.AchievementRewards, [new StructIDNum { ItemId = map.achieve_reward, ItemNum = 1 }]);
    }

    extension(Call call)
    {
        /// <summary>What the player has ever found on an event's map, since they first set foot on it; null before that.</summary>
        public ActivityAchievementInfo? FindsOn(int mapId) => call.Get<ActivityAchievementList>(Key).ActivityAchievementInfoes.Find(it => it.IsOfMap(mapId));
    }

    private static void Tell(Call call, ActivityAchievementInfo changed) =>
        call.Reply<ActivityAchievementList>(Key).ActivityAchievementInfoes.AddOnce(changed);
}
