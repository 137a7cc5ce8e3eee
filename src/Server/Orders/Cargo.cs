using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What a ship or a train is loaded with: one kind of goods in each place.</summary>
internal static class Cargo
{
    extension(Call call)
    {
        /// <summary>Thinks of goods that the player can make; each place takes about half of what a neighbour orders.</summary>
        /// <param name="cargo">What the last voyage was loaded with: this one wants something else.</param>
        public void WriteCargo(List<OrderHelp> cargo, int places)
        {
            var lines = new Demand(call).Think(places * OrderWriter.Worth(call.Player.Level) / 2, places, [.. cargo.Select(static it => it.ItemId)], []);
            cargo.Clear();
            // a young farm may make fewer kinds of goods than there are places
            if (lines.Count > 0) cargo.AddRange(Enumerable.Range(0, places).Select(i => lines[i % lines.Count]).Select(static it => new OrderHelp { ItemId = it.ItemId, ItemNum = it.ItemNum }));
        }

        /// <summary>Loads a place with its goods, or with one voucher.</summary>
        /// <returns>What has been loaded.</returns>
        public StructIDNum Load(OrderHelp place, bool voucher)
        {
            if (place.ItemNum == 0) throw new Refusal("It is loaded already", AnswerCode.SomebodyWasQuicker);
            if (voucher) call.Take(ItemIds.Voucher, 1);
            else call.Take(place.ItemId, place.ItemNum);
            var loaded = new StructIDNum { ItemId = place.ItemId, ItemNum = place.ItemNum };
            place.ItemNum = 0;
            return loaded;
        }

        /// <summary>Takes what the player has of it, and gems for what is missing.</summary>
        public void TakeOrBuy(StructIDNum goods)
        {
            int held = Math.Min(goods.ItemNum, call.Count(goods.ItemId));
            call.Take(goods.ItemId, held);
            call.Take(ItemIds.Gem, (goods.ItemNum - held) * Prices.OfMissing(call.Tables.Find<ItemConfig>(goods.ItemId)!, call.Tables.Number("taskprop_clean_time")));
        }

        /// <summary>Pays for the rest of a voyage: with what calls a ship, a train or a boat back, with the advert that was offered for it, or with gems.</summary>
        /// <param name="status">1 = an advert pays.</param>
        /// <param name="cost_id">The item that pays; 0 = none.</param>
        public void PayToSkip(int gems, int status, int cost_id, int ad_id, AdsUIType place, int building)
        {
            if (status == 1)
            {
                call.Redeem(ad_id, place, building);
                return;
            }
            if (cost_id == 0) call.Take(ItemIds.Gem, gems);
            else
            {
                call.Require(cost_id == call.Tables.Number("railway_ship_island_speed_id"), $"Item {cost_id} calls nothing back");
                call.Take(cost_id, call.Tables.Number("railway_ship_island_speed_num"));
            }
            call.EndOffer(place, building);
        }
    }
}
