using Player;

namespace QuayMeadow.Shared;

/// <summary>Plants that are grown in a shed, one at a time for each player, and cleared with energy when they are ready.</summary>
public static class Researching
{
    /// <summary>Something is under way, or ready.</summary>
    public static bool IsUnderWay(this GraduateInfo research) => research.LeftCost > 0;

    public static bool IsReady(this GraduateInfo research, int now) => research.IsUnderWay() && research.EndTime <= now;
}
