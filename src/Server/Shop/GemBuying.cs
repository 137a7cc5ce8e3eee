using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What gems buy directly.</summary>
internal static class GemBuying
{
    private const int WorkerTime = 5, Hour = 3600;

    [ServerAction("gem_buying")]
    public static void Buy(Call call, int id)
    {
        var offer = call.Tables.Find<GemBuyingConfig>(id);
        call.Require(offer is { gem: > 0 } and not { item_id: BusinessmanMarkets.HireToken }, $"Nothing is sold as {id}");

        call.Take(ItemIds.Gem, offer.gem);
        if (offer.item_id == WorkerTime)
        {
            call.Hire(offer.item_num * Hour);
            return;
        }
        call.Give(offer.item_id, offer.item_num);
        if (offer.item_id == ItemIds.Energy)
        {
            var once = call.Get<SingleUse>("single_use");
            once.BuyPowerCount++;
            call.Reply("single_use", once);
        }
    }
}
