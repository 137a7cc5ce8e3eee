using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// A neighbour has looked in on the player, as each of them does once a day. Whatever they have to give, to write or to like, they do
/// now: features hear it. The player may have been away since.
/// </summary>
/// <param name="Time">When it was.</param>
internal readonly record struct LookedIn(Neighbour Who, int Day, int Time);

/// <summary>What has reached a player from other islands.</summary>
/// <param name="Seen">Up to when it is known who has looked in.</param>
/// <param name="News">From when on there is something new of friends that the player's client has not been told; 0 = nothing.</param>
[Rows(key: nameof(UserId))]
internal sealed record Outlook(int UserId, int Seen, int News);

/// <summary>Whatever the player's client asks for, its answer also tells what others have done meanwhile.</summary>
internal static class LookingIn
{
    /// <summary>Whoever is away for longer finds what this many days have brought.</summary>
    private const int Days = 7;

    /// <summary>Nobody notices whether a neighbour comes so many seconds later.</summary>
    private const int Patience = 60;

    /// <summary>When the player came.</summary>
    private const string Began = "began";

    [Hears]
    public static void OnLogin(Call call, LoggedIn deed)
    {
        if (deed.IsNew) call.Get<KeptNumber>(Began).Value = call.Now;
    }

    [Hears]
    public static void OnDone(Call call, Done _)
    {
        call.SeeWhoLookedIn();
        if (call.Outlook.News is > 0 and var news && news <= call.Now) call.TellFriends();
    }

    extension(Call call)
    {
        private Outlook Outlook => call.Rows<Outlook>().Find($"UserId = {call.UserId}") ?? new(call.UserId, 0, 0);

        /// <summary>The player has something new to hear of friends, now or from some time on. It comes with the next answer that they get.</summary>
        public void HasNews(int from)
        {
            var outlook = call.Outlook;
            if (outlook.News == 0 || outlook.News > from) call.Rows<Outlook>().Keep(outlook with { News = from });
        }

        /// <summary>The player knows everything of friends.</summary>
        public void HasHeard()
        {
            if (call.Outlook is { News: > 0 } outlook) call.Rows<Outlook>().Keep(outlook with { News = 0 });
        }

        private void SeeWhoLookedIn()
        {
            // neighbours wait until the player has settled in
            if (call.Player.Level < call.FriendRules.open_lv) return;
            var outlook = call.Outlook;
            if (outlook.Seen <= call.Now && call.Now < outlook.Seen + Patience) return;
            call.Rows<Outlook>().Keep(outlook with { Seen = call.Now });

            // whoever has just settled in finds that everybody has been there already
            bool isFirst = outlook.Seen == 0;
            int since = isFirst ? call.Now - Calendar.Day : Math.Max(outlook.Seen, call.Now - Days * Calendar.Day);
            // but not before there was anything to see
            int hidden = isFirst ? Math.Max(0, call.Get<KeptNumber>(Began).Value - since) : 0;
            var calls =
                from day in Enumerable.Range(Calendar.DayOf(since), Math.Max(0, call.Today - Calendar.DayOf(since) + 1))
                from one in Neighbours.All
                let time = day * Calendar.Day + call.Throw(one, 0, "time", Calendar.Day)
                where time > since && time <= call.Now
                orderby time
                select new LookedIn(one, day, time + (int)((long)hidden * (call.Now - time) / Calendar.Day));
            foreach (var deed in calls.ToList()) call.Happened(deed);
        }
    }
}
