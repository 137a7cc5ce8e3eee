/*
 * Flattens an element tree into two lists, node plans and component plans, that refer to each
 * other by index, and builds live subtrees from them as often as asked. The constructor expands
 * the source, lists it through Add, and only then lets Binder resolve names, since a field may
 * name a node listed later. What goes to Fail is collected as a problem, not thrown.
 */
namespace QuayMeadow.Engine;

/// <summary>A template made ready for building: every name looked up, every text read.</summary>
internal sealed class Blueprint
{
    private readonly List<NodePlan> nodes = [];
    private readonly List<ComponentPlan> components = [];
    private readonly List<string> problems = [];

    public Blueprint(Element source)
    {
        var expanded = UseExpander.Expand(source, Fail);
        Add(expanded, -1, false);
        var binder = new Binder(nodes, components, Fail);
        foreach (var component in components)
        {
            component.Bindings = binder.Bind(component);
            foreach (string name in component.NamedNodes) binder.Check(component, name);
        }
    }

    public IReadOnlyList<string> Problems => problems;

    public IEnumerable<string> MissingAssets() => components.SelectMany(it => it.MissingAssets());

    public Node Build()
    {
        var built = new Node[nodes.Count];
        for (int i = 0; i < built.Length; i++)
        {
            var plan = nodes[i];
            // Add lists a parent before its children, so the parent's node already exists here.
            built[i] = plan.Build(plan.Parent < 0 ? null : built[plan.Parent]);
        }
        var parts = new Component[components.Count];
        for (int i = 0; i < parts.Length; i++) parts[i] = components[i].Build(built[components[i].Node]);
        // Bindings wait until all components exist, because a target may have a higher index than
        // the component whose field it fills.
        for (int i = 0; i < parts.Length; i++)
            foreach (var binding in components[i].Bindings) binding.Apply(parts[i], built, parts);
        return built[0];
    }

    /// <summary>
    /// Goes depth first, so the nodes below one form an unbroken run behind it. Binder relies on
    /// that: with parents -1, 0, 1, 0, a search below node 1 sees node 2 and stops at node 3, whose
    /// parent is 0.
    /// </summary>
    private void Add(Element element, int parent, bool ui)
    {
        if (NodeKinds.Components(element.Kind) is not { } types)
        {
            Fail(element, $"there is no kind of node called {element.Kind}");
            return;
        }
        ui |= NodeKinds.StartsUi(element.Kind);
        int index = nodes.Count;
        var node = new NodePlan(element, parent, ui, Fail);
        nodes.Add(node);
        int first = components.Count;
        foreach (var type in types) AddComponent(new ComponentPlan(type, index, element));
        // Must run before the component children are added: until then the range from first to the
        // end holds just what the kind brings.
        foreach (var (name, value) in node.Others) SetOnAny(element, first, name, value);
        foreach (var child in element.Children)
        {
            if (!child.IsComponent) continue;
            if (ComponentTypes.Find(child.Kind) is not { } type) { Fail(child, $"there is no component called {child.Kind}"); continue; }
            var component = new ComponentPlan(type, index, child);
            component.ReadContent(Fail);
            foreach (var (name, value) in child.Attributes)
                if (!component.Set(name, value, Fail)) Fail(child, $"{type.Name} has no {name}");
            AddComponent(component);
        }
        foreach (var child in element.Children)
            if (!child.IsComponent) Add(child, index, ui);
    }

    private void AddComponent(ComponentPlan component)
    {
        nodes[component.Node].Components.Add(components.Count);
        components.Add(component);
    }

    /// <summary>An attribute of a node that is not the node's own belongs to one of the components that its kind brings.</summary>
    private void SetOnAny(Element element, int first, string name, string value)
    {
        // The first component that knows the name takes it, even if the value is unreadable: Set
        // reports that itself and still returns true.
        for (int i = first; i < components.Count; i++)
            if (components[i].Set(name, value, Fail)) return;
        Fail(element, $"{element.Kind} has no {name}");
    }

    private void Fail(Element element, string message) => problems.Add($"{element}: {message}");
}
