namespace QuayMeadow.Game;

/// <summary>A row of the regatta's board: three tasks, the heading of the player's own ones, or one that they have had.</summary>
public sealed class CoopTaskListItem : Component
{
    public Node tasks, statistics_title, btn_statistic;
    public CoopTaskItem[] task_item;
    /// <summary>Says what begins with this row.</summary>
    public Label line;
    public CoopTaskLogItem task_log;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public void SetData(int index, CoopActivityTaskPage page)
    {
        int taken = Data.ProcessingTaskBeginIndex(), records = Data.TaskLogBeginIndex();
        (tasks.Active, statistics_title.Active, task_log.Node.Active) = (index < records, index == records, index > records);
        if (index > records) task_log.SetData(Data.GetTaskLog()!.CooperativeActivityTaskRecords[index - records - 1]);
        else if (index == records) btn_statistic.Active = CoopDataManager.Instance.IsShowSticBtn();
        else if (index < taken) ShowTasks(Data.normal_task, index, "ui.regatta.open", page);
        else ShowTasks(Data.processing_task, index - taken, "ui.regatta.taken", page);
    }

    protected override void OnCreate() => EventListener.Get(btn_statistic).onClick = static _ => CoopTaskLogView.Show();

    private void ShowTasks(List<Player.CooperativeActivityTask> all, int row, string title, CoopActivityTaskPage page)
    {
        int first = row * TaskBoard.PerRow;
        // a row that is about to go has nothing left
        line.Node.Active = row == 0 && all.Count > 0;
        if (line.Node.Active) line.Text = UtilsFunc.I18n(title);
        for (int i = 0; i < task_item.Length; i++)
        {
            var cell = task_item[i];
            cell.Node.Active = first + i < all.Count;
            if (!cell.Node.Active) continue;
            cell.SetData(all[first + i], page);
            page.ani_item.Place(this, i);
        }
    }
}
