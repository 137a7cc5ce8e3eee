using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Packs at half their price, offered for a while to who has just reached certain levels.</summary>
internal static class Gifts
{
    [Hears]
    public static void Offer(Call call, LevelReached deed)
    {
        // without a shop nobody could take them
        if (!call.Options.TestShop || call.Tables.Numbers($"gift_offer_{deed.Level}") is not { Length: > 0 } packs) return;
        var gift = call.Get<Gift>("gift");
        gift.GiftIds = packs;
        gift.EndTime = call.Now + call.Tables.Number("gift_offer_time");
        call.Reply("gift", gift);
    }

    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        var gift = call.Get<Gift>("gift");
        if (gift.EndTime > call.Now) call.Reply("gift", gift);
    }

    extension(Call call)
    {
        /// <summary>Ends the offer with the pack that the player has chosen, and gives what it holds.</summary>
        public IEnumerable<StructIDNum> TakeGift(PaymentConfig pack)
        {
            var gift = call.Get<Gift>("gift");
            call.Require(gift.EndTime > call.Now && gift.GiftIds?.Contains(pack.id) == true, $"{pack.id} is not on offer");
            gift.EndTime = 0;
            return pack.Gifts;
        }
    }
}
