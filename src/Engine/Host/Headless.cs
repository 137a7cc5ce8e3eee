using System.Diagnostics;
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>
/// The same scenes without window, graphics card or sound device, and with a clock that moves by hand. A test acts
/// like a player: what it taps, drags and types goes through the same frames as in a window.
/// </summary>
public static class Headless
{
    private const float FrameTime = 1 / 60f;
    private static readonly TimeSpan SocketPatience = TimeSpan.FromSeconds(30);

    private static Devices Devices => Window.Current.Devices;

    /// <summary>Names of all that the last frame drew, in order.</summary>
    public static IEnumerable<string> Draws => Frame.DrawList.Names;

    /// <summary>Names of all clips played since the start, in order.</summary>
    public static IReadOnlyList<string> Sounds => Speakers.Current.Played;

    public static IReadOnlyList<string> Errors => Log.Errors;

    public static void Start(Action buildScene, int width = 1280, int height = 720)
    {
        Host.Stop();
        Log.ClearErrors();
        Host.Start(new Window { Size = new Vector2(width, height) }, new Gpu(), new Speakers(), buildScene, true);
    }

    public static void Resize(int width, int height) => Window.Current.Size = new Vector2(width, height);

    public static void Minimise(bool minimised) => Window.Current.Minimised = minimised;

    public static void Focus(bool focused) => Window.Current.Focused = focused;

    public static void Step(int frames = 1, float seconds = FrameTime)
    {
        for (int i = 0; i < frames; i++)
        {
            Time.Advance(seconds);
            Frame.Run();
        }
    }

    /// <summary>Lets seconds pass in the longest frames that count whole: of a longer one <see cref="Time.Delta"/> tells only a part.</summary>
    public static void Advance(float seconds)
    {
        for (int left = (int)MathF.Ceiling(seconds / Time.LongestDelta); left > 0; left--)
        {
            Time.Advance(Time.LongestDelta);
            Frame.Run(seen: left == 1);
        }
    }

    /// <summary>Sets the machine's clock. A laptop that has slept finds it moved on, too.</summary>
    public static void MoveClock(double seconds) => Time.MoveClock(seconds);

    /// <summary>
    /// Runs frames until something is the case. The clock stands while other threads work for the game, and at the end it
    /// waits a little for what a socket may bring: a slow machine changes nothing.
    /// </summary>
    /// <exception cref="TimeoutException">It never was.</exception>
    public static void Until(Func<bool> condition, float seconds = 10)
    {
        long begin = Stopwatch.GetTimestamp();
        for (double end = Time.Now + seconds; !condition();)
        {
            bool idle = Background.WaitForAll(1), over = Time.Now >= end;
            if (over && Stopwatch.GetElapsedTime(begin) > SocketPatience)
                throw new TimeoutException($"Not within {seconds} s. Errors: {string.Join("; ", Errors)}");
            if (over) SpinWait.SpinUntil(static () => false, 1);
            Step(1, idle && !over ? FrameTime : 0);
        }
    }

    /// <summary>The bytes that frames leave to the collector each time: the least of three, for what is made once is kept.</summary>
    public static long Garbage(int frames) => Garbage(() => Step(frames));

    /// <inheritdoc cref="Garbage(int)"/>
    public static long Garbage(Action act)
    {
        long least = long.MaxValue;
        for (int time = 0; time < 3; time++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            act();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }

    /// <summary>Touches the middle of a node and lets go.</summary>
    public static void Tap(string name) => Tap(PointOf(name));

    public static void Tap(Vector2 point) => Hold(point, 0);

    public static void Hold(string name, float seconds) => Hold(PointOf(name), seconds);

    public static void Hold(Vector2 point, float seconds)
    {
        Touch(point);
        Step((int)MathF.Round(seconds / FrameTime));
        Release();
    }

    /// <param name="name">the node whose middle is touched</param>
    /// <param name="by">pixels on the screen</param>
    /// <param name="frames">how long the way takes</param>
    public static void Drag(string name, Vector2 by, int frames = 10)
    {
        var start = PointOf(name);
        Touch(start);
        for (int i = 1; i <= frames; i++) MoveTo(start + by * i / frames);
        Release();
    }

    /// <summary>The first half of a tap.</summary>
    public static void Touch(Vector2 point)
    {
        Devices.Pointer = point;
        Devices.Button.Enqueue(true);
        Step();
    }

    public static void MoveTo(Vector2 point)
    {
        Devices.Pointer = point;
        Step();
    }

    public static void Release()
    {
        Devices.Button.Enqueue(false);
        Step();
    }

    /// <param name="notches">forward is positive</param>
    public static void Wheel(string name, float notches)
    {
        Devices.Pointer = PointOf(name);
        Devices.Wheel = notches;
        Step();
    }

    public static void Type(string text)
    {
        Devices.Typed.Append(text);
        Step();
    }

    public static void Back() => Press(Key.Back);

    internal static void Press(Key key, float seconds = FrameTime)
    {
        Devices.Keys.Add(key);
        Step(1, seconds);
    }

    /// <summary>Where the middle of an active node is on the screen.</summary>
    public static Vector2 PointOf(string name) => PointOf(Node.FindActive(name) ?? throw new ArgumentException($"There is no active node called {name}"));

    public static Vector2 PointOf(Node node)
    {
        var camera = Camera.Of(node) ?? throw new InvalidOperationException($"No camera shows {node}");
        var middle = node.Rect is { } rect ? node.ToWorld(rect.Area.Centre)
            : node.Get<SpriteRenderer>() is { } sprite ? sprite.Bounds.Centre
            : node.ToWorld(Vector2.Zero);
        return camera.WorldToScreen(middle);
    }
}
