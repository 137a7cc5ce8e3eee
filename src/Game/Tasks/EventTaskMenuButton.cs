namespace QuayMeadow.Game;

/// <summary>There while an event asks for something.</summary>
[MenuButton("btn_activity_info", MenuPlace.Left, 2, Layout = nameof(EventTaskMenuButton))]
public sealed class EventTaskMenuButton : TaskMenuButton
{
    protected override bool IsSpecial => true;
    protected override bool IsOpen => TaskDataManager.Instance.GetMainTaskList(true).Count > 0 || TaskDataManager.Instance.IsMapSingleMainTask(EventMap);

    /// <summary>The one that the player is to clear in its week, else the first that runs; the maze has a panel of its own.</summary>
    private static int EventMap
    {
        get
        {
            var chapters = MapChapterDataManager.Instance;
            // an entry of another run is not the player's any more
            if (chapters.GetMapInfo(chapters.GetCurLimitedMapId()) is { IsEnter: true } limited) return limited.MapId;
            return TaskDataManager.Instance.IsCurActivityIsMaze() ? chapters.GetCurSecondActivityMapId() : chapters.GetCurFirstActivityMapId();
        }
    }

    protected override void OnClick()
    {
        if (TaskDataManager.Instance.IsMapSingleMainTask(EventMap)) TaskActivityView.Show(EventMap);
        else TaskView.Show(true, 0);
    }
}
