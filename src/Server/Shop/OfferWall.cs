using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Behind the offer wall are the game's own films: each day one pays energy, and one gems.</summary>
internal static class OfferWall
{
    private const string Key = "offer_wall";

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => call.Reply(Key, call.Get<OfferWallInfo>(Key));

    /// <summary>The player has watched what there was.</summary>
    /// <param name="id">The row of what it pays.</param>
    [ServerAction("offer_wall_claim")]
    public static void Claim(Call call, int id)
    {
        call.Require(id is AdvertOffers.WallEnergy or AdvertOffers.WallGems, $"The wall does not offer {id}");
        var wall = call.Get<OfferWallInfo>(Key);
        call.Require(call.Player.Level >= AdvertOffers.WallLevel && call.HasCome(wall.TimeOf(id)), "There is one a day, for those who have come so far");
        wall.Note(id, call.NextDay);
        call.Reply(Key, wall);
        var pay = call.Tables.Find<GemBuyingConfig>(id)!;
        call.Drop(DropOutType.ClaimRewards, [new StructIDNum { ItemId = pay.item_id, ItemNum = pay.item_num }]);
    }
}
