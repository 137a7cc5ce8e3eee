namespace QuayMeadow.Game;

/// <summary>There while an event asks for something.</summary>
[MenuButton("btn_activity_info", MenuPlace.Left, 2, Layout = nameof(EventTaskMenuButton))]
public sealed class EventTaskMenuButton : TaskMenuButton
{
    protected override bool IsSpecial => true;
    protected override bool IsOpen => TaskDataManager.Instance.GetMainTaskList(true).Count > 0 || TaskDataManager.Instance.IsMapSingleMainTask(EventMap);

    /// <summary>The first that runs; the maze has a panel of its own.</summary>
    private static int EventMap
    {
        get
        {
            var chapters = MapChapterDataManager.Instance;
            return TaskDataManager.Instance.IsCurActivityIsMaze() ? chapters.GetCurSecondActivityMapId() : chapters.GetCurFirstActivityMapId();
        }
    }

    protected override void OnClick()
    {
        if (TaskDataManager.Instance.IsMapSingleMainTask(EventMap)) TaskActivityView.Show(EventMap);
        else TaskView.Show(true, 0);
    }
}
