namespace QuayMeadow.Shared;

/// <summary>One time that an event takes place, in server seconds. It is over when it ends, not a second later.</summary>
public readonly record struct EventRun(TimedEventConfig Event, int Begins, int Ends)
{
    public bool IsOn(int time) => Begins <= time && time < Ends;
}

/// <summary>What runs when. Each week from Monday to Monday has its events, and after four weeks they come round again. Seasons of the pass begin midweek.</summary>
public static class Calendar
{
    public const int Hour = 3600, Day = 24 * Hour, Week = 7 * Day;

    private const int FirstMonday = 4 * Day, Round = 4 * Week;

    /// <summary>The number of the day that a time lies in: what is allowed once a day is allowed again after midnight.</summary>
    public static int DayOf(int time) => time / Day;

    /// <summary>1 is Monday.</summary>
    public static int WeekdayOf(int time) => (time - FirstMonday) % Week / Day + 1;

    /// <summary>When the week ends that a time lies in.</summary>
    public static int EndOfWeek(int time) => time - (time - FirstMonday) % Week + Week;

    /// <summary>The number of the season that a time lies in: those of the pass and of the regatta last four weeks, and begin with the first.</summary>
    public static int SeasonOf(int time) => (time - FirstMonday) / Round;

    /// <summary>The run of an event that is on, else the next one.</summary>
    public static EventRun RunOf(TimedEventConfig timed, int now)
    {
        int begins = now - (now - FirstMonday - timed.first_week * Week - timed.first_day * Day) % Round, lasts = timed.weeks * Week;
        if (now >= begins + lasts) begins += Round;
        return new(timed, begins, begins + lasts);
    }
}
