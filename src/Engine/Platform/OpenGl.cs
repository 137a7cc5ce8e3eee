using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>The one call that the window library keeps to itself: it fills only whole textures and leaves the smaller copies to the graphics card.</summary>
internal static unsafe class OpenGl
{
    private const uint Texture2D = 0x0de1, Rgba = 0x1908, UnsignedByte = 0x1401;

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> texSubImage2D =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)NativeLibrary.GetExport(NativeLibrary.Load(Library), "glTexSubImage2D");

    private static string Library =>
        OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    /// <summary>Fills rows of the texture that is bound.</summary>
    public static void FillRows(in PixelPiece piece) =>
        texSubImage2D(Texture2D, piece.Level, 0, piece.First, piece.Width, piece.Rows, Rgba, UnsignedByte, (void*)piece.Data);
}
