/*
 * Runs the ponds of a map: a wish takes items, adds up their worth and gives a treasure for it,
 * and the number of wishes unlocks gifts that are claimed one by one. Wish and TakeGift both look
 * up the pond through Find, and both change the kept WishingPoll, whose WishingCount and
 * ClaimedIndexs decide which gifts are open. When an event ends, gifts reached but not claimed are
 * given as prizes.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A pond takes a handful of things for a wish: the finer they are, the finer is what comes up. Whoever keeps wishing gets gifts, too.</summary>
internal static class WishingPonds
{
    private const string Key = "wishing_poll_list";

    [Hears]
    public static void OnEntered(Call call, Entered entered)
    {
        foreach (var building in call.Map(entered.MapId).Items.Where(it => call.Tables.Find<WishingPoolConfig>(it.ResourceId) != null))
            call.Reply<WishingPollList>(Key).WishingPolls.Add(PondOf(call, entered.MapId, building.ItemId));
    }

    /// <summary>Gifts that were not taken when the map closes are among the prizes.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        int map = deed.Run.Event.map_id;
        foreach (var pond in call.Get<WishingPollList>(deed.Run, $"{Key}.{map}").WishingPolls)
        {
            // the player's own map is closed by now
            if (call.Tables.FindMap(map)?.Objects.FirstOrDefault(it => it.id == pond.ItemId) is not { } building
                || call.Tables.Find<WishingPoolConfig>(building.resource_id) is not { } row) continue;
            // Gifts are numbered from 0 in the order they are reached. With three reached and 0
            // and 2 claimed, only gift 1 is given below.
            int[] reached = [.. Enumerable.Range(0, row.GiftsAt(pond.WishingCount))];
            foreach (int gift in reached.Except(pond.ClaimedIndexs ?? []))
                call.GivePrize(row.wish_count_rewards[gift].reward_id, row.wish_count_rewards[gift].num);
            // the server still answers for a moment
            pond.ClaimedIndexs = reached;
        }
    }

    /// <param name="wish_item_ids">What is thrown in.</param>
    /// <param name="wish_item_nums">How many of each.</param>
    [ServerAction("wishing")]
    public static void Wish(Call call, int map_id, int item_id, int[] wish_item_ids, int[] wish_item_nums)
    {
        var (row, pond) = Find(call, map_id, item_id);
        call.Require(wish_item_ids.Length == wish_item_nums.Length && wish_item_ids.All(row.cost_ids.Contains), $"{item_id} does not take that");
        // Each count must be above zero, so a negative one cannot balance a larger one. The sum is
        // taken as long, so huge counts miss the required number instead of overflowing.
        call.Require(wish_item_nums.All(static it => it > 0) && wish_item_nums.Sum(static it => (long)it) == row.cost_count, $"A wish takes {row.cost_count} things");
        int worth = 0;
        foreach (var (id, count) in wish_item_ids.Zip(wish_item_nums))
        {
            call.Take(id, count);
            // Worth counts every single item: three of energy value 10 and two of 25 make 80.
            worth += call.Tables.Find<ItemConfig>(id)!.energy_value * count;
        }
        // A wish may unlock a gift here but does not hand it over; the player claims it through
        // TakeGift.
        pond.WishingCount++;
        int reward = row.TreasureFor(worth).Reward;
        // A treasure without a reward row, marked by 0, gives the pieces that belong to this pond
        // instead.
        call.Drop(DropOutType.ClaimRewards, reward == 0 ? call.PiecesFrom(row.id) : call.Tables.Find<OrderRewardConfig>(reward)!.Contents);
        call.Reply<WishingPollList>(Key).WishingPolls.Add(pond);
    }

    /// <param name="index">The gift.</param>
    [ServerAction("wishing_claim_reward")]
    public static void TakeGift(Call call, int map_id, int item_id, int index)
    {
        var (row, pond) = Find(call, map_id, item_id);
        var taken = pond.ClaimedIndexs ?? [];
        // ClaimedIndexs is null until the first claim. With three gifts reached and 0 and 2 taken,
        // index 1 alone passes.
        call.Require(index >= 0 && index < row.GiftsAt(pond.WishingCount) && !taken.Contains(index), $"Gift {index} is not to be had");
        pond.ClaimedIndexs = [.. taken, index];
        call.Award(row.wish_count_rewards[index].reward_id, row.wish_count_rewards[index].num);
        call.Reply<WishingPollList>(Key).WishingPolls.Add(pond);
    }

    private static (WishingPoolConfig Row, WishingPoll Pond) Find(Call call, int mapId, int itemId)
    {
        var row = call.Tables.Find<WishingPoolConfig>(call.Map(mapId).Reach(itemId, OBJECT_TYPE.BUILD).ResourceId);
        // This comes before PondOf, which would otherwise add an entry for a building that is no
        // pond.
        call.Require(row != null, $"{itemId} grants no wishes");
        return (row, PondOf(call, mapId, itemId));
    }

    /// <summary>
    /// Finds the pond in the list kept for the map, or begins one with no wishes. Callers change
    /// what they get in place, so a new pond must join the list or its count would be lost.
    /// </summary>
    private static WishingPoll PondOf(Call call, int mapId, int itemId)
    {
        var known = call.Get<WishingPollList>(mapId, Key).WishingPolls;
        var pond = known.Find(it => it.ItemId == itemId) ?? new WishingPoll { ItemId = itemId };
        known.AddOnce(pond);
        return pond;
    }
}
