using Player;

namespace QuayMeadow.Server;

/// <summary>Adverts that the player may watch for a good turn, one at a time. There are none to show, so only a developer offers any.</summary>
internal static class Adverts
{
    /// <summary>The player lacks workers, or waits for other offers in the maze. Nobody has an advert for that.</summary>
    [ServerAction("worker_ad_check")]
    [ServerAction("maze_ad_check")]
    public static void OfferNothing(Call call)
    {
    }

    extension(Call call)
    {
        public void Offer(AdsUIType place, int building)
        {
            var offer = call.Get<GlobalAd>("global_ad");
            offer.Id++;
            offer.AdType = (int)place;
            offer.BuildingId = building;
            offer.Expiration = call.Now + call.Tables.Number("ads_exist_time");
            offer.GlobalAdStatus = (int)AdsStatusType.Activate;
            call.Reply("global_ad", offer);
        }

        /// <summary>The player has watched what was offered, and gets what it was for. An offer pays once.</summary>
        public void Redeem(int id, AdsUIType place, int building)
        {
            var offer = call.Get<GlobalAd>("global_ad");
            call.Require(
                offer.Id == id && offer.GlobalAdStatus == (int)AdsStatusType.Activate && offer.Expiration > call.Now
                && offer.AdType == (int)place && offer.BuildingId == building,
                $"Advert {id} was not offered for {place} {building}");
            offer.GlobalAdStatus = (int)AdsStatusType.None;
            call.Reply("global_ad", offer);
        }
    }
}
