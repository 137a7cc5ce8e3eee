/*
 * Shows an event map's single task as a list of goals, a bar of points with rewards along it, and
 * the time left. Setdata fetches the player's goals and the matching config row, then UpdateDatas
 * draws everything from those two. Without a config row the list and the bar stay empty. The
 * countdown is checked on each update but rewritten only when the second changes.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The one task of an event's map: each goal gives points, and points lead from reward to reward.</summary>
public sealed class TaskActivityView : LayoutBase
{
    public Label lbl_title, lbl_left_time;
    public Slider progressbar_point;
    public ListView lv_tasks;
    public TaskActivityTargetUIItem[] targets_ui;

    /// <summary>
    /// The seconds last written to the label, which spares formatting the same text again on each
    /// update.
    /// </summary>
    private int _activity_map_id, seconds_shown;
    private List<SubTask> _task_info = [];
    private TaskMainConfig? _task_activity_config;

    public static void Show(int map_id) => GUIManager.Instance.ShowLayout<TaskActivityView>(view => view.Setdata(map_id));

    public override void OnShow()
    {
        lv_tasks.item_temp.Active = false;
        lbl_title.Text = UtilsFunc.I18n("ui.task.typeface");
        lv_tasks.getItemCountHandler = () => _task_activity_config?.sub_task_ids.Length ?? 0;
        lv_tasks.updateItemHandler = (cell, index) =>
        {
            int goal = _task_activity_config!.sub_task_ids[index];
            cell.Get<TaskActivitySubUIItem>()!.SetData(goal, GetSubTaskInfo(goal));
        };
    }

    public void Setdata(int map_id)
    {
        _activity_map_id = map_id;
        // The goals are fetched only here; UpdateDatas by itself draws from the list already held.
        _task_info = TaskDataManager.Instance.GetMapTaskByID(map_id);
        // Mazes share the rows of one map, so the config is sought under that map's id, while the
        // countdown keeps the id that was passed in.
        int tasks_of = TaskDataManager.Instance.GetRealMazeMapID(map_id);
        _task_activity_config = TaskMainConfig.config.Values.FirstOrDefault(it => it.map_id == tasks_of && it.Kind == TaskKind.EventMap);
        UpdateDatas();
    }

    public void UpdateDatas()
    {
        // The time left is never below 0, so -1 forces ShowTime to write the label.
        seconds_shown = -1;
        ShowTime();
        lv_tasks.ReloadData();
        int sum = GetCurSumPoints();
        int[] points = _task_activity_config?.reward_points ?? [];
        // The last threshold is the full length of the bar, and 0 when there are none, which the
        // checks below keep out of the division. With thresholds 10, 30, 60 and a sum of 30 the
        // bar stands at 0.5, the second reward sits at 0.5 too, and the first two are marked done.
        int last = points.LastOrDefault();
        progressbar_point.Value = last > 0 ? (float)sum / last : 0;

        var rewards = _task_activity_config == null ? [] : TaskRewards.Of(_task_activity_config);
        for (int i = 0; i < targets_ui.Length; i++)
        {
            // Rewards and thresholds belong together by index; a slot that lacks either is hidden.
            bool exists = i < rewards.Count && i < points.Length;
            targets_ui[i].Node.Active = exists;
            if (!exists) continue;
            targets_ui[i].SetData(rewards[i].ItemId, rewards[i].ItemNum, points[i], sum >= points[i]);
            var rect = targets_ui[i].Node.Rect!;
            rect.AnchorMin = rect.AnchorMax = new(last > 0 ? (float)points[i] / last : 0, 0.5f);
        }
    }

    /// <summary>A goal's points count once the server says that it is reached.</summary>
    public int GetCurSumPoints() => _task_info.Where(static it => it.IsFinish).Sum(static it => TaskSubConfig.GetRow(it.ConfigId)?.points ?? 0);

    /// <param name="sub_task_id">its row</param>
    public SubTask? GetSubTaskInfo(int sub_task_id) => _task_info.Find(it => it.ConfigId == sub_task_id);

    protected override void OnUpdate() => ShowTime();

    private void ShowTime()
    {
        // A map without info counts as timestamp 0, which gives 0 seconds left and the timeout
        // text.
        int left = Math.Max(0, (MapChapterDataManager.Instance.GetMapInfo(_activity_map_id)?.Timestamp ?? 0) - TimeManager.Instance.GetServerTime());
        if (left == seconds_shown) return;
        seconds_shown = left;
        lbl_left_time.Text = left > 0 ? UtilsFunc.formatH2M2S2Timer(left) : UtilsFunc.I18n("ui.timeout");
    }
}
