namespace QuayMeadow.Engine;

/// <summary>One failing hook or handler must not take the frame with it: it is logged and ends alone.</summary>
public static class Guard
{
    public static void Run<T>(T target, Action<T> action)
    {
        try { action(target); }
        catch (Exception e) { Log.Error(e, target); }
    }

    public static void Run(Action? action, object? context = null)
    {
        try { action?.Invoke(); }
        catch (Exception e) { Log.Error(e, context); }
    }
}
