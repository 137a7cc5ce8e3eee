using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>A present each day. Who was away goes on where they were: a day missed costs nothing but the day.</summary>
internal static class SignIn
{
    private const string Key = "sign_in_info";

    /// <summary>Who is still being shown around is greeted by nobody but Marla.</summary>
    [ServerAction("get_sign_data")]
    public static void Tell(Call call)
    {
        if (call.IsIntroduced) call.Reply(Key, call.DailyPresents());
    }

    /// <param name="is_double">1 = the player has watched an advert for twice as much.</param>
    [ServerAction("sign_in")]
    public static void Take(Call call, int is_double)
    {
        var presents = call.DailyPresents();
        call.Require(presents.SignStatus != SignInInfo.Taken, "The present of today is taken");
        var days = call.DaysOf(presents.LoopId);
        bool isLast = presents.TotalDays == days.Count - 1;
        call.Require(is_double == 0 || is_double == 1 && !isLast, "Nobody gets that much");

        foreach (var item in days[presents.TotalDays].Contents) call.Award(item.ItemId, item.ItemNum << is_double);
        presents.TotalDays = isLast ? 0 : presents.TotalDays + 1;
        if (isLast && call.DaysOf(presents.LoopId + 1).Count > 0) presents.LoopId++;
        (presents.SignStatus, presents.NextSignTime) = (SignInInfo.Taken, call.NextDay);
        Tell(call);
    }

    extension(Call call)
    {
        private SignInInfo DailyPresents()
        {
            var presents = call.Get<SignInInfo>(Key);
            presents.LoopId = Math.Max(1, presents.LoopId);
            // the series may have been longer when the player began it
            presents.TotalDays = Math.Max(0, Math.Min(presents.TotalDays, call.DaysOf(presents.LoopId).Count - 1));
            if (call.HasCome(presents.NextSignTime)) (presents.SignStatus, presents.NextSignTime) = (0, 0);
            return presents;
        }

        private List<SignInConfig> DaysOf(int loop) => SignInConfig.DaysOf(loop, call.Tables.All<SignInConfig>());
    }
}
