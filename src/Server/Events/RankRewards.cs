/*
 * Pays out a contest's rewards as lists of items. Each claim action finds the shown contest, has a
 * Take method mark the reward as taken in the contest's record and look up its bundle, then awards
 * it and tells the client the new state through Rankings. The flags and final places read here are
 * set by Rankings when the contest ends, and TakeAll gives it whatever was left unclaimed.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What a contest pays: for targets at once, for places when it is over. Nothing is paid twice.</summary>
internal static class RankRewards
{
    /// <param name="target_id">The target's place in its row.</param>
    [ServerAction("claim_target_reward")]
    public static void ClaimTarget(Call call, int target_id)
    {
        var contest = call.Require(static it => (RankActivityType)it.Row.type == RankActivityType.Targets);
        // Reached leaves out claimed targets and yields only positions within the row, so this one
        // check also refuses repeats and ids out of range.
        call.Require(contest.Reached.Contains(target_id), $"Target {target_id} is not reached, or its reward has been taken");
        call.Show(call.Take(contest, [target_id]));
    }

    /// <summary>All boxes that the player has reached open together.</summary>
    [ServerAction("claim_target_reward_marathon")]
    public static void ClaimBoxes(Call call)
    {
        var contest = call.Require(static it => (RankActivityType)it.Row.type == RankActivityType.Marathon && it.Reached.Any());
        // The positions are copied first because Reached is worked out anew whenever it is read,
        // and would be empty once Take has marked them.
        call.Hand(call.Take(contest, [.. contest.Reached]));
    }

    [ServerAction("claim_group_reward")]
    public static void ClaimGroup(Call call) => call.Show(call.TakeGroup(call.Require(static it => it.Record.HasGroupReward)));

    [ServerAction("claim_global_reward")]
    public static void ClaimWorld(Call call) => call.Show(call.TakeWorld(call.Require(static it => it.Record.HasGlobalReward)));

    extension(Call call)
    {
        /// <summary>The bundle for the player's place in the group; 0 = none.</summary>
        public int GroupReward(Contest contest) =>
            contest.Row.disable_group ? 0 : contest.Row.rank_group.Find(it => contest.Record.GroupRank < it.index)?.reward ?? 0;

        // Takes the first row whose index is above the place, which counts from 0, so rows must
        // ascend. With indexes 1, 3 and 10, place 2 gets the second row and place 10 gets nothing.
        public int WorldReward(Contest contest) => contest.Row.rank_global.Find(it => contest.Record.GlobalRank < it.index)?.reward ?? 0;

        /// <summary>All that is left of a contest's rewards.</summary>
        public List<StructIDNum> TakeAll(Contest contest) =>
        [
            .. call.Take(contest, [.. contest.Reached]),
            .. contest.Record.HasGroupReward ? call.TakeGroup(contest) : [],
            .. contest.Record.HasGlobalReward ? call.TakeWorld(contest) : [],
        ];

        private Contest Require(Func<Contest, bool> pays)
        {
            var contest = call.ShownContest();
            call.Require(contest != null && pays(contest), "No contest has such a reward for the player");
            return contest;
        }

        private IEnumerable<StructIDNum> Take(Contest contest, int[] targets)
        {
            // Marked at the call, though the items are looked up only when the result is read. The
            // list of claimed ids may still be null before the first claim.
            contest.Record.TargetClaimedIds = [.. contest.Record.TargetClaimedIds ?? [], .. targets];
            return targets.SelectMany(it => call.Contents(contest.Row.target[it].reward));
        }

        private IEnumerable<StructIDNum> TakeGroup(Contest contest)
        {
            // Only the flag is cleared: the rank stays, and GroupReward still needs it on the next
            // line.
            contest.Record.HasGroupReward = false;
            return call.Contents(call.GroupReward(contest));
        }

        private IEnumerable<StructIDNum> TakeWorld(Contest contest)
        {
            contest.Record.HasGlobalReward = false;
            return call.Contents(call.WorldReward(contest));
        }

        // The bundle must exist. Rankings raises the group and global flags only for a reward
        // other than 0, so "none" does not get here from those.
        private IEnumerable<StructIDNum> Contents(int bundle) => call.Tables.Find<OrderRewardConfig>(bundle)!.Contents;

        /// <summary>With a window that shows what the player gets.</summary>
        public void Show(IEnumerable<StructIDNum> reward)
        {
            // Listed once, since the window and the award must both go through the same items.
            List<StructIDNum> shown = [.. reward];
            call.Reply<RankDropOut>("rank_drop_out").ItemDrops.AddRange(shown);
            call.Hand(shown);
        }

        private void Hand(IEnumerable<StructIDNum> reward)
        {
            call.Award(reward);
            Rankings.Tell(call);
        }
    }
}
