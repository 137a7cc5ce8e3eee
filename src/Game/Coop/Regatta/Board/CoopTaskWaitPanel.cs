using Player;

namespace QuayMeadow.Game;

/// <summary>A task that has just come to the board: how long until it can be taken, and what that costs at once.</summary>
public sealed class CoopTaskWaitPanel : Component
{
    public Label task_wait_time, speed_up_cost;
    public Node wait_speed_up;

    private CooperativeActivityTask? task;

    private int Left => task == null ? 0 : Math.Max(0, task.Time - TimeManager.Instance.GetServerTime());

    public void SetData(CooperativeActivityTask waiting)
    {
        task = waiting;
        Refresh();
    }

    protected override void OnCreate() => EventListener.Get(wait_speed_up).onClick = _ =>
    {
        if (task is { } waiting && Left > 0) CostGemConfirmView.Show(CoopActivityDataManager.SpeedUpTaskRefrushCost(Left), UtilsFunc.I18n("gems.for.wait"), () => CoopActivityDataManager.Instance.SpeedUpTaskRefrush(waiting.Id));
    };

    protected override void OnEnable() => Every(1, Refresh);

    protected override void OnDisable() => CancelCalls();

    private void Refresh()
    {
        task_wait_time.Text = UtilsFunc.FormatH2M2S2Trim(Left, -1);
        speed_up_cost.Text = $"{CoopActivityDataManager.SpeedUpTaskRefrushCost(Left)}";
    }
}
