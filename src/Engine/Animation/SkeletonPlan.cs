namespace QuayMeadow.Engine;

/// <summary>The slots and clips of a skeleton, read from its element. Shared by all copies.</summary>
internal sealed class SkeletonPlan : INamesNodes
{
    /// <param name="Node">Name of the node whose picture changes.</param>
    /// <param name="Pictures">Names of what can be attached, each with its sprite.</param>
    public sealed record Slot(string Node, Dictionary<string, string> Pictures);

    private readonly List<Clip> clips = [];

    public SkeletonPlan(Element element, Action<Element, string> fail)
    {
        foreach (var child in element.Children)
        {
            if (child.Kind == "clip") clips.Add(Clip.Read(child, fail));
            else if (child.Kind == "slot") Slots.Add(ReadSlot(child, fail));
            else fail(child, $"a skeleton has slots and clips, no {child.Kind}");
        }
        if (element["start"] is { } start && clips.All(it => it.Name != start)) fail(element, $"there is no clip called {start}");
    }

    public List<Slot> Slots { get; } = [];
    public IEnumerable<string> Nodes => clips.SelectMany(it => it.Nodes).Concat(Slots.Select(it => it.Node)).Distinct();
    public ClipSet Clips => field ??= new ClipSet(clips);

    private static Slot ReadSlot(Element element, Action<Element, string> fail)
    {
        element.Allow(fail, "node");
        var pictures = new Dictionary<string, string>();
        foreach (var child in element.Children)
        {
            child.Allow(fail, "name", "sprite");
            if (child.Kind != "picture" || child["sprite"] is not { } sprite || !pictures.TryAdd(child.Name, sprite))
                fail(child, "a slot has pictures, each with a name of its own and a sprite");
        }
        return new Slot(element["node"] ?? "", pictures);
    }
}
