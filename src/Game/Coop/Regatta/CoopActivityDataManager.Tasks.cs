using Player;

namespace QuayMeadow.Game;

/// <summary>The tasks of the week: who works on what, and what the player may do.</summary>
public sealed partial class CoopActivityDataManager
{
    private TaskBoard board = TaskBoard.Empty;
    private CooperativeActivityTaskRecordList? log_list;
    private CooperativeActivitySelfInfo? self_info;
    private CooperativeActivityTaskStatisticsList? statistics_info;
    private SeasonTasks season_tasks = new(0, [], []);

    /// <summary>The player has just taken a task, and the board has not shown it yet.</summary>
    public bool is_accept_task { get; set; }

    /// <summary>Rows that the tasks in progress have just lost, until the board has closed the gap.</summary>
    public int fake_row { get; set; }

    /// <summary>The player's task is done.</summary>
    public bool have_task_finish => GetFinishTask() != null;

    // ---- What is asked of the server

    public void RequestTaskListInfo() => Request("coop_task_list");
    public void RequestOneTaskRefresh(int id) => Request("coop_task_refresh", new() { { "id", id } });
    public void AcceptTask(int id) => RequestTask("coop_task_accept", id);
    public void ReserveTask(int id) => RequestTask("coop_task_reserve", id);
    public void GiveupReserveTask(int id) => RequestTask("coop_task_cancel_reserve", id);
    public void DeleteTask(int id) => RequestTask("coop_task_delete", id);
    public void GiveUpTask(int id) => RequestTask("coop_task_give_up", id);
    public void ReceiveAward(int id) => RequestTask("coop_task_claim", id);
    public void SpeedUpTaskRefrush(int id) => RequestTask("coop_task_speed", id);
    public void RequestCoopTaskStatisticalInfo() => Request("coop_task_record_coop");

    /// <summary>One more task this week, for gems.</summary>
    public void BuyTaskTime() => CostGemConfirmView.Show(GetBuyTaskTimeCost(), UtilsFunc.I18n("ui.regatta.buy"), static () => Request("coop_task_buy"));

    // ---- The board

    /// <summary>The tasks that can be taken or reserved.</summary>
    public List<CooperativeActivityTask> normal_task => board.Open;

    /// <summary>The tasks that somebody works on or has done, the player's own first.</summary>
    public List<CooperativeActivityTask> processing_task => board.Taken;

    public CooperativeActivityTask? GetRefrushTaskInfo(int id) => board.Find(id);

    /// <summary>The player's task, in progress or done.</summary>
    public CooperativeActivityTask? GetOnGoingTask() => board.Own;
    public CooperativeActivityTask? IsHaveTaskDoing() => board.Own is { Status: RegattaTasks.Doing } own ? own : null;
    public CooperativeActivityTask? GetFinishTask() => board.Own is { Status: RegattaTasks.Done } own ? own : null;
    public string[]? GetFinishTaskIcon() => GetFinishTask() is { } done ? OrderCoopConfig.GetRow(done.ConfigId)?.GetIcon() : null;
    public bool IsHaveReserve() => normal_task.Exists(static it => it.Status == RegattaTasks.Reserved && it.UserId == Me);

    /// <summary>Rows of the board's list: tasks that are open, tasks in progress, a heading, and then what the player has had.</summary>
    public int ProcessingTaskBeginIndex() => board.OpenRows;
    public int TaskLogBeginIndex() => board.OpenRows + board.TakenRows + fake_row;
    public int GetTaskListCount() => TaskLogBeginIndex() + 1 + (log_list?.CooperativeActivityTaskRecords.Count ?? 0);

    /// <summary>The tasks that the player has had this week, the newest first.</summary>
    public CooperativeActivityTaskRecordList? GetTaskLog() => log_list;
    public CooperativeActivitySelfInfo? GetSelfInfo() => self_info;

    /// <summary>What each member has done this week, the best first.</summary>
    public List<CooperativeActivityTaskStatistics>? GetStatisticsList() => statistics_info?.CooperativeActivityTaskStatistics;
    public int GetCoopTotalDeleteNum() => GetStatisticsList()?.Sum(static it => it.GiveUpNum) ?? 0;

    // ---- What the player may do

    /// <summary>How many tasks a member may take in a week.</summary>
    /// <param name="is_buy">they have bought one more</param>
    /// <param name="current_week">else the week of the statistics, once the race is over</param>
    public int TaskUpperLimit(bool is_buy, bool current_week)
    {
        int? division = (current_week || IsActivityPlaying()) && current_week_info != null ? current_week_info.CurrentLevel : statistics_info?.ActivityLevel;
        return CoopRankDistributionConfig.GetRow(division ?? 0) is not { } row ? 0 : is_buy ? row.task_num_max + 1 : row.task_num_max;
    }

    public bool IsTaskUseUp() => self_info != null && self_info.ReceiveCount >= TaskUpperLimit(self_info.BuyTask, true);
    public static int GetBuyTaskTimeCost() => GlobalConfig.Number("coop_task_buy_gem");
    public static bool IsCanDeleteTask() => Coop.GetMyselfRights().delete_task == 1;
    public static bool IsCanReserveTask() => Coop.IsHaveCoop() && Coop.GetClubInfo()!.Reserve >= Coop.GetMyselfPurview();

    /// <summary>Seconds left of a reservation; negative once it has lapsed.</summary>
    public static int GetReserveTime(int start_time) => GlobalConfig.Number("coop_task_reserve_time") * 60 - Math.Max(0, Now - start_time);

    /// <summary>Seconds until a task can be reserved again; less than 1 is none.</summary>
    public static int ReservedTaskCD(CooperativeActivityTask? task_info) =>
        task_info == null ? -1 : task_info.ReserveTime + GlobalConfig.Number("coop_task_reserve_cd") * 60 - Now;

    /// <summary>Gems for the rest of the wait for a new task.</summary>
    public static int SpeedUpTaskRefrushCost(int last_time) =>
        Prices.OfShare(last_time, GlobalConfig.Number("coop_task_cd") * 60, GlobalConfig.Number("coop_task_speed_gem"));

    /// <summary>Seconds until something on the board changes by itself, less than 1 when the server is late; the largest number when nothing does.</summary>
    /// <param name="id">the task that does</param>
    public int GetRefrushTaskCDTime(out int id)
    {
        (int first, id) = (int.MaxValue, 0);
        foreach (var task in board.All)
        {
            int left = task.Status switch
            {
                RegattaTasks.Open when task.Time > Now => task.Time - Now,
                RegattaTasks.Reserved => GetReserveTime(task.Time),
                RegattaTasks.Doing when OrderCoopConfig.GetRow(task.ConfigId) is { } row => GetEndTime(task.Time, row.last_time * 60),
                _ => int.MaxValue,
            };
            if (left < first) (first, id) = (left, task.Id);
        }
        return first;
    }

    // ---- The season's own tasks, which pay more

    /// <summary>Percent of the points.</summary>
    public static int SeasonBonus => GlobalConfig.Number("coop_task_super_score_buf");

    public int[] SeasonTaskList => OfSeason.Targets;
    public OrderCoopConfig[] SeasonShowTask => OfSeason.Rows;
    public bool IsSeasonTask(int target_id) => SeasonTaskList.Contains(target_id);

    public void GetSeasonTaskReward(OrderCoopConfig? row, out int score, out int coin)
    {
        (score, coin) = (row?.points ?? 0, row?.coin ?? 0);
        if (row == null || !IsSeasonTask(row.target_id)) return;
        score = RegattaTasks.WithBonus(score, SeasonBonus);
        coin = RegattaTasks.WithBonus(coin, GlobalConfig.Number("coop_task_super_coin_buf"));
    }

    // ---- What the server tells

    /// <summary>The board's places are told of one by one: as long as one is empty, views keep what they show.</summary>
    [Reply("cooperative_activity_task_list", order: 1)]
    [Push(SOCKET_REQUEST_ID.COOP_TASK_REFRESH)]
    public void RpCoopTaskList(CooperativeActivityTaskList list)
    {
        var before = board;
        board = board.After(list.CooperativeActivityTasks, Me, Coop.IsCoopMember);
        fake_row = Math.Max(0, before.TakenRows - board.TakenRows);
        is_accept_task |= board.HasTakenSince(before);
        if (normal_task.Count != RegattaTasks.Places) return;
        Post(EventConfig.COOP_ACTIVITY_TASK);
        Post(EventConfig.COOP_TASK_LIST);
    }

    [Reply("cooperative_activity_task_record_list", order: 3)]
    public void RpCoopTaskRecordList(CooperativeActivityTaskRecordList list)
    {
        var renewed = list.CooperativeActivityTaskRecords;
        foreach (var old in log_list?.CooperativeActivityTaskRecords ?? [])
            if (!renewed.Exists(it => it.Id == old.Id)) renewed.Add(old);
        renewed.Sort(static (one, other) => other.Time.CompareTo(one.Time));
        log_list = list;
        Post(EventConfig.COOP_ACTIVITY_TASK);
    }

    [Reply("cooperative_activity_self_info", order: 4)]
    public void RpCoopActivitySelfInfo(CooperativeActivitySelfInfo info)
    {
        self_info = info;
        Post(EventConfig.COOP_ACTIVITY_TASK);
    }

    [Reply("cooperative_activity_task_statistics_list", order: 1)]
    public void RpCoopTaskStatisticsInfo(CooperativeActivityTaskStatisticsList list)
    {
        list.CooperativeActivityTaskStatistics.Sort(static (one, other) => other.Score.CompareTo(one.Score));
        statistics_info = list;
        Post(EventConfig.COOP_ACTIVITY_STATISTICS);
    }

    /// <summary>Somebody may have been faster: then the board has changed.</summary>
    private void RequestTask(string action, int id) => NetworkManager.Instance.Request(action, new() { { "id", id } }, onFailed: RequestTaskListInfo);

    private void ForgetTasks()
    {
        (board, log_list, self_info) = (TaskBoard.Empty, null, null);
        Post(EventConfig.COOP_ACTIVITY_TASK);
    }

    // kept, since every cell of the board asks
    private SeasonTasks OfSeason => season_tasks.Season == GetCurSeasonID() ? season_tasks : season_tasks = SeasonTasks.Of(GetCurSeasonID(), WeekOfSeason(1));

    private sealed record SeasonTasks(int Season, int[] Targets, OrderCoopConfig[] Rows)
    {
        public static SeasonTasks Of(int season, CooperativeActivityConfig? first_week)
        {
            int[] targets = first_week?.season_task_target ?? [];
            return new(season, targets, [.. targets.Select(static target => OrderCoopConfig.config.Values.FirstOrDefault(it => it.target_id == target)).OfType<OrderCoopConfig>()]);
        }
    }
}
