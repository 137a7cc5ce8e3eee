using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>What a handler is told about the finger. There is one for all: who wants to keep a value copies it.</summary>
public sealed class PointerEvent
{
    /// <summary>Pixels from the lower left.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>Where the finger came down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>Pixels since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The node that took the press, as long as it lasts.</summary>
    public Node? Pressed { get; internal set; }

    /// <summary>The topmost UI node that is under the finger now.</summary>
    public Node? Hit { get; internal set; }

    /// <summary>Notches of the wheel; forward is positive.</summary>
    public float Wheel { get; internal set; }

    /// <summary>The finger's place in a node's own space.</summary>
    public Vector2 In(Node node) => Camera.Of(node) is { } camera ? node.ToLocal(camera.ScreenToWorld(Position)) : Vector2.Zero;

    /// <summary>What is being told right now, and to whom.</summary>
    internal PointerAction? Action;
    internal Node? Handler;

    /// <summary>Passed up until nobody was left.</summary>
    internal bool Refused;
}
