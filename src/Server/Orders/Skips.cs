using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The ways to pay for the end of a wait.</summary>
internal static class Skips
{
    extension(Call call)
    {
        /// <param name="gems">what it costs without an item or an advert</param>
        /// <param name="status">1 = an advert pays</param>
        /// <param name="ad_id">that advert</param>
        /// <param name="cost_id">the item that pays; 0 = none</param>
        /// <param name="place">where such adverts are offered</param>
        /// <param name="id">which of the waits there</param>
        public void PaySkip(int gems, int status, int ad_id, int cost_id, AdsUIType place, int id)
        {
            if (status == 1) call.Redeem(ad_id, place, id);
            else if (cost_id == 0) call.Take(ItemIds.Gem, gems);
            else
            {
                call.Require(cost_id == call.Tables.Number("railway_ship_island_speed_id"), $"Item {cost_id} ends no voyage");
                call.Take(cost_id, call.Tables.Number("railway_ship_island_speed_num"));
            }
        }
    }
}
