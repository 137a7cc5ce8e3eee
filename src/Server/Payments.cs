/*
 * Hands out what an offer contains when the test shop sells it, and refuses when that shop is
 * switched off or the offer is unknown.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What is sold for money.</summary>
internal static class Payments
{
    private const int GoldPack = 1, GemPack = 2;

    /// <summary>The test shop has sold something.</summary>
    [ServerAction("pay")]
    public static void Pay(Call call, int id)
    {
        call.Require(call.Options.TestShop, "This server gives nothing without a store's word");
        var offer = call.Tables.Find<PaymentConfig>(id);
        call.Require(offer != null, $"Nothing is sold as {id}");

        // A gem pack adds its gifts to the gems; types other than these two are left to TakeGift.
        call.Drop(DropOutType.ClaimRewards, offer.type switch
        {
            GoldPack => [new StructIDNum { ItemId = ItemIds.Gold, ItemNum = offer.offer_num }],
            GemPack => [new StructIDNum { ItemId = ItemIds.Gem, ItemNum = offer.offer_num }, .. offer.Gifts],
            _ => call.TakeGift(offer),
        });
    }
}
