namespace QuayMeadow.Shared;

/// <summary>What the building shop allows and asks.</summary>
public static class BuildingShop
{
    /// <summary>How many of them a player of this level may have on a map; null = any number.</summary>
    public static int? Limit(MapBuildingConfig building, int level)
    {
        if (building.max_num.Length == 0)
            return null;
        var reached = Array.FindLastIndex(building.unlock, unlock => unlock <= level);
        return reached < 0 ? 0 : building.max_num[Math.Min(reached, building.max_num.Length - 1)];
    }

    /// <summary>What the next one costs. Only of buildings with a limit each has its own price.</summary>
    /// <param name="standing">How many there are, finished or not.</param>
    public static int Price(MapBuildingConfig building, int standing) =>
        building.price[building.max_num.Length == 0 ? 0 : Math.Min(standing, building.price.Length - 1)];

    /// <summary>Whether its time has come and is not over. Most buildings are always on sale.</summary>
    public static bool IsInSeason(MapBuildingConfig building, int now) =>
        building.market_limit_time_start < 1 || building.market_limit_time_end < 1
        || (now >= building.market_limit_time_start && now < building.market_limit_time_end);

    /// <summary>Whether a player of this level may buy one more.</summary>
    public static bool Sells(MapBuildingConfig building, int level, int standing, int now) =>
        (building.tag is >= 1 and <= 6 || building.flag_new != 0) && building.price.Length > 0
        && building.unlock.FirstOrDefault() <= level && standing < (Limit(building, level) ?? int.MaxValue) && IsInSeason(building, now);
}
