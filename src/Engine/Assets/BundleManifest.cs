namespace QuayMeadow.Engine;

/// <summary>Which bundles a bundle needs open before its assets can be loaded.</summary>
public sealed class BundleManifest
{
    private readonly Dictionary<string, string[]> needs = [];

    /// <param name="text">One line a bundle: its name and the names of all that it needs.</param>
    public BundleManifest(string text)
    {
        foreach (var line in text.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            var names = line.Split(' ');
            needs[names[0]] = names[1..];
        }
    }

    /// <summary>Every bundle there is.</summary>
    public IReadOnlyCollection<string> Names => needs.Keys;

    /// <summary>All bundles that this one needs, directly or through others; none for an unknown name.</summary>
    public string[] All(string name) => needs.GetValueOrDefault(name) ?? [];
}
