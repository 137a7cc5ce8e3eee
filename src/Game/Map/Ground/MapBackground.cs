namespace QuayMeadow.Game;

/// <summary>What lies beyond the edge of a map.</summary>
internal static class MapBackground
{
    private static Camera? camera;
    private static Colour? own;

    private static Camera? Camera => camera = camera.Alive() ? camera : Engine.Camera.Main?.Node.Find("MapBgCamera")?.Get<Camera>();

    /// <summary>For maps that name no colour of their own.</summary>
    public static Colour Default => own ??= Camera?.ClearColor ?? Colour.Clear;

    public static void Paint(Colour colour)
    {
        _ = Default;    // must be known before it is painted over
        Camera?.ClearColor = colour;
    }
}
