namespace QuayMeadow.Game;

/// <summary>How far the player's buildings have come.</summary>
public sealed class MapBuildingManager : SessionSingleton<MapBuildingManager>
{
    /// <summary>Whether the steps of a building depend on the level at which the player came to its map.</summary>
    public bool CanSeparateLevelBuild(MapBuildingConfig row) => row.level_stage_cost.Count > 0;
}
