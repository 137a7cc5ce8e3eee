using Player;

namespace QuayMeadow.Game;

/// <summary>The tasks of the week: those that can be taken, those that members are busy with, and what the player has had. Beside them stands the chosen one.</summary>
public sealed class CoopActivityTaskPage : Component
{
    internal const int Row = 290;
    private const int TitledRow = 320, RecordRow = 120, LongestPause = 64;
    private const float CloseSeconds = 0.2f;

    public Node task_panel;
    /// <summary>In its place while there is no race for the player.</summary>
    public CoopOffSeasonPanel offSeason_panel;
    public ListView task_list;
    public CoopTaskFlight ani_item;
    /// <summary>How many tasks the player may still take this week, or the way to one more.</summary>
    public Node residue_task, buy_task;
    public Label residue_num, cost_num;
    /// <summary>What the season is about.</summary>
    public Node season_tasks;
    public Label tx_season;
    public RawImage[] show_icon;
    public CoopSpecialTaskTips special_tips;
    /// <summary>Beside the list: what to do when no task is chosen.</summary>
    public Node origin_item, task_use_up;
    /// <summary>Beside the list: the chosen task.</summary>
    public CoopTaskWaitPanel task_wait;
    public CoopTaskInfoPanel task_info;
    public CoopTaskFinishPanel task_finish;

    private readonly Listening listening = new();
    private CoopActivityView view = null!;
    private int seleted_id, gap;
    // what time will change next on the board, and for how long to let the server be when it has not
    private (int time, int task) next;
    private int pause = 1;
    private Tween? closing;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    public void SetData(CoopActivityView main_view)
    {
        view = main_view;
        task_panel.Active = !Data.IsOffSeason();
        offSeason_panel.Node.Active = !task_panel.Active;
        if (!task_panel.Active)
        {
            offSeason_panel.SetData();
            return;
        }
        var special = Data.SeasonShowTask;
        season_tasks.Active = special.Length > 0;
        tx_season.Text = UtilsFunc.I18n("ui.regatta.season", CoopActivityDataManager.SeasonBonus);
        for (int i = 0; i < show_icon.Length; i++)
        {
            show_icon[i].Node.Active = i < special.Length;
            if (i < special.Length) show_icon[i].SetTexture(special[i].GetIcon());
        }
        Data.RequestTaskListInfo();
        seleted_id = Data.GetOnGoingTask()?.Id ?? seleted_id;
        Refrush();
        if (Data.GetOnGoingTask() == null) task_list.ResetPosition();
        else ScrollToTaken(0);
    }

    public void Choose(CooperativeActivityTask? task)
    {
        seleted_id = task?.Id ?? 0;
        bool is_done = task?.Status == RegattaTasks.Done, is_cooling = task?.IsCooling() ?? false;
        task_wait.Node.Active = is_cooling;
        task_info.Node.Active = task != null && !is_done && !is_cooling;
        task_finish.Node.Active = is_done || task_finish.IsClaiming;
        // there already when the finished task has gone
        bool is_empty = task == null || is_done, is_used_up = Data.IsTaskUseUp();
        (origin_item.Active, task_use_up.Active) = (is_empty && !is_used_up, is_empty && is_used_up);
        if (is_cooling) task_wait.SetData(task!);
        else if (is_done) task_finish.SetData(task!);
        else if (task != null) task_info.SetData(task, view);
        task_list.Refresh(true);
    }

    public bool IsChosen(CooperativeActivityTask task) => task.Id == seleted_id;

    /// <summary>The cards in view.</summary>
    public IEnumerable<CoopTaskItem> Cells() =>
        from row in Enumerable.Range(0, Data.TaskLogBeginIndex())
        let line = task_list.GetItemByIndex(row)?.Get<CoopTaskListItem>()
        where line != null
        from cell in line.task_item
        where cell.Node.Active
        select cell;

    /// <summary>With the row before them.</summary>
    public void ScrollToTaken(float seconds) => task_list.MoveToItemPos(Data.ProcessingTaskBeginIndex() - 1, seconds > 0, seconds, true);

    protected override void OnCreate()
    {
        task_list.item_temp.Active = false;
        task_list.getItemCountHandler = Data.GetTaskListCount;
        task_list.GetItemSizeHandler = SizeOf;
        task_list.updateItemHandler = (cell, index) => cell.Get<CoopTaskListItem>()!.SetData(index, this);
        cost_num.Text = $"{CoopActivityDataManager.GetBuyTaskTimeCost()}";
        EventListener.Get(buy_task).onClick = static _ => Data.BuyTaskTime();
        EventListener.Get(season_tasks).onClick = _ => special_tips.ShowOver(season_tasks);
    }

    protected override void OnEnable()
    {
        listening.To(EventConfig.COOP_ACTIVITY_TASK, _ => Refrush());
        listening.To(EventConfig.COOP_TASK_LIST, _ => RefreshAni());
        Every(1, AskAfterChanges);
    }

    protected override void OnDisable()
    {
        listening.Stop();
        CancelCalls();
        closing?.Kill();
        (seleted_id, Data.fake_row, Data.is_accept_task) = (0, 0, false);
    }

    private int SizeOf(int index)
    {
        int records = Data.TaskLogBeginIndex();
        return index >= records ? RecordRow
            : index >= records - Data.fake_row ? gap
            : index == 0 || index == Data.ProcessingTaskBeginIndex() ? TitledRow
            : Row;
    }

    private void Refrush()
    {
        if (!task_panel.Active) return;
        task_list.ReloadData();
        if (Data.GetSelfInfo() is { } info)
        {
            int most = Data.TaskUpperLimit(info.BuyTask, true);
            residue_num.Text = $"{Math.Max(0, most - info.ReceiveCount)}/{most}";
        }
        buy_task.Active = Data.IsTaskUseUp() && Data.GetSelfInfo() is { BuyTask: false } && Data.IsHaveTaskDoing() == null;
        residue_task.Active = !buy_task.Active && Data.GetSelfInfo() != null;
        Choose(Data.GetFinishTask() ?? Data.GetRefrushTaskInfo(seleted_id));
    }

    /// <summary>The server has told of the board.</summary>
    private void RefreshAni()
    {
        if (!task_panel.Active) return;
        if (Data.is_accept_task && Data.IsHaveTaskDoing() is { } own) ani_item.Carry(own, this);
        if (Data.fake_row > 0) CloseGap();
        int left = Data.GetRefrushTaskCDTime(out int id);
        if (left > 0) pause = 1;
        next = (left > 0 && id != 0 ? Now + left : Now + pause, id);
    }

    /// <summary>The rows that tasks in progress have just lost do not vanish at once.</summary>
    private void CloseGap()
    {
        closing?.Kill();
        gap = TitledRow;
        closing = Tween.To(() => gap, height =>
        {
            gap = (int)height;
            task_list.ReloadData();
        }, 0, CloseSeconds).OnDone(() =>
        {
            Data.fake_row = 0;
            task_list.ReloadData();
        });
    }

    /// <summary>Waits and reservations end by themselves: the server tells what follows. When it is a moment late, it is asked less and less often.</summary>
    private void AskAfterChanges()
    {
        if (next.task == 0 || Now < next.time) return;
        Data.RequestOneTaskRefresh(next.task);
        pause = Math.Min(pause * 2, LongestPause);
        next.time = Now + pause;
    }
}
