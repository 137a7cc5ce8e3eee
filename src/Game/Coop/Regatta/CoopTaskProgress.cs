/*
 * Shows the icon and progress of the ongoing regatta task on a menu button, with a bubble of
 * details on a tap. Task and Row are looked up anew at each use, so the button keeps no copy that
 * has to be updated. Refresh also renews the bubble while it is open.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The task that the player is busy with for the regatta, as long as there is one. A tap tells more.</summary>
[MenuButton("coop_task_progress", MenuPlace.People, 5, Layout = nameof(CoopTaskProgress))]
public sealed class CoopTaskProgress : MenuButton
{
    public RawImage icon;
    public Label tx_progress;
    public Node finish_ok;
    /// <summary>The bubble.</summary>
    public Node tips, facts, btn_goto;
    public Label tips_desc, tips_time, tips_score;

    private readonly Listening listening = new();

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;
    private static CooperativeActivityTask? Task => Data.GetOnGoingTask();
    private static OrderCoopConfig? Row => Task == null ? null : OrderCoopConfig.GetRow(Task.ConfigId);

    public override string[] RefreshAfter => [EventConfig.COOP_ACTIVITY_TASK, EventConfig.COOP_ACTIVITY_DATE];

    protected override bool IsOpen => Row != null && !Data.ActivityIsEnd();
    /// <summary>
    /// The earlier of the task's own end and the race's end counts. With last_time 60, a task begun
    /// at 1000 ends at 4600, or at 4000 if the race stops then. A task that is not being done gives
    /// 0.
    /// </summary>
    protected override int EndTime => Task is { Status: RegattaTasks.Doing } task && Row is { } row ? Math.Min(task.Time + row.last_time * 60, Data.GetActivityEndDate()) : 0;

    public override void Refresh()
    {
        base.Refresh();
        // Below here Row and Task are used without a null check, which relies on IsOpen being
        // false when there is no row.
        if (!Node.Active) return;
        icon.SetTexture(Row!.GetIcon());
        finish_ok.Active = Task!.Status == RegattaTasks.Done;
        tx_progress.Text = $"{Task.Progress}/{Row.target_num}";
        if (tips.Active) SetTipsData();
    }

    protected override void OnClick()
    {
        SetTipsData();
        TweenHelper.GrowIn(tips);
    }

    protected override void OnEnable() => listening.ToTouchBeside(Node, () => tips.Active = false);

    protected override void OnDisable()
    {
        // Ends the listening that OnEnable began, and closes the bubble so that it is not open
        // when the button returns.
        listening.Stop();
        tips.Active = false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        EventListener.Get(btn_goto).onClick = _ =>
        {
            tips.Active = false;
            CoopActivityView.Show();
        };
    }

    private void SetTipsData()
    {
        if (Task is not { } task || Row is not { } row) return;
        bool is_done = task.Status == RegattaTasks.Done;
        facts.Active = !is_done;
        tips_desc.Text = is_done ? UtilsFunc.I18n("rank.goals.done") : row.GetDesc() ?? "";
        tips_time.Text = CoopActivityDataManager.GetEndTimeString(task.Time, row.last_time * 60);
        Data.GetSeasonTaskReward(row, out int score, out _);
        tips_score.Text = $"{score}";
    }
}
