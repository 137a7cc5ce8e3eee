using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Fits the canvas to the window and knows its size in canvas units.</summary>
public sealed class CanvasScalerEx : CanvasScaler
{
    public float width { get; private set; }
    public float height { get; private set; }
    public float activeWidth => width;
    public float activeHeight => height;

    /// <summary>In pixels.</summary>
    public static Vector2 screenSize => Host.ScreenSize;

    /// <summary>Canvas units for one pixel.</summary>
    public static float scalingRatio => GUIManager.Instance.canvasScaler.height / screenSize.Y;

    public override void Rescale()
    {
        base.Rescale();
        RefreshScreenScale();
    }

    public void RefreshScreenScale() => (width, height) = (Node.Rect!.Width, Node.Rect.Height);
}
