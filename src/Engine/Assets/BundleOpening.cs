namespace QuayMeadow.Engine;

/// <summary>A bundle that another thread reads; routines can wait for it.</summary>
public sealed class BundleOpening : IWaitable
{
    private readonly Task<Bundle?> reading;

    internal BundleOpening(string path) => reading = Task.Run(() => Bundle.Read(path));

    public bool Done => reading.IsCompleted;

    /// <summary>Waits when it is not done. Null, with the reason logged, when the file is missing or damaged.</summary>
    public Bundle? Bundle => field ??= Bundle.Use(reading.Result);
}
