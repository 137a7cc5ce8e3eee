using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Cuts a part out of what the screen shows.</summary>
public sealed class CaptureScreen : Component
{
    public delegate void OnCaptureEnd(Texture texture);

    public static CaptureScreen? current { get; private set; }

    /// <param name="capture_area">pixels of the screen, from its lower left</param>
    /// <param name="width">of the new picture, whose lower left the area fills</param>
    /// <param name="height">of the new picture</param>
    /// <param name="call_back">gets the picture when the frame is drawn</param>
    public void Capture(RectF capture_area, int width, int height, OnCaptureEnd call_back) => StartRoutine(Grab(capture_area, width, height, call_back));

    protected override void OnStart() => current = this;

    private static IEnumerator Grab(RectF area, int width, int height, OnCaptureEnd call_back)
    {
        yield return Wait.EndOfFrame;
        if (Engine.Capture.Screen() is not { } screen) yield break;
        call_back(Cut(screen, area, width, height));
        screen.Destroy();
    }

    private static Texture Cut(Texture screen, RectF area, int width, int height)
    {
        var (from, to) = (screen.Pixels!, new byte[width * height * 4]);
        int left = Math.Clamp((int)area.X, 0, screen.Width), low = Math.Clamp((int)area.Y, 0, screen.Height);
        int columns = Math.Min(width, Math.Min((int)area.Right, screen.Width) - left), rows = Math.Min(height, Math.Min((int)area.Top, screen.Height) - low);
        for (int row = 0; row < rows && columns > 0; row++)
            Buffer.BlockCopy(from, ((low + row) * screen.Width + left) * 4, to, row * width * 4, columns * 4);
        var picture = Texture.Create(width, height);
        picture.Upload(to);
        return picture;
    }
}
