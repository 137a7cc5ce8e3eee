using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The same scenes without window, graphics card or sound device, and with a clock that moves by hand.</summary>
public static class Headless
{
    private const float FrameTime = 1 / 60f;

    /// <summary>Names of all that the last frame drew, in order.</summary>
    public static IEnumerable<string> Draws => Frame.DrawList.Names;
    public static IReadOnlyList<string> Errors => Log.Errors;

    public static void Start(Action buildScene, int width = 1280, int height = 720)
    {
        Host.Stop();
        Log.ClearErrors();
        Host.Start(new Window { Size = new Vector2(width, height) }, new Gpu(), buildScene, true);
    }

    public static void Resize(int width, int height) => Window.Current.Size = new Vector2(width, height);

    public static void Step(int frames = 1, float seconds = FrameTime)
    {
        for (int i = 0; i < frames; i++)
        {
            Time.Advance(seconds);
            Frame.Run();
        }
    }
}
