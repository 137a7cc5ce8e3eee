namespace QuayMeadow.Game;

// Where things come from.
public sealed partial class TaskDataManager
{
    private readonly Dictionary<int, List<MapBuildingConfig>> output_source_building = [];
    private readonly Dictionary<int, List<int>> output_source_resource = [];

    /// <summary>Finds out from the tables where each item comes from.</summary>
    public void InitItemOutputMap()
    {
        output_source_building.Clear();
        output_source_resource.Clear();
        foreach (var resource in MapResourceConfig.config.Values)
            foreach (int item in resource.output_id.Distinct())
            {
                if (!output_source_resource.TryGetValue(item, out var known)) output_source_resource[item] = known = [];
                known.Add(resource.id);
            }
        foreach (var building in MapBuildingConfig.config.Values)
        {
            // their prizes are no products
            if ((BuildType)building.type is BuildType.Lottery or BuildType.AutoOutputCycle) continue;
            foreach (int item in building.compose_item_id.Distinct()) Sources(item).Add(building);
        }
        foreach (int id in (ReadOnlySpan<int>)[BuildingIds.Cow, BuildingIds.Sheep])
            if (MapBuildingConfig.GetRow(id) is { } animal && !Sources(ItemIds.GoldenBell).Contains(animal)) Sources(ItemIds.GoldenBell).Add(animal);

        List<MapBuildingConfig> Sources(int item) =>
            output_source_building.TryGetValue(item, out var known) ? known : output_source_building[item] = [];
    }

    /// <summary>Null when no building makes the item.</summary>
    public List<MapBuildingConfig>? GetOutputBuilding(int output_id) => output_source_building.GetValueOrDefault(output_id);

    /// <summary>Rows of the resources that yield the item, on whatever map. Null when none does.</summary>
    public List<int>? GetMapResourceIDsByOutput(int output_id) => output_source_resource.GetValueOrDefault(output_id);

    /// <summary>Rows of the buildings that make the item and stand on this map.</summary>
    public List<int> GetBuildingIDByOutput(int output_id, bool find_in_fog) =>
        [.. (GetOutputBuilding(output_id) ?? []).Select(static it => it.id).Where(id => MapManager.Instance?.GetObjectDataByResourceID(id, find_in_fog, out _) != null)];

    /// <summary>Whether one of the buildings that make the item is ready, here or at home. What no building makes can always be had.</summary>
    public bool CanOutputByID(int output_id)
    {
        if (GetOutputBuilding(output_id) is not { } makers) return true;
        return MapManager.Instance is { } map && makers.Exists(it =>
            map.GetGameObjectByResoureId(it.id).Exists(static one => one.status == 0 && !one.IsInFog()) || map.IsObjectInHomeBufferByResourceID(it.id));
    }
}
