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
        var offer = call.Tables.Payment.Find(id);
        call.Require(offer is { type: GoldPack or GemPack }, $"Nothing is sold as {id}");

        call.Drop(DropOutType.ClaimRewards, [new StructIDNum { ItemId = offer.type == GoldPack ? ItemIds.Gold : ItemIds.Gem, ItemNum = offer.offer_num }]);
    }
}
