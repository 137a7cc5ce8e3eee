using Player;

namespace QuayMeadow.Game;

// Things on the map that wait for a task: the way from that task back to the one that the player can do now.
public sealed partial class TaskView
{
    /// <summary>From the task that something waits for to the one that can be done now.</summary>
    private static readonly List<TaskMainConfig> lock_task_chain = [];

    /// <summary>Who asks for the next thing.</summary>
    public RawImage next_task_npc;
    /// <summary>Stand for the tasks after that.</summary>
    public Node[] task_outline_objs;

    /// <summary>Only the one task is shown that leads to something locked.</summary>
    private bool is_task_chain;

    /// <summary>Shows what can be done now for something that waits for a task.</summary>
    public static void Show(int lockTaskID) => GUIManager.Instance.ShowLayout<TaskView>(view =>
    {
        view.is_special = IsSpecial(lockTaskID);
        view.is_task_chain = true;
        view.ShowTaskChain(lockTaskID);
    });

    /// <summary>What to tell who taps something that waits for a task.</summary>
    /// <param name="lockTaskID">the task's row</param>
    /// <param name="desc">the text</param>
    /// <param name="btn_ok_str">the word on the button</param>
    /// <returns>whether the button leads to a task</returns>
    public static bool TaskChainUnlock(int lockTaskID, out string desc, out string btn_ok_str)
    {
        var tasks = TaskDataManager.Instance;
        bool leads = FindChain(lockTaskID, IsOfMaze(lockTaskID) ? tasks.GetCurrMainMazeTask() is { } court ? [court] : [] : tasks.GetMainTaskList(IsSpecial(lockTaskID)));
        var first = lock_task_chain.LastOrDefault();
        desc = !leads && first is { Start: TaskStart.Level, condition: [var level, ..] } && level > PlayerDataManager.Instance.Player?.Level
            ? UtilsFunc.I18n("tips.task.levellimite", level) : UtilsFunc.I18n("ui.unavailable.2", ChainInWords());
        btn_ok_str = UtilsFunc.I18n(leads ? "button.goto" : "key.confirm");
        return leads;
    }

    /// <summary>Adds a task to the chain and, unless the player has it, what has to come before it.</summary>
    /// <returns>whether the chain ends with a task that the player has</returns>
    public static bool SetTaskChain(int lockTaskID, List<MainTask> task_list)
    {
        if (TaskMainConfig.GetRow(lockTaskID) is not { } row) return false;
        if (lock_task_chain.Contains(row))
        {
            Logger.LogError($"Task {lockTaskID} waits for itself");
            return false;
        }
        lock_task_chain.Add(row);
        if (task_list.Exists(it => it.ConfigId == lockTaskID)) return true;
        if (row.Start is not (TaskStart.AfterAll or TaskStart.AfterAny)) return false;
        int length = lock_task_chain.Count;
        foreach (int before in row.condition)
        {
            // one that is done already leads nowhere
            lock_task_chain.RemoveRange(length, lock_task_chain.Count - length);
            if (SetTaskChain(before, task_list)) return true;
        }
        return false;
    }

    public void ShowTaskChain(int lockTaskID)
    {
        main_task_list = TaskDataManager.Instance.GetMainTaskList(is_special);
        FindChain(lockTaskID, main_task_list);
        if (lock_task_chain.Count > 1) lock_task_chain.RemoveAt(0);
        main_task_list.RemoveAll(static it => it.ConfigId != lock_task_chain.LastOrDefault()?.id);
        ShowTaskList(false);
    }

    /// <summary>Begins with a task, or with what has to come before it.</summary>
    public void MoveToPreLockTask(int lockID)
    {
        move_CurMainID = GetUpTaskId(lockID);
        ShowTaskList(true);
    }

    /// <summary>The task that the player has and that leads to another; -1 when there is none.</summary>
    public int GetUpTaskId(int lockID) =>
        FindChain(lockID, main_task_list) ? main_task_list.Find(static it => it.ConfigId == lock_task_chain[^1].id)!.Id : -1;

    /// <summary>Those have a window of their own.</summary>
    public static bool IsOfMaze(int task) => TaskMainConfig.GetRow(task)?.Kind == TaskKind.Maze;

    /// <summary>The task to begin with, and how many follow on it.</summary>
    private static string ChainInWords() =>
        UtilsFunc.I18n(lock_task_chain.Count > 1 ? "ui.task.first.more" : "ui.task.first", UtilsFunc.I18n(lock_task_chain.LastOrDefault()?.name ?? ""), lock_task_chain.Count - 1);

    private static bool IsSpecial(int task) => TaskMainConfig.GetRow(task)?.Kind == TaskKind.Special;

    private static bool FindChain(int task, List<MainTask> task_list)
    {
        lock_task_chain.Clear();
        return SetTaskChain(task, task_list);
    }

    /// <summary>What follows on the one card.</summary>
    private void ShowChain()
    {
        int more = is_task_chain && main_task_list.Count > 0 ? lock_task_chain.Count - 1 : 0;
        next_task_npc.Node.Parent!.Active = more > 0;
        if (more > 0) next_task_npc.SetTexture(NPCConfig.GetRow(lock_task_chain[^2].npc_id)?.icon_round);
        for (int i = 0; i < task_outline_objs.Length; i++) task_outline_objs[i].Active = i < more;
    }
}
