using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>
/// People click twice, and mean what they saw the first time. The second press belongs to what the first click has hit. When that is gone,
/// covered, or says something else by now, the press belongs to nobody.
/// </summary>
internal sealed class DoubleClick
{
    /// <summary>From one click to the next.</summary>
    public const double Seconds = 0.5;

    /// <summary>Pixels by which a hand strays between two clicks.</summary>
    private const float Distance = 12;

    private static readonly List<Label> labels = [];

    private Sight pressed, clicked;
    private Vector2 pressedAt, clickedAt;
    // of the last click, and of the last that was no second one: whoever hammers on a button means it again after a while
    private double clickedTime = double.NegativeInfinity, firstTime = double.NegativeInfinity;
    private bool isAstray;

    /// <summary>Whether the last press has come so soon after a click, on the same widget or at least near to it, that the two are one double click.</summary>
    public bool IsSecond { get; private set; }

    /// <summary>Whether nobody is to hear of a finger that comes down. It may still leave the spot: a drag is no double click.</summary>
    /// <param name="finger">it may have got somewhere else by now</param>
    /// <param name="top">the topmost UI node where it came down</param>
    /// <param name="seenAt">when the picture was new that the player has seen</param>
    public bool IsAstray(Finger finger, Node? top, double seenAt)
    {
        bool isThere = Vector2.Distance(finger.Pointer, clickedAt) <= Distance;
        if (isAstray && isThere) return true;
        (pressed, pressedAt) = (Sight.Of(top), finger.Position);
        // a button may have moved on, and the hand with it
        IsSecond = (isThere || pressed.Target != null && pressed.Target == clicked.Target) && seenAt - firstTime <= Seconds;
        return isAstray = isThere && seenAt - clickedTime <= Seconds && pressed != clicked;
    }

    public void Release(Vector2 position)
    {
        if (Vector2.Distance(position, pressedAt) > Distance) return;
        (clicked, clickedAt, clickedTime) = (pressed, position, Time.Now);
        if (!IsSecond) firstTime = clickedTime;
    }

    /// <summary>No finger is down.</summary>
    public void Rest() => isAstray = false;

    /// <summary>What a player sees under the finger.</summary>
    /// <param name="Target">null for the world behind the UI</param>
    /// <param name="Words">numbers may change, words may not</param>
    /// <param name="IsOn">a switch that has gone on would go off again</param>
    private readonly record struct Sight(Node? Target, string? Words, bool? IsOn)
    {
        public static Sight Of(Node? top)
        {
            var target = PointerAction.Click.HandlerFor(top) ?? top;
            return target == null || target.Get<ISignOfWorld>() != null ? default : new(target, WordsOf(RowOf(target)), target.Get<Toggle>()?.On);
        }

        /// <summary>Lists use their cells again: only the whole row says whom its button is for.</summary>
        private static Node RowOf(Node target)
        {
            for (var row = target; row.Parent is { Parent: { } view } content; row = content)
                if (view.Get<ScrollView>()?.Content == content) return row;
            return target;
        }

        private static string WordsOf(Node row)
        {
            labels.Clear();
            row.InChildren(labels);
            return string.Concat(labels.SelectMany(static it => it.Text.Where(char.IsLetter)));
        }
    }
}
