using Player;

namespace QuayMeadow.Game;

/// <summary>What remains to be done when an activity is over.</summary>
public sealed class ActivityFeedBackDataManager : SessionSingleton<ActivityFeedBackDataManager>
{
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
}
