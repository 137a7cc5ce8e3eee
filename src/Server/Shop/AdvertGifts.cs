using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A gift on the main menu now and then, which an advert opens.</summary>
internal static class AdvertGifts
{
    private const int Between = 8 * Calendar.Hour, Stay = 2 * Calendar.Hour;

    /// <summary>One of the things in there.</summary>
    private const int Bundle = 1510;

    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        // also without a gift: it is what has the client make its adverts ready
        if (!Bring(call)) Tell(call, isNew: false);
    }

    [Hears]
    public static void OnEntered(Call call, Entered _) => Bring(call);

    /// <summary>The player has watched the advert that the gift was for.</summary>
    [ServerAction("claim_ad_reward")]
    public static void Claim(Call call)
    {
        var gift = call.Get<ADInfo>("ad_info");
        call.Require(gift.EndTime + AdvertOffers.Grace > call.Now, "There is no gift");
        gift.EndTime = 0;
        call.Drop(DropOutType.ClaimRewards, Random.Shared.GetItems(call.Tables.Find<OrderRewardConfig>(Bundle)!.Contents.ToArray(), 1));
        Tell(call, isNew: false);
    }

    /// <returns>Whether a new gift has come.</returns>
    private static bool Bring(Call call)
    {
        var history = call.Get<AdvertHistory>("advert_history");
        // before that, nobody knows what to do with half of it
        if (call.Player.Level < (call.Tables.Find<ItemConfig>(ItemIds.Popper)?.unlock ?? 0) || history.GiftTime + Between > call.Now) return false;
        history.GiftTime = call.Now;
        call.Get<ADInfo>("ad_info").EndTime = call.Now + Stay;
        Tell(call, isNew: true);
        return true;
    }

    private static void Tell(Call call, bool isNew)
    {
        var gift = call.Get<ADInfo>("ad_info");
        gift.IsNew = isNew;
        call.Reply("ad_info", gift);
    }
}
