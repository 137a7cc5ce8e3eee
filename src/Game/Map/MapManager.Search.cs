namespace QuayMeadow.Game;

// The nearest object of a kind, for those who show the way to it.
public sealed partial class MapManager
{
    /// <param name="resource_id">its row, of whatever type</param>
    /// <param name="find_in_fog">also under fog</param>
    /// <param name="find_items">gets all that fit and are shown</param>
    /// <param name="sub_task_id">only what this sub task asks to clear; 0 = all</param>
    /// <param name="_goto_fog_first">rather one under fog than a nearer one</param>
    /// <param name="is_find_unfinish">only what is still being built</param>
    public BaseGameObjectData? GetObjectDataByResourceID(int resource_id, bool find_in_fog, out List<BaseGameObject> find_items,
        int sub_task_id = 0, bool _goto_fog_first = false, bool is_find_unfinish = false) => FindNearest(
        it => it.resource_id == resource_id && (!is_find_unfinish || it.status != 0) && (sub_task_id <= 0 || it.mine_sub_task_id == sub_task_id),
        find_in_fog, _goto_fog_first, out find_items);

    /// <summary>What yields an item: a resource first of all, a chest among others.</summary>
    public BaseGameObjectData? GetObjectDataByOutputItem(int output_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool _goto_fog_first = false) =>
        FindNearest(it => it.type switch
        {
            OBJECT_TYPE.RESOURCE => StartsWith(MapResourceConfig.GetRow(it.resource_id)?.output_id, output_id),
            OBJECT_TYPE.CHEST => output_id != 0 && Holds(MapChestConfig.GetRow(it.chest_id)?.output_id, output_id),
            _ => false,
        }, find_in_fog, _goto_fog_first, out all_objs);

    public BaseGameObjectData? GetResourceByGroup(int group_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool _goto_fog_first = false) =>
        FindNearest(it => it.type == OBJECT_TYPE.RESOURCE && MapResourceConfig.GetRow(it.resource_id)?.group == group_id,
            find_in_fog, _goto_fog_first, out all_objs);

    public BaseGameObjectData? GetBuildByGroup(int group_id, bool find_in_fog, out List<BaseGameObject> all_objs,
        bool goto_fog_first = false, bool is_find_unfinish = false) => FindNearest(
        it => it.type == OBJECT_TYPE.BUILD && (!is_find_unfinish || it.status != 0) && MapBuildingConfig.GetRow(it.resource_id)?.group == group_id,
        find_in_fog, goto_fog_first, out all_objs);

    public BaseGameObjectData? GetChestObjDataByChestID(int chest_id, bool find_in_fog, out List<BaseGameObject> find_items, bool goto_fog_first = false) =>
        FindNearest(it => it.chest_id == chest_id, find_in_fog, goto_fog_first, out find_items);

    public BaseGameObjectData? GetChestObjDataByChestOutputId(int output_id, bool find_in_fog, out List<BaseGameObject> find_items, bool goto_fog_first = false) =>
        FindNearest(it => it.chest_id >= 1 && StartsWith(MapChestConfig.GetRow(it.chest_id)?.output_id, output_id),
            find_in_fog, goto_fog_first, out find_items);

    public BaseGameObjectData? GetActorObjDataByNpcID(int npc_id, bool find_in_fog, out List<BaseGameObject> find_items) =>
        FindNearest(it => it.type == OBJECT_TYPE.ACTOR && it.resource_id == npc_id, find_in_fog, false, out find_items);

    /// <summary>Where pieces of the puzzle are found: rather in the open; only what the choice left under fog is listed.</summary>
    public BaseGameObjectData? GetOutPutPuzzleResource(out List<BaseGameObject> find_items)
    {
        var open = FindNearest(HasPiece, find_in_fog: false, false, out _);
        find_items = [];
        foreach (var data in m_dict_scene_obj_datas.Values)
        {
            if (!HasPiece(data)) continue;
            if (!data.IsInFog()) break;
            if (data.mBaseGameObject is { } shown) find_items.Add(shown);
        }
        return open ?? FindNearest(HasPiece, find_in_fog: true, false, out _);

        static bool HasPiece(BaseGameObjectData it) => Holds(it.type switch
        {
            OBJECT_TYPE.RESOURCE => MapResourceConfig.GetRow(it.resource_id)?.output_id,
            OBJECT_TYPE.BUILD => MapBuildingConfig.GetRow(it.resource_id)?.compose_item_id,
            OBJECT_TYPE.CHEST => MapChestConfig.GetRow(it.chest_id)?.output_id,
            _ => null,
        }, PuzzleDataManager.puzzle_item_id);
    }

    /// <summary>The one nearest to the person whom the player leads; of equally near ones the first.</summary>
    /// <param name="fits">which objects count</param>
    /// <param name="find_in_fog">also those under fog</param>
    /// <param name="fog_first">any under fog before those in the open</param>
    /// <param name="found">gets all that count and are shown</param>
    private BaseGameObjectData? FindNearest(Func<BaseGameObjectData, bool> fits, bool find_in_fog, bool fog_first, out List<BaseGameObject> found)
    {
        found = [];
        var from = cur_player_data?.logic_pos ?? default;
        BaseGameObjectData? best = null;
        var best_rank = (open: true, distance: int.MaxValue);
        foreach (var data in m_dict_scene_obj_datas.Values)
        {
            if (!fits(data)) continue;
            bool in_fog = data.IsInFog();
            if (in_fog && !find_in_fog) continue;
            if (data.mBaseGameObject is { } shown) found.Add(shown);
            var rank = (open: !fog_first || !in_fog, distance: data.logic_pos.DistanceTo(from));
            if (best != null && rank.CompareTo(best_rank) >= 0) continue;
            (best, best_rank) = (data, rank);
        }
        return best;
    }

    private static bool StartsWith(int[]? items, int item) => items is [var first, ..] && first == item;
    private static bool Holds(int[]? items, int item) => items != null && items.Contains(item);
}
