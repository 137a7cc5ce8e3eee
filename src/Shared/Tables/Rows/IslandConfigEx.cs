namespace QuayMeadow.Shared;

/// <summary>What the pier's berths cost. The boat's building row has it, a value for each berth.</summary>
public static class IslandConfigEx
{
    public const int ship_id = 27001;

    /// <summary>Player levels.</summary>
    public static int[] GetShipUnlockLevel() => Ship.unlock;

    /// <summary>Gold; 0 for a free berth.</summary>
    public static int[] GetShipUnlockCost() => Ship.price;

    public static int GetShipUnlockCostType() => Ship.price_type;

    private static MapBuildingConfig Ship => MapBuildingConfig.GetRow(ship_id)!;
}
