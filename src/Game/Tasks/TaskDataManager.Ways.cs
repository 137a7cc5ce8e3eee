using System.Numerics;
using Player;

namespace QuayMeadow.Game;

// The way to what a task asks for. Each answers whether there is one.
public sealed partial class TaskDataManager
{
    private const float MenuOpenSeconds = 0.3f;

    /// <summary>To what a goal asks for. Its windows close, unless what is to be built elsewhere has to be told first.</summary>
    /// <param name="goal">its row</param>
    /// <param name="part">how far it is</param>
    public bool TaskGoto(TaskSubConfig goal, SubTask? part)
    {
        bool elsewhere = goal.goto_map_id != 0 && goal.goto_map_id != MapManager.Instance.GetSceneID();
        if (elsewhere && goal.Kind == GoalKind.Repair && part is { BuildingStage: > 0 and var stage })
        {
            GUIManager.Instance.ShowLayout<TaskGotoBuildView>(view => view.UpdateData(goal.goto_map_id, goal.goto_param, stage));
            return true;
        }
        foreach (var view in (ReadOnlySpan<LayoutType>)[LayoutType.TaskView, LayoutType.NpcTaskView, LayoutType.TaskActivityView]) GUIManager.Instance.HideLayout(view);
        if (elsewhere)
        {
            Journey.Instance.To(goal.goto_map_id, () => TaskGoto(goal, part));
            return true;
        }
        ShowTaskWayPoint(goal);
        if (goal.Kind == GoalKind.Harvest && new Ways(MapManager.Instance).ToRipe(goal.Target)) return true;
        bool in_fog = goal.goto_in_fog != 0;
        return (TaskGotoType)goal.goto_type == TaskGotoType.MultipleId ? TaskGotoChangefulObject(goal.goto_param_list, in_fog) || new Ways(MapManager.Instance, in_fog).Tell()
            : TaskGoto(new((TaskGotoType)goal.goto_type, goal.goto_param, in_fog, OtherMaps: goal.goto_map_id == 0, goal.id, goal.goto_fog_first == 1, goal.Kind is GoalKind.Repair or GoalKind.Build));
    }

    public bool TaskGoto(Destination to)
    {
        var ways = new Ways(MapManager.Instance, to.InFog, to.FogFirst);
        switch (to.Type)
        {
            case TaskGotoType.Market: return ways.ToShop(to.Id);
            case TaskGotoType.Build: return ways.ToBuilding(to.Id, 0, to.Unfinished);
            case TaskGotoType.Resource: return ways.ToResource(to.Id, to.Goal);
            case TaskGotoType.ResourceByOutput: return GotoResourceByOutput(to.Id, to.InFog, to.FogFirst);
            case TaskGotoType.Chest: return ways.ToChestOf(to.Id, default);
            case TaskGotoType.NPC: return new Ways(MapManager.Instance, to.InFog).ToPerson(to.Id);
            case TaskGotoType.ResourceGroup: return ways.ToResourceOfGroup(to.Id, to.OtherMaps);
            case TaskGotoType.BuildGroup: return ways.ToBuildingOfGroup(to.Id, to.Unfinished);
            case TaskGotoType.ByUniqueId: return GotoBuildingByUniqueId(to.Id, to.InFog);
            case TaskGotoType.Map:
                GotoMapID(to.Id);
                return true;
            case TaskGotoType.Bomb:
                PointAtBombs();
                return true;
            default: return false;
        }
    }

    /// <summary>To the first of these buildings, resources or chests that the map has.</summary>
    public bool TaskGotoChangefulObject(int[] goto_param_list, bool goto_in_fog)
    {
        foreach (int id in goto_param_list)
        {
            if (id <= BagDataManager.BUILD_BEGIN) continue;
            bool found = id <= BagDataManager.RESOURCE_BEGIN ? GotoBuilding(id, goto_in_fog)
                : id <= BagDataManager.CHEST_BEGIN ? GotoResource(id, goto_in_fog) : GotoChest(id, goto_in_fog);
            if (found) return true;
            // the next one may be there
            GUIManager.Instance.HUDController.HideUITips();
        }
        return false;
    }

    /// <summary>Marks the way to a goal where it is still under fog.</summary>
    public static void ShowTaskWayPoint(TaskSubConfig _config)
    {
        foreach (var cell in _config.way_point)
            if (cell.Items is [var x, var y, ..]) TaskWayPoint.ShowInFog(new(MapManager.Instance.Logic2WorldPos(x, y), 0), GUIManager.Instance.ugui_cache_root);
    }

    /// <summary>To another map. The player chooses it themselves, unless it belongs to the one where they are.</summary>
    public void GotoMapID(int target_map_id)
    {
        var (map, chapters) = (MapManager.Instance, MapChapterDataManager.Instance);
        if (map.isBombing) return;
        if (MapConfig.GetRow(target_map_id) is { map_main: not 0 } below && chapters.GetMapInfo(target_map_id) == null)
        {
            // what lies below another map is shut: first up there, then to what keeps it shut
            if (map.CurMapId != below.map_main) GotoMapID(below.map_main);
            else if (MapBuildingConfig.config.Values.FirstOrDefault(it => MapBuildingConfig.GetRow(it.TurnsInto)?.goto_map_id == target_map_id) is { } gate) GotoBuilding(gate.id, goto_in_fog: true);
            return;
        }
        bool is_part = (MapType?)MapConfig.GetRow(target_map_id)?.type == MapType.SUB_MAP
            || target_map_id != map.CurMapId && chapters.GetParentMapID(target_map_id) == chapters.GetParentMapID(map.CurMapId);
        if (is_part) chapters.RequestSwitchMap(target_map_id, isShowLoadingView: true);
        else
        {
            int chapter = ChapterConfig.config.Values.FirstOrDefault(it => it.map_ids.Contains(target_map_id))?.id ?? -1;
            GUIManager.Instance.ShowLayout<ChapterView>(view => view.GotoMap(chapter, target_map_id));
        }
    }

    /// <summary>To the nearest building of a kind, else to where it is sold.</summary>
    /// <param name="building_id">its row</param>
    /// <param name="goto_in_fog">also under fog</param>
    /// <param name="compose_id">what is to be made there; 0 = the player chooses</param>
    /// <param name="goto_fog_first">rather one under fog than a nearer one</param>
    /// <param name="is_build_task">only one that is still being built</param>
    public bool GotoBuilding(int building_id, bool goto_in_fog = false, int compose_id = 0, bool goto_fog_first = false, bool is_build_task = false) =>
        new Ways(MapManager.Instance, goto_in_fog, goto_fog_first).ToBuilding(building_id, compose_id, is_build_task);

    /// <summary>To something that is cleared.</summary>
    /// <param name="resource_id">its row</param>
    /// <param name="goto_in_fog">also under fog</param>
    /// <param name="sub_task_id">rather one that the map has put there for this goal; -1 = any</param>
    /// <param name="goto_fog_first">rather one under fog than a nearer one</param>
    public bool GotoResource(int resource_id, bool goto_in_fog, int sub_task_id = -1, bool goto_fog_first = false) =>
        new Ways(MapManager.Instance, goto_in_fog, goto_fog_first).ToResource(resource_id, sub_task_id);

    /// <summary>To a building that makes an item, else to what it is found in, else to where such a building is sold.</summary>
    public bool GotoResourceByOutput(int output_id, bool goto_in_fog, bool goto_fog_first) =>
        GetBuildingIDByOutput(output_id, goto_in_fog) is [var maker, ..] ? GotoBuilding(maker, goto_in_fog, output_id)
            : new Ways(MapManager.Instance, goto_in_fog, goto_fog_first).ToSource(output_id);

    /// <summary>To a chest that holds an item.</summary>
    public bool GotoChestByOutput(int output_id, bool goto_in_fog, bool goto_fog_first) =>
        new Ways(MapManager.Instance, goto_in_fog, goto_fog_first).ToChest(output_id);

    /// <summary>To a chest of a kind.</summary>
    /// <param name="chest_id">its row</param>
    /// <param name="goto_in_fog">also under fog</param>
    /// <param name="offset">of the arrow</param>
    /// <param name="goto_fog_first">rather one under fog than a nearer one</param>
    public bool GotoChest(int chest_id, bool goto_in_fog = false, Vector3 offset = default, bool goto_fog_first = false) =>
        new Ways(MapManager.Instance, goto_in_fog, goto_fog_first).ToChestOf(chest_id, offset);

    /// <summary>To one object.</summary>
    public bool GotoBuildingByUniqueId(int uniqueId, bool goto_in_fog) => new Ways(MapManager.Instance, goto_in_fog).ToObject(uniqueId);

    /// <summary>Bombs hang in the main menu.</summary>
    private static void PointAtBombs() => GUIManager.Instance.ShowLayout<MainMenuView>(static _ => TimerManager.Instance.DelayCallFunc(static _ =>
    {
        if (Node.FindActive("btn_bomb") is { } button) GuideArrow.Show(new(button.ToWorld(new(0, button.Rect!.Area.Top)), 0), false, false);
    }, MenuOpenSeconds));
}
