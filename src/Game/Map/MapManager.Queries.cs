namespace QuayMeadow.Game;

// Questions about the map's objects.
public sealed partial class MapManager
{
    public BaseGameObjectData? GetObjectDataByResourceID(int resource_id, bool find_in_fog, out List<BaseGameObject> find_items,
        int sub_task_id = 0, bool _goto_fog_first = false, bool is_find_unfinish = false) => throw new NotImplementedException();
    public BaseGameObjectData? GetObjectDataByOutputItem(int output_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool _goto_fog_first = false) => throw new NotImplementedException();
    public BaseGameObjectData? GetResourceByGroup(int group_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool _goto_fog_first = false) => throw new NotImplementedException();
    public BaseGameObjectData? GetBuildByGroup(int group_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool goto_fog_first = false, bool is_find_unfinish = false) => throw new NotImplementedException();
    public BaseGameObjectData? GetChestObjDataByChestID(int chest_id, bool find_in_fog, out List<BaseGameObject> find_items, bool goto_fog_first = false) => throw new NotImplementedException();
    public BaseGameObjectData? GetChestObjDataByChestOutputId(int output_id, bool find_in_fog, out List<BaseGameObject> find_items, bool goto_fog_first = false) => throw new NotImplementedException();
    public BaseGameObjectData? GetActorObjDataByNpcID(int npc_id, bool find_in_fog, out List<BaseGameObject> find_items) => throw new NotImplementedException();
    public BaseGameObjectData? GetOutPutPuzzleResource(out List<BaseGameObject> find_items) => throw new NotImplementedException();

    public BaseGameObjectData? GetGameObjectData(int item_id) => m_dict_scene_obj_datas.GetValueOrDefault(item_id);
    public BaseGameObjectData? GetActorObjectData(int resource_id) => throw new NotImplementedException();
    public int GetBuildingCountByResourceId(int building_id) => throw new NotImplementedException();
    public int GetBuildingFinishCountByResourceId(int building_id) => throw new NotImplementedException();
    public int GetChestCountByResourceId(int chest_id) => throw new NotImplementedException();
    public bool IsExistGameObjectByResourceID(int resource_id) => throw new NotImplementedException();
    public List<BaseGameObjectData> GetBuildingBaseGameDataByResourceId(int building_id) => throw new NotImplementedException();
    public int GetBuildingBaseGameDataById(int building_id) => throw new NotImplementedException();
    public List<BaseGameObjectData> GetPlantGameObjectList(int resource_id) => throw new NotImplementedException();
    public List<BaseGameObjectData> GetGameObjectByResoureId(int resource_id) => throw new NotImplementedException();
    public bool IsObjectInHomeBufferByResourceID(int resource_id) => throw new NotImplementedException();
    public int GetRegistObjNotPlayer(int x, int y) => throw new NotImplementedException();

    /// <summary>An object that the server does not know, or not yet.</summary>
    public void CreateMapGameObject(BaseGameObjectData data, Action<BaseGameObject?>? callback) => throw new NotImplementedException();
    public void DeleteMapGameObject(int id, bool now) => throw new NotImplementedException();
}
