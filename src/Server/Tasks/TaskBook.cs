using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>Tasks that the player has: the island's own, or those of neighbours. What changes in it is told.</summary>
/// <param name="key">The name under which it is kept and told.</param>
internal sealed class TaskBook(Call call, string key)
{
    public const string Island = "main_task_list", Neighbours = "npc_task_list";

    private readonly TaskList list = Current(call, call.Get<TaskList>(key));

    public bool Has(int configId) => list.MainTasks.Exists(it => it.ConfigId == configId);

    /// <summary>Whether only its reward is left to be taken.</summary>
    public bool HasReached(int configId) => list.MainTasks.Exists(it => it.ConfigId == configId && IsReached(it));

    /// <param name="id">The task, not its row.</param>
    public MainTask? Find(int id) => list.MainTasks.Find(it => it.Id == id);

    /// <summary>A task of this kind that only waits for its reward to be taken.</summary>
    public MainTask? FindReached(TaskKind kind) => list.MainTasks.Find(it => it.TaskType == (int)kind && IsReached(it));

    /// <summary>The tasks of a map that are of this kind.</summary>
    public List<MainTask> Of(int mapId, TaskKind kind) => list.MainTasks.FindAll(it => it.MapId == mapId && it.TaskType == (int)kind);

    public void Forget(Predicate<MainTask> which)
    {
        list.MainTasks.RemoveAll(which);
        Current(call, list);
        Tell();
    }

    public void Begin(TaskMainConfig row)
    {
        var task = new MainTask { Id = row.id, ConfigId = row.id, MapId = row.map_id, TaskType = row.task_type, SubTaskIds = row.sub_task_ids };
        list.MainTasks.Add(task);
        foreach (var id in row.sub_task_ids)
        {
            var part = new SubTask { Id = id, ConfigId = id };
            list.SubTasks.Add(part);
            CatchUp(part, task);
        }
        Tell();
    }

    /// <summary>Nobody waits for ever for what has become impossible since a task began, or asks for less by now.</summary>
    public void CatchUp()
    {
        foreach (var part in list.SubTasks.Where(static it => !it.IsFinish).ToList()) CatchUp(part, TaskOf(part));
    }

    public void Count(Did deed)
    {
        foreach (var part in list.SubTasks.Where(it => !it.IsFinish).ToList())
        {
            var goal = GoalOf(part.ConfigId);
            if (goal.Kind == deed.Kind && deed.IsAbout(goal.Target) && deed.IsOn(goal.goto_map_id))
                Reach(part, goal, part.CurrentProgress + deed.Count);
        }
    }

    /// <summary>The window tells what the next step of a building takes that stands on another map.</summary>
    public void NoteStage(MapItem building)
    {
        foreach (var part in list.SubTasks.Where(it => !it.IsFinish && GoalOf(it.ConfigId) is { Kind: GoalKind.Repair } goal && goal.Target == building.ResourceId))
        {
            part.BuildingStage = building.Status;
            Tell();
        }
    }

    /// <summary>Does the rest of a goal for gems.</summary>
    public bool Buy(int partId)
    {
        if (list.SubTasks.Find(it => it.Id == partId) is not { } part)
            return false;
        var goal = GoalOf(part.ConfigId);
        call.Require(!part.IsFinish && goal.speed_cost > 0, $"Goal {partId} is not for gems");
        call.Take(ItemIds.Gem, TaskRules.PriceOfRest(goal, part.CurrentProgress));
        Reach(part, goal, goal.demand);
        return true;
    }

    /// <summary>Takes a task out whose goals are reached, and with it what the player hands in.</summary>
    public void Close(MainTask task)
    {
        foreach (var id in task.SubTaskIds ?? [])
        {
            var part = list.SubTasks.Find(it => it.Id == id)!;
            var goal = GoalOf(part.ConfigId);
            if (goal.Kind == GoalKind.HandIn)
                call.Take(goal.Target, goal.demand);
            else
                call.Require(part.IsFinish, $"Goal {id} is not reached");
            list.SubTasks.Remove(part);
        }
        list.MainTasks.Remove(task);
        Tell();
    }

    public void Tell()
    {
        var told = call.Reply<TaskList>(key);
        told.MainTasks.Clear();
        told.MainTasks.AddRange(list.MainTasks);
        told.SubTasks.Clear();
        told.SubTasks.AddRange(list.SubTasks);
    }

    /// <summary>While a task begins, not all of its goals are there yet.</summary>
    private bool IsReached(MainTask task) => task.SubTaskIds!.All(id => list.SubTasks.Exists(it => it.Id == id && it.IsFinish));

    /// <summary>Without tasks that a newer version of the game no longer has, or that ask for something else by now.</summary>
    private static TaskList Current(Call call, TaskList list)
    {
        list.MainTasks.RemoveAll(it => call.Tables.Find<TaskMainConfig>(it.ConfigId)?.sub_task_ids.SequenceEqual(it.SubTaskIds ?? []) != true);
        list.SubTasks.RemoveAll(part => !list.MainTasks.Exists(it => it.SubTaskIds?.Contains(part.Id) == true));
        return list;
    }

    private MainTask TaskOf(SubTask part) => list.MainTasks.Find(it => it.SubTaskIds?.Contains(part.Id) == true)!;

    private TaskSubConfig GoalOf(int row) => call.Tables.Find<TaskSubConfig>(row)!;

    private void CatchUp(SubTask part, MainTask task)
    {
        var goal = GoalOf(part.ConfigId);
        var before = new Before(call, goal, goal.goto_map_id != 0 ? goal.goto_map_id : task.MapId, task.ConfigId);
        part.BuildingStage = before.Stage;
        Reach(part, goal, Math.Max(part.CurrentProgress, before.Count));
    }

    private void Reach(SubTask part, TaskSubConfig goal, int progress)
    {
        if (progress <= part.CurrentProgress && progress < goal.demand)
            return;
        part.CurrentProgress = Math.Min(goal.demand, progress);
        part.IsFinish = part.CurrentProgress == goal.demand;
        Tell();
        if (!part.IsFinish)
            return;
        var told = call.Reply<TaskList>(key);
        told.SubTaskIsFinishs = [.. told.SubTaskIsFinishs ?? [], part.Id];
        var task = TaskOf(part);
        if ((TaskKind)task.TaskType == TaskKind.EventMap)
        {
            int score = list.SubTasks.Where(it => it.IsFinish && task.SubTaskIds!.Contains(it.Id)).Sum(it => GoalOf(it.ConfigId).points);
            call.PayScore(call.Tables.Find<TaskMainConfig>(task.ConfigId)!, score - goal.points, score);
        }
        if (IsReached(task))
            told.MainTaskIdsNewFinishs = [.. told.MainTaskIdsNewFinishs ?? [], task.Id];
    }
}
