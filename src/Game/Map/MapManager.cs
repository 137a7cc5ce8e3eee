using System.Collections;
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// The map that is shown, under the names by which features and patches call it. How something is done stands in the classes that
/// it hands the work to, one for each side of a map.
/// </summary>
public sealed partial class MapManager : Component
{
    public const int AirShipBuildingID = BuildingIds.Airship, PoultryYardID = 20097;

    /// <summary>Pip's number among the users: everybody's neighbour, and no player.</summary>
    public const int NeighbourId = 1;

    /// <summary>In front of everything that stands.</summary>
    public const int EditingOrder = DrawOrder.Editing;

    /// <summary>The Beacon Chest: players look for all of a map.</summary>
    public const int SpecialChest = 83000;

    private readonly MapLoading loading;
    private readonly ItemSources sources;
    private readonly BuildingHints hints;
    private readonly DrawOrder order = new();

    public MapManager()
    {
        Objects = new(this);
        Search = new(this);
        Actors = new(this);
        Shown = new(this);
        loading = new(this);
        sources = new(this);
        hints = new(this);
    }

    public static MapManager Instance { get; private set; } = null!;

    internal MapObjects Objects { get; }
    internal ObjectSearch Search { get; }
    internal MainActors Actors { get; }
    internal ShownMap Shown { get; set; }

    protected override void OnCreate() => Instance = this;

    // ---- The map itself

    /// <summary>-1 while no map is shown.</summary>
    public int CurMapId { get; set; } = -1;

    /// <summary>From the start of a map's download until its stories have been looked at.</summary>
    public bool is_loading { get; set; }

    /// <summary>No window waits for the player any more who has arrived.</summary>
    public bool IsLoginFinish { get; set; }

    /// <summary>A bomb or the airship is at work: nothing is moved meanwhile, and nobody leaves.</summary>
    public bool isBombing
    {
        get => Shown.IsBombing;
        set => Shown.IsBombing = value;
    }

    /// <summary>The map is another player's.</summary>
    public bool is_current_visit { get; set; }
    public int current_visit_user_id { get; set; }

    /// <summary>Where the player was before a visit to another's island.</summary>
    public int visit_before_map_id { get; set; } = MapIds.Home;

    /// <summary>How many special chests the map was made with.</summary>
    public int SpecialChestMaxNum => Shown.File.obj_json_data.Count(static it => it.chest_id == SpecialChest);

    /// <summary>All that belongs to the map hangs below it.</summary>
    public Node? m_map_root_obj => Shown.Stage?.Root;

    public int GetSceneID() => Shown.File.scene_id;
    public int GetMapWidth() => Shown.File.width;
    public int GetMapHeight() => Shown.File.height;
    public MapSaveData GetMapData() => Shown.File;

    /// <summary>The player is on their own home island.</summary>
    public bool IsAtHome => CurMapId == MapIds.Home && !is_current_visit;
    public bool IsVisitNPC() => is_current_visit && current_visit_user_id == NeighbourId;

    /// <inheritdoc cref="MapLoading.Load"/>
    public void LoadMap(int scene_id, int visit_user_id) => loading.Load(scene_id, visit_user_id);

    /// <inheritdoc cref="MapLoading.AskServer"/>
    public void RequestUpdateDatas(int map_id, int visit_user_id, Action callback) => loading.AskServer(map_id, visit_user_id, callback);

    /// <inheritdoc cref="MapLoading.FetchModels"/>
    public void CheckMapDependResource() => loading.FetchModels();

    /// <inheritdoc cref="MapLoading.ShowGround"/>
    public void InitMap(MapSaveData data) => loading.ShowGround(data);

    /// <summary>To another player's island.</summary>
    public void VisitMap(int user_id) => loading.Visit(user_id);

    /// <summary>From there to where the player was before.</summary>
    public void BackHome() => SwitchSceneView.Travel(visit_before_map_id, null, loading.Return);
    public void ClearMap() => loading.Leave();

    /// <summary>Remembers which kinds of resources are left here. Another player's island says nothing of the own.</summary>
    public void SaveResourceGroup()
    {
        if (CurMapId > 0 && !is_current_visit && PlayerDataManager.Instance.Player != null) MapChapterDataManager.SaveResGroups(CurMapId, DictSceneObjData.Values);
    }

    /// <summary>The player's actor stands on the map: the cover can go.</summary>
    public void DoAfterInitFinish(bool is_have_air_bomb)
    {
        StartRoutine(CheckStoryTrigger(() => StartRoutine(CheckAirshipBomb(is_have_air_bomb))));
        EventManager.Instance.PostEvent(EventConfig.EVENT_MAP_SWITCH_FINISH);
    }

    /// <inheritdoc cref="ArrivalChecks.CheckStory"/>
    public IEnumerator CheckStoryTrigger(Action call_back) => new ArrivalChecks(this).CheckStory(call_back);

    /// <inheritdoc cref="ArrivalChecks.CheckAirship"/>
    public IEnumerator CheckAirshipBomb(bool is_have_air_bomb) => new ArrivalChecks(this).CheckAirship(is_have_air_bomb);

    /// <inheritdoc cref="ArrivalOffers.Open"/>
    public void LoginViewPopUp() => StartRoutine(ArrivalOffers.Instance.Open(this));

    // ---- Its objects

    /// <summary>All objects of the map by their ids. Who is met first counts where several fit.</summary>
    public Dictionary<int, BaseGameObjectData> DictSceneObjData => Objects.All;
    public Dictionary<int, BaseGameObjectData> GetGameObjectDict() => Objects.All;

    public int GetUniqueID() => Objects.NewId();

    /// <inheritdoc cref="MapObjects.Create"/>
    public void CreateGameObject(BaseGameObjectData data, Action<BaseGameObject?>? call_back) => Objects.Create(data, call_back);
    public void DestroyGameObject(int id, bool now) => Objects.Destroy(id, now);

    /// <summary>An object that the server does not know, or not yet.</summary>
    public void CreateMapGameObject(BaseGameObjectData data, Action<BaseGameObject?>? callback)
    {
        DictSceneObjData[data.id] = data;
        CreateGameObject(data, callback);
    }

    public void DeleteMapGameObject(int id, bool now) => DestroyGameObject(id, now);

    /// <summary>What the server says of a map that is being entered.</summary>
    public void UpdateOnEnter(MapData map_data) => Shown.Updates.OnEnter(map_data);
    public void UpdateOnEnter(List<int> delete_ids) => Shown.Updates.OnEnter(delete_ids);

    public void UpdateMapFromServerData(List<MapItem> map_data) => Shown.Updates.Change(map_data);
    public void UpdateMapFromServerData(List<int> delete_ids, bool play_bomb_ani) => Shown.Updates.Remove(delete_ids, play_bomb_ani);

    /// <summary>These wait for a reward's animation to end.</summary>
    public void AddLateRefreshDatas(List<MapItem> map_data) => Shown.Updates.Later(map_data);
    public void AddLateRefreshDatas(List<int> delete_ids) => Shown.Updates.Later(delete_ids);
    public void LateRefreshServerDatas() => Shown.Updates.ShowLate();

    public BaseGameObjectData? GetGameObjectData(int item_id) => DictSceneObjData.GetValueOrDefault(item_id);
    public BaseGameObjectData? GetActorObjectData(int resource_id) => Objects.FindActor(resource_id);

    /// <summary>The row of an object; 0 when there is no such object.</summary>
    public int GetBuildingBaseGameDataById(int building_id) => GetGameObjectData(building_id)?.resource_id ?? 0;

    public int GetBuildingCountByResourceId(int building_id) => DictSceneObjData.Values.Count(it => it.resource_id == building_id);
    public int GetBuildingFinishCountByResourceId(int building_id) => DictSceneObjData.Values.Count(it => it.resource_id == building_id && it.status == 0);
    public int GetChestCountByResourceId(int chest_id) => DictSceneObjData.Values.Count(it => it.chest_id == chest_id);
    public bool IsExistGameObjectByResourceID(int resource_id) => DictSceneObjData.Values.Any(it => it.resource_id == resource_id && it.status == 0);
    public List<BaseGameObjectData> GetBuildingBaseGameDataByResourceId(int building_id) => [.. DictSceneObjData.Values.Where(it => it.resource_id == building_id)];

    /// <inheritdoc cref="MapObjects.ShownBuildings"/>
    public List<BaseGameObjectData> GetGameObjectByResoureId(int resource_id) => Objects.ShownBuildings(resource_id);

    /// <inheritdoc cref="MapObjects.GrowingFields"/>
    public List<BaseGameObjectData> GetPlantGameObjectList(int resource_id) => Objects.GrowingFields(resource_id);

    /// <summary>Whether such a building stood at home when the player left.</summary>
    public bool IsObjectInHomeBufferByResourceID(int resource_id) => CurMapId != MapIds.Home && Shown.Updates.Entered?.Buildings?.Contains(resource_id) == true;

    /// <summary>The id of what stands on a cell and cannot be walked over; -1 when there is none, or a person.</summary>
    public int GetRegistObjNotPlayer(int x, int y) =>
        MapGridDataManager.Instance.GetRegistObj(x, y) is { } found && found.type != OBJECT_TYPE.ACTOR && !found.IsWalkable() ? found.id : -1;

    // ---- The nearest of them

    /// <param name="resource_id">its row, of whatever type</param>
    /// <param name="find_in_fog">also under fog</param>
    /// <param name="find_items">gets all that fit and are shown</param>
    /// <param name="sub_task_id">only what this sub task asks to clear; 0 = all</param>
    /// <param name="_goto_fog_first">rather one under fog than a nearer one</param>
    /// <param name="is_find_unfinish">only what is still being built</param>
    public BaseGameObjectData? GetObjectDataByResourceID(int resource_id, bool find_in_fog, out List<BaseGameObject> find_items,
        int sub_task_id = 0, bool _goto_fog_first = false, bool is_find_unfinish = false) => Search.Nearest(
        it => it.resource_id == resource_id && (!is_find_unfinish || it.status != 0) && (sub_task_id <= 0 || it.mine_sub_task_id == sub_task_id),
        find_in_fog, _goto_fog_first, out find_items);

    /// <summary>What yields an item: a resource first of all, a chest among others.</summary>
    public BaseGameObjectData? GetObjectDataByOutputItem(int output_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool _goto_fog_first = false) =>
        Search.Nearest(it => it.type == OBJECT_TYPE.RESOURCE ? it.YieldsFirst(output_id) : it.type == OBJECT_TYPE.CHEST && output_id != 0 && it.Yields(output_id),
            find_in_fog, _goto_fog_first, out all_objs);

    public BaseGameObjectData? GetResourceByGroup(int group_id, bool find_in_fog, out List<BaseGameObject> all_objs, bool _goto_fog_first = false) =>
        Search.Nearest(it => it.type == OBJECT_TYPE.RESOURCE && MapResourceConfig.GetRow(it.resource_id)?.group == group_id, find_in_fog, _goto_fog_first, out all_objs);

    public BaseGameObjectData? GetBuildByGroup(int group_id, bool find_in_fog, out List<BaseGameObject> all_objs,
        bool goto_fog_first = false, bool is_find_unfinish = false) => Search.Nearest(
        it => it.type == OBJECT_TYPE.BUILD && (!is_find_unfinish || it.status != 0) && MapBuildingConfig.GetRow(it.resource_id)?.group == group_id,
        find_in_fog, goto_fog_first, out all_objs);

    public BaseGameObjectData? GetChestObjDataByChestID(int chest_id, bool find_in_fog, out List<BaseGameObject> find_items, bool goto_fog_first = false) =>
        Search.Nearest(it => it.chest_id == chest_id, find_in_fog, goto_fog_first, out find_items);

    public BaseGameObjectData? GetChestObjDataByChestOutputId(int output_id, bool find_in_fog, out List<BaseGameObject> find_items, bool goto_fog_first = false) =>
        Search.Nearest(it => it.chest_id >= 1 && it.YieldsFirst(output_id), find_in_fog, goto_fog_first, out find_items);

    public BaseGameObjectData? GetActorObjDataByNpcID(int npc_id, bool find_in_fog, out List<BaseGameObject> find_items) =>
        Search.Nearest(it => it.type == OBJECT_TYPE.ACTOR && it.resource_id == npc_id, find_in_fog, fog_first: false, out find_items);

    /// <inheritdoc cref="ObjectSearch.NearestPuzzlePiece"/>
    public BaseGameObjectData? GetOutPutPuzzleResource(out List<BaseGameObject> find_items) => Search.NearestPuzzlePiece(out find_items);

    // ---- Places

    /// <summary>The corner of a cell, in the world.</summary>
    public Vector2 Logic2WorldPos(int x, int y) => Logic2WorldPos((float)x, y);
    public Vector2 Logic2WorldPos(float x, float y) => MapProjection.ToWorld(x, y, isIsometric);
    public Cell World2LogicPos(Vector3 world_pos) => MapProjection.ToCell(world_pos.X, world_pos.Y, isIsometric);
    public Cell GetLogicPosByScreenPos(Vector2 screen_pos) => Camera.Main is { } camera ? World2LogicPos(new(camera.ScreenToWorld(screen_pos), 0)) : default;

    /// <summary>Whether a point lies in one of the map's cells.</summary>
    public bool IsInMap(Vector2 pos) => pos.X >= 0 && pos.X < GetMapWidth() && pos.Y >= 0 && pos.Y < GetMapHeight();

    public Cell Index2Pos(int pos) => new(pos % GetMapWidth(), pos / GetMapWidth());
    public int Pos2Index(Cell pos) => Pos2Index(pos.x, pos.y);
    public int Pos2Index(int x, int y) => x + y * GetMapWidth();

    // ---- How it looks

    /// <summary>False for maps that are seen from above.</summary>
    public bool isIsometric => Shown.File.isIsometric;

    /// <summary>What lies beyond the edge of maps that name no colour of their own.</summary>
    public Colour DefaultBgColor => MapBackground.Default;
    public void SetBgCameraColor(Colour colour) => MapBackground.Paint(colour);

    /// <summary>Without any lamp; 1 = day.</summary>
    public float BgBrightness { get => Shown.File.bg_brightness; set => Shown.File.bg_brightness = value; }

    /// <summary>Where many lamps meet.</summary>
    public float MaxBrightness { get => Shown.File.max_brightness; set => Shown.File.max_brightness = value; }

    /// <summary>Back to the map's own, after something has played with it.</summary>
    public void RevertBgBrightness()
    {
        if (CurMapId > 0) LightMask.instance?.SetBgBrightness(BgBrightness, is_fade: true);
    }

    /// <summary>The light that follows the player on dark maps.</summary>
    public Colour actor_light_color { get; set; }
    public float actor_light_intensity { get; set; }
    public float actor_light_radius { get; set; }

    /// <summary>Objects show their plain models, so that the map reads like a plan.</summary>
    public bool IsSimpleShowModel
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var data in DictSceneObjData.Values) data.SetSimpleShow(value);
            EventManager.Instance.PostEvent(value ? EventConfig.SIMPLE_SHOW_MODEL_HIDE : EventConfig.SIMPLE_SHOW_MODEL_SHOW);
        }
    }

    /// <summary>Something has moved, come or gone: all objects are put in order once, at the end of the frame.</summary>
    public bool sorting_order_dirty { get; set; }

    /// <summary>Something has moved in this frame. Taps find it there by themselves; patches may ask.</summary>
    public bool physics_sync_dirty { get; set; }

    public void UpdateAllUnitSortingOrder() => order.Update();

    protected override void OnLateUpdate()
    {
        if (sorting_order_dirty) UpdateAllUnitSortingOrder();
        // shapes are touched where they are now: nothing is left to be done for them
        sorting_order_dirty = physics_sync_dirty = false;
    }

    /// <summary>Marks the ground while something is being placed.</summary>
    public SelectObjGridRenderer? GetSelectObjGridRenderer() => Shown.Stage?.Outline;
    public void SetGridObjectShow(bool show) => Shown.Stage?.PlacingMarks.Active = show;
    public bool IsGridObjectShow() => Shown.Stage is { PlacingMarks.Active: true };

    // ---- Taps

    /// <param name="cur_down_obj">what was hit; null = the floor</param>
    /// <param name="cur_down_pos">the cell</param>
    /// <param name="show_nearby">tell the costs of a resource's neighbours too</param>
    /// <param name="ignore_story">also when a story waits for something else</param>
    public void OnClickScene(BaseGameObject? cur_down_obj, Cell cur_down_pos, bool show_nearby, bool ignore_story) =>
        Guard.Run(() => Shown.Taps.Tap(cur_down_obj, cur_down_pos, show_nearby, ignore_story));

    public void OnClickSceneObj(BaseGameObject click_gameobject, bool show_nearby, bool ignore_story) =>
        OnClickScene(click_gameobject, click_gameobject.GetLogicPosition(), show_nearby, ignore_story);

    /// <inheritdoc cref="ResourceChoice.Tap"/>
    public void SelectResObject(BaseGameObject? obj, bool show_nearby) => Shown.Choice.Tap(obj, show_nearby);

    /// <inheritdoc cref="MapTaps.ShowAsItIs"/>
    public void CheckClickSimpleModel(BaseGameObject? cur_down_obj) => Shown.Taps.ShowAsItIs(cur_down_obj);

    /// <inheritdoc cref="BaseGameObjectData.LockingTask"/>
    public int GetLockTaskId(BaseGameObjectData data) => data.LockingTask();

    public BaseGameObject? GetObjectByScreenPos(Vector2 screen_pos) => MapTaps.ObjectAt(screen_pos);
    public bool IsClickSeaByScreenPos(Vector2 screen_pos, out Vector3 world_pos) => Shown.Taps.IsSea(screen_pos, out world_pos);
    public void PlayClickEffect(Vector2 screen_pos) => Shown.Taps.TouchSea(screen_pos);
    public void PlayerClickSenceEffect(Vector3 pos, bool is_fog) => MapTaps.PlayFloorEffect(pos, is_fog);

    /// <inheritdoc cref="ItemSources.GoTo"/>
    public void ItemTipsGoto(int item_id) => sources.GoTo(item_id);

    /// <inheritdoc cref="ItemSources.GoToMaker"/>
    public bool CheckHomeMarketBuild(int output_id) => sources.GoToMaker(output_id);
    public void CheckBuildMaterials() => hints.Look();

    public void GotoMessageBoardById(int _board_id)
    {
        if (DictSceneObjData.Values.FirstOrDefault(it => it.message_board_id == _board_id)?.mBaseGameObject is { } board) GuideArrow.Show(board, true, default);
        else HUDController.Tell("messageboard.ui.away");
    }

    // ---- Those whom the player leads, and their work

    /// <summary>The person that the player leads.</summary>
    public ActorGameObject? CurPlayerGameobject => Actors.Leader;
    public List<int> CurControlActorList => Actors.Ids;
    public List<int> GetActorIds() => MainActors.IdsOf(CurMapId);

    /// <inheritdoc cref="MainActors.TakeTurns"/>
    public void UdpateCurrentMainActor(Cell position, Action? callback) => Actors.TakeTurns(position, callback);

    /// <summary>Those whom something was placed upon step aside. A bomb is soon gone.</summary>
    public void OverlapActorMove(BaseGameObject _overlap_obj)
    {
        if (_overlap_obj.GetConfigID() != BuildingIds.Popper) Actors.MakeRoomFor(_overlap_obj);
    }

    /// <inheritdoc cref="MineQueue.Add"/>
    public void NoticeActorMine(BaseGameObjectData target_data) => Shown.Mining.Add(target_data);
    public bool IsTargetMining(BaseGameObjectData targetdata) => Shown.Mining.Contains(targetdata);
    public void ClearQueuedMine() => Shown.Mining.Clear();
    public void ResWaitListClear(int id) => Shown.Mining.Answered(id);

    /// <summary>Everybody puts the tools down. What was asked of the server goes on.</summary>
    public void NoticeActorCancelMine()
    {
        Shown.Mining.Cancel();
        Actors.CancelWork();
    }

    /// <inheritdoc cref="MineQueue.Finish"/>
    public void RequestMine(int map_id, int id) => Shown.Mining.Finish(map_id, id);

    /// <inheritdoc cref="MineQueue.Harvest"/>
    public void RequestMinePlant(BaseGameObject? plant_obj) => Shown.Mining.Harvest(plant_obj);

    // ---- Bombs

    /// <summary>Lets a bomb go off.</summary>
    /// <param name="bomb_id">its row</param>
    /// <param name="pos">where</param>
    /// <param name="bomb_obj_data">a barrel that goes up with it</param>
    /// <param name="callback">gets whether the server has let it go off</param>
    public void RequestBomb(int bomb_id, Cell pos, BaseGameObjectData? bomb_obj_data, Action<bool>? callback) =>
        new BombRequest(this, BombConfig.GetRow(bomb_id)!, pos, bomb_obj_data).Send(callback);

    /// <inheritdoc cref="BombTargets.CanHit"/>
    public bool IsGameObjectCanBomb(BaseGameObjectData? data) => BombTargets.CanHit(data);

    /// <inheritdoc cref="BombTargets.Around"/>
    public OrderedDictionary<int, int> GetBombIds(Cell pos, int total_destroy) => BombTargets.Around(pos, total_destroy);

    /// <inheritdoc cref="BombTargets.Ring"/>
    public OrderedDictionary<int, int> GetBombIdsByDistance(Cell pos, int distance, OrderedDictionary<int, int>? calculated_ids) =>
        BombTargets.Ring(pos, distance, calculated_ids);

    public BuildAirShipBomb? GetAirShipBomb() => DictSceneObjData.Values.FirstOrDefault(static it => it.resource_id == AirShipBuildingID)?.mBaseGameObject as BuildAirShipBomb;

    /// <summary>The nearest place with something to clear; null when there is none.</summary>
    public Cell? GetAirshipBombPosition() => Search.Nearest(BombTargets.CanHit, find_in_fog: false, fog_first: false, out _)?.logic_pos;

    /// <inheritdoc cref="FreeGround.Near"/>
    public Cell GetCanPutPosition(Cell start_pos, int start_radius, Cell size) => FreeGround.Near(start_pos, start_radius, size);
}
