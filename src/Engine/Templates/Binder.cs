namespace QuayMeadow.Engine;

/// <summary>What one bound field gets when a template is built: places of nodes and components in the blueprint.</summary>
internal sealed record Binding(Member Member, IReadOnlyList<Binding.Target> Targets)
{
    /// <summary>A node, one of its components, or a record with bindings of its own.</summary>
    public sealed record Target(int Node, int Component = -1, IReadOnlyList<Binding>? Record = null);

    public void Apply(object owner, Node[] nodes, Component[] components)
    {
        if (!Member.IsArray)
        {
            Member.Set(owner, Value(Targets[0], nodes, components));
            return;
        }
        var array = Array.CreateInstance(Member.ItemType, Targets.Count);
        for (int i = 0; i < array.Length; i++) array.SetValue(Value(Targets[i], nodes, components), i);
        Member.Set(owner, array);
    }

    private object Value(Target target, Node[] nodes, Component[] components)
    {
        if (target.Component >= 0) return components[target.Component];
        if (target.Record == null) return nodes[target.Node];
        var record = Activator.CreateInstance(Member.ItemType)!;
        foreach (var binding in target.Record) binding.Apply(record, nodes, components);
        return record;
    }
}

/// <summary>Finds the nodes that the fields of components are named after.</summary>
internal sealed class Binder(List<NodePlan> nodes, List<ComponentPlan> components, Action<Element, string> fail)
{
    public IReadOnlyList<Binding> Bind(ComponentPlan component) => Bind(component.Model, component.Node, component);

    /// <summary>Tells when there is no such node below the component, or more than one.</summary>
    public void Check(ComponentPlan component, string path)
    {
        int found = Find(component.Node, path, component);
        if (found < 0) fail(component.Element, found == Several ? $"{component.Type.Name} finds several nodes called {path}: give the path" : $"{component.Type.Name} has no node {path}");
    }

    private List<Binding> Bind(TypeModel model, int scope, ComponentPlan component)
    {
        var bindings = new List<Binding>();
        // the engine's widgets do without the parts that a layout leaves out
        bool strict = model.Type.Assembly != typeof(Binder).Assembly;
        bool own = model == component.Model;
        foreach (var member in model.Bound)
        {
            string? path = own ? component.Paths.GetValueOrDefault(member.Name) : null;
            if (path == "") continue;
            var found = member.IsArray && path?.Contains(' ') == true
                ? path.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(part => Find(scope, part, component)).ToList()
                : [Find(scope, path ?? member.Name, component)];
            if (found.Contains(Several)) { fail(component.Element, $"{model.Type.Name} finds several nodes called {member.Name}: give the path"); continue; }
            if (found.Contains(-1))
            {
                if (strict || path != null) fail(component.Element, $"{model.Type.Name} has no {member.ItemType.Name} {path ?? member.Name}");
                continue;
            }
            var targets = member.IsArray && found.Count == 1 ? Children(found[0]).SelectMany(it => Targets(member, it, component)) : found.SelectMany(it => Targets(member, it, component));
            var list = targets.ToList();
            if (list.Count > 0 || member.IsArray) bindings.Add(new Binding(member, list));
            else fail(component.Element, $"{nodes[found[0]].Name} in {model.Type.Name} is no {member.ItemType.Name}");
        }
        return bindings;
    }

    private IEnumerable<Binding.Target> Targets(Member member, int node, ComponentPlan component)
    {
        if (member.Kind == MemberKind.Node) yield return new Binding.Target(node);
        else if (member.Kind == MemberKind.Record) yield return new Binding.Target(node, -1, Bind(TypeModel.Of(member.ItemType), node, component));
        else
            foreach (int index in nodes[node].Components)
                if (member.ItemType.IsAssignableFrom(components[index].Type))
                {
                    yield return new Binding.Target(node, index);
                    if (!member.IsArray) yield break;
                }
    }

    private const int Several = -2;

    /// <summary>The place of a node by its name or path below the scope, "./name" for a child; -1 when there is none.</summary>
    private int Find(int scope, string path, ComponentPlan component)
    {
        if (path == ".") return scope;
        int at = scope;
        var parts = path.Split('/');
        for (int i = 0; i < parts.Length && at >= 0; i++)
            at = parts[i] == "." ? at : i == 0 ? Below(at, parts[0], parts.Length > 1) : Children(at).FirstOrDefault(it => nodes[it].Name == parts[i], -1);
        return at;
    }

    /// <summary>A path starts at a child when there is one of that name, else anywhere below.</summary>
    private int Below(int scope, string name, bool startsPath)
    {
        int found = -1;
        for (int i = scope + 1; i < nodes.Count && nodes[i].Parent >= scope; i++)
        {
            if (nodes[i].Name != name) continue;
            if (startsPath && nodes[i].Parent == scope) return i;
            if (found >= 0 && !startsPath) return Several;
            if (found < 0) found = i;
        }
        return found;
    }

    private IEnumerable<int> Children(int node)
    {
        for (int i = node + 1; i < nodes.Count && nodes[i].Parent >= node; i++)
            if (nodes[i].Parent == node) yield return i;
    }
}
