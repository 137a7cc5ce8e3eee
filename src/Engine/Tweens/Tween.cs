using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>
/// A change over time. It runs by itself from the next frame on, also on inactive nodes, and ends silently with its
/// target. Its start is read when it begins to move, not when it is made.
/// </summary>
public class Tween : IWaitable
{
    private protected readonly TweenValue Value;
    private Vector4 from, to;
    private Curve? curve;
    private Ease ease;
    private bool relative, snap, begun, yoyo, killed;
    private int loops = 1;
    private Action? onStep, onDone;

    internal Tween(object target, TweenValue value, Vector4 end, float seconds) =>
        (Target, Value, to, Length) = (target, value, end, Math.Max(0, seconds));

    private protected Tween() => (Target, Value) = (this, TweenValue.None);

    /// <summary>Neither ended nor killed.</summary>
    public bool Running { get; private protected set; } = true;
    bool IWaitable.Done => !Running;
    public bool Paused { get; set; }

    /// <summary>Seconds of one pass.</summary>
    public float Length { get; private protected set; }

    internal object Target { get; }
    internal float Passed { get; private set; }
    private protected float Wait { get; private set; }

    public Tween Ease(Ease by) { ease = by; return this; }
    public Tween Ease(Curve by) { curve = by; return this; }
    public Tween Delay(float seconds) { Wait = seconds; return this; }
    /// <summary>The end value is a distance from the start.</summary>
    public Tween Relative() { relative = true; return this; }
    /// <summary>Whole numbers only.</summary>
    public Tween Snap() { snap = true; return this; }
    /// <param name="times">-1 for ever</param>
    /// <param name="backAndForth">every second pass runs backwards</param>
    public Tween Loops(int times, bool backAndForth = false) { (loops, yoyo) = (times, backAndForth); return this; }
    public Tween OnStep(Action action) { onStep += action; return this; }
    public Tween OnDone(Action action) { onDone += action; return this; }

    public void Kill(bool complete = false)
    {
        if (!Running) return;
        if (complete) Seek(loops < 0 ? Wait + Length : Total);
        Running = false;
        killed = true;
    }

    /// <summary>Ends what runs for a target: a node (moves, scales, turns, sizes), a widget (fades, colours, fills, texts) or a material.</summary>
    /// <param name="target">the node, component or material</param>
    /// <param name="complete">jump to the end and call OnDone</param>
    public static void Kill(object target, bool complete = false) => Tweens.Kill(target, complete);

    /// <summary>All passes and the delay; endless when it loops for ever.</summary>
    internal float Total => loops < 0 ? float.PositiveInfinity : Wait + Length * loops;

    /// <summary>One frame of a tween that runs by itself.</summary>
    internal void Step(float seconds)
    {
        if (!Running || Paused) return;
        Seek(Passed + seconds);
        if (Passed >= Total) Running = false;
    }

    /// <summary>Shows the state at a time from its making, also an earlier one than before.</summary>
    internal void Seek(float time)
    {
        if (killed) return;
        if (Target is Node { Destroyed: true } or Component { Destroyed: true }) { (Running, killed) = (false, true); return; }
        bool ends = Passed < Total && time >= Total || Total == 0;
        Passed = Math.Min(time, Total);
        if (Passed < Wait && !begun) return;
        Show(Math.Max(0, Passed - Wait));
        if (onStep != null) Guard.Run(onStep, Target);
        if (ends && onDone != null) Guard.Run(onDone, Target);
    }

    private void Show(float time)
    {
        float pass = Length <= 0 ? loops : time / Length;
        int whole = (int)pass;
        float t = pass - whole;
        if (loops >= 0 && whole >= loops) (t, whole) = (1, loops - 1);
        Place(yoyo && whole % 2 == 1 ? 1 - t : t);
    }

    /// <param name="t">place in one pass, 0 to 1</param>
    private protected virtual void Place(float t)
    {
        if (!begun) Begin();
        float share = curve != null ? curve.At(t * curve.End) : Easing.At(ease, t);
        var now = from + (to - from) * share;
        if (snap) now = Vector4.Round(now);
        Value.Set(Target, now);
    }

    private protected virtual void Begin()
    {
        begun = true;
        from = Value.Get(Target);
        if (relative) to += from;
    }

    public static Tween Move(Node node, Vector3 to, float seconds) => Tweens.Add(node, TweenValue.Position, new Vector4(to, 0), seconds);
    public static Tween Move(Node node, Vector2 to, float seconds) => Tweens.Add(node, TweenValue.PositionXY, new Vector4(to, 0, 0), seconds);
    public static Tween MoveX(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.PositionX, new Vector4(to), seconds);
    public static Tween MoveY(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.PositionY, new Vector4(to), seconds);
    public static Tween LocalMove(Node node, Vector3 to, float seconds) => Tweens.Add(node, TweenValue.LocalPosition, new Vector4(to, 0), seconds);
    public static Tween LocalMoveX(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.LocalX, new Vector4(to), seconds);
    public static Tween LocalMoveY(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.LocalY, new Vector4(to), seconds);
    public static Tween Anchored(Node node, Vector2 to, float seconds) => Tweens.Add(node, TweenValue.Anchored, new Vector4(to, 0, 0), seconds);
    public static Tween AnchoredX(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.AnchoredX, new Vector4(to), seconds);
    public static Tween AnchoredY(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.AnchoredY, new Vector4(to), seconds);
    public static Tween Scale(Node node, Vector2 to, float seconds) => Tweens.Add(node, TweenValue.Scale, new Vector4(to, 0, 0), seconds);
    public static Tween Scale(Node node, float to, float seconds) => Scale(node, new Vector2(to), seconds);
    public static Tween ScaleX(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.ScaleX, new Vector4(to), seconds);
    public static Tween ScaleY(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.ScaleY, new Vector4(to), seconds);
    public static Tween Size(Node node, Vector2 to, float seconds) => Tweens.Add(node, TweenValue.Size, new Vector4(to, 0, 0), seconds);
    public static Tween Width(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.Width, new Vector4(to), seconds);
    public static Tween Height(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.Height, new Vector4(to), seconds);
    /// <summary>Degrees; more than 360 turns more than once.</summary>
    public static Tween Turn(Node node, float to, float seconds) => Tweens.Add(node, TweenValue.Angle, new Vector4(to), seconds);

    public static Tween Fade(Drawable widget, float to, float seconds) => Tweens.Add(widget, TweenValue.Alpha, new Vector4(to), seconds);
    public static Tween Fade(CanvasGroup group, float to, float seconds) => Tweens.Add(group, TweenValue.GroupAlpha, new Vector4(to), seconds);
    public static Tween Colour(Drawable widget, Colour to, float seconds) => Tweens.Add(widget, TweenValue.Colour, to.Vector, seconds);
    public static Tween Fill(Image image, float to, float seconds) => Tweens.Add(image, TweenValue.Amount, new Vector4(to), seconds);
    public static Tween Slide(Slider slider, float to, float seconds) => Tweens.Add(slider, TweenValue.Slide, new Vector4(to), seconds);
    /// <summary>Writes a text letter by letter.</summary>
    public static Tween Text(Label label, string text, float seconds) =>
        Tweens.Add(label, TweenValue.Typed(text), new Vector4(Markup.Count(text, int.MaxValue, out _)), seconds);
    public static Tween Size(Camera camera, float to, float seconds) => Tweens.Add(camera, TweenValue.CameraSize, new Vector4(to), seconds);

    public static Tween Material(Material material, string name, float to, float seconds) => Tweens.Add(material, TweenValue.Of(name, 1), new Vector4(to), seconds);
    public static Tween Material(Material material, string name, Vector4 to, float seconds) => Tweens.Add(material, TweenValue.Of(name, 4), to, seconds);

    public static Tween To(Func<float> get, Action<float> set, float end, float seconds) =>
        Tweens.Add(set, new TweenValue(_ => new Vector4(get()), (_, v) => set(v.X)), new Vector4(end), seconds);

    public static Tween To(Func<Vector2> get, Action<Vector2> set, Vector2 end, float seconds) =>
        Tweens.Add(set, new TweenValue(_ => new Vector4(get(), 0, 0), (_, v) => set(new Vector2(v.X, v.Y))), new Vector4(end, 0, 0), seconds);

    /// <summary>Swells and swings back to the size it had.</summary>
    public static Tween Punch(Node node, Vector2 by, float seconds, int vibrato = 10, float elasticity = 1) =>
        Tweens.Add(new Swing(node, TweenValue.Scale, seconds, t => new Vector4(by, 0, 0) * Swing.Spring(t, vibrato, elasticity)));

    /// <summary>Trembles around its place, less and less.</summary>
    public static Tween Shake(Node node, float strength, float seconds, int vibrato = 10) =>
        Tweens.Add(new Swing(node, TweenValue.LocalPosition, seconds, t => Swing.Tremble(t, strength, vibrato)));
}
