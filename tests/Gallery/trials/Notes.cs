using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>What the trials have to say: it stands in the log, and on the page.</summary>
internal static class Notes
{
    public static event Action<string>? Said;

    public static void Say(string text)
    {
        Log.Info(text);
        Said?.Invoke(text);
    }
}
