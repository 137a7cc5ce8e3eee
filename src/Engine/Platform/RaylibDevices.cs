/*
 * Fills a Devices object once per Read with what mouse and keyboard did since the last one.
 * Pointer is overwritten, while wheel, button changes, keys and typed text are added to what is
 * there, so emptying them is left to the reader. Button presses come from two sources, the window
 * library and, where there is a connection, the X11 server, and the count in unseen carries over
 * from frame to frame to match them.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace QuayMeadow.Engine;

/// <summary>Reads mouse and keyboard from the window library.</summary>
internal sealed class RaylibDevices
{
    private readonly X11Presses? server = X11Presses.Connect();
    /// <summary>
    /// Presses the server told of less those the library showed; -1 means the library was first.
    /// </summary>
    private int unseen;

    private static readonly Dictionary<KeyboardKey, Key> plain = new()
    {
        [KeyboardKey.Escape] = Key.Back, [KeyboardKey.Enter] = Key.Enter, [KeyboardKey.KpEnter] = Key.Enter,
        [KeyboardKey.Backspace] = Key.Backspace, [KeyboardKey.Delete] = Key.Delete,
        [KeyboardKey.Left] = Key.Left, [KeyboardKey.Right] = Key.Right, [KeyboardKey.Up] = Key.Up, [KeyboardKey.Down] = Key.Down,
        [KeyboardKey.Home] = Key.Home, [KeyboardKey.End] = Key.End,
    };

    private static readonly Dictionary<KeyboardKey, Key> withControl = new()
    {
        [KeyboardKey.A] = Key.SelectAll, [KeyboardKey.C] = Key.Copy, [KeyboardKey.X] = Key.Cut, [KeyboardKey.V] = Key.Paste,
    };

    private static readonly KeyboardKey[] controls = [KeyboardKey.LeftControl, KeyboardKey.RightControl, KeyboardKey.LeftSuper, KeyboardKey.RightSuper];

    private static readonly KeyboardKey[] repeating =
        [KeyboardKey.Backspace, KeyboardKey.Delete, KeyboardKey.Left, KeyboardKey.Right, KeyboardKey.Up, KeyboardKey.Down];

    public void Read(Devices devices, Vector2 screen)
    {
        var window = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        // Mouse places count in window units, the screen in drawn pixels: with a window of
        // 1280x720 and a screen of 2560x1440, (640, 180) becomes (1280, 360), and Y, turned to
        // count from below, 1080.
        var mouse = Raylib.GetMousePosition() * screen / window;
        devices.Pointer = mouse with { Y = screen.Y - mouse.Y };
        devices.Wheel += Raylib.GetMouseWheelMove();
        ReadButton(devices.Button);
        ReadKeys(devices.Keys);
        for (int letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            if (Rune.TryCreate(letter, out var rune)) devices.Typed.Append(rune.ToString());
    }

    public void Close() => server?.Close();

    private void ReadButton(Queue<bool> button)
    {
        if (Raylib.IsMouseButtonPressed(MouseButton.Left))
        {
            button.Enqueue(true);
            unseen--;
        }
        else if (Raylib.IsMouseButtonReleased(MouseButton.Left)) button.Enqueue(false);
        if (server == null) return;
        // told a frame ago and not seen since: pressed and released between two looks, here or in another window
        for (; unseen > 0; unseen--)
        {
            if (!Raylib.IsCursorOnScreen()) continue;
            button.Enqueue(true);
            button.Enqueue(false);
        }
        // New presses wait one frame for the library to show them. One seen in this same frame
        // gives -1 + 1 = 0; one not seen leaves 1, which the next call either cancels or queues as
        // a press and release.
        unseen = Math.Max(unseen, -1) + server.Take();
    }

    private static void ReadKeys(List<Key> keys)
    {
        bool control = Array.Exists(controls, static it => Raylib.IsKeyDown(it));
        for (int code = Raylib.GetKeyPressed(); code != 0; code = Raylib.GetKeyPressed())
        {
            // a quick hand, or a slow frame: it may be up again by now
            control |= controls.Contains((KeyboardKey)code);
            // With control held, keys missing from withControl are dropped, not read as plain
            // ones.
            if ((control ? withControl : plain).TryGetValue((KeyboardKey)code, out var key)) keys.Add(key);
        }
        foreach (var code in repeating)
            if (Raylib.IsKeyPressedRepeat(code)) keys.Add(plain[code]);
    }
}
