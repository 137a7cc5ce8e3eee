namespace QuayMeadow.Engine;

/// <summary>Work on another thread that a routine can wait for. What it throws becomes its <see cref="Error"/>.</summary>
public sealed class Background : IWaitable
{
    private static readonly object gate = new();
    private static int inFlight;
    private readonly Task work;

    private Background(Func<Task> steps)
    {
        Count(1);
        work = Task.Run(steps);
        work.ContinueWith(static _ => Count(-1), TaskContinuationOptions.ExecuteSynchronously);
    }

    /// <summary>How much of the whole process is still under way.</summary>
    public static int InFlight => Volatile.Read(ref inFlight);

    /// <summary>Waits until nothing is, but not long; whether it came to that.</summary>
    internal static bool WaitForAll(int milliseconds)
    {
        lock (gate) return inFlight == 0 || (Monitor.Wait(gate, milliseconds) && inFlight == 0);
    }

    public bool Done => work.IsCompleted;
    public Exception? Error => work.Exception?.InnerException;

    public static Background Run(Func<Task> steps) => new(steps);

    public static Background Run(Action action) => new(() =>
    {
        action();
        return Task.CompletedTask;
    });

    private static void Count(int change)
    {
        lock (gate)
        {
            inFlight += change;
            if (inFlight == 0) Monitor.PulseAll(gate);
        }
    }
}
