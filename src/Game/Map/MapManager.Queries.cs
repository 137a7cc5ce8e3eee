namespace QuayMeadow.Game;

// Plain questions about the map's objects, and the objects that are only ours.
public sealed partial class MapManager
{
    // filled anew by each question: the answer is to be used before the next one
    private readonly List<BaseGameObjectData> plant_build_list = [], build_list = [];

    public BaseGameObjectData? GetGameObjectData(int item_id) => m_dict_scene_obj_datas.GetValueOrDefault(item_id);

    public BaseGameObjectData? GetActorObjectData(int resource_id)
    {
        foreach (var data in m_dict_scene_obj_datas.Values)
            if (data.type == OBJECT_TYPE.ACTOR && data.resource_id == resource_id) return data;
        return null;
    }

    public int GetBuildingCountByResourceId(int building_id) => m_dict_scene_obj_datas.Values.Count(it => it.resource_id == building_id);
    public int GetBuildingFinishCountByResourceId(int building_id) => m_dict_scene_obj_datas.Values.Count(it => it.resource_id == building_id && it.status == 0);
    public int GetChestCountByResourceId(int chest_id) => m_dict_scene_obj_datas.Values.Count(it => it.chest_id == chest_id);
    public bool IsExistGameObjectByResourceID(int resource_id) => m_dict_scene_obj_datas.Values.Any(it => it.resource_id == resource_id && it.status == 0);

    public List<BaseGameObjectData> GetBuildingBaseGameDataByResourceId(int building_id) =>
        [.. m_dict_scene_obj_datas.Values.Where(it => it.resource_id == building_id)];

    /// <summary>The row of an object; 0 when there is no such object.</summary>
    public int GetBuildingBaseGameDataById(int building_id) => GetGameObjectData(building_id)?.resource_id ?? 0;

    /// <summary>Fields of a kind on which something grows. The list is the same each time.</summary>
    public List<BaseGameObjectData> GetPlantGameObjectList(int resource_id)
    {
        var crops = CropsDataManager.Instance;
        plant_build_list.Clear();
        foreach (var data in GetGameObjectByResoureId(resource_id))
            if (data.mBaseGameObject is BuildGameObject building && building.GetBuildType() == (int)BuildType.Plant
                && crops.GetCropsData(data.id) is { } crop && crops.GetRemainTime(crop) > 0) plant_build_list.Add(data);
        return plant_build_list;
    }

    /// <summary>Buildings of a kind that are shown. The list is the same each time.</summary>
    public List<BaseGameObjectData> GetGameObjectByResoureId(int resource_id)
    {
        build_list.Clear();
        foreach (var data in m_dict_scene_obj_datas.Values)
            if (data.type == OBJECT_TYPE.BUILD && data.resource_id == resource_id && data.mBaseGameObject != null) build_list.Add(data);
        return build_list;
    }

    /// <summary>Whether such a building stood at home when the player left.</summary>
    public bool IsObjectInHomeBufferByResourceID(int resource_id) => home_exist_building_config_ids.Contains(resource_id);

    /// <summary>The id of what stands on a cell and cannot be walked over; -1 when there is none, or a person.</summary>
    public int GetRegistObjNotPlayer(int x, int y) =>
        MapGridDataManager.Instance.GetRegistObj(x, y) is { } found && found.type != OBJECT_TYPE.ACTOR && !found.IsWalkable() ? found.id : -1;

    /// <summary>An object that the server does not know, or not yet.</summary>
    public void CreateMapGameObject(BaseGameObjectData data, Action<BaseGameObject?>? callback)
    {
        m_dict_scene_obj_datas[data.id] = data;
        CreateGameObject(data, callback);
    }

    public void DeleteMapGameObject(int id, bool now) => DestroyGameObject(id, now);

    public void SetGridObjectShow(bool show) => map_grid_object?.Active = show;
    public bool IsGridObjectShow() => map_grid_object is { Active: true };
}
