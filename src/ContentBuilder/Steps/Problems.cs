using System.Collections.Concurrent;

namespace QuayMeadow.ContentBuilder;

/// <summary>What is wrong with the content; the build goes on, so that one run shows all of it.</summary>
internal sealed class Problems
{
    private readonly ConcurrentDictionary<(string File, int Line, string Message), bool> found = [];

    public int Count => found.Count;

    /// <param name="file">As the one who has to mend it names it: "content/layouts/BagView.xml".</param>
    /// <param name="line">0 when the whole file is meant.</param>
    /// <param name="message">What is wrong, with the name of the node, column or picture.</param>
    public void Add(string file, int line, string message) => found.TryAdd((file, line, message), true);

    /// <param name="line">As a message shows it: "file:line: what is wrong".</param>
    public void Add(string line)
    {
        var parts = line.Split(':', 3);
        if (parts.Length == 3 && int.TryParse(parts[1], out int number)) Add(parts[0], number, parts[2].Trim());
        else Add("content", 0, line);
    }

    public void Add(Problems others)
    {
        foreach (var it in others.found.Keys) found.TryAdd(it, true);
    }

    public IEnumerable<string> Lines => found.Keys
        .OrderBy(it => it.File, StringComparer.Ordinal).ThenBy(it => it.Line).ThenBy(it => it.Message, StringComparer.Ordinal)
        .Select(it => it.Line > 0 ? $"{it.File}:{it.Line}: {it.Message}" : $"{it.File}: {it.Message}");
}
