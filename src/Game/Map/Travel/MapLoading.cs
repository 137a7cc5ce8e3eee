/*
 * Load takes down the old map, reads the file of the new one and registers its objects, and
 * AskServer sends the request for what has changed. OnEntered then swaps the menus and runs the
 * step it was handed. FetchModels downloads bundles and goes on to InitMap, while ShowGround
 * builds ground, fog and cells before it starts a MapArrival. Visit, Return and TurnBack lead back
 * to loading with another map or owner. Late answers are bound to map.Shown, which Leave replaces.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Brings the player to a map: its file, what the server knows of it, its models and its ground. <see cref="MapArrival"/> does the rest.</summary>
internal sealed class MapLoading(MapManager map)
{
    // who comes back from a visit finds the island as they have left it, not where somebody worked last
    private (int Map, Vector3 View)? visited_from;

    /// <param name="scene_id">which map</param>
    /// <param name="visit_user_id">whose; 0 = the player's own</param>
    public void Load(int scene_id, int visit_user_id)
    {
        // The same map with another owner is another island, so both must match, and the player's
        // own counts as 0. On their own map 5, a call with (5, 0) ends here, but (5, 31) loads.
        if (scene_id == map.CurMapId && visit_user_id == (map.is_current_visit ? map.current_visit_user_id : 0))
        {
            // a map that is still coming uncovers itself
            if (map.CurPlayerGameobject == null) return;
            map.is_loading = false;
            GUIManager.Instance.HideLayout(LayoutType.SwitchSceneView);
            return;
        }
        // The old map is saved while CurMapId still names it.
        map.SaveResourceGroup();
        map.ClearMap();
        CameraController.Instance?.Node.Active = true;
        map.CurMapId = scene_id;
        map.is_current_visit = visit_user_id != 0;
        map.current_visit_user_id = visit_user_id;
        if (MapFiles.Read(scene_id) is not { } file)
        {
            if (map.is_current_visit) TurnBack();
            else RestartDialog.Show("tips.need.restart.client");
            return;
        }
        map.Shown.File = file;
        if (RiftDataManager.Instance.IsRiftMap(scene_id)) RiftDataManager.Instance.RefreshRiftMapData(file.obj_json_data, file.width);
        else if (MazeDataManager.Instance.IsMazeMap(scene_id)) MazeDataManager.Instance.RefreshMazeMapData(file.obj_json_data, file.width);
        foreach (var data in file.obj_json_data) Register(data);
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAIN_MENU_HIDE);
        map.IsSimpleShowModel = false;
        BagDataManager.Instance.ClearBagCache();
        // Pip is no player: nobody keeps that island
        if (map.IsVisitNPC()) OnEntered(map.CheckMapDependResource);
        else map.RequestUpdateDatas(scene_id, visit_user_id, map.CheckMapDependResource);
        if (visit_user_id == 0) return;
        FriendDataManager.Instance.GetPariseInfoFormSever(visit_user_id);
        FriendDataManager.Instance.VisitMapFriendInfo(visit_user_id);
    }

    public void Visit(int user_id)
    {
        if (map.is_current_visit && map.current_visit_user_id == user_id) return;
        int map_id = user_id == MapManager.NeighbourId ? MapIds.SorrelRock : MapIds.Home;
        SwitchSceneView.Travel(map_id, null, () =>
        {
            // Going on from one friend to another keeps the first starting point: from map 5 to
            // two friends in turn, the way back still leads to 5. This has to run before LoadMap,
            // while CurMapId still names the map that is left.
            if (!map.is_current_visit)
            {
                map.visit_before_map_id = map.CurMapId;
                visited_from = CameraController.Instance is { } camera ? (map.CurMapId, camera.Node.Position) : null;
            }
            map.LoadMap(map_id, user_id);
        });
    }

    /// <summary>The curtain is closed already.</summary>
    public void Return()
    {
        // Read before it is reset. With Home put back, a failure on the map returned to makes
        // TurnBack try Home next, and not the same map again.
        int before = map.visit_before_map_id;
        map.visit_before_map_id = MapIds.Home;
        map.LoadMap(before, 0);
    }

    public void Leave()
    {
        var left = map.Shown;
        // Replaced first, so that whatever compares map.Shown with the one it started on, as
        // MapArrival does, stops from here on. The old one is kept in left because its stage is
        // still to be cleared.
        map.Shown = new(map);
        EventManager.Instance.PostEvent(EventConfig.CLEARMAP);
        map.Objects.Clear();
        map.Actors.Forget();
        left.Stage?.Clear();
        FogManager.Instance.Clear();
        BlockManager.Instance.Clear();
        MapGridDataManager.Instance.Clear();
        EventManager.Instance.PostEvent(EventConfig.EVENT_HUD_HIDE);
        // Comes last, so the events above are posted while the old id still stands.
        map.CurMapId = -1;
    }

    /// <summary>
    /// Sets the full cost from the tables. A resource without a row is logged and left out of the
    /// map, while a building without one stays with a cost of 0. If an id comes twice, the later
    /// data replaces the earlier.
    /// </summary>
    private void Register(BaseGameObjectData data)
    {
        if (data.type == OBJECT_TYPE.RESOURCE)
        {
            if (MapResourceConfig.GetRow(data.resource_id) is not { } row)
            {
                Logger.LogError($"地图 {map.CurMapId} 的资源 {data.id} 不存在: {data.resource_id}");
                return;
            }
            data.LeftCost = row.cost;
        }
        else if (data.type == OBJECT_TYPE.BUILD) data.LeftCost = MapBuildingConfig.GetRow(data.resource_id)?.total_cost ?? 0;
        map.DictSceneObjData[data.id] = data;
    }

    /// <summary>Asks what has changed on a map since it was made.</summary>
    public void AskServer(int map_id, int visit_user_id, Action then)
    {
        map.Shown.Updates.IsEntering = true;
        bool visits = visit_user_id != 0;
        Form form = visits ? new() { { "visit_user_id", visit_user_id } } : new() { { "map_id", map_id } };
        NetworkManager.Instance.Request(visits ? "visit_map" : "enter_map", form, map.Shown.WhileHere(() => OnEntered(then)), map.Shown.WhileHere(TurnBack));
        // Posted for the player's own maps only, and without waiting for the server's answer.
        // SalesTalk counts homecomings by it, so a visit to a friend does not count as one.
        if (!visits) EventManager.Instance.PostEvent(EventConfig.EVENT_ENTER_MAP, map_id);
    }

    /// <summary>A friend may have moved away, and an island may have closed during a visit: the player is not left before a curtain.</summary>
    private void TurnBack()
    {
        // The player's own Home is the last resort: if that fails there is nowhere left to turn,
        // hence the restart dialog. A friend's Home has is_current_visit set and goes on below.
        if (map is { CurMapId: MapIds.Home, is_current_visit: false })
        {
            RestartDialog.Show("network.failure.tips");
            return;
        }
        if (map.is_current_visit) HUDController.Tell("ui.visit.refused");
        else HUDController.Tell("activity.map.closed", UtilsFunc.I18n(MapConfig.GetRow(map.CurMapId)?.name ?? ""));
        MapFileUpdateManager.Instance.LoadMap(map.visit_before_map_id, Return);
    }

    private void OnEntered(Action then)
    {
        map.Shown.Updates.IsEntering = false;
        if (map.is_current_visit)
        {
            GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
            GUIManager.Instance.ShowLayout(LayoutType.BackHomeView);
        }
        else
        {
            MainMenuView.Show(is_hide_tips: false);
            GUIManager.Instance.HideLayout(LayoutType.BackHomeView);
        }
        then();
    }

    /// <summary>Those that are not on this device yet.</summary>
    public void FetchModels()
    {
        HashSet<string> bundles = [];
        GUIManager.Instance.CheckUIDepend(bundles);
        BagDataManager.Instance.GetPrizeDependBundles(bundles);
        PuzzleDataManager.CheckPuzzleDepend(bundles);
        MapFileUpdateManager.GetMapDependResourceListImpl(map.DictSceneObjData.Values, map.CurMapId, bundles, AssetBundles.AssetBundleManager.AssetBundleManifestObject);
        if (MapConfig.GetRow(map.CurMapId) is { icon_bundle: not "" } row) bundles.Add(row.icon_bundle);
        map.StartRoutine(MapFileUpdateManager.Instance.DownloadMapDependFiles(bundles, map.Shown.WhileHere(() => map.InitMap(map.GetMapData()))));
    }

    /// <summary>The ground, the fog and the cells; then the objects come.</summary>
    public void ShowGround(MapSaveData file)
    {
        map.SetBgCameraColor(UtilsFunc.ParseColor(file.bg_camera_color ?? "", map.DefaultBgColor));
        MapOverriderLightDataManager.Instance.LightMap(file);
        map.Shown.Stage = new MapStage(file.scene_id);
        FogManager.Instance.Init(file.width / FogGridData.Side, file.height / FogGridData.Side, MapFiles.ReadFog(file));
        BlockManager.Instance.Init(file.width, file.height, MapFiles.ReadBlocks(file));
        MapGridDataManager.Instance.Init(file.width, file.height);
        MapGridDataManager.Instance.Update();
        // Has to follow Init, which sets up the fog from the file; what the server knows is then
        // applied to it.
        if (map.Shown.Updates.Entered is { } known) FogManager.Instance.UpdateFogFromServer(known, map.is_current_visit);
        Vector3? view = null;
        if (!map.is_current_visit)
        {
            // The remembered view counts only on the map where the visit began. It is dropped on
            // any map of the player's own, so it cannot move the camera on a later arrival.
            if (visited_from is var (from, before) && from == map.CurMapId) view = before;
            visited_from = null;
        }
        new MapArrival(map, view).Start();
    }
}
