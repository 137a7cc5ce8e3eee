/*
 * Sells rows of the payment table, split by gift_price: Pay takes those with 0 for play money,
 * PayInGems those above 0 for gems. Both charge first and hand out afterwards. In Pay a
 * subscription, a pass or a piggy bank ends the call early, and only what is left reaches the drop
 * of goods.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What is sold for money, and the gift packs that cost gems.</summary>
internal static class Payments
{
    /// <summary>The test shop has sold something.</summary>
    [ServerAction("pay")]
    public static void Pay(Call call, int id)
    {
        call.Require(call.Options.TestShop, "This server gives nothing without a store's word");
        var offer = call.Tables.Find<PaymentConfig>(id);
        call.Require(offer is { gift_price: 0 }, $"Nothing is sold for money as {id}");

        call.PayFromPurse(offer.price);
        if (offer.Kind == PaymentKind.Subscription)
        {
            call.Subscribe(offer);
            return;
        }
        if (offer.Kind == PaymentKind.Pass)
        {
            call.TakePass(offer);
            return;
        }
        // True only when the running event's bank is sold under this id. It has then dropped the
        // savings itself, so a second drop must not follow.
        if (call.OpenPiggyBank(offer)) return;
        call.Drop(DropOutType.ClaimRewards, offer.Kind switch
        {
            PaymentKind.Gold => [new StructIDNum { ItemId = ItemIds.Gold, ItemNum = offer.offer_num }],
            PaymentKind.Gems => [new StructIDNum { ItemId = ItemIds.Gem, ItemNum = offer.offer_num }, .. offer.Gifts.Where(call.CanUse)],
            _ => call.TakeTripleGift(offer) ?? call.TakeGift(offer),
        });
    }

    [ServerAction("gem_gift")]
    public static void PayInGems(Call call, int id)
    {
        var offer = call.Tables.Find<PaymentConfig>(id);
        call.Require(offer is { gift_price: > 0 }, $"Nothing is sold for gems as {id}");

        call.Take(ItemIds.Gem, offer.gift_price);
        call.Drop(DropOutType.ClaimRewards, call.TakeGift(offer));
    }
}
