/*
 * Pairs a getter with a setter, so that one Tween class can move positions, colours, material
 * numbers and text alike. A tween calls Get once for its start and Set each time it is placed. The
 * static values hold no target, which is passed in at each call, so tweens share them; Of and
 * Typed make a new one each time. Targets arrive as object and are cast, so a value used on the
 * wrong type throws.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A value that tweens can read and set, as up to four numbers. Made once, so that a tween costs one object.</summary>
internal sealed class TweenValue(Func<object, Vector4> get, Action<object, Vector4> set)
{
    /// <summary>
    /// For Sequence, which moves its parts instead of a value of its own.
    /// </summary>
    public static readonly TweenValue None = new(_ => default, (_, _) => { });

    /// <summary>
    /// Single numbers travel in X, so PositionY too writes v.X. Setters for one axis read the
    /// current vector and replace just that part, which lets MoveX and MoveY run on one node
    /// together. Those that go through Rect need a node that has one.
    /// </summary>
    public static readonly TweenValue
        Position = OfNode(it => new(it.Position, 0), (it, v) => it.Position = Three(v)),
        PositionXY = OfNode(it => new(it.Position, 0), (it, v) => it.Position = new(v.X, v.Y, it.Position.Z)),
        PositionX = OfNode(it => new(it.Position.X), (it, v) => it.Position = it.Position with { X = v.X }),
        PositionY = OfNode(it => new(it.Position.Y), (it, v) => it.Position = it.Position with { Y = v.X }),
        LocalPosition = OfNode(it => new(it.LocalPosition, 0), (it, v) => it.LocalPosition = Three(v)),
        LocalX = OfNode(it => new(it.LocalPosition.X), (it, v) => it.LocalPosition = it.LocalPosition with { X = v.X }),
        LocalY = OfNode(it => new(it.LocalPosition.Y), (it, v) => it.LocalPosition = it.LocalPosition with { Y = v.X }),
        Anchored = OfNode(it => new(it.Rect!.Anchored, 0, 0), (it, v) => it.Rect!.Anchored = Two(v)),
        AnchoredX = OfNode(it => new(it.Rect!.Anchored.X), (it, v) => it.Rect!.Anchored = it.Rect.Anchored with { X = v.X }),
        AnchoredY = OfNode(it => new(it.Rect!.Anchored.Y), (it, v) => it.Rect!.Anchored = it.Rect.Anchored with { Y = v.X }),
        Scale = OfNode(it => new(it.Scale, 0, 0), (it, v) => it.Scale = Two(v)),
        ScaleX = OfNode(it => new(it.Scale.X), (it, v) => it.Scale = it.Scale with { X = v.X }),
        ScaleY = OfNode(it => new(it.Scale.Y), (it, v) => it.Scale = it.Scale with { Y = v.X }),
        Size = OfNode(it => new(it.Rect!.SizeDelta, 0, 0), (it, v) => it.Rect!.SizeDelta = Two(v)),
        Width = OfNode(it => new(it.Rect!.SizeDelta.X), (it, v) => it.Rect!.SizeDelta = it.Rect.SizeDelta with { X = v.X }),
        Height = OfNode(it => new(it.Rect!.SizeDelta.Y), (it, v) => it.Rect!.SizeDelta = it.Rect.SizeDelta with { Y = v.X }),
        Angle = OfNode(it => new(it.Angle), (it, v) => it.Angle = v.X);

    public static readonly TweenValue
        Alpha = new(it => new(((Drawable)it).Colour.A), (it, v) => ((Drawable)it).Colour = ((Drawable)it).Colour.WithAlpha(v.X)),
        Colour = new(it => ((Drawable)it).Colour.Vector, (it, v) => ((Drawable)it).Colour = v),
        GroupAlpha = new(it => new(((CanvasGroup)it).Alpha), (it, v) => ((CanvasGroup)it).Alpha = v.X),
        Amount = new(it => new(((Image)it).Amount), (it, v) => ((Image)it).Amount = v.X),
        Slide = new(it => new(((Slider)it).Value), (it, v) => ((Slider)it).Value = v.X),
        CameraSize = new(it => new(((Camera)it).Size), (it, v) => ((Camera)it).Size = v.X);

    public Vector4 Get(object target) => get(target);
    public void Set(object target, Vector4 value) => set(target, value);

    /// <summary>A value of a material by its name.</summary>
    public static TweenValue Of(string name, int parts) => new(it => Read(((Material)it).Get(name)), (it, v) => Write((Material)it, name, v, parts));

    /// <summary>How many letters of a text a label shows.</summary>
    public static TweenValue Typed(string text)
    {
        // Kept by the closure, so each typing tween needs a TweenValue of its own; -1 makes the
        // first Set write even at 0 letters.
        int shown = -1;
        // Reads as zero, so typing starts from no letters whatever the label shows.
        return new(_ => default, (it, v) =>
        {
            if (shown == (int)v.X) return;
            Markup.Count(text, shown = (int)v.X, out int end);
            ((Label)it).Text = text[..end];
        });
    }

    private static TweenValue OfNode(Func<Node, Vector4> get, Action<Node, Vector4> set) => new(it => get((Node)it), (it, v) => set((Node)it, v));
    private static Vector2 Two(Vector4 v) => new(v.X, v.Y);
    private static Vector3 Three(Vector4 v) => new(v.X, v.Y, v.Z);

    /// <summary>
    /// Vector4 needs four numbers, so a shorter value is copied into a buffer of four and a longer
    /// one is cut.
    /// </summary>
    private static Vector4 Read(ReadOnlySpan<float> parts)
    {
        Span<float> four = stackalloc float[4];
        parts[..Math.Min(4, parts.Length)].CopyTo(four);
        return new Vector4(four);
    }

    /// <summary>
    /// parts picks the overload of Set: 1 passes a single float, anything else the whole vector.
    /// </summary>
    private static void Write(Material material, string name, Vector4 value, int parts)
    {
        if (parts == 1) material.Set(name, value.X);
        else material.Set(name, value);
    }
}
