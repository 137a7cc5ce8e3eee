using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The player's finger and keys in this frame.</summary>
public static class Input
{
    private const float PinchOfNotch = 50;
    private const int PinchFrames = 5;

    // when Enter last went down and was no second press
    private static double firstEnter = double.NegativeInfinity;
    private static bool isSecondEnter;

    private static readonly List<Node> hits = [], otherHits = [];
    private static Finger finger = new();
    private static Gesture gesture = new();
    private static DoubleClick doubleClick = new();
    private static double lastStep;
    private static float pinchStep;
    private static int pinchFrames;
    private static bool focused = true;

    /// <summary>What the one finger does; None while it is off the screen.</summary>
    public static TouchPhase Phase => finger.Phase;

    /// <summary>Pixels from the lower left. Without a touch it is where the pointer rests.</summary>
    public static Vector2 Position => finger.Position;

    /// <inheritdoc cref="Finger.Delta"/>
    public static Vector2 Delta => finger.Delta;

    /// <summary>Pixels by which two fingers moved apart in this frame: here the wheel, where no list takes it.</summary>
    public static float Pinch => pinchFrames > 0 ? pinchStep : 0;

    /// <summary>
    /// Whether the player is at the second half of a double click, on a widget or on the map, or has just pressed Enter twice. What buys, sells, gives
    /// away or switches back does nothing then.
    /// </summary>
    public static bool IsSecondClick => isSecondEnter || finger.Phase != TouchPhase.None && doubleClick.IsSecond;

    /// <summary>The back key went down in this frame.</summary>
    public static bool Back { get; private set; }

    /// <summary>The enter key went down in this frame, and wrote no new line.</summary>
    public static bool Enter { get; private set; }

    /// <summary>Who gets the keys before the game does: the text field that is being edited.</summary>
    internal static IKeyTarget? KeyTarget { get; set; }

    /// <summary>
    /// The UI nodes at a point, topmost first. At the finger's own place it is what was there before this frame's
    /// handlers ran, so that the press which closes a window does not reach what lay behind it.
    /// </summary>
    public static IReadOnlyList<Node> UiHits(Vector2 point)
    {
        if (point == finger.Position) return hits;
        HitList.Find(point, Frame.DrawList, otherHits);
        return otherHits;
    }

    /// <summary>Hands the event that is being told to the next handler above.</summary>
    public static void PassUp(PointerEvent e)
    {
        if (e.Action is not { } action || e.Handler is not { } from) return;
        if (action.HandlerFor(from.Parent) is { } above) action.Tell(above, e);
        else e.Refused = true;
        e.Action = action;
        e.Handler = from;
    }

    internal static void Step()
    {
        var window = Window.Current;
        var devices = window.ReadDevices();
        finger.Read(devices, cancel: focused && !window.Focused);
        focused = window.Focused;
        HitList.Find(finger.Position, Frame.DrawList, hits);
        var top = hits.Count > 0 ? hits[0] : null;
        HoldBackWhatIsAstray(top);
        gesture.Follow(finger, top);
        TurnWheel(devices.Wheel, top);
        ReadKeys(devices);
        devices.Wipe();
        lastStep = Time.Now;
    }

    internal static void Reset()
    {
        hits.Clear();
        finger = new();
        gesture = new();
        doubleClick = new();
        pinchFrames = 0;
        focused = true;
        KeyTarget = null;
        Back = Enter = isSecondEnter = false;
        firstEnter = double.NegativeInfinity;
    }

    private static void HoldBackWhatIsAstray(Node? top)
    {
        if (finger.Phase == TouchPhase.None) doubleClick.Rest();
        else if (finger.Phase == TouchPhase.Ended) doubleClick.Release(finger.Position);
        else if (finger.Phase == TouchPhase.Began && doubleClick.IsAstray(finger, top, lastStep)) finger.HoldBack();
    }

    private static void TurnWheel(float notches, Node? top)
    {
        pinchFrames = Math.Max(0, pinchFrames - 1);
        if (notches == 0 || gesture.Scroll(notches, top)) return;
        // a notch that comes while the last one still spreads adds to it
        pinchStep = (pinchStep * pinchFrames + notches * PinchOfNotch) / PinchFrames;
        pinchFrames = PinchFrames;
    }

    private static void ReadKeys(Devices devices)
    {
        if (KeyTarget != null && devices.Typed.Length > 0) KeyTarget.Type(devices.Typed.ToString());
        Back = Enter = false;
        foreach (var key in devices.Keys)
        {
            if (KeyTarget?.Press(key) == true) continue;
            Back |= key == Key.Back;
            Enter |= key == Key.Enter;
        }
        isSecondEnter = Enter && lastStep - firstEnter <= DoubleClick.Seconds;
        if (Enter && !isSecondEnter) firstEnter = Time.Now;
    }
}

/// <summary>Something that is being typed into.</summary>
internal interface IKeyTarget
{
    void Type(string text);

    /// <returns>false when the key is for the game too</returns>
    bool Press(Key key);
}
