using QuayMeadow.Shared;

namespace QuayMeadow.ContentBuilder;

/// <summary>What the last build made, and of what: one line a step with its key and its files.</summary>
internal sealed class BuildMemory
{
    private readonly string folder, file;
    private readonly Dictionary<string, (string Key, string[] Written)> last = [], now = [];
    private readonly HashSet<string> damaged;

    public BuildMemory(string folder)
    {
        (this.folder, file) = (folder, folder.TrimEnd('/', '\\') + ".made");
        damaged = [.. FileList.Damaged(folder)];
        if (!File.Exists(file)) return;
        foreach (string line in File.ReadLines(file))
        {
            var parts = line.Split('\t');
            if (parts.Length >= 2) last[parts[0]] = (parts[1], parts[2..]);
        }
    }

    /// <summary>Whether the folder is no longer what its list says, be it by a file that no step makes.</summary>
    public bool IsDamaged => damaged.Count > 0;

    /// <summary>Whether the step's files are there and were made of the same things.</summary>
    public bool Has(string step, string key)
    {
        if (!last.TryGetValue(step, out var made) || made.Key != key) return false;
        if (!made.Written.All(path => File.Exists(Path.Combine(folder, path)) && !damaged.Contains(path))) return false;
        now[step] = made;
        return true;
    }

    public void Made(string step, string key, IEnumerable<string> written) => now[step] = (key, [.. written]);

    /// <summary>Its old files stay, and it runs again next time.</summary>
    public void Failed(string step) => now[step] = ("failed", last.GetValueOrDefault(step).Written ?? []);

    /// <summary>Writes it down and deletes the files that no step makes any more.</summary>
    public void Save()
    {
        var kept = now.Values.SelectMany(made => made.Written).ToHashSet();
        foreach (string path in last.Values.SelectMany(made => made.Written).Where(path => !kept.Contains(path)))
            File.Delete(Path.Combine(folder, path));
        string[] lines = [.. now.OrderBy(it => it.Key, StringComparer.Ordinal).Select(it => string.Join('\t', [it.Key, it.Value.Key, .. it.Value.Written]))];
        // another build of the same content may be reading it
        if (File.Exists(file) && File.ReadLines(file).SequenceEqual(lines)) return;
        Directory.CreateDirectory(folder);
        File.WriteAllLines(file, lines);
    }
}
