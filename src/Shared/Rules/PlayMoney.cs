using Player;

namespace QuayMeadow.Shared;

/// <summary>The test shop is paid from a purse. Money comes into it each Monday, and what is not spent can be saved up.</summary>
public static class PlayMoney
{
    /// <param name="purse">as it was counted last</param>
    /// <param name="now">the server's time</param>
    /// <param name="weekly">cents that come each Monday, and lie in a new purse</param>
    /// <param name="most">cents that it can hold</param>
    /// <returns>the cents in it now</returns>
    public static int Count(Purse purse, int now, int weekly, int most)
    {
        if (purse.CountedAt == 0) return weekly;
        int mondays = Math.Max(0, (Calendar.EndOfWeek(now) - Calendar.EndOfWeek(purse.CountedAt)) / Calendar.Week);
        return (int)Math.Min(most, purse.Cents + (long)mondays * weekly);
    }
}
