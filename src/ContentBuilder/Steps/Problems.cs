using System.Collections.Concurrent;

namespace QuayMeadow.ContentBuilder;

/// <summary>What is wrong with the content; the build goes on, so that one run shows all of it.</summary>
internal sealed class Problems
{
    // and whether the build fails for it
    private readonly ConcurrentDictionary<(string File, int Line, string Message), bool> found = [];

    /// <summary>Without the warnings.</summary>
    public int Count => found.Values.Count(static it => it);

    public bool IsSilent => found.IsEmpty;

    /// <param name="file">As the one who has to mend it names it: "content/layouts/BagView.xml".</param>
    /// <param name="line">0 when the whole file is meant.</param>
    /// <param name="message">What is wrong, with the name of the node, column or picture.</param>
    public void Add(string file, int line, string message) => found.TryAdd((file, line, message), true);

    /// <summary>The game can do without what is told here.</summary>
    public void Warn(string file, int line, string message) => found.TryAdd((file, line, $"warning: {message}"), false);

    /// <param name="line">As a message shows it: "file:line: what is wrong".</param>
    public void Add(string line)
    {
        var parts = line.Split(':', 3);
        if (parts.Length == 3 && int.TryParse(parts[1], out int number)) Add(parts[0], number, parts[2].Trim());
        else Add("content", 0, line);
    }

    public void Add(Problems others)
    {
        foreach (var (it, fails) in others.found) found.TryAdd(it, fails);
    }

    public IEnumerable<string> Lines => found.Keys
        .OrderBy(it => it.File, StringComparer.Ordinal).ThenBy(it => it.Line).ThenBy(it => it.Message, StringComparer.Ordinal)
        .Select(it => it.Line > 0 ? $"{it.File}:{it.Line}: {it.Message}" : $"{it.File}: {it.Message}");
}
