using System.Diagnostics;

namespace QuayMeadow.Game;

/// <summary>When the game reached what a player waits for, counted from the start of the process.</summary>
public static class Milestones
{
    private static readonly Dictionary<string, int> reached = [];

    public const string Window = "window", LoginView = "login view", Island = "island";

    /// <summary>Only the first time counts.</summary>
    public static void Reach(string name) => reached.TryAdd(name, SinceStart());

    public static bool IsReached(string name) => reached.ContainsKey(name);

    /// <summary>"window 210 ms, login view 640 ms".</summary>
    public static string Summary => string.Join(", ", reached.Select(it => $"{it.Key} {it.Value} ms"));

    private static int SinceStart()
    {
        using var process = Process.GetCurrentProcess();
        return (int)(DateTime.UtcNow - process.StartTime.ToUniversalTime()).TotalMilliseconds;
    }
}
