namespace QuayMeadow.Game;

/// <summary>
/// What a developer asks the running game for: a view by its name, or a line of Lua that knows every class of the game:
/// <c>ItemTipsView.Show(1001, Vector3(0, 0, 0))</c>.
/// </summary>
public static class DeveloperLine
{
    private const string KnowsClasses = "setmetatable(_G, { __index = function(_, name) return import(name) end }) ";

    /// <summary>False when the line makes no sense; why is in the log.</summary>
    public static bool Run(string line)
    {
        if (LayoutType.Named(line) is { } view)
        {
            if (!ViewExamples.Open(line)) GUIManager.Instance.ShowLayout(view);
            return true;
        }
        string? problem = App.Lua == null ? "the game has not started" : App.Lua.Run(KnowsClasses + line);
        if (problem != null) Logger.LogError($"\"{line}\" is neither a view nor Lua: {problem}");
        return problem == null;
    }

    /// <summary>Whether the view that the line asks for has opened; what Lua does is done at once.</summary>
    public static bool IsShown(string line) => LayoutType.Named(line) is not { } view || GUIManager.IsShow(view);
}
