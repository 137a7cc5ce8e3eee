using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// Seconds since 1970, as the whole game counts them. They never go back: what players wait for would be far away, and what is over
/// would be paid again. So when the machine's clock was ahead and is put right, this one stays ahead, and falls back into step while
/// nobody plays.
/// </summary>
/// <param name="standsAt">A test's machine has a clock that stands still until it is moved.</param>
public sealed class ServerClock(int? standsAt = null)
{
    /// <summary>Whoever mistypes the year has not lost all others.</summary>
    private const int LongestLeap = 365 * Calendar.Day;

    private readonly Lock gate = new();
    private long moved;
    private (int Time, long Machine)? last;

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
            var kept = database.Read("SELECT time, machine FROM clock", static row => (Time: row.GetInt32(0), Machine: row.GetInt64(1)));
            if (kept is not [var (time, machine)]) return;
            long now = Machine, closed = Math.Max(0, now - machine), lead = Math.Max(0, time - machine);
            // Things go on at half their pace at least. Whole weeks stay: days and weeks change at their hour all the same.
            lead -= Math.Min(closed / 2, lead % Calendar.Week);
            last = ((int)Math.Clamp(now + lead, time, time + LongestLeap), now);
        }
    }

    /// <summary>Goes with whatever is kept at this time.</summary>
    internal void Keep(Database database)
    {
        lock (gate)
        {
            var (time, machine) = Read();
            database.Run("INSERT OR REPLACE INTO clock VALUES (0, $0, $1)", time, machine);
        }
    }

    private (int Time, long Machine) Read()
    {
        long now = Machine;
        var (time, machine) = last ?? ((int)now, now);
        last = (time + (int)Math.Clamp(now - machine, 0, LongestLeap), now);
        return last.Value;
    }
}
