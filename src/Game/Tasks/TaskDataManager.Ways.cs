using System.Numerics;

namespace QuayMeadow.Game;

// The way to what a task asks for.
public sealed partial class TaskDataManager
{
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

    /// <summary>Leads the player to one object.</summary>
    /// <returns>whether it is there</returns>
    public bool GotoBuildingByUniqueId(int uniqueId, bool goto_in_fog) => new Ways(MapManager.Instance).ToObject(uniqueId, goto_in_fog);

    /// <summary>Leads the player to a chest of a kind.</summary>
    /// <param name="chest_id">its row</param>
    /// <param name="goto_in_fog">also under fog</param>
    /// <param name="offset">of the arrow</param>
    /// <param name="goto_fog_first">rather one under fog than a nearer one</param>
    /// <returns>whether there is one</returns>
    public bool GotoChest(int chest_id, bool goto_in_fog, Vector3 offset, bool goto_fog_first) =>
        new Ways(MapManager.Instance).ToChestOf(chest_id, offset, goto_in_fog, goto_fog_first);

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
