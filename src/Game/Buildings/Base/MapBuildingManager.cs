namespace QuayMeadow.Game;

/// <summary>How far the player's buildings have come.</summary>
public sealed class MapBuildingManager : SessionSingleton<MapBuildingManager>
{
    /// <summary>The player's levels at which buildings begin to take the next row of their steps.</summary>
    public int[] Cost_level => field ??= GlobalConfig.Numbers(GlobalConfig.GetRow("upgrade_cost_by_level"));

    /// <summary>Whether the steps of a building depend on the level at which the player came to its map.</summary>
    public bool CanSeparateLevelBuild(MapBuildingConfig? targetConfig) => targetConfig is { level_stage_cost.Count: > 0 };

    /// <summary>Which row of such steps holds on this map.</summary>
    public int GetBuildingLevel(MapBuildingConfig targetConfig) =>
        BuildingSteps.Level(targetConfig, MapChapterDataManager.Instance.GetMapInfo(MapManager.Instance.CurMapId)?.EnterLevel ?? 0, Cost_level);

    /// <summary>The steps that a building of this kind takes on this map now.</summary>
    public BuildingSteps StepsOf(MapBuildingConfig targetConfig) =>
        BuildingSteps.Of(targetConfig, MapManager.Instance.GetBuildingFinishCountByResourceId(targetConfig.id), GetBuildingLevel(targetConfig));
}
