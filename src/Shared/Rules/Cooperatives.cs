namespace QuayMeadow.Shared;

/// <summary>What client and server must agree on about cooperatives.</summary>
public static class Cooperatives
{
    /// <summary>How one may join: not at all, at once, or by asking.</summary>
    public const int Closed = 0, Open = 1, ByRequest = 2;

    /// <summary>Posts: who leads, and what every new member begins as.</summary>
    public const int Founder = 1, Lowest = 4;

    /// <summary>The most experience that it can ask of whoever joins.</summary>
    public const int HighestLevel = 99;

    /// <summary>The hall, and what the laboratory shortens the wait between two requests for.</summary>
    public const int Hall = 21363;

    /// <summary>Frame, emblem, background, two parts of the flag, and the colour.</summary>
    public const string DefaultBadge = "1|9|25|0|0|1";

    private const int StaysLong = Calendar.Day, EachFurtherExit = 1800;

    /// <summary>In the chat each line of a speaker has a second of its own. Whoever is too far ahead of the clock has to wait for it.</summary>
    /// <param name="ahead">how many of their lines have a second that is not over</param>
    /// <param name="most">"chat_line_limit" in the global constants; 0 = there is none</param>
    public static bool IsTooFast(int ahead, int most) => most > 0 && ahead >= most;

    /// <summary>Seconds until one may join another cooperative, having left. Who has stayed for a day need not wait.</summary>
    /// <param name="exits">how often they have left one before</param>
    /// <param name="joined">when they came to this one</param>
    /// <param name="now">when they leave</param>
    public static int WaitAfterLeaving(CooperativeConfig rules, int exits, int joined, int now)
    {
        if (now - joined >= StaysLong || rules.join_intervals is not [.., var last]) return 0;
        int exit = exits + 1;
        return rules.join_intervals.Find(it => it.num == exit)?.time ?? (exit - last.num) * EachFurtherExit + last.time;
    }
}
