using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Collectors who stand about on the islands and buy: four kinds of goods for gold, one for something out of their pockets.</summary>
internal static class MapTraders
{
    /// <summary>So long the special deal lasts. After that, who got everything thinks of something new.</summary>
    private const int Round = 3 * Calendar.Day;

    /// <summary>Who stands where the fog has lifted says at once what they want.</summary>
    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind != GoalKind.LiftFog)
            return;
        var map = call.Map(deed.Target);
        foreach (var person in map.Items.Where(it => call.WishesOf(map.Id, it.ItemId) != null && map.IsClear(it)))
            if (!call.TradersOn(map.Id).Exists(it => it.BusinessmanId == person.ItemId))
                Greet(call, map.Id, person.ItemId);
    }

    [ServerAction("businessman_appear")]
    public static void Greet(Call call, int map_id, int map_trader_id)
    {
        var (wishes, trader) = call.TraderOn(map_id, map_trader_id);
        if (trader.SaleInfoes == null || trader.Status == RewardStatus.Claimed && trader.EndTime <= call.Now)
        {
            trader.SaleInfoes = [.. wishes.normal_nums, wishes.special_num];
            trader.EndTime = call.Now + Round;
            trader.Status = RewardStatus.NotReached;
        }
        Tell(call, trader);
    }

    /// <summary>Sells as much as the player has, and the trader still wants.</summary>
    [ServerAction("businessman_sell")]
    public static void Sell(Call call, int map_id, int id, int index)
    {
        var (wishes, trader) = call.TraderOn(map_id, id);
        call.Require(index >= 0 && index < trader.SaleInfoes?.Length, $"{id} has no deal {index}");
        bool special = index == Traders.Special;
        call.Require(!special || trader.EndTime > call.Now, "That deal is over");
        int item = special ? wishes.special_id : wishes.normal_ids[index], sold = Math.Min(trader.SaleInfoes[index], call.Count(item));
        call.Require(sold > 0, $"There is no {item} to sell");

        call.Take(item, sold);
        trader.SaleInfoes[index] -= sold;
        if (!special) call.Give(ItemIds.Gold, sold * wishes.normal_price[index]);
        else if (trader.SaleInfoes[index] == 0) call.Award(wishes.SpecialGifts);
        Tell(call, trader);
    }

    /// <summary>A present for who has sold all that was wanted.</summary>
    [ServerAction("get_businessman_award")]
    public static void Thank(Call call, int map_id, int id)
    {
        var (wishes, trader) = call.TraderOn(map_id, id);
        call.Require(trader.HasAll(call.Now) && trader.Status != RewardStatus.Claimed, $"{id} has nothing to give");
        trader.Status = RewardStatus.Claimed;
        call.Award(wishes.CompleteGifts);
        Tell(call, trader);
    }

    private static void Tell(Call call, BusinessmanInfo trader) => call.Reply<BusinessmanList>("businessman_list").BusinessmanInfoes.AddOnce(trader);

    extension(Call call)
    {
        private (OrderBusinessmanConfig Wishes, BusinessmanInfo Trader) TraderOn(int map, int id)
        {
            call.Map(map).Reach(id, OBJECT_TYPE.ACTOR);
            var wishes = call.WishesOf(map, id);
            call.Require(wishes != null, $"{id} buys nothing");
            var known = call.TradersOn(map);
            if (known.Find(it => it.BusinessmanId == id) is not { } trader) known.Add(trader = new BusinessmanInfo { BusinessmanId = id });
            return (wishes, trader);
        }

        /// <summary>What somebody on a map buys; null for who is no trader.</summary>
        private OrderBusinessmanConfig? WishesOf(int map, int id) => call.Tables.Find<OrderBusinessmanConfig>(call.Tables.FindMap(map)?.Find(id)?.trader_id ?? 0);

        /// <summary>Those whom the player has met.</summary>
        private List<BusinessmanInfo> TradersOn(int map) => call.Get<BusinessmanList>($"businessman_list.{map}").BusinessmanInfoes;
    }
}
