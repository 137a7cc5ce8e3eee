namespace QuayMeadow.Engine;

/// <summary>A subtree of nodes as written in a file: built as often as wanted, read once.</summary>
public sealed class Template
{
    private readonly Element source;
    private Blueprint? blueprint;

    /// <exception cref="System.Xml.XmlException">The text is no XML.</exception>
    public Template(string text, string file)
    {
        source = Element.Parse(text, file);
        Name = source.Name;
    }

    public string Name { get; }

    /// <summary>The bundle that the file asks for; null leaves the choice to the content build.</summary>
    public string? Bundle => source["bundle"];

    internal Element Source => source;

    /// <summary>Fills the fields first, then wakes the components, if the parent is active. Without a parent the new node stays loose.</summary>
    public Node Build(Node? parent = null)
    {
        if (blueprint == null)
        {
            blueprint = new Blueprint(source);
            foreach (var problem in blueprint.Problems) Log.Error(problem);
        }
        var root = blueprint.Build();
        if (parent != null) root.SetParent(parent, false);
        return root;
    }

    /// <summary>Everything that is wrong with it, with file and line. None when it can be built as it is meant.</summary>
    public IReadOnlyList<string> Check()
    {
        var made = new Blueprint(source);
        return [.. made.Problems, .. made.MissingAssets()];
    }

    public override string ToString() => Name;
}
