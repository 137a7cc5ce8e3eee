using Player;

namespace QuayMeadow.Game;

/// <summary>The errands that people on the map have sent the player on. Each time the server sends all of them.</summary>
public sealed class NpcTaskDataManager : SessionSingleton<NpcTaskDataManager>
{
    public const string NPC_TASK_DATA_UPDATE = nameof(NPC_TASK_DATA_UPDATE);

    /// <summary>How far the player is with what a neighbour asks for.</summary>
    public enum NpcTaskState { CanAccept = 0, NotFinish = 1, Finished = 2, Claimed = 3 }

    /// <summary>Null until the first one has come.</summary>
    public TaskList? npc_task_list { get; private set; }

    [Reply("npc_task_list", order: 1)]
    public void OnRpData(TaskList data)
    {
        npc_task_list = data;
        EventManager.Instance.PostEvent(NPC_TASK_DATA_UPDATE);
    }

    /// <param name="task_id">its row</param>
    public MainTask? GetNpcTask(int task_id) => npc_task_list?.MainTasks.Find(it => it.ConfigId == task_id);
    public SubTask? GetNpcSubTask(int sub_task_id) => npc_task_list?.SubTasks.Find(it => it.Id == sub_task_id);
    public List<SubTask> GetAllSubTask(MainTask? m) => [.. (m?.SubTaskIds ?? []).Select(GetNpcSubTask).OfType<SubTask>()];

    /// <inheritdoc cref="TaskDataManager.IsReached"/>
    public bool IsNpcSubTaskFinish(SubTask s) => TaskDataManager.IsReached(s);

    /// <param name="task_id">its row</param>
    /// <param name="story_id">the story in which they ask</param>
    public NpcTaskState GetNpcTaskState(int task_id, int story_id)
    {
        if (GetNpcTask(task_id) is not { } task) return StoryDataManager.Instance.IsStoryFinish(story_id) ? NpcTaskState.Claimed : NpcTaskState.CanAccept;
        foreach (int id in task.SubTaskIds ?? [])
        {
            if (GetNpcSubTask(id) is not { } goal) Logger.LogError($"没有找到npc任务的子任务 {task_id} sub {id}");
            else if (!IsNpcSubTaskFinish(goal)) return NpcTaskState.NotFinish;
        }
        return NpcTaskState.Finished;
    }
}
