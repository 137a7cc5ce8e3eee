namespace QuayMeadow.Engine;

/// <summary>Puts other templates in the place of their "use" elements.</summary>
internal static class UseExpander
{
    private const int Deepest = 20;

    public static Element Expand(Element element, Action<Element, string> fail) => ExpandCopy(element.Copy(), fail, 0);

    /// <param name="element">a copy already, which is changed: windows are read in the middle of the game, and more copies are garbage</param>
    /// <param name="fail">hears what is wrong</param>
    /// <param name="depth">how many templates lie around it</param>
    private static Element ExpandCopy(Element element, Action<Element, string> fail, int depth)
    {
        bool isUse = element.Kind == "use";
        var result = isUse ? Replace(element, fail) : element;
        if (depth > Deepest) fail(element, "templates use each other in a circle");
        else
            for (int i = 0; i < result.Children.Count; i++)
                result.Children[i] = ExpandCopy(result.Children[i], fail, depth + (isUse ? 1 : 0));
        return result;
    }

    private static Element Replace(Element use, Action<Element, string> fail)
    {
        var name = use["template"] ?? "";
        if (Assets.FindTemplate(name) is not { } template)
        {
            fail(use, $"there is no template called {name}");
            return new Element { Kind = "node", File = use.File, Line = use.Line };
        }
        var source = template.Source;
        // a layout fills its window; as a part of another it is a plain node
        var kind = source.Kind is "layout" or "model" ? "node" : source.Kind;
        var result = new Element { Kind = kind, File = use.File, Line = use.Line, Attributes = new(source.Attributes), Children = source.Copy().Children };
        foreach (var (path, value) in use.Attributes)
        {
            int dot = path.IndexOf('.');
            if (path == "template") continue;
            if (dot < 0) result.Attributes[path] = value;
            else if (Find(result, path[..dot]) is { } target) target.Attributes = new(target.Attributes) { [path[(dot + 1)..]] = value };
            else fail(use, $"{name} has no {path[..dot]}");
        }
        // what stands in the "use" lies on top of what the template has: so a window frame takes its content
        result.Children.AddRange(use.Children);
        return result;
    }

    private static Element? Find(Element element, string name)
    {
        foreach (var child in element.Children)
        {
            if (child.Name == name) return child;
            if (Find(child, name) is { } deeper) return deeper;
        }
        return null;
    }
}
