using System.Diagnostics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Benchmark;

/// <summary>Milliseconds that this thread has worked. What others on a busy machine take away counts only where the system cannot tell it.</summary>
internal static class ThreadTime
{
    private const int OwnThread = 3;

    public static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux()) return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            GetTime(OwnThread, out var time);
            return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc", EntryPoint = "clock_gettime")]
    private static extern int GetTime(int clock, out Moment time);

    private readonly record struct Moment(long Seconds, long Nanoseconds);
}
