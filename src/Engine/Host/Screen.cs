using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>The picture's size in framebuffer pixels, as of this frame.</summary>
internal static class Screen
{
    public static Vector2 Size { get; private set; } = new(1280, 720);

    /// <summary>Counts up when the size changes.</summary>
    public static int Version { get; private set; }

    public static void Resize(Vector2 size)
    {
        if (size == Size || size.X < 1 || size.Y < 1) return;
        Size = size;
        Version++;
    }
}
