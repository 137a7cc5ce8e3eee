using System.Numerics;

namespace QuayMeadow.Engine;

public enum TouchPhase { None, Began, Moved, Stationary, Ended, Cancelled }

/// <summary>The left mouse button as a finger: one phase a frame, and never a release in the frame of its press.</summary>
internal sealed class Finger
{
    private bool isHeldBack;

    public TouchPhase Phase { get; private set; }
    public Vector2 Position { get; private set; }

    /// <summary>Where it has got to: a press that was held back begins where it came down all the same.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>Of the frame before, when it is lifted: so fast it was.</summary>
    public Vector2 Delta { get; private set; }

    public bool Touches => Phase is TouchPhase.Began or TouchPhase.Moved or TouchPhase.Stationary;

    /// <summary>It has come down, but nobody is to know yet: it comes down again in the next frame, unless it is lifted.</summary>
    public void HoldBack() => (Phase, isHeldBack) = (TouchPhase.None, true);

    public void Read(Devices devices, bool cancel)
    {
        bool wasHeldBack = isHeldBack;
        isHeldBack = false;
        if (!cancel && (Touches || wasHeldBack) && devices.Button.TryPeek(out bool stays) && !stays)
        {
            // it is lifted where it was last seen: the way that the pointer has made since may come after the release, and lead to the next tap
            devices.Button.Dequeue();
            Phase = wasHeldBack ? TouchPhase.None : TouchPhase.Ended;
            return;
        }
        Pointer = devices.Pointer;
        (Delta, Position) = wasHeldBack ? (default, Position) : (Pointer - Position, Pointer);
        if (cancel && (Touches || wasHeldBack))
        {
            Phase = wasHeldBack ? TouchPhase.None : TouchPhase.Cancelled;
            devices.Button.Clear();
        }
        else if (wasHeldBack) Phase = TouchPhase.Began;
        else if (devices.Button.TryDequeue(out bool down) && down && !Touches) Phase = TouchPhase.Began;
        else if (!Touches) Phase = TouchPhase.None;
        else Phase = Delta == Vector2.Zero ? TouchPhase.Stationary : TouchPhase.Moved;
    }
}
