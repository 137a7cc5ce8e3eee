using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The root of the UI: fits the canvas to the window. A narrower window keeps the width, a wider one the height.</summary>
public class CanvasScaler : Component, ISubtreeState
{
    private const float UnitsPerPixel = 0.01f;
    private int screenVersion;
    private Camera? camera;

    public Vector2 Reference = new(1920, 1080);

    /// <summary>Sets the size of the canvas for the window's size.</summary>
    public virtual void Rescale()
    {
        var screen = Screen.Size;
        float scale = Math.Min(screen.X / Reference.X, screen.Y / Reference.Y);
        GlyphTexture.Typesetter.Atlas.Scale = scale;
        Node.UseRect().SizeDelta = screen / scale;
        Node.Scale = new Vector2(UnitsPerPixel);
        Node.LocalPosition = default;
        if (Camera.OfUi is { } camera) camera.Size = screen.Y / scale * UnitsPerPixel / 2;
    }

    void ISubtreeState.Apply(ref DrawState state, DrawList list) => state.Ui = state.InCanvas = true;

    protected override void OnEnable() => Follow();

    protected override void OnUpdate()
    {
        if (screenVersion != Screen.Version || camera != Camera.OfUi) Follow();
    }

    private void Follow()
    {
        screenVersion = Screen.Version;
        camera = Camera.OfUi;
        Rescale();
    }
}
