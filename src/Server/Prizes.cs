using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Rewards that wait until the player takes them, or finds a place for them.</summary>
internal static class Prizes
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply("prize_list", call.Get<PrizeList>("prize_list"));

    [ServerAction("prize_accept")]
    public static void Accept(Call call, int prize_id)
    {
        var prize = call.Find(prize_id);
        call.Require(call.Tables.Find<ItemConfig>(prize.ResourceId) != null, $"{prize.ResourceId} needs a place");
        call.Give(prize.ResourceId, prize.Count);
        call.Take(prize, prize.Count);
    }

    extension(Call call)
    {
        /// <param name="itemId">An item, a building or a chest.</param>
        public void GivePrize(int itemId, int count)
        {
            var list = call.Get<PrizeList>("prize_list");
            list.Prizes.Add(new Prize { Id = list.Prizes.Select(it => it.Id).DefaultIfEmpty().Max() + 1, ResourceId = itemId, Count = count, PrizeType = 1 });
            call.Reply("prize_list", list);
            // an item is only the player's when they take it, a building waits for nothing but a place
            if (call.Tables.Find<MapBuildingConfig>(itemId) != null) call.Happened(new Gained(itemId, count));
        }

        /// <summary>Gives what has been earned. What needs a place on the island waits until the player has one.</summary>
        public void Award(int itemId, int count)
        {
            if (call.Tables.Find<MapBuildingConfig>(itemId) != null || call.Tables.Find<MapChestConfig>(itemId) != null)
                call.GivePrize(itemId, count);
            else
                call.Give(itemId, count);
        }

        public void Award(IEnumerable<StructIDNum> items)
        {
            foreach (var item in items)
                call.Award(item.ItemId, item.ItemNum);
        }

        /// <summary>Takes one piece of a prize.</summary>
        /// <returns>What it is.</returns>
        public int TakePrize(int prizeId)
        {
            var prize = call.Find(prizeId);
            call.Take(prize, 1);
            return prize.ResourceId;
        }

        private Prize Find(int prizeId)
        {
            var prize = call.Get<PrizeList>("prize_list").Prizes.Find(it => it.Id == prizeId);
            call.Require(prize != null, $"There is no prize {prizeId}");
            return prize;
        }

        private void Take(Prize prize, int count)
        {
            var list = call.Get<PrizeList>("prize_list");
            prize.Count -= count;
            if (prize.Count == 0)
                list.Prizes.Remove(prize);
            call.Reply("prize_list", list);
        }
    }
}
