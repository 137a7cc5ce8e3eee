/*
 * Other threads queue actions through AddMainThreadTasks and OnUpdate drains them on the main
 * thread; InitManager must come first, since it sets the instance.
 */
namespace QuayMeadow.Game;

/// <summary>Runs on the main thread what other threads hand over.</summary>
public sealed class TaskManager : Component
{
    private readonly WorkQueue tasks = new();

    public static TaskManager? instance { get; private set; }

    public static void InitManager()
    {
        var node = new Node("TaskManager", Node.Root);
        Host.KeepOnLoad(node);
        instance = node.GetOrAdd<TaskManager>();
    }

    public static void DestroyTaskManager()
    {
        // A second call, or one before InitManager, ends here.
        if (!instance.Alive()) return;
        instance.ClearAllTasks();
        instance.Node.DestroyNow();
        instance = null;
    }

    /// <summary>From any thread.</summary>
    public void AddMainThreadTasks(Action task) => tasks.Add(task);

    public void ClearAllTasks()
    {
        // Actions still waiting are dropped, not run.
        tasks.Clear();
        StopRoutines();
    }

    protected override void OnUpdate() => tasks.Drain();
}
