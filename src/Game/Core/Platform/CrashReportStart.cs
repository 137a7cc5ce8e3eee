namespace QuayMeadow.Game;

/// <summary>Reports what should never happen. On a desktop the reports go to the game's log, for whoever is asked for help.</summary>
public static class CrashReportStart
{
    private static bool started;

    public static string UserId { get; set; } = "";

    public static void Init()
    {
        UserId = Prefs.GetString("LOGIN_USER_ID");
        if (started) return;
        started = true;
        AppDomain.CurrentDomain.UnhandledException += static (_, e) => Report("unhandled", e.ExceptionObject);
    }

    public static void Report(string name, object message) => Logger.LogError($"{name} {message}", $"user {UserId}");
}
