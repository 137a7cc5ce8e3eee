namespace QuayMeadow.Engine;

/// <summary>Takes the picture on the screen. Only a routine that has waited for the end of the frame finds it whole.</summary>
public static class Capture
{
    /// <summary>Null where nothing is drawn.</summary>
    public static Texture? Screen()
    {
        if (Gpu.Current.Capture() is not { } pixels) return null;
        var texture = Texture.Create((int)Engine.Screen.Size.X, (int)Engine.Screen.Size.Y);
        texture.Upload(pixels);
        return texture;
    }
}
