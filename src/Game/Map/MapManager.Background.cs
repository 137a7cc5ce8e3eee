namespace QuayMeadow.Game;

// What lies beyond the map's edge.
public sealed partial class MapManager
{
    private Camera? _bgCamera;
    private Colour? _DefaultBgColor;

    private Camera? BgCamera => _bgCamera ??= Camera.Main?.Node.Find("MapBgCamera")?.Get<Camera>();

    /// <summary>For maps that name no colour of their own.</summary>
    public Colour DefaultBgColor => _DefaultBgColor ??= BgCamera?.ClearColor ?? Colour.Clear;

    public void SetBgCameraColor(Colour colour)
    {
        _ = DefaultBgColor;    // must be known before it is painted over
        BgCamera?.ClearColor = colour;
    }
}
