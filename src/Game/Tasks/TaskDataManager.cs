using Player;

namespace QuayMeadow.Game;

/// <summary>What the player has been asked to do; where things come from, and the way there.</summary>
public sealed class TaskDataManager : SessionSingleton<TaskDataManager>
{
    private readonly Dictionary<int, List<MapBuildingConfig>> output_source_building = [];
    private readonly Dictionary<int, List<int>> output_source_resource = [];
    private TaskList tasks = new();

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskForTasks() => NetworkManager.Instance.Request("task_list");

    [Reply("main_task_list", order: 6)]
    public void UpdateTaskDatas(TaskList data) => tasks = data;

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
        foreach (int id in (ReadOnlySpan<int>)[20009, 20010])
            if (MapBuildingConfig.GetRow(id) is { } building && !Sources(10254).Contains(building)) Sources(10254).Add(building);

        List<MapBuildingConfig> Sources(int item) =>
            output_source_building.TryGetValue(item, out var known) ? known : output_source_building[item] = [];
    }

    /// <param name="id">its row</param>
    public bool IsHaveMainTask(int id) => tasks.MainTasks.Exists(it => it.ConfigId == id);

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

    /// <summary>To another map. The player chooses it themselves, unless it belongs to the one where they are.</summary>
    public void GotoMapID(int target_map_id)
    {
        var (map, chapters) = (MapManager.Instance, MapChapterDataManager.Instance);
        if (map.isBombing) return;
        bool is_part = (MapType?)MapConfig.GetRow(target_map_id)?.type == MapType.SUB_MAP
            || target_map_id != map.CurMapId && chapters.GetParentMapID(target_map_id) == chapters.GetParentMapID(map.CurMapId);
        if (is_part) chapters.RequestSwitchMap(target_map_id, isShowLoadingView: true);
        else GUIManager.Instance.ShowLayout(LayoutType.ChapterView);
    }

    /// <summary>Shows the first of these buildings, resources or chests that the map has.</summary>
    public void TaskGotoChangefulObject(int[] goto_param_list, bool goto_in_fog)
    {
        if (MapManager.Instance is not { } map) return;
        foreach (int id in goto_param_list)
        {
            if (id <= BagDataManager.BUILD_BEGIN) continue;
            var found = id > BagDataManager.CHEST_BEGIN ? map.GetChestObjDataByChestID(id, goto_in_fog, out _) : map.GetObjectDataByResourceID(id, goto_in_fog, out _);
            if (found == null) continue;
            CameraController.Instance?.TweenCameraPos(found, null);
            return;
        }
    }

    /// <summary>Leads the player to the nearest building of a kind, else to where it is sold.</summary>
    /// <param name="building_id">its row</param>
    /// <param name="goto_in_fog">also under fog</param>
    /// <param name="compose_id">what is to be made there; 0 = the player chooses</param>
    /// <param name="goto_fog_first">rather one under fog than a nearer one</param>
    /// <param name="is_build_task">only one that is still being built</param>
    /// <returns>whether there is a way</returns>
    public bool GotoBuilding(int building_id, bool goto_in_fog, int compose_id, bool goto_fog_first, bool is_build_task) =>
        new Ways(MapManager.Instance).ToBuilding(building_id, compose_id, goto_in_fog, goto_fog_first, is_build_task);

    /// <summary>Leads the player to a building that makes an item, else to what it is found in.</summary>
    /// <returns>whether there is one</returns>
    public bool GotoResourceByOutput(int output_id, bool goto_in_fog, bool goto_fog_first) =>
        GetBuildingIDByOutput(output_id, goto_in_fog) is [var maker, ..] ? GotoBuilding(maker, goto_in_fog, output_id, false, false)
            : new Ways(MapManager.Instance).ToSource(output_id, goto_in_fog, goto_fog_first);

    /// <summary>Leads the player to a chest that holds an item.</summary>
    /// <returns>whether there is one</returns>
    public bool GotoChestByOutput(int output_id, bool goto_in_fog, bool goto_fog_first) =>
        new Ways(MapManager.Instance).ToChest(output_id, goto_in_fog, goto_fog_first);
}
