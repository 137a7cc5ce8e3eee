/*
 * Gives clips and presets one way to read, write and parse different properties of a node, each
 * picked by name. A caller looks a value up, lets Find choose the target on a node, and passes
 * that same target to Get and Set. Numbers travel through a tween as a Vector4, pictures through
 * the Sprite of a State. The instances hold no node, so all users share them.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>What clips and presets can change on a node, by the name that it has in layouts.</summary>
internal sealed class NodeValue
{
    /// <summary>Up to four numbers, or a picture.</summary>
    public readonly record struct State(Vector4 Numbers, Sprite? Sprite = null);

    /// <summary>
    /// These fields and Picture must stay above All: static fields are set in textual order, and
    /// All would otherwise take nulls.
    /// </summary>
    private static readonly TweenValue
        Place = new(it => new(((Node)it).Rect?.Anchored ?? Flat((Node)it), 0, 0), (it, v) => MoveTo((Node)it, new Vector2(v.X, v.Y))),
        Active = new(it => new(((Node)it).Active ? 1 : 0), (it, v) => ((Node)it).Active = v.X != 0),
        Order = new(it => new(((Drawable)it).SortingOrder), (it, v) => ((Drawable)it).SortingOrder = (int)v.X),
        Alpha = new(it => (it is CanvasGroup ? TweenValue.GroupAlpha : TweenValue.Alpha).Get(it),
            (it, v) => (it is CanvasGroup ? TweenValue.GroupAlpha : TweenValue.Alpha).Set(it, v));

    /// <summary>
    /// Without a tween, Get and Set turn to the sprite. Parse accepts any text here and gives
    /// zeros, so its result says nothing about the picture.
    /// </summary>
    public static readonly NodeValue Picture =
        new("sprite", it => it.Drawable is Image or SpriteRenderer ? it.Drawable : null, null, _ => default(Vector4)) { Steps = true };

    /// <summary>
    /// Scale takes one number for both axes: "2" is no pair, so One reads it and X fills the
    /// vector. Alpha prefers a CanvasGroup to the node's drawable.
    /// </summary>
    private static readonly NodeValue[] All =
    [
        new("pos", it => it, Place, Two),
        new("angle", it => it, TweenValue.Angle, One),
        new("scale", it => it, TweenValue.Scale, text => Two(text) ?? (One(text) is { } both ? new(both.X) : null)),
        new("active", it => it, Active, One) { Steps = true },
        new("size", it => it.Rect == null ? null : it, TweenValue.Size, Two),
        new("order", it => it.Drawable, Order, One) { Steps = true },
        new("color", it => it.Drawable, TweenValue.Colour, text => Colour.TryParse(text, out var colour) ? colour.Vector : null),
        new("alpha", it => (object?)it.Get<CanvasGroup>() ?? it.Drawable, Alpha, One),
        new("fill", it => it.Drawable as Image, TweenValue.Amount, One),
        Picture,
    ];

    private readonly Func<Node, object?> find;
    private readonly Func<string, Vector4?> parse;

    private NodeValue(string name, Func<Node, object?> find, TweenValue? tween, Func<string, Vector4?> parse) =>
        (Name, this.find, Tween, this.parse) = (name, find, tween, parse);

    public static IEnumerable<string> Names => All.Select(it => it.Name);

    public string Name { get; }

    /// <summary>Null for pictures: there is nothing between two of them.</summary>
    public TweenValue? Tween { get; }

    /// <summary>Whether it jumps from one value to the next.</summary>
    public bool Steps { get; private init; }

    public static NodeValue? Named(string name) => Array.Find(All, it => it.Name == name);

    /// <summary>The node or the component of it that has the value; null when there is none.</summary>
    public object? Find(Node node) => find(node);

    /// <summary>Null when the text is no such value.</summary>
    public Vector4? Parse(string text) => parse(text);

    public State Get(object target) => Tween != null ? new State(Tween.Get(target)) : new State(default, (target as Image)?.Sprite ?? (target as SpriteRenderer)?.Sprite);

    /// <summary>
    /// The target must come from this value's own Find; another kind of object fails in a cast.
    /// </summary>
    public void Set(object target, in State state)
    {
        if (Tween != null) Tween.Set(target, state.Numbers);
        else if (target is Image image) image.Sprite = state.Sprite;
        else ((SpriteRenderer)target).Sprite = state.Sprite;
    }

    private static Vector2 Flat(Node node) => new(node.LocalPosition.X, node.LocalPosition.Y);

    private static void MoveTo(Node node, Vector2 place)
    {
        // A node without a Rect keeps its Z, since the value carries only two numbers.
        if (node.Rect != null) node.Rect.Anchored = place;
        else node.LocalPosition = new Vector3(place, node.LocalPosition.Z);
    }

    /// <summary>
    /// Fills all four components with the number; Active and Order read just X.
    /// </summary>
    private static Vector4? One(string text) => ValueParser.TryFloat(text, out float number) ? new(number) : null;
    /// <summary>
    /// Exactly two numbers, or null: "1,2,3" is refused rather than cut short.
    /// </summary>
    private static Vector4? Two(string text) => ValueParser.Numbers(text) is [var x, var y] ? new(x, y, 0, 0) : null;
}
