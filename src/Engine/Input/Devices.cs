using System.Numerics;
using System.Text;

namespace QuayMeadow.Engine;

/// <summary>Keys that the engine itself answers to. Letters arrive as typed text.</summary>
internal enum Key { Back, Enter, Backspace, Delete, Left, Right, Up, Down, Home, End, SelectAll, Copy, Cut, Paste }

/// <summary>What mouse and keyboard did since the last frame: the window writes it down, the input layer reads it and wipes it out.</summary>
internal sealed class Devices
{
    /// <summary>Pixels from the lower left.</summary>
    public Vector2 Pointer;

    /// <summary>Notches; forward is positive.</summary>
    public float Wheel;

    /// <summary>Each time the left button went down (true) or up. More than one when a click was shorter than a frame.</summary>
    public readonly Queue<bool> Button = new();

    public readonly List<Key> Keys = [];
    public readonly StringBuilder Typed = new();

    public void Wipe()
    {
        Wheel = 0;
        Keys.Clear();
        Typed.Clear();
    }
}
