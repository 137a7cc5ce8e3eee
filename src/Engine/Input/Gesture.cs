/*
 * Turns the finger's phases into hover, press, click, drag and drop events. Input.Step calls
 * Follow once a frame after reading the finger: Press picks who gets the click and the drag, and
 * Move and Release hold to that choice until the finger is lifted. All events share one object, so
 * its values last only until the next is told.
 */
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Makes pointer events from the finger's way over the screen.</summary>
internal sealed class Gesture
{
    private const float DragDistance = 10;

    private readonly PointerEvent e = new();
    private Node? entered, exits, clicked, dragged;
    private bool dragging;

    /// <param name="top">the topmost UI node under the finger</param>
    public void Follow(Finger finger, Node? top)
    {
        e.Position = finger.Position;
        // A lifted finger still carries the delta of the frame before; zero keeps Move from
        // telling one more drag.
        e.Delta = finger.Phase == TouchPhase.Ended ? Vector2.Zero : finger.Delta;
        e.Hit = top;
        Hover(top);
        if (finger.Phase == TouchPhase.Began) Press(top);
        else if (finger.Phase != TouchPhase.None && e.Delta != Vector2.Zero) Move();
        if (finger.Phase is TouchPhase.Ended or TouchPhase.Cancelled) Release(top, finger.Phase == TouchPhase.Cancelled);
    }

    /// <summary>False when nothing under the finger scrolls.</summary>
    public bool Scroll(float notches, Node? top)
    {
        e.Wheel = notches;
        if (PointerAction.Scroll.HandlerFor(top) is not { } handler) return false;
        // The event is used again, and Input.PassUp sets this when no handler above is left.
        e.Refused = false;
        PointerAction.Scroll.Tell(handler, e);
        return !e.Refused;
    }

    private void Hover(Node? top)
    {
        var (nowEntered, nowExits) = (PointerAction.Enter.HandlerFor(top), PointerAction.Exit.HandlerFor(top));
        if (exits != nowExits) PointerAction.Exit.Tell(exits, e);
        if (entered != nowEntered) PointerAction.Enter.Tell(nowEntered, e);
        entered = nowEntered;
        exits = nowExits;
    }

    private void Press(Node? top)
    {
        e.Start = e.Position;
        dragging = false;
        clicked = PointerAction.Click.HandlerFor(top);
        dragged = PointerAction.Drag.HandlerFor(top);
        e.Pressed = PointerAction.Down.HandlerFor(top) ?? clicked;
        PointerAction.Down.Tell(e.Pressed, e);
        PointerAction.PotentialDrag.Tell(dragged, e);
    }

    private void Move()
    {
        if (dragged == null) return;
        if (!dragging)
        {
            // After steps of 6 and 5 pixels to the right the distance is 11 and the drag begins;
            // the same frame also tells Drag, with a delta of 5.
            if (Vector2.Distance(e.Start, e.Position) <= DragDistance) return;
            dragging = true;
            PointerAction.BeginDrag.Tell(dragged, e);
        }
        PointerAction.Drag.Tell(dragged, e);
    }

    private void Release(Node? top, bool cancelled)
    {
        PointerAction.Up.Tell(e.Pressed, e);
        // Without a drag handler dragging stays false, so a finger that strays far still clicks
        // when lifted over the same handler.
        if (!cancelled && !dragging && clicked != null && clicked == PointerAction.Click.HandlerFor(top)) PointerAction.Click.Tell(clicked, e);
        if (!cancelled && dragging) PointerAction.Drop.Tell(PointerAction.Drop.HandlerFor(top), e);
        if (dragging) PointerAction.EndDrag.Tell(dragged, e);
        e.Pressed = clicked = dragged = null;
        dragging = false;
    }
}
