namespace QuayMeadow.Shared;

/// <summary>What runs when. Each week from Monday to Monday has its events, and after four weeks they come round again.</summary>
public static class Calendar
{
    public const int Week = 7 * 24 * 3600;

    private const int FirstMonday = 4 * 24 * 3600, Round = 4, MazeWeek = 3;

    /// <summary>When the hedge maze opens that is open now, or will be next week. Null while it is further away.</summary>
    public static int? MazeOpens(int now)
    {
        int thisWeek = now - (now - FirstMonday) % Week;
        return IsMazeWeek(thisWeek) ? thisWeek : IsMazeWeek(thisWeek + Week) ? thisWeek + Week : null;
    }

    /// <summary>When the week ends that a time lies in.</summary>
    public static int EndOfWeek(int time) => time - (time - FirstMonday) % Week + Week;

    private static bool IsMazeWeek(int monday) => (monday - FirstMonday) / Week % Round == MazeWeek;
}
