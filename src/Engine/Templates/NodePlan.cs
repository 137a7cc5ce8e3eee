/*
 * Reads a node element's own attributes once and makes a fresh node from the results at each
 * Build. The constructor reports bad values through fail and goes on, and leaves the attributes
 * that are not the node's own in Others for its components. Anchors, pivot, size and fit reach UI
 * nodes alone; other nodes take just a local position.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>One node of a template: its place in the tree and in its parent's rectangle.</summary>
internal sealed class NodePlan
{
    /// <summary>
    /// Anchors are fractions of the parent, with y growing upwards: top is 0.5, 1. Where Min equals
    /// Max the place is a point, otherwise it spans a range.
    /// </summary>
    private static readonly Dictionary<string, (Vector2 Min, Vector2 Max, Vector2 Pivot)> Places = new()
    {
        ["center"] = Point(0.5f, 0.5f), ["left"] = Point(0, 0.5f), ["right"] = Point(1, 0.5f), ["top"] = Point(0.5f, 1), ["bottom"] = Point(0.5f, 0),
        ["top-left"] = Point(0, 1), ["top-right"] = Point(1, 1), ["bottom-left"] = Point(0, 0), ["bottom-right"] = Point(1, 0),
        ["stretch"] = (new(0, 0), new(1, 1), new(0.5f, 0.5f)),
        ["stretch-top"] = (new(0, 1), new(1, 1), new(0.5f, 1)), ["stretch-bottom"] = (new(0, 0), new(1, 0), new(0.5f, 0)),
        ["stretch-left"] = (new(0, 0), new(0, 1), new(0, 0.5f)), ["stretch-right"] = (new(1, 0), new(1, 1), new(1, 0.5f)),
        ["stretch-middle"] = (new(0, 0.5f), new(1, 0.5f), new(0.5f, 0.5f)), ["lower-half"] = (new(0, 0), new(1, 0.5f), new(0.5f, 1)),
    };

    private readonly bool ui, active;
    private readonly int layer;
    private readonly Fit fit;
    private readonly float angle;
    private readonly Vector3 position;
    private readonly Vector2 scale, size, anchorMin, anchorMax, pivot;

    public NodePlan(Element element, int parent, bool ui, Action<Element, string> fail)
    {
        Element = element;
        Parent = parent;
        this.ui = ui;
        Name = element.Name;
        // An attribute read below must be in this list too, or Blueprint offers it to the
        // components and reports it when none has it. The bundle is read by Template and only kept
        // out here.
        Others = [.. element.Attributes.Where(it => it.Key is not ("name" or "bundle" or "active" or "layer" or "pos" or "at" or "pivot" or "size" or "scale" or "angle" or "fit"))];
        active = Read("active", true);
        layer = Read("layer", 0);
        position = Read("pos", Vector3.Zero);
        angle = Read("angle", 0f);
        // A single number scales both axes, so 2 gives 2, 2; text with a comma is read as a pair.
        scale = element["scale"] is { } text && !text.Contains(',') ? new Vector2(Read("scale", 1f)) : Read("scale", Vector2.One);
        var place = Places["center"];
        if (element["at"] is { } at && !Places.TryGetValue(at, out place)) fail(element, $"there is no place called {at}");
        else if (element.Kind == "layout" && element["at"] == null) place = Places["stretch"];
        (anchorMin, anchorMax, pivot) = place;
        // Replaces the pivot that the place brought but keeps its anchors.
        pivot = Read("pivot", pivot);
        fit = Read("fit", Fit.None);
        // Depends on the anchors, so it comes after the place: a point gets 100 by 100, while
        // stretch-top, from 0, 1 to 1, 1, gets 0, 0.
        size = Read("size", anchorMin == anchorMax ? new Vector2(100) : Vector2.Zero);

        T Read<T>(string name, T otherwise)
        {
            if (element[name] is not { } value) return otherwise;
            if (ValueParser.Parse(value, typeof(T)) is T read) return read;
            fail(element, $"{name}=\"{value}\" cannot be read");
            return otherwise;
        }
    }

    public Element Element { get; }
    public string Name { get; }
    public int Parent { get; }
    /// <summary>
    /// Indexes into the component list of Blueprint, which adds them as it lists components; Binder
    /// searches them in that order.
    /// </summary>
    public List<int> Components { get; } = [];
    /// <summary>Attributes that are meant for the node's components.</summary>
    public IReadOnlyList<KeyValuePair<string, string>> Others { get; }

    public Node Build(Node? parent)
    {
        var node = new Node(Name, parent) { Layer = layer, Angle = angle, Scale = scale, Active = active };
        if (!ui)
        {
            node.LocalPosition = position;
            return node;
        }
        var rect = node.UseRect();
        rect.AnchorMin = anchorMin;
        rect.AnchorMax = anchorMax;
        rect.Pivot = pivot;
        rect.SizeDelta = size;
        // In UI only X and Y of the position count: 10, 20, 5 becomes 10, 20.
        rect.SetAnchored(new Vector2(position.X, position.Y));
        rect.Fit = fit;
        return node;
    }

    private static (Vector2, Vector2, Vector2) Point(float x, float y) => (new(x, y), new(x, y), new(x, y));
}
