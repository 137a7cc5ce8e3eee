/*
 * Checks an offer against season, division and the number already bought, then counts the
 * purchase, takes the price, hands over the item and replies with the counts.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Sells for the coins of the regatta. Each season has its own offers.</summary>
internal static class RegattaShop
{
    private const string Key = "cooperative_shop_exchange_info";

    [ServerAction("coop_shop_exchange")]
    public static void Buy(Call call, int id)
    {
        var offer = call.Tables.Find<CoopShopItemConfig>(id);
        call.Require(offer != null && offer.season_id == RegattaWeek.At(call.Now).SeasonId, $"Nobody sells offer {id} now");
        // RaceOf first settles weeks that have ended, which can change the division that CrewOf
        // then reads. Without a cooperative, division 1 applies.
        int division = call.Membership is { } own ? call.CrewOf(call.RaceOf(own.Crew).Crew).Division : 1;
        call.Require(division >= offer.coop_level, "The player's cooperative is in too low a division");
        var bought = call.BoughtThisSeason;
        if (bought.ExchangeItems.Find(it => it.ItemId == id) is not { } times) bought.ExchangeItems.Add(times = new() { ItemId = id });
        // A buy_count of 0 sets no limit; with 2, a purchase at ItemNum 1 passes and the next is
        // refused.
        call.Require(offer.buy_count == 0 || times.ItemNum < offer.buy_count, "It is sold out");
        times.ItemNum++;
        call.Take(offer.cost_id, offer.cost_num);
        call.Award(offer.item_id, offer.item_num);
        call.TellBought();
    }

    extension(Call call)
    {
        public void TellBought() => call.Reply(Key, call.BoughtThisSeason);

        // The key ends in the number of the season's first week, so a new season counts afresh.
        private CooperativeShopExchangeInfo BoughtThisSeason => call.Get<CooperativeShopExchangeInfo>($"{Key}.{RegattaWeek.At(call.Now).FirstOfSeason.Number}");
    }
}
