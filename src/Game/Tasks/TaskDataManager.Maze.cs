using Player;

namespace QuayMeadow.Game;

// Tasks of events: the one task of an event's map, and the chain that leads through the maze.
public sealed partial class TaskDataManager
{
    private const string LastProgress = "Maze_Mission_Last_Progress";

    private List<TaskMainConfig>? task_main_list;

    /// <summary>The place in the chain that the player saw last.</summary>
    public int Last_progress
    {
        get => UtilsFunc.GetInt(LastProgress, -1);
        set => UtilsFunc.SetInt(LastProgress, value);
    }

    /// <summary>The map that a map's tasks are written for: all mazes share those of one.</summary>
    public int GetRealMazeMapID(int map_id) => (MapType?)MapConfig.GetRow(map_id)?.type == MapType.MAZE ? MapIds.HedgeMaze : map_id;

    /// <summary>Whether a map has one task alone, whose goals give points.</summary>
    public bool IsMapSingleMainTask(int map_id) => (TaskKind?)m_main_list.Find(it => it.MapId == GetRealMazeMapID(map_id))?.TaskType == TaskKind.EventMap;

    /// <summary>The goals of that one task.</summary>
    public List<SubTask> GetMapTaskByID(int id)
    {
        var task = m_main_list.Find(it => it.MapId == GetRealMazeMapID(id) && (TaskKind)it.TaskType == TaskKind.EventMap);
        return task == null ? [] : all_task_list!.SubTasks.FindAll(it => task.SubTaskIds?.Contains(it.Id) == true);
    }

    /// <summary>The tasks of the maze, from the first to the last.</summary>
    public List<TaskMainConfig> GetMazeTaskConfigList()
    {
        if (task_main_list != null) return task_main_list;
        var all = TaskMainConfig.config.Values.Where(static it => it.Kind == TaskKind.Maze && it.map_id == MapIds.HedgeMaze).ToList();
        task_main_list = [];
        var next = all.Find(it => !all.Exists(other => other.next_task.FirstOrDefault() == it.id));
        for (; next != null && !task_main_list.Contains(next); next = next.next_task is [var id, ..] ? TaskMainConfig.GetRow(id) : null) task_main_list.Add(next);
        return task_main_list;
    }

    public MainTask? GetCurrMainMazeTask() => m_main_list.Find(static it => (TaskKind)it.TaskType == TaskKind.Maze);

    public SubTask? GetSubTaskByMazeMainTask(MainTask mainTask) => GetSubTaskByMainTaskID(mainTask).FirstOrDefault();

    /// <summary>The player's place in the chain, from 0; -1 outside.</summary>
    public int GetMazeMissionProgress() => GetCurrMainMazeTask() is { } task ? GetMazeTaskConfigList().FindIndex(it => it.id == task.ConfigId) : -1;

    public bool IsNewCompleteMazeMission() =>
        all_task_list?.MainTaskIdsNewFinishs?.Any(id => (TaskKind?)Find(id)?.TaskType == TaskKind.Maze) == true;

    public bool IsCurActivityIsMaze() => (MapType?)MapConfig.GetRow(MapChapterDataManager.Instance.GetCurFirstActivityMapId())?.type == MapType.MAZE;

    public bool IsEnteredCurrMazeTask() =>
        IsCurActivityIsMaze() && MapChapterDataManager.Instance.GetMapInfo(MapChapterDataManager.Instance.GetCurFirstActivityMapId())?.IsEnter == true;

    /// <summary>The tasks of a map as a tree, each before those that follow on it.</summary>
    public static List<TaskData> GetAllTaskDataByMapID(int map_id)
    {
        var rows = TaskMainConfig.config.Values.Where(it => it.map_id == map_id).ToList();
        // the last task that names one as its next has it
        var before = new Dictionary<int, int>();
        foreach (var row in rows)
            foreach (int next in row.next_task) before[next] = row.id;
        List<TaskData> tree = [];
        HashSet<int> seen = [];
        foreach (var row in rows)
            if (!before.ContainsKey(row.id)) Add(row.id, 1);
        return tree;

        void Add(int id, int depth)
        {
            if (!seen.Add(id)) return;
            var row = TaskMainConfig.GetRow(id);
            tree.Add(new(id, depth, row));
            foreach (int next in row?.next_task ?? [])
                if (before[next] == id) Add(next, depth + 1);
        }
    }

    /// <param name="task_id">its row's key</param>
    /// <param name="depth">1 = follows on none</param>
    /// <param name="config">null when nobody has written that row</param>
    public sealed record TaskData(int task_id, int depth, TaskMainConfig? config);
}
