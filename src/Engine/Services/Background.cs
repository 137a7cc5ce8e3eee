namespace QuayMeadow.Engine;

/// <summary>Work on another thread that a routine can wait for. What it throws becomes its <see cref="Error"/>.</summary>
public sealed class Background : IWaitable
{
    private static int inFlight;
    private readonly Task work;

    private Background(Func<Task> steps)
    {
        Interlocked.Increment(ref inFlight);
        work = Task.Run(steps);
        work.ContinueWith(static _ => Interlocked.Decrement(ref inFlight), TaskContinuationOptions.ExecuteSynchronously);
    }

    /// <summary>How much of the whole process is still under way.</summary>
    public static int InFlight => Volatile.Read(ref inFlight);

    public bool Done => work.IsCompleted;
    public Exception? Error => work.Exception?.InnerException;

    public static Background Run(Func<Task> steps) => new(steps);

    public static Background Run(Action action) => new(() =>
    {
        action();
        return Task.CompletedTask;
    });
}
