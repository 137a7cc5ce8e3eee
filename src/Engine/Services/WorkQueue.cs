using System.Collections.Concurrent;

namespace QuayMeadow.Engine;

/// <summary>Hands work to the thread that owns the queue: any thread adds, the owner drains.</summary>
public sealed class WorkQueue
{
    private readonly ConcurrentQueue<Action> waiting = new();

    public void Add(Action action) => waiting.Enqueue(action);

    /// <summary>
    /// Runs everything in the order of adding, also what is added meanwhile. An exception reaches the caller;
    /// the action that threw it is gone by then, those behind it run in the next drain.
    /// </summary>
    public void Drain()
    {
        while (waiting.TryDequeue(out var action))
            action();
    }

    public void Clear() => waiting.Clear();
}
