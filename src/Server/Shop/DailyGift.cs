using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Each day the shop gives something to whoever looks in.</summary>
internal static class DailyGift
{
    private const int Taken = 1;

    [Hears]
    public static void OnLogin(Call call, LoggedIn _) => Tell(call);

    [Hears]
    public static void OnLevel(Call call, LevelReached deed)
    {
        if (deed.Level == FreeGiftConfig.Level) Tell(call);
    }

    [ServerAction("free_gift_claim")]
    public static void Claim(Call call)
    {
        var gift = call.Get<FreeGift>("free_gift");
        call.Require(call.Player.Level >= FreeGiftConfig.Level && call.HasCome(gift.RefreshTime), $"The next gift comes at {gift.RefreshTime}");

        (gift.Status, gift.RefreshTime) = (Taken, call.NextDay);
        call.Reply("free_gift", gift);
        call.Drop(DropOutType.ClaimRewards, call.Tables.Find<FreeGiftConfig>(Calendar.WeekdayOf(call.ClientNow))!.Contents);
    }

    /// <summary>The shop calls everybody who has not taken it: beginners, for whom there is none yet, hear that theirs is.</summary>
    private static void Tell(Call call) =>
        call.Reply("free_gift", call.Player.Level < FreeGiftConfig.Level ? new FreeGift { Status = Taken, RefreshTime = int.MaxValue } : call.Get<FreeGift>("free_gift"));
}
