using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Seconds since 1970, as the whole game counts them. They never go back: what players wait for would be far away, and what is over
/// would be paid again. When the machine's clock falls back, nobody can tell whether it was ahead until now or is behind from now on,
/// so this one just goes on. If the other then makes up at one go for what it had lost, it was behind, and all is as if nothing had
/// been; by steps that costs a week at most. If not, this one stays ahead, and falls back while nobody plays.
/// </summary>
/// <param name="standsAt">A test's machine has a clock that stands still until it is moved.</param>
public sealed class ServerClock(int? standsAt = null)
{
    /// <summary>A clock that shows another time than one between them is wrong for sure, and no farm begins by it: seconds end in 2038.</summary>
    private const int Earliest = 2912 * Calendar.Week, Latest = Earliest + 7 * LongestLeap;

    /// <summary>
    /// Of a longer one only the day of the week and the hour are believed: the year may be mistyped. A day passes in any case, for somebody
    /// may have been away for so long.
    /// </summary>
    private const int LongestLeap = 52 * Calendar.Week;

    /// <summary>Who plays is heard more often.</summary>
    private const int Silence = 10 * 60;

    private readonly Lock gate = new();

    /// <summary>The last one, and before it the last ones before the machine's clock fell back. Each is further ahead than those before it.</summary>
    private readonly List<Reading> readings = [];
    private long moved;

    public int Now
    {
        get
        {
            lock (gate) return Read().Time;
        }
    }

    // a stopwatch may sleep with a laptop, while crops grow on
    private long Machine => moved + (standsAt ?? DateTimeOffset.UtcNow.ToUnixTimeSeconds());

    /// <summary>Moves the machine's clock, as far as the game sees it.</summary>
    public void Advance(int seconds)
    {
        lock (gate)
        {
            Read();
            moved += seconds;
            Read();
        }
    }

    /// <summary>Goes on where the last server of these players has stopped.</summary>
    internal void Start(Database database)
    {
        lock (gate)
        {
            var kept = database.Read("SELECT time, machine FROM clock ORDER BY id", static row => new Reading(row.GetInt32(0), row.GetInt64(1)));
            if (kept.Count > 0) Begin(kept);
        }
    }

    /// <summary>Goes with whatever is kept at this time.</summary>
    internal void Keep(Database database)
    {
        lock (gate)
        {
            var (time, machine) = Read();
            database.Run("DELETE FROM clock WHERE id >= $0", readings.Count - 1);
            database.Run("INSERT INTO clock VALUES ($0, $1, $2)", readings.Count - 1, time, machine);
        }
    }

    private Reading Read()
    {
        long now = Machine;
        if (readings.Count == 0) Begin([new((int)(now is >= Earliest and < Latest ? now : Earliest + now % Calendar.Week), now)]);
        var (time, machine) = readings[^1];
        long passed = now - machine, lead = readings[^1].Lead;
        if (passed < 0)
        {
            // it stays where it is, unless the other comes back from a year in which no farm could begin
            lead = now - time <= -passed ? 0 : time - now;
        }
        else if (passed > Silence && lead > 0)
        {
            // the first by which time does not go back; who puts a clock right by hand may be up to an hour short
            lead = readings.Find(it => now + it.Lead >= time - Calendar.Hour).Lead;
            if (lead > 0) lead = Shrunk(lead, away: Math.Max(0, now + lead - time));
        }
        long leap = Math.Max(0, now + lead - time);
        if (leap > LongestLeap) leap = Calendar.Day + (leap - Calendar.Day) % Calendar.Week;
        Add(new(time + (int)leap, now));
        return readings[^1];
    }

    /// <summary>
    /// What is left of a lead when nobody has played for a while. Half of that while still passes, but no more than a day has to: a farm
    /// needs no longer, and a long one may only be a clock that is put right by steps. The lead goes by whole weeks where it can, so that
    /// days and weeks change at their hour.
    /// </summary>
    private static long Shrunk(long lead, long away)
    {
        long least = Math.Max(0, lead - away + Math.Min(away / 2, Calendar.Day)), weeks = (least + Calendar.Week - 1) / Calendar.Week * Calendar.Week;
        return weeks <= lead + Calendar.Day ? weeks : least;
    }

    /// <summary>Without a word of how it was before, the machine's clock has once been right.</summary>
    private void Begin(List<Reading> kept)
    {
        Add(new(0, 0));
        kept.ForEach(Add);
    }

    private void Add(Reading reading)
    {
        readings.RemoveAll(it => it.Lead >= reading.Lead);
        readings.Add(reading);
    }

    /// <param name="Time">the game's</param>
    /// <param name="Machine">that of the machine's clock</param>
    private readonly record struct Reading(int Time, long Machine)
    {
        public long Lead => Time - Machine;
    }
}
