using System.Text;
using System.Text.Json;
using Player;

namespace QuayMeadow.Game;

/// <summary>What remains to be done when an activity is over: the player goes home, and is asked once how it was.</summary>
public sealed class ActivityFeedBackDataManager : SessionSingleton<ActivityFeedBackDataManager>
{
    /// <summary>With fewer there is nothing to compare.</summary>
    private const int Questions = 4;

    /// <summary>What everybody thought of the activity that the player was asked about last, by question.</summary>
    public float[] average_score { get; private set; } = [];

    [Reply("evaluate_score_info", order: 1)]
    public void RpEvaluateScoreInfo(EvaluateScoreInfo data) => average_score = data.Scores ?? [];

    /// <summary>Asks about the last activity that the player has been to, once it is over.</summary>
    [ArrivalOffer(order: 10, waits: true)]
    public bool CheckShow()
    {
        string record = UtilsFunc.GetString(MapChapterDataManager.PREFKEY_LAST_ACTIVITY_MAP_INFO);
        if (record == "") return false;
        var map = Read(record);
        int over = TimeManager.Instance.GetServerTime() - (map?.Timestamp ?? 0);
        if (map != null && over <= 0) return false;
        UtilsFunc.SetString(MapChapterDataManager.PREFKEY_LAST_ACTIVITY_MAP_INFO, "");
        if (map == null || over > EvaluateScoreInfo.Fresh || MapConfig.GetRow(map.MapId) is not { } row) return false;
        ActivityFeedBackView.Show((MapType)row.type == MapType.MAZE ? MapIds.HedgeMaze : row.id);
        return true;
    }

    /// <param name="map_id">the activity</param>
    /// <param name="score">a mark for each question</param>
    /// <param name="content">what else there is to say</param>
    public void RequestEvaluate(int map_id, int[] score, string content) => NetworkManager.Instance.Request("evaluate",
        new() { { "map_id", map_id }, { "score", string.Join('|', score) }, { "content", Convert.ToBase64String(Encoding.UTF8.GetBytes(content)) } }, ShowAverages);

    /// <summary>The player would rather not say.</summary>
    public void RequestCancleRate(int map_id) => NetworkManager.Instance.Request("add_wait_evaluate_num", new() { { "map_id", map_id } }, ShowAverages);

    /// <summary>Leaves the map of an activity that is over.</summary>
    public void CheckSwitchScene()
    {
        if (!MapManager.Instance.Alive()) return;
        int map = MapManager.Instance.CurMapId;
        if (MapConfig.GetRow(map)?.type is not ((int)MapType.ACTIVITY or (int)MapType.MAZE)) return;
        var chapters = MapChapterDataManager.Instance;
        if (chapters.GetMapInfo(map) is { MapState: not MapStatus.Done }) return;
        GUIManager.Instance.HideLayout(LayoutType.TaskActivityView);
        chapters.RequestSwitchMap(MapIds.Home, true);
    }

    private void ShowAverages()
    {
        if (average_score.Length >= Questions) ActivityFeedBackStatView.Show();
    }

    /// <summary>Null for what an older version has left there.</summary>
    private static MapInfo? Read(string record)
    {
        try { return Json.Read<MapInfo>(record); }
        catch (JsonException) { return null; }
    }
}
