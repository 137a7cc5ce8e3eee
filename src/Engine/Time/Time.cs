using System.Diagnostics;

namespace QuayMeadow.Engine;

/// <summary>The only clock that game code reads. Tests step it by hand.</summary>
public static class Time
{
    internal const float LongestDelta = 0.1f;
    private static long last;
    private static DateTime headlessUtc;
    private static bool manual;

    /// <summary>Seconds since the last frame, 0.1 at most.</summary>
    public static float Delta { get; private set; }
    /// <summary>Seconds since start.</summary>
    public static double Now { get; private set; }
    /// <summary>Seconds since the scene was loaded; also the shaders' clock.</summary>
    public static double SceneNow { get; private set; }
    public static long Frame { get; private set; }
    /// <summary>Milliseconds that wrap around after 49 days, as counters of devices do.</summary>
    public static int TickMs => unchecked((int)(uint)(ulong)(Now * 1000));
    public static DateTime UtcNow => manual ? headlessUtc : DateTime.UtcNow;

    internal static void Start(bool byHand)
    {
        manual = byHand;
        last = Stopwatch.GetTimestamp();
        headlessUtc = new DateTime(2026, 1, 5, 12, 0, 0, DateTimeKind.Utc);
        Delta = 0;
        Now = 0;
        SceneNow = 0;
        Frame = 0;
    }

    internal static void NextFrame()
    {
        long now = Stopwatch.GetTimestamp();
        Advance(Stopwatch.GetElapsedTime(last, now).TotalSeconds);
        last = now;
    }

    internal static void Advance(double seconds)
    {
        Frame++;
        Delta = (float)Math.Min(seconds, LongestDelta);
        Now += seconds;
        SceneNow += seconds;
        if (manual) headlessUtc = headlessUtc.AddSeconds(seconds);
    }

    internal static void MoveClock(double seconds) => headlessUtc = headlessUtc.AddSeconds(seconds);

    internal static void SceneLoaded() => SceneNow = 0;
}
