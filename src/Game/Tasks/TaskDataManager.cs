using Player;

namespace QuayMeadow.Game;

/// <summary>
/// What the player has been asked to do. The server counts it and sends the whole list; what has changed since the last one is
/// found out here. Where things come from stands in <c>TaskDataManager.Sources.cs</c>, the way there in <c>TaskDataManager.Ways.cs</c>.
/// </summary>
public sealed partial class TaskDataManager : SessionSingleton<TaskDataManager>
{
    private readonly Dictionary<int, SubTask> m_sub_list = [];
    private readonly List<int> list_new_task = [], list_done_task = [];
    private List<MainTask> m_main_list = [];
    private HashSet<int> finished = [];

    /// <summary>Null until the first one has come.</summary>
    public TaskList? all_task_list { get; set; }

    /// <summary>The levels from which on events pay the next reward.</summary>
    public static int[] RewardByLevel => GlobalConfig.Numbers(GlobalConfig.GetRow("task_reward_by_level"));

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskForTasks() => NetworkManager.Instance.Request("task_list");

    /// <summary>Before the list of those that the player has: a task that leaves it is finished.</summary>
    [Reply("finished_tasks", order: 5)]
    public void UpdateFinishedTasks(FinishedTasks tasks) => finished = [.. tasks.ConfigIds];

    /// <summary>Also called with the held list itself, after a task has been taken out of it.</summary>
    public void UpdateTaskDatas(TaskList task_list)
    {
        all_task_list = task_list;
        var appeared = m_main_list.Count == 0 ? [] : task_list.MainTasks.FindAll(it => !m_main_list.Exists(known => known.Id == it.Id));
        list_new_task.AddRange(appeared.Select(static it => it.Id));

        // one list under two names: what leaves the one has left the other
        m_main_list = task_list.MainTasks;
        m_main_list.Sort(static (a, b) => a.Id.CompareTo(b.Id));
        m_sub_list.Clear();
        foreach (var goal in task_list.SubTasks) m_sub_list[goal.Id] = goal;
        list_new_task.RemoveAll(id => Find(id) == null);
        list_done_task.Clear();
        list_done_task.AddRange(m_main_list.Where(IsDone).Select(static it => it.Id));

        int[] done_goals = task_list.SubTaskIsFinishs ?? [];
        task_list.MainTaskIdsNewFinishs = task_list.MainTaskIdsNewFinishs?.Where(id => KindOf(Find(id)) is not (null or TaskKind.EventMap)).ToArray();
        task_list.SubTaskIsFinishs = task_list.SubTaskIsFinishs?.Where(id => KindOf(TaskOf(id)) is not (null or TaskKind.EventMap)).ToArray();

        var story = StoryDataManager.Instance;
        foreach (int id in done_goals)
            if (m_sub_list.TryGetValue(id, out var goal)) story.CheckTaskSubComplete(goal.ConfigId);
        EventManager.Instance.PostEvent(EventConfig.TASK_INFO_UPDATE, (int)ChangeOf(task_list, appeared));
        foreach (int id in task_list.MainTaskIdsNewFinishs ?? [])
            if (Find(id) is { } task) story.CheckStoryByTaskID(task.ConfigId);
        if (task_list.SubTaskIsFinishs?.Any(id => m_sub_list.GetValueOrDefault(id)?.ConfigId == RateView.Goal) == true) RateView.Show();
    }

    /// <param name="id">the task, not its row</param>
    public bool IsListed(int id) => Find(id) != null;

    /// <param name="taskID">the task, not its row</param>
    public bool IsNewTask(int taskID) => list_new_task.Contains(taskID);
    public void ClearNewTaskBuffer(int taskID) => list_new_task.Remove(taskID);

    /// <summary>Whether there is a new one that the player has not looked at.</summary>
    /// <param name="is_special">of an event, else of the story</param>
    public bool IsNewTask(bool is_special) => list_new_task.Exists(id => KindOf(Find(id)) == ListOf(is_special));
    public bool IsDoneTask(bool is_special) => list_done_task.Exists(id => KindOf(Find(id)) == ListOf(is_special));
    public List<MainTask> GetMainTaskList(bool isSpecial) => m_main_list.FindAll(it => KindOf(it) == ListOf(isSpecial));

    /// <summary>Rows of the tasks whose reward can be taken.</summary>
    public List<int> GetFinishedTaskConfigIDs() => list_done_task.ConvertAll(id => Find(id)!.ConfigId);

    public List<SubTask> GetSubTaskByMainTaskID(MainTask main_task) =>
        [.. (main_task.SubTaskIds ?? []).Select(id => m_sub_list.GetValueOrDefault(id)).OfType<SubTask>()];

    /// <param name="main_task_id">its row</param>
    public bool IsHaveMainTask(int main_task_id) => m_main_list.Exists(it => it.ConfigId == main_task_id);

    /// <summary>Whether its reward has been taken.</summary>
    /// <param name="main_task_id">its row</param>
    public bool IsFinished(int main_task_id) => finished.Contains(main_task_id);

    /// <summary>Which reward a task gives.</summary>
    /// <param name="map_id">where it is done; 0 for the map that is shown</param>
    public int GetTaskRewardLevel(TaskMainConfig config, int map_id = 0) =>
        TaskRules.RewardOf(config, MapConfig.GetRow, MapChapterDataManager.Instance.GetEnterLevel(map_id == 0 ? MapManager.Instance.CurMapId : map_id), RewardByLevel);

    /// <summary>Whether its reward can be taken.</summary>
    public bool IsDone(MainTask task) => GetSubTaskByMainTaskID(task).TrueForAll(static it => it.IsFinish);

    /// <summary>Whether a goal is reached. What is to be handed in counts as long as the player holds it.</summary>
    public static bool IsReached(SubTask part) => TaskSubConfig.GetRow(part.ConfigId) is { Kind: GoalKind.HandIn } goal
        ? BagDataManager.Instance.GetItemCountById(goal.Target) >= goal.demand : part.IsFinish;

    /// <summary>The list without a task whose reward is being taken.</summary>
    public SimulateData Without(int id)
    {
        var list = all_task_list!;
        return new() { protoObject = list, Restore = "task_list", dispose = TakeOut };

        bool TakeOut()
        {
            // a newer list may have come since
            if (list != all_task_list || Find(id) is not { } task) return false;
            list.MainTasks.Remove(task);
            list.SubTasks.RemoveAll(it => task.SubTaskIds?.Contains(it.Id) == true);
            list.MainTaskIdsNewFinishs = list.SubTaskIsFinishs = null;
            return true;
        }
    }

    private MainTask? Find(int id) => m_main_list.Find(it => it.Id == id);
    private MainTask? TaskOf(int goal) => m_main_list.Find(it => it.SubTaskIds?.Contains(goal) == true);

    private static TaskKind? KindOf(MainTask? task) => task == null ? null : TaskMainConfig.GetRow(task.ConfigId)?.Kind;
    private static TaskKind ListOf(bool is_special) => is_special ? TaskKind.Special : TaskKind.Ordinary;

    /// <summary>What is told of a list: new tasks before reached ones, and these before single goals.</summary>
    private TaskChange ChangeOf(TaskList list, List<MainTask> appeared)
    {
        if (appeared.Count > 0)
            return appeared.Select(KindOf).LastOrDefault(static it => it != TaskKind.EventMap) == TaskKind.Special ? TaskChange.NewSpecial : TaskChange.New;
        if (list.MainTaskIdsNewFinishs is [var task, ..]) return KindOf(Find(task)) == TaskKind.Special ? TaskChange.DoneSpecial : TaskChange.Done;
        if (list.SubTaskIsFinishs is [var goal, ..]) return KindOf(TaskOf(goal)) == TaskKind.Special ? TaskChange.GoalDoneSpecial : TaskChange.GoalDone;
        return TaskChange.None;
    }
}

/// <summary>What <see cref="EventConfig.TASK_INFO_UPDATE"/> tells, as an int.</summary>
public enum TaskChange { None = 0, New = 1, Done = 2, GoalDone = 3, NewSpecial = 4, DoneSpecial = 5, GoalDoneSpecial = 6 }
