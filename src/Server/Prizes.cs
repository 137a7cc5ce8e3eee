using Player;

namespace QuayMeadow.Server;

/// <summary>Rewards that wait until the player takes them, or finds a place for them.</summary>
internal static class Prizes
{
    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply("prize_list", call.Get<PrizeList>("prize_list"));

    extension(Call call)
    {
        /// <param name="itemId">An item, a building or a chest.</param>
        public void GivePrize(int itemId, int count)
        {
            var waiting = call.Get<PrizeList>("prize_list").Prizes;
            waiting.Add(new Prize { Id = waiting.Select(it => it.Id).DefaultIfEmpty().Max() + 1, ResourceId = itemId, Count = count, PrizeType = 1 });
            call.TellPrizes();
        }

        /// <summary>Takes one piece of a prize.</summary>
        /// <returns>What it is.</returns>
        public int TakePrize(int prizeId)
        {
            var waiting = call.Get<PrizeList>("prize_list").Prizes;
            var prize = waiting.Find(it => it.Id == prizeId);
            call.Require(prize != null, $"There is no prize {prizeId}");
            if (--prize.Count == 0)
                waiting.Remove(prize);
            call.TellPrizes();
            return prize.ResourceId;
        }

        private void TellPrizes() => call.Reply("prize_list", call.Get<PrizeList>("prize_list"));
    }
}
