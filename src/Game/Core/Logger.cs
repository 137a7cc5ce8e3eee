namespace QuayMeadow.Game;

/// <summary>Where all messages of the game go.</summary>
public static class Logger
{
    public static void Log(object message, object? context = null) => Engine.Log.Info(message, context);
    public static void LogWarning(object message, object? context = null) => Engine.Log.Warning(message, context);
    public static void LogError(object message, object? context = null) => Engine.Log.Error(message, context);

    // patches may ask; nothing comes of it

    public static void Assert(bool condition, string? message = null, object? context = null) { }
    public static void IsTrue(bool condition, string? message = null) { }
    public static void IsFalse(bool condition, string? message = null) { }
}
