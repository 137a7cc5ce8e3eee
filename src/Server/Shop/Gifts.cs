using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Packs at half their price, offered for a while to who has reached certain levels. The time runs from when they hear of it.</summary>
internal static class Gifts
{
    [Hears]
    public static void Offer(Call call, LevelReached deed)
    {
        // without a shop nobody could take them
        if (!call.Options.TestShop || call.Tables.Numbers($"gift_offer_{deed.Level}") is not { Length: > 0 } packs) return;
        var gift = call.Get<Gift>("gift");
        gift.GiftIds = packs;
        gift.EndTime = int.MaxValue;
    }

    extension(Call call)
    {
        /// <returns>Whether any are on offer.</returns>
        public bool TellGift()
        {
            var gift = call.Get<Gift>("gift");
            if (gift.EndTime <= call.Now) return false;
            gift.EndTime = Math.Min(gift.EndTime, call.Now + call.Tables.Number("gift_offer_time"));
            call.Reply("gift", gift);
            return true;
        }

        /// <summary>Takes a pack off the shelf, or ends the offer with the one that the player has chosen.</summary>
        /// <returns>What it holds.</returns>
        public IEnumerable<StructIDNum> TakeGift(PaymentConfig pack)
        {
            if (call.TakeStandingGift(pack)) return pack.Gifts;
            var gift = call.Get<Gift>("gift");
            call.Require(gift.EndTime > call.Now && gift.GiftIds?.Contains(pack.id) == true, $"{pack.id} is not on offer");
            gift.EndTime = 0;
            return pack.Gifts;
        }
    }
}
