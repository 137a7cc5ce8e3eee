using System.Xml.Linq;

namespace QuayMeadow.ContentBuilder;

/// <summary>An XML file that becomes one asset: a layout, a model, an animation clip, a material or a configuration record.</summary>
internal sealed record AssetFile(Source Source, XElement Root)
{
    public string Name => Source.Name;

    /// <summary>As other files name it.</summary>
    public string Path => $"{Bundle}/{Name}";

    /// <summary>How the game asks for it.</summary>
    public string Kind => Root.Name.LocalName is "layout" or "model" ? "template" : Root.Name.LocalName;

    /// <summary>A model has a bundle of its own, the others share one with their kind.</summary>
    public string Bundle => Root.Attribute("bundle")?.Value.ToLowerInvariant() ?? Root.Name.LocalName switch
    {
        "model" => Name.ToLowerInvariant(),
        "record" => "config",
        var kind => kind,
    };

    /// <summary>What it names as "bundle/asset", with the place.</summary>
    public IEnumerable<(string Bundle, string Asset, XAttribute Where)> References =>
        from attribute in Root.DescendantsAndSelf().Attributes()
        where attribute.Value.Contains('/')
        from word in attribute.Value.Split([' ', ':'], StringSplitOptions.RemoveEmptyEntries)
        let slash = word.IndexOf('/')
        where slash > 0
        select (word[..slash], word[(slash + 1)..], attribute);

    public static AssetFile[] ReadAll(IEnumerable<Source> sources, Problems problems) =>
        [.. sources.Where(it => it.Path.EndsWith(".xml")).ToList().InParallel(it => Read(it, problems)).OfType<AssetFile>()];

    /// <summary>Null, with the problem told, when the file is broken.</summary>
    private static AssetFile? Read(Source source, Problems problems)
    {
        if (source.ReadXml(problems) is not { } root) return null;
        if (root.Name.LocalName is not ("layout" or "model" or "clip" or "material" or "record"))
            problems.Add(source.Label, 1, $"<{root.Name.LocalName}> is no layout, model, clip, material or record");
        else if (root.Attribute("name")?.Value is { } name && name != source.Name)
            problems.Add(source.Label, 1, $"is named {name}: file and asset need the same name");
        else
            return new AssetFile(source, root);
        return null;
    }

    /// <summary>What the game reads: the same without comments and line breaks.</summary>
    public string Text
    {
        get
        {
            var copy = new XElement(Root);
            copy.DescendantNodes().OfType<XComment>().Remove();
            return copy.ToString(SaveOptions.DisableFormatting);
        }
    }
}
