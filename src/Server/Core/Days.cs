using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What is allowed once, or so many times, a day. Days change at midnight, as the server has it.</summary>
internal static class Days
{
    extension(Call call)
    {
        /// <summary>The number of the day.</summary>
        public int Today => Calendar.DayOf(call.Now);

        /// <summary>When what is given once a day is given again.</summary>
        public int NextDay => (Calendar.DayOf(call.ClientNow) + 1) * Calendar.Day;

        /// <summary>Whether such a time has come.</summary>
        public bool HasCome(int nextDay) => nextDay <= call.ClientNow;

        /// <summary>How often the player has done something today, to be counted on.</summary>
        /// <param name="deed">The name under which it is kept.</param>
        public DayCount OfToday(string deed)
        {
            var done = call.Get<DayCount>(deed);
            if (done.Day != call.Today) (done.Day, done.Count) = (call.Today, 0);
            return done;
        }
    }
}
