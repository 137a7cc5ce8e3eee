using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>An event brings presents of its own, one a day, for who comes while it runs.</summary>
internal static class EventSignIn
{
    private const string Key = "activity_sign_info", Next = "event_present_next";

    /// <summary>Seconds for which a present waits that would come with something else.</summary>
    private const int Pause = 600;

    /// <summary>Whoever is there when the event begins does not look at the days of the last one.</summary>
    [Hears]
    public static void OnBegan(Call call, EventBegan deed)
    {
        // a homecoming has told of them already
        if (deed.Run.Event.sign_in_id != 0 && call.Reply<ActivitySignInfo>(Key).ActivityId == 0) call.TellEventPresents(isBusy: false);
    }

    [ServerAction("act_sign")]
    public static void Take(Call call)
    {
        var presents = call.EventPresents();
        call.Require(presents != null, "No event brings presents");
        call.Require(call.Player.Level >= ActivitySignInConfig.Level, $"They come from level {ActivitySignInConfig.Level} on");
        call.Require(call.HasCome(presents.NextSignTime), "The present of today is taken");
        int[] days = call.DaysOf(presents);
        call.Require(presents.TotalDays < days.Length, "That was the last one");

        call.Drop(DropOutType.ClaimRewards, call.PresentOf(presents));
        presents.TotalDays++;
        presents.NextSignTime = call.NextDay;
        Tell(call, presents, presents.NextSignTime);
    }

    /// <summary>A present that the player was to wait for, or has not taken although they were there, is among the prizes.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded deed)
    {
        var presents = call.Get<ActivitySignInfo>(deed.Run, Key);
        if (!call.IsDue(presents)) return;
        foreach (var item in call.PresentOf(presents)) call.GivePrize(item.ItemId, item.ItemNum);
        presents.TotalDays++;
    }

    extension(Call call)
    {
        /// <param name="isBusy">The player has enough to look at.</param>
        /// <returns>Whether there is one to be taken now.</returns>
        public bool TellEventPresents(bool isBusy)
        {
            if (call.EventPresents() is not { } presents) return false;
            bool isDue = call.IsDue(presents);
            Tell(call, presents, isDue && isBusy ? call.Now + Pause : presents.NextSignTime);
            return isDue && !isBusy;
        }

        /// <summary>When the client lets the player take the next one, or the end of the event when that was the last.</summary>
        public int NextEventPresent => call.Get<KeptNumber>(Next).Value;

        private int[] DaysOf(ActivitySignInfo presents) => call.Tables.Find<ActivitySignInConfig>(presents.ActivityId)?.sign_days ?? [];

        private IEnumerable<StructIDNum> PresentOf(ActivitySignInfo presents) => call.Tables.Find<ActivitySignInItemConfig>(call.DaysOf(presents)[presents.TotalDays])!.Contents;

        /// <summary>Whether one has come since the player took the last, and they were there to see it.</summary>
        private bool IsDue(ActivitySignInfo presents) =>
            presents.NextSignTime == 0 && presents.TotalDays < call.DaysOf(presents).Length && call.Player.Level >= ActivitySignInConfig.Level;

        /// <summary>Those of the event that runs; null when none has any.</summary>
        private ActivitySignInfo? EventPresents()
        {
            var run = call.RunningEvents.FirstOrDefault(static it => it.Event.sign_in_id != 0);
            if (run.Event == null) return null;
            var presents = call.Get<ActivitySignInfo>(run, Key);
            (presents.ActivityId, presents.StartTime, presents.EndTime) = (run.Event.sign_in_id, run.Begins, run.Ends - 1);
            if (call.HasCome(presents.NextSignTime)) presents.NextSignTime = 0;
            return presents;
        }
    }

    /// <param name="next">When the client lets the player take the next one.</param>
    private static void Tell(Call call, ActivitySignInfo presents, int next)
    {
        call.Reply(Key, new ActivitySignInfo
        {
            ActivityId = presents.ActivityId, StartTime = presents.StartTime, EndTime = presents.EndTime, TotalDays = presents.TotalDays, NextSignTime = next,
        });
        call.Get<KeptNumber>(Next).Value = presents.TotalDays < call.DaysOf(presents).Length ? next : presents.EndTime + 1;
        EventCalendar.Tell(call);
    }
}
