using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>What the engine asks of a window. This one exists in memory only, for tests.</summary>
internal class Window
{
    public static Window Current { get; set; } = new();

    public virtual Vector2 Size { get; set; } = new(1280, 720);
    public virtual bool Minimised { get; set; }
    public virtual bool Focused { get; set; } = true;
    public virtual bool WantsToClose => false;
    public virtual string Clipboard { get; set; } = "";
    public virtual string Title { get; set; } = "";

    /// <summary>What tests feed, and what a real window fills in when it is asked.</summary>
    public Devices Devices { get; } = new();

    /// <summary>Called once a frame.</summary>
    public virtual Devices ReadDevices() => Devices;

    /// <summary>Shows the frame and waits until the next is due.</summary>
    public virtual void Present() { }

    public virtual void Close() { }
}
