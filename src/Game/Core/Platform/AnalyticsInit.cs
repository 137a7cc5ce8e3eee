using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Counts how the game is used. The desktop build has nobody to tell, and keeps the counts of this run to itself.</summary>
public static class AnalyticsInit
{
    private static readonly Dictionary<string, int> events = [];

    public static bool analyticsInitialized { get; private set; }

    /// <summary>Always comes to an end: a player is not kept waiting for statistics.</summary>
    public static IEnumerator Init()
    {
        analyticsInitialized = true;
        LogEvent("app_open");
        yield break;
    }

    public static void LogEvent(string name) => events[name] = events.GetValueOrDefault(name) + 1;
}
