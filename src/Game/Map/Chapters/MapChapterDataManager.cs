using Player;

namespace QuayMeadow.Game;

/// <summary>Which maps are open to the player, and the way between them.</summary>
public sealed class MapChapterDataManager : SessionSingleton<MapChapterDataManager>
{
    public const string PREFKEY_LAST_ACTIVITY_MAP_INFO = "LAST_ACTIVITY_MAP_INFO";

    private const int FirstNormalMap = 2;
    private const float NextFrame = 0.01f, RefreshPause = 60;

    private readonly OrderedDictionary<int, MapInfo> _list_opening_map = [];
    private readonly List<int> cur_activity_map_ids = [];
    private int cur_normal_map_id, cur_limited_map_id;
    // the next week may bring other maps
    private int week_ends;
    // until when the server is not asked again: a map that has ended may stay in the list for a while
    private float refreshMapLock;

    public MapInfo? GetMapInfo(int map_id) => _list_opening_map.GetValueOrDefault(map_id);

    /// <summary>The player's level on the first visit to a map.</summary>
    public int GetEnterLevel(int map_id) => GetMapInfo(map_id)?.EnterLevel ?? 0;

    public MapStatus GetMapStatusByID(int map_id)
    {
        bool is_normal = TypeOf(map_id) == MapType.NORMAL;
        // a map may close while the player looks at the chart
        if (GetMapInfo(map_id) is { } info && !(is_normal && IsOver(info))) return info.MapState;
        return is_normal && map_id < GetCurMainMapID() ? MapStatus.Done : MapStatus.Locked;
    }

    public int GetCurMainMapID() => cur_normal_map_id == 0 ? FirstNormalMap : cur_normal_map_id;
    public int GetCurChapterID() => ChapterConfig.config.Values.Where(it => it.map_ids.Contains(GetCurMainMapID())).Select(it => it.id).Order().FirstOrDefault();
    public List<int> GetChapterNormalIDs() => [.. ChapterConfig.config.Values.Where(it => it.type == 1 && it.is_open).Select(it => it.id).Order()];

    public int GetCurLimitedMapId() => cur_limited_map_id;

    /// <summary>The one that ends first comes first.</summary>
    public List<int> GetCurActivityMapIds() => cur_activity_map_ids;
    public int GetCurFirstActivityMapId() => cur_activity_map_ids.ElementAtOrDefault(0);
    public int GetCurSecondActivityMapId() => cur_activity_map_ids.ElementAtOrDefault(1);
    public bool OnlyContainsMazeMap() => cur_activity_map_ids.TrueForAll(it => TypeOf(it) == MapType.MAZE);

    /// <summary>A map that the player could enter for the first time.</summary>
    public bool CheckMapUnlockAnimate(int map_id)
    {
        if (GetMapInfo(map_id) is not { IsEnter: false } info) return false;
        return TypeOf(map_id) is MapType.LIMITED or MapType.ACTIVITY or MapType.MAZE
            ? (PlayerDataManager.Instance.Player?.Level ?? 0) >= MapConfig.GetRow(map_id)!.unlock : info.MapState == MapStatus.UnLocked;
    }

    /// <summary>Whether an event's map is open on which the player has not been.</summary>
    public bool HasNewActivity => cur_activity_map_ids.Exists(id => CheckMapUnlockAnimate(id) && _list_opening_map[id].BeginTime <= TimeManager.Instance.GetServerTime());

    public int GetParentMapID(int map_id) => MapConfig.GetRow(map_id)?.MainMap ?? map_id;

    /// <summary>Remembers which groups of resources are left on a map: tasks ask for them from other maps.</summary>
    public static void SaveResGroups(int map_id, IEnumerable<BaseGameObjectData> objects)
    {
        var groups = objects.Where(static it => it.type == OBJECT_TYPE.RESOURCE).Select(static it => MapResourceConfig.GetRow(it.resource_id)?.group ?? 0);
        Prefs.SetString(KeyOfGroups(map_id), string.Join('|', groups.Distinct()));
    }

    public static void ForgetResGroups(int map_id) => Prefs.Delete(KeyOfGroups(map_id));

    /// <summary>Whether such resources were left when the player was there last.</summary>
    public bool CheckResGroupExistInMapID(int map_id, string group_id) => Prefs.GetString(KeyOfGroups(map_id), "").Split('|').Contains(group_id);

    /// <summary>Where a task can be done that wants such resources.</summary>
    public int GetMapIDByResouceGroup(int group_id, out bool is_rift)
    {
        is_rift = false;
        string group = group_id.ToString();
        int now = TimeManager.Instance.GetServerTime();
        int activity = GetCurFirstActivityMapId();
        // what this machine remembers may have been on the last one
        if (IsReached(activity) && GetMapInfo(activity) is { IsEnter: true } visited && now < visited.Timestamp && CheckResGroupExistInMapID(activity, group)) return activity;
        if (IsReached(cur_limited_map_id) && CheckResGroupExistInMapID(cur_limited_map_id, group)) return cur_limited_map_id;
        foreach (var (id, info) in _list_opening_map)
        {
            bool open = TypeOf(id) == MapType.HOME || TypeOf(id) == MapType.NORMAL && !IsOver(info);
            if (open && CheckResGroupExistInMapID(id, group)) return id;
        }
        var rift = RiftDataManager.Instance;
        is_rift = rift.IsRiftOpen() && CheckResGroupExistInMapID(rift.GetRiftMapID(), group);
        if (is_rift) return rift.GetRiftMapID();
        return MapIds.Home;
    }

    /// <summary>Another island that is open, and where such resources were left; 0 when there is none.</summary>
    /// <param name="group_id">0 is no group: it has nothing in common</param>
    public int FindOtherIsland(int group_id) => group_id == 0 ? 0 : _list_opening_map.FirstOrDefault(it => it.Key != MapManager.Instance.CurMapId
        && TypeOf(it.Key) == MapType.NORMAL && !IsOver(it.Value) && CheckResGroupExistInMapID(it.Key, group_id.ToString())).Key;

    /// <summary>Once a frame: when a map's time is over or another week has begun, the server is asked what is open now.</summary>
    public void CheckActivityMapClose()
    {
        if (TimeManager.time < refreshMapLock) return;
        int now = TimeManager.Instance.GetServerTime();
        bool changed = now > week_ends;
        foreach (int id in cur_activity_map_ids)
            changed |= _list_opening_map[id].BeginTime < now && _list_opening_map[id].Timestamp < now;
        if (!changed) return;
        refreshMapLock = TimeManager.time + RefreshPause;
        // the chart shows what has come, and nothing leads any more to what has gone
        NetworkManager.Instance.Request("refresh_map", null, static () => EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE));
    }

    /// <summary>Whether it is the map of an event that is on, or below it.</summary>
    private bool IsOpenEvent(int map_id) => TypeOf(GetParentMapID(map_id)) is MapType.LIMITED or MapType.ACTIVITY or MapType.MAZE
        && GetMapInfo(GetParentMapID(map_id))?.BeginTime <= TimeManager.Instance.GetServerTime();

    /// <summary>Whoever is still on an event's map when it ends is told so, and goes home.</summary>
    private void LeaveClosedMap()
    {
        var map = MapManager.Instance;
        map.NoticeActorCancelMine();
        ConfirmView.Tell(UtilsFunc.I18n("ui.attention"), UtilsFunc.I18n("activity.map.closed", UtilsFunc.I18n(MapConfig.GetRow(GetParentMapID(map.CurMapId))!.name)),
            () => RequestSwitchMap(MapIds.Home, isShowLoadingView: true));
    }

    /// <param name="map_id">where to</param>
    /// <param name="isShowLoadingView">behind the cover of the scene</param>
    public void RequestSwitchMap(int map_id, bool isShowLoadingView)
    {
        if (map_id == MapManager.Instance.CurMapId) return;
        if (isShowLoadingView) SwitchSceneView.Travel(map_id, null, Load);
        else TimerManager.Instance.DelayCallFunc(_ => MapFileUpdateManager.Instance.LoadMap(map_id, Load), NextFrame);

        void Load() => MapManager.Instance.LoadMap(map_id, 0);
    }

    private static bool IsOver(MapInfo info) => info.Timestamp != 0 && info.Timestamp <= TimeManager.Instance.GetServerTime();

    private static string KeyOfGroups(int map_id) => $"{NetworkManager.Instance.UserID}_RES_GROUP_MAP_{map_id}";

    private static MapType? TypeOf(int map_id) => (MapType?)MapConfig.GetRow(map_id)?.type;

    private static bool IsReached(int map_id) => MapConfig.GetRow(map_id) is { } row && (PlayerDataManager.Instance.Player?.Level ?? 0) > row.unlock;

    public void UpdateDatasFromServer(MapInfoList list)
    {
        int here = MapManager.Instance.Alive() ? MapManager.Instance.CurMapId : 0;
        bool was_open = IsOpenEvent(here);
        _list_opening_map.Clear();
        cur_activity_map_ids.Clear();
        cur_normal_map_id = 0;
        cur_limited_map_id = 0;
        week_ends = Calendar.EndOfWeek(TimeManager.Instance.GetServerTime());
        _list_opening_map[MapIds.Home] = new() { MapId = MapIds.Home, MapState = MapStatus.UnLocked };
        foreach (var info in list.MapInfoes)
        {
            if (TypeOf(info.MapId) is not { } type) continue;
            _list_opening_map[info.MapId] = info;
            bool current = info is { Timestamp: 0, MapState: MapStatus.UnLocked } && (info.IsEnter || cur_normal_map_id == 0);
            if (type == MapType.NORMAL && current) cur_normal_map_id = info.MapId;
            else if (type == MapType.LIMITED) cur_limited_map_id = info.MapId;
            else if (type is MapType.ACTIVITY or MapType.MAZE) cur_activity_map_ids.Add(info.MapId);
        }
        WriteCurrActivityMapInfo();
        cur_activity_map_ids.Sort((a, b) => _list_opening_map[a].Timestamp.CompareTo(_list_opening_map[b].Timestamp));
        if (was_open && !IsOpenEvent(here)) LeaveClosedMap();
    }

    /// <summary>Who was at an event is asked later how it was.</summary>
    private void WriteCurrActivityMapInfo()
    {
        // another one may be announced already
        if (cur_activity_map_ids.Select(GetMapInfo).FirstOrDefault(static it => it!.IsEnter && MapConfig.GetRow(it.MapId)!.activity_evaluation_switch != 0) is { } info)
            UtilsFunc.SetString(PREFKEY_LAST_ACTIVITY_MAP_INFO, Json.Write(new
            {
                info.MapId, info.MapState, info.IsEnter, info.BeginTime, info.Timestamp, info.MainActors, info.EnterLevel,
            }));
    }
}
