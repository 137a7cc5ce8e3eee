/*
 * Puts the engine's Window on top of the window library. Open sets the library up and makes the
 * one instance; after that each frame reads the devices and ends with Present, until Close.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace QuayMeadow.Engine;

internal sealed class RaylibWindow : Window
{
    private const int FramesPerSecond = 60;

    private readonly RaylibDevices devices = new();

    /// <summary>
    /// Setting Title calls the library, so the window must be open already.
    /// </summary>
    private RaylibWindow(string title) => Title = title;

    /// <summary>
    /// Drawn pixels, which can outnumber window units on dense displays; ReadDevices passes it on
    /// to scale the mouse.
    /// </summary>
    public override Vector2 Size => new(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
    public override bool Minimised => Raylib.IsWindowMinimized();
    public override bool Focused => Raylib.IsWindowFocused();
    public override bool WantsToClose => Raylib.WindowShouldClose();
    public override string Title { get; set { Raylib.SetWindowTitle(field = value); } }
    public override string Clipboard { get => ReadClipboard(); set => Raylib.SetClipboardText(value); }

    /// <summary>Ends the program, with a word to the player, when this machine has no display.</summary>
    public static RaylibWindow Open(HostOptions options)
    {
        // Comes before InitWindow, whose failures reach the log and end the program through this
        // callback. Once IsWindowOpen is set, the same words are just logged.
        RaylibMessages.Take();
        // the library stops the loop while minimised, and quits on Esc, which is the game's back key
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(options.Width, options.Height, options.Title);
        RaylibMessages.IsWindowOpen = true;
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetTargetFPS(FramesPerSecond);
        return new RaylibWindow(options.Title);
    }

    public override Devices ReadDevices()
    {
        devices.Read(Devices, Size);
        return Devices;
    }

    /// <summary>
    /// EndDrawing swaps the buffers, waits for the target rate and collects the input that the next
    /// ReadDevices finds.
    /// </summary>
    public override void Present() => Raylib.EndDrawing();

    /// <summary>
    /// The text may be null, which becomes an empty string.
    /// </summary>
    private static unsafe string ReadClipboard() => Marshal.PtrToStringUTF8((nint)Raylib.GetClipboardText()) ?? "";

    public override void Close()
    {
        devices.Close();
        Raylib.CloseWindow();
    }
}
