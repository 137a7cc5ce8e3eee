/*
 * Applies the server's lists of changed and deleted map items to the records in
 * m_dict_scene_obj_datas and to the objects that show them. A reply goes one of three ways: while
 * a map is entered only the records change, and only for an enter_map or visit_map answer; with an
 * AttachCode it waits for LateRefreshServerDatas; otherwise it is applied at once. Applying it
 * also ends the wait that RequestMine and RequestMinePlant began for an id.
 */
using Player;

namespace QuayMeadow.Game;

// What the server says of the map's objects.
public sealed partial class MapManager
{
    private const int SpecialCollectBuilding = 27004;

    // what a reward's animation would give away
    private readonly List<MapItem> _late_refresh_map_data = [];
    private readonly List<int> _late_refresh_map_delete = [];

    /// <summary>Other answers that come while a map is entered are late, and speak of the map before.</summary>
    private static bool AnswersEntering => NetworkManager.Instance.GetCurRequestAction(out string? action) && action is "enter_map" or "visit_map";

    [Reply("map_data", order: 2)]
    [Reply("map_change", order: 4)]
    public static void RpMapDatas(MapData data)
    {
        if (Instance is not { } map || data.MapId != map.CurMapId) return;
        if (map.is_enter_map)
        {
            if (AnswersEntering) map.UpdateOnEnter(data);
        }
        else if (data.AttachCode != 0) map._late_refresh_map_data.AddRange(data.mapItems);
        else map.UpdateMapFromServerData(data.mapItems);
    }

    [Reply("map_delete", order: 3)]
    public static void RpMapDelete(MapDelete data)
    {
        if (Instance is not { CurMapId: > 0 } map) return;
        // A missing list counts as an empty one and still goes on: while entering, even an empty
        // list clears the deleted ids of the map before.
        List<int> ids = [.. data.ItemIdLists ?? []];
        if (map.is_enter_map)
        {
            if (AnswersEntering) map.UpdateOnEnter(ids);
        }
        else if (data.AttachCode != 0) map._late_refresh_map_delete.AddRange(ids);
        else map.UpdateMapFromServerData(ids, play_bomb_ani: NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "bomb");
    }

    /// <summary>Shows what waited for a reward's animation to end.</summary>
    public void LateRefreshServerDatas()
    {
        // Deletions go first, so an id that is in both lists ends up as a new object; the other
        // way round it would be gone.
        UpdateMapFromServerData(_late_refresh_map_delete, play_bomb_ani: false);
        UpdateMapFromServerData(_late_refresh_map_data);
        _late_refresh_map_delete.Clear();
        _late_refresh_map_data.Clear();
    }

    public void UpdateMapFromServerData(List<MapItem> map_data)
    {
        foreach (var item in map_data)
        {
            if (m_dict_scene_obj_datas.TryGetValue(item.ItemId, out var data))
            {
                // Taken off the grid while the record still holds its old values, which the next
                // call overwrites.
                MapGridDataManager.Instance.UnRegisterObject(data);
                data.UpdateDatasFromServer(item);
            }
            else CreateGameObject(new(item), static it =>
            {
                // The position is the one it already has; the call is made for the grid and the
                // fog, and only once the model can be seen. The object is null when its type is
                // unknown.
                it?.SetLogicPosition(it.GetLogicPosition(), updateRegister: true, updateFog: true);
                it?.OnPlaced();
            });
            RememberSpecial(item);
            ResWaitListClear(item.ItemId);
        }
        FogManager.Instance.UpdateFogEdgeEffect();
        sorting_order_dirty = true;
        EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE);
    }

    public void UpdateMapFromServerData(List<int> delete_ids, bool play_bomb_ani)
    {
        foreach (int id in delete_ids)
        {
            // The hit needs the record for its place, and DestroyGameObject removes it.
            if (play_bomb_ani && m_dict_scene_obj_datas.TryGetValue(id, out var data)) PlayHit(data);
            DestroyGameObject(id, now: false);
            // Kept even for an id that was not on the map, so that GetUniqueID passes over it:
            // with 1 and 2 in use and 3 deleted, it gives 4.
            cached_delete_ids.Add(id);
            ResWaitListClear(id);
        }
        MapGridDataManager.Instance.Update();
        EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE);
    }

    /// <summary>Builds what shows a record.</summary>
    /// <param name="data">joins the map's objects if it is new</param>
    /// <param name="call_back">gets the object when its model can be seen, null when there is none</param>
    public void CreateGameObject(BaseGameObjectData data, Action<BaseGameObject?>? call_back)
    {
        // A record already stored under this id stays. The new one stays too when its type turns
        // out to be unknown and no object is made.
        m_dict_scene_obj_datas.TryAdd(data.id, data);
        if (AddComponent(new Node(data.id.ToString(), m_map_root_obj), data) is not { } created)
        {
            Logger.LogError($"地图物件 {data.id} 类型不存在: {data.type}");
            call_back?.Invoke(null);
            return;
        }
        created.Init(data);
        // Set before the model is asked for, so searches list the object as shown while its model
        // is still to come.
        data.mBaseGameObject = created;
        created.SetModelName(data.GetResName(), call_back, force_load: false);
    }

    public void DestroyGameObject(int id, bool now)
    {
        if (!m_dict_scene_obj_datas.TryGetValue(id, out var data)) return;
        // Only an immediate removal leaves the grid here; deletions from the server pass now:
        // false and call the grid's Update after the whole list.
        if (now) MapGridDataManager.Instance.UnRegisterObject(data);
        data.DestoryGameObject(now);
        m_dict_scene_obj_datas.Remove(id);
    }

    private static BaseGameObject? AddComponent(Node node, BaseGameObjectData data) => data.type switch
    {
        OBJECT_TYPE.RESOURCE => node.Add<ResourceGameObject>(),
        OBJECT_TYPE.BUILD => BuildGameObject.AddBuildingComponent((BuildType)(MapBuildingConfig.GetRow(data.resource_id)?.type ?? 0), node),
        OBJECT_TYPE.CHEST => node.Add<ChestGameObject>(),
        OBJECT_TYPE.ACTOR => node.Add<ActorGameObject>(),
        _ => null,
    };

    private static void RememberSpecial(MapItem item)
    {
        if (item.ResourceId == SpecialCollectBuilding) UtilsFunc.SetInt("HOME_EXIST_SPECIAL_COLLECT_BUILDING", 1);
    }

    // nothing is shown yet: the records change alone
    private void UpdateOnEnter(MapData data)
    {
        current_map_data = data;
        foreach (var item in data.mapItems)
        {
            // A known record is changed in place, so whoever holds it sees the new values.
            if (m_dict_scene_obj_datas.TryGetValue(item.ItemId, out var known))
            {
                known.UpdateDatasFromServer(item);
                known.SetRotate((OBJ_ROTATE)item.Rotate);
            }
            else m_dict_scene_obj_datas[item.ItemId] = new(item);
            RememberSpecial(item);
        }
        // Filled only away from home; on the home map the list stays empty and
        // IsObjectInHomeBufferByResourceID answers false.
        home_exist_building_config_ids.Clear();
        if (data.MapId != HomeMap) home_exist_building_config_ids.AddRange(data.Buildings ?? []);
    }

    private void UpdateOnEnter(List<int> delete_ids)
    {
        // Starts anew with each map entered, since the ids remembered so far belong to the map
        // before.
        cached_delete_ids.Clear();
        cached_delete_ids.UnionWith(delete_ids);
        foreach (int id in delete_ids) m_dict_scene_obj_datas.Remove(id);
    }

    private void PlayHit(BaseGameObjectData data)
    {
        var centre = data.GetCenterPos();
        MapEffect.Play("bomb_effect", "hunthit", new(Logic2WorldPos(centre.X, centre.Y), 0));
    }
}
