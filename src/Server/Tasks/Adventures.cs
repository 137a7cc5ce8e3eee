/*
 * Counts deeds toward the goals in the adventure table, turns each reached goal into score, and
 * hands out gifts level by level. OnDid and Claim both change the one stored adventure in place
 * and then send it through Tell. Taking the last gift of a level moves the player to the next, if
 * there is one.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The adventure: each goal that is reached gives points, and points lead from gift to gift. All of it counts from the first day.</summary>
internal static class Adventures
{
    private const string Key = "adventure";

    [ServerAction("adventure_info")]
    public static void Tell(Call call) => call.Reply(Key, call.Adventure());

    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        foreach (var row in call.Tables.All<AdventureConfig>())
        {
            if (row.Kind != deed.Kind || !deed.IsAboutAny(row.Targets))
                continue;
            var goal = call.Goal(row.id);
            // A goal at its target is passed over, so its points are not added again.
            if (goal.Count >= row.target_num)
                continue;
            // With a target of 5 and 4 counted, a deed of 3 gives 5, not 7; the equality test
            // below relies on this cap.
            goal.Count = Math.Min(row.target_num, goal.Count + deed.Count);
            if (goal.Count == row.target_num)
                call.Adventure().Score += row.score;
            Tell(call);
        }
    }

    /// <param name="reward_index">The place of a gift in the player's level.</param>
    [ServerAction("adventure_reward")]
    public static void Claim(Call call, int reward_index)
    {
        var adventure = call.Adventure();
        var level = call.Tables.Find<AdventureLevelConfig>(adventure.Level)!;
        call.Require(level.CanClaim(reward_index, adventure), $"Gift {reward_index} of level {level.lvel} cannot be taken");
        adventure.Rewards = [.. adventure.Rewards ?? [], reward_index];
        // the last gift lies at the level's end
        if (adventure.Rewards.Length == level.rewards.Count && call.Tables.Find<AdventureLevelConfig>(level.lvel + 1) != null)
            (adventure.Level, adventure.Rewards) = (level.lvel + 1, null);
        Tell(call);

        // The level row was read before any step up, so reward_index still points into the level
        // it was claimed from.
        var gift = call.Tables.Find<AdventureRewardConfig>(level.rewards[reward_index].id)!;
        call.Award(gift.item_id[0], gift.item_count[0]);
    }

    extension(Call call)
    {
        private Adventure Adventure()
        {
            var adventure = call.Get<Adventure>(Key);
            adventure.Level = Math.Max(1, adventure.Level);
            return adventure;
        }

        // Adds the goal on first use and returns the list's own entry, so OnDid can change it in
        // place.
        private AdventureItems Goal(int id)
        {
            var goals = call.Adventure().AdventureItems;
            if (goals.Find(it => it.ConfigId == id) is { } known)
                return known;
            var begun = new AdventureItems { ConfigId = id };
            goals.Add(begun);
            return begun;
        }
    }
}
