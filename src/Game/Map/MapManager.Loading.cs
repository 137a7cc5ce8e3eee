/*
 * Takes the player from one map to the next. LoadMap saves and clears the old map, reads the new
 * one from its file and registers its objects as data only. Then the steps follow one another by
 * callback: the server is asked for changes, missing bundles are downloaded, InitMap builds
 * ground, fog and grids, and OnMapDataInitFinish makes the objects. ClearMap raises the visit
 * counter, and each later step compares it with the number it started with, so that an answer for
 * a map already left is dropped.
 */
using Player;

namespace QuayMeadow.Game;

// Coming to a map and leaving it.
public sealed partial class MapManager
{
    private const int SpecialChest = 83000;

    private Node? m_map_root_obj;
    /// <summary>What marks the ground while something is being placed.</summary>
    private Node? map_grid_object;
    private MapBgObj? map_bg_com;
    private SelectObjGridRenderer? select_obj_grid;
    private MapData? current_map_data;
    // counts the maps: what still runs for one that was left must not touch the next
    private int visit;

    /// <summary>Where the player was before a visit to another's island.</summary>
    public int visit_before_map_id { get; private set; }

    /// <summary>
    /// True while the server's answer to entering or visiting a map is awaited.
    /// </summary>
    private bool is_enter_map;

    /// <summary>Objects show their plain models, so that the map reads like a plan.</summary>
    public bool IsSimpleShowModel
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var data in m_dict_scene_obj_datas.Values) data.SetSimpleShow(value);
            // The names run against the value: turning the plain models on posts the HIDE event,
            // turning them off the SHOW event.
            EventManager.Instance.PostEvent(value ? EventConfig.SIMPLE_SHOW_MODEL_HIDE : EventConfig.SIMPLE_SHOW_MODEL_SHOW);
        }
    }

    /// <summary>How many special chests the map was made with.</summary>
    public int SpecialChestMaxNum { get; private set; }

    public SelectObjGridRenderer? GetSelectObjGridRenderer() => select_obj_grid;

    /// <param name="scene_id">which map</param>
    /// <param name="visit_user_id">whose; 0 = the player's own</param>
    public void LoadMap(int scene_id, int visit_user_id)
    {
        // The same map may belong to somebody else: coming home from a visit to an island with the
        // same map id still loads, because the user differs.
        if (scene_id == CurMapId && visit_user_id == (is_current_visit ? current_visit_user_id : 0)) return;
        // Has to come before ClearMap, which empties the objects and sets CurMapId to -1. The
        // visit flags still tell of the old map here; RequestUpdateDatas changes them later.
        SaveResourceGroup();
        ClearMap();
        CameraController.Instance?.Node.Active = true;
        CurMapId = scene_id;
        if (MapFiles.Read(scene_id) is not { } map)
        {
            RestartDialog.Show("network.failure.tips");
            return;
        }
        map_data = map;
        SpecialChestMaxNum = 0;
        foreach (var data in map.obj_json_data) Register(data);
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAIN_MENU_HIDE);
        IsSimpleShowModel = false;
        RequestUpdateDatas(scene_id, visit_user_id, CheckMapDependResource);
    }

    /// <summary>To another player's island.</summary>
    public void VisitMap(int user_id)
    {
        if (is_current_visit && current_visit_user_id == user_id) return;
        int map_id = user_id == NeighbourId ? NeighbourMap : HomeMap;
        SwitchSceneView.Travel(map_id, null, () =>
        {
            // Going on from one visit to another keeps the player's own map. It is read before
            // LoadMap, which changes CurMapId.
            if (!is_current_visit) visit_before_map_id = CurMapId;
            LoadMap(map_id, user_id);
        });
    }

    public void ClearMap()
    {
        // Comes first, so that whatever still waits for the old map finds itself outdated.
        visit++;
        cached_delete_ids.Clear();
        _late_refresh_map_data.Clear();
        _late_refresh_map_delete.Clear();
        EventManager.Instance.PostEvent(EventConfig.CLEARMAP);
        ForgetMining();
        // Goes through a copy of the keys, so that destroying objects may change the dictionary
        // meanwhile.
        foreach (int id in m_dict_scene_obj_datas.Keys.ToArray()) DestroyGameObject(id, now: true);
        map_bg_com?.Clear();
        select_obj_grid?.Clear();
        m_map_root_obj?.Destroy();
        (map_bg_com, select_obj_grid, m_map_root_obj, map_grid_object) = (null, null, null, null);
        FogManager.Instance.Clear();
        BlockManager.Instance.Clear();
        MapGridDataManager.Instance.Clear();
        EventManager.Instance.PostEvent(EventConfig.EVENT_HUD_HIDE);
        (CurMapId, map_data, current_map_data, cur_player_data) = (-1, new(), null, null);
    }

    /// <summary>Remembers which kinds of resources are left here: tasks ask for them from other maps.</summary>
    public void SaveResourceGroup()
    {
        // another player's island says nothing of the own
        if (CurMapId <= 0 || is_current_visit || PlayerDataManager.Instance.Player == null) return;
        // Each group is kept once: objects of groups 2, 2 and 5 are saved as "2|5". A resource
        // without a row counts as group 0.
        var groups = m_dict_scene_obj_datas.Values.Where(it => it.type == OBJECT_TYPE.RESOURCE)
            .Select(it => MapResourceConfig.GetRow(it.resource_id)?.group ?? 0).Distinct();
        Prefs.SetString($"{NetworkManager.Instance.UserID}_RES_GROUP_MAP_{CurMapId}", string.Join('|', groups));
    }

    private void Register(BaseGameObjectData data)
    {
        if (data.type == OBJECT_TYPE.RESOURCE)
        {
            if (MapResourceConfig.GetRow(data.resource_id) is not { } row)
            {
                // Such an object is left out and the rest of the map still loads.
                Logger.LogError($"地图 {CurMapId} 的资源 {data.id} 不存在: {data.resource_id}");
                return;
            }
            data.LeftCost = row.cost;
        }
        if (data.chest_id == SpecialChest) SpecialChestMaxNum++;
        // Of two objects with the same id the later one stays.
        m_dict_scene_obj_datas[data.id] = data;
    }

    /// <summary>Asks the server what has changed on the map since it was made.</summary>
    private void RequestUpdateDatas(int map_id, int visit_user_id, Action callback)
    {
        BagDataManager.Instance.ClearBagCache();
        (is_current_visit, current_visit_user_id) = (visit_user_id != 0, visit_user_id);
        // the neighbour is no player: nobody keeps her island
        if (visit_user_id == NeighbourId) Enter();
        else
        {
            is_enter_map = true;
            int this_visit = visit;
            // A visit names only the user; the map id is sent only for the player's own maps.
            Form form = is_current_visit ? new() { { "visit_user_id", visit_user_id } } : new() { { "map_id", map_id } };
            NetworkManager.Instance.Request(is_current_visit ? "visit_map" : "enter_map", form,
                () => { if (visit == this_visit) Enter(); }, () => RestartDialog.Show("network.failure.tips"));
            // Does not wait for the answer, unlike the windows and the callback in Enter.
            if (!is_current_visit) EventManager.Instance.PostEvent(EventConfig.EVENT_ENTER_MAP, map_id);
        }

        void Enter()
        {
            is_enter_map = false;
            if (is_current_visit) GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
            else MainMenuView.Show(is_hide_tips: false);
            if (is_current_visit) GUIManager.Instance.ShowLayout(LayoutType.BackHomeView);
            else GUIManager.Instance.HideLayout(LayoutType.BackHomeView);
            callback();
        }
    }

    /// <summary>Fetches the models that are not on this device yet.</summary>
    private void CheckMapDependResource()
    {
        // A set, because the windows, the prizes and the map may name the same bundle, which is
        // wanted once.
        HashSet<string> bundles = [];
        GUIManager.Instance.CheckUIDepend(bundles);
        BagDataManager.Instance.GetPrizeDependBundles(bundles);
        MapFileUpdateManager.GetMapDependResourceListImpl(m_dict_scene_obj_datas.Values, CurMapId, bundles, AssetBundles.AssetBundleManager.AssetBundleManifestObject);
        if (MapConfig.GetRow(CurMapId) is { icon_bundle: not "" } row) bundles.Add(row.icon_bundle);
        int this_visit = visit;
        StartRoutine(MapFileUpdateManager.Instance.DownloadMapDependFiles(bundles, () =>
        {
            if (visit != this_visit) return;
            // The fog, blocks and grid get their size here, so this has to come before the update,
            // the server's fog and the making of objects.
            InitMap();
            MapGridDataManager.Instance.Update();
            // Otherwise the fog stays as the map's file has it.
            if (!IsVisitNPC() && current_map_data != null) FogManager.Instance.UpdateFogFromServer(current_map_data, is_current_visit);
            StartRoutine(OnMapDataInitFinish());
        }));
    }

    private void InitMap()
    {
        SetBgCameraColor(UtilsFunc.ParseColor(map_data.bg_camera_color ?? "", DefaultBgColor));
        // The nodes made below hang under this one, the only node that ClearMap destroys itself.
        m_map_root_obj = new Node("MapRootObj", Node.Root);
        map_bg_com = new Node("MapBgObject", m_map_root_obj).Add<MapBgObj>();
        map_bg_com.Init(GetSceneID());
        var (width, height) = (map_data.width, map_data.height);
        // A fog tile covers 4 by 4 cells: a map of 100 by 80 has 25 by 20 tiles. Blocks and grid
        // count in single cells.
        FogManager.Instance.Init(width / 4, height / 4, MapFiles.ReadFog(map_data));
        BlockManager.Instance.Init(width, height, MapFiles.ReadBlocks(map_data));
        MapGridDataManager.Instance.Init(width, height);
        map_grid_object = new Node("MapGridRendererObject", m_map_root_obj);
        select_obj_grid = new Node("SelectObjGridRenderer", map_grid_object).Add<SelectObjGridRenderer>();
        select_obj_grid.Init();
    }
}
