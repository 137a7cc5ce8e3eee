using Player;

namespace QuayMeadow.Shared;

/// <summary>What a row of the laboratory does.</summary>
public enum BuffType { SpeedUp = 1, TimeReduce, OutputBonus, MarketRest, MarketRefresh }

/// <summary>What the laboratory's running buffs do together: the client shows it, the server goes by it.</summary>
public static class Buffs
{
    /// <summary>So many run at a time.</summary>
    public const int Most = 3;

    /// <summary>Whether the player has anything that the buff would help.</summary>
    /// <param name="row">the buff</param>
    /// <param name="stands">whether a kind of building stands finished</param>
    /// <param name="joins">whether the player is old enough for a cooperative, whose hall helps wherever it stands</param>
    public static bool IsUnlocked(LaboratoryConfig row, Func<int, bool> stands, bool joins)
    {
        if (row.target.Contains(BuildingIds.Windmill) || row.target.Contains(BuildingIds.Field)) return true;
        // trains do not stand anywhere
        if (row.target.Contains(Trains.Rows[0])) return stands(Trains.Station);
        return row.target.Contains(Cooperatives.Hall) ? joins : row.target.Any(stands);
    }

    /// <summary>For the time that a building takes.</summary>
    public static float TimeFactor(List<Buff> running, Func<int, LaboratoryConfig?> rowOf, int building) =>
        Product(running, rowOf, building, static it => it is BuffType.SpeedUp or BuffType.TimeReduce);

    /// <summary>For what a building gives.</summary>
    public static float OutputFactor(List<Buff> running, Func<int, LaboratoryConfig?> rowOf, int building) =>
        Product(running, rowOf, building, static it => it == BuffType.OutputBonus);

    /// <summary>For a wait of Silas's market.</summary>
    public static float MarketFactor(List<Buff> running, Func<int, LaboratoryConfig?> rowOf, BuffType wait) =>
        Product(running, rowOf, BusinessmanMarkets.Building, it => it == wait);

    /// <summary>A buff begins to shorten a wait, or is over: only the rest of it changes.</summary>
    /// <param name="end">of the wait</param>
    /// <param name="since">from then on</param>
    /// <param name="speed">by what the rest is divided</param>
    public static int Rescaled(int end, int since, float speed) => end <= since ? end : since + (int)((end - since) / speed);

    private static float Product(List<Buff> running, Func<int, LaboratoryConfig?> rowOf, int building, Func<BuffType, bool> counts)
    {
        float factor = 1;
        foreach (var buff in running)
            if (rowOf(buff.BuffId) is { } row && counts((BuffType)row.type) && row.target.Contains(building)) factor *= row.Factor;
        return factor;
    }
}
