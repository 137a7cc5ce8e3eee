using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What gems buy directly.</summary>
internal static class GemBuying
{
    /// <param name="ad_id">The advert that pays for one of the rows without a price.</param>
    [ServerAction("gem_buying")]
    public static void Buy(Call call, int id, int ad_id = 0)
    {
        var offer = call.Tables.Find<GemBuyingConfig>(id);
        if (ad_id != 0 && offer is { id: AdvertOffers.WorkerHour or AdvertOffers.SomeEnergy })
        {
            call.Redeem(ad_id, id == AdvertOffers.WorkerHour ? AdsUIType.Worker : AdsUIType.Power, building: null);
            Give(call, offer);
            return;
        }
        call.Require(offer is { gem: > 0 } and not { item_id: BusinessmanMarkets.HireToken }, $"Nothing is sold as {id}");

        call.Take(ItemIds.Gem, offer.gem);
        Give(call, offer);
        if (offer.item_id == ItemIds.Energy)
        {
            var once = call.Get<SingleUse>("single_use");
            once.BuyPowerCount++;
            call.Reply("single_use", once);
        }
    }

    /// <summary>Who is about to run out of energy may be given some.</summary>
    [Hears]
    public static void OnAdvertSought(Call call, AdvertSought sought)
    {
        if (call.IsShortOfEnergy) sought.Add(AdsUIType.Power, building: 0, call.EnergyFullAt);
    }

    /// <summary>While it is offered, the sheet with the offer stays open.</summary>
    [Hears]
    public static void OnDone(Call call, Done _)
    {
        if (!call.IsShortOfEnergy) call.EndOffer(AdsUIType.Power, building: 0);
    }

    extension(Call call)
    {
        private bool IsShortOfEnergy => call.Count(ItemIds.Energy) < call.Tables.Find<GemBuyingConfig>(AdvertOffers.SomeEnergy)?.item_num;
    }

    private static void Give(Call call, GemBuyingConfig offer)
    {
        if (offer.item_id == ItemIds.WorkerTime) call.Hire(offer.item_num * Calendar.Hour);
        else call.Give(offer.item_id, offer.item_num);
    }
}
