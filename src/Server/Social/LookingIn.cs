using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// A neighbour has looked in on the player, as each of them does once a day. Whatever they have to give, to write or to like, they do
/// now: features hear it. The player may have been away since.
/// </summary>
/// <param name="Time">When it was.</param>
internal readonly record struct LookedIn(Neighbour Who, int Day, int Time);

/// <summary>Tells, as soon as the player's client asks for anything, who has been there meanwhile.</summary>
internal static class LookingIn
{
    /// <summary>Whoever is away for longer finds what this many days have brought.</summary>
    private const int Days = 7;

    [Hears]
    public static void OnDone(Call call, Done _) => call.SeeWhoLookedIn();

    extension(Call call)
    {
        /// <summary>For actions that show what neighbours do: it has been done before they answer.</summary>
        public void SeeWhoLookedIn()
        {
            var seen = call.Get<StructIDNum>("looked_in");
            if (seen.ItemNum == 0) seen.ItemNum = call.Now;
            int since = Math.Max(seen.ItemNum, call.Now - Days * Calendar.Day);
            var calls =
                from day in Enumerable.Range(Calendar.DayOf(since), call.Today - Calendar.DayOf(since) + 1)
                from one in Neighbours.All
                let time = day * Calendar.Day + call.Throw(one, day, "time", Calendar.Day)
                where time > since && time <= call.Now
                orderby time
                select new LookedIn(one, day, time);
            foreach (var deed in calls.ToList())
            {
                seen.ItemNum = call.Now;
                call.Happened(deed);
            }
        }
    }
}
