using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>The calls that the window library keeps to itself: it fills only whole textures, leaves the smaller copies to the graphics card, and takes single bytes for grey.</summary>
internal static unsafe class OpenGl
{
    private const uint Texture2D = 0x0de1, Rgba = 0x1908, UnsignedByte = 0x1401, FirstChannel = 0x8e42;
    private const int One = 1, Red = 0x1903;

    private static readonly nint library = NativeLibrary.Load(Library);

    private static readonly delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void> texSubImage2D =
        (delegate* unmanaged<uint, int, int, int, int, int, uint, uint, void*, void>)NativeLibrary.GetExport(library, "glTexSubImage2D");

    private static readonly delegate* unmanaged<uint, uint, int, void> texParameter =
        (delegate* unmanaged<uint, uint, int, void>)NativeLibrary.GetExport(library, "glTexParameteri");

    private static string Library =>
        OperatingSystem.IsWindows() ? "opengl32.dll" : OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1";

    /// <summary>Fills rows of the texture that is bound.</summary>
    public static void FillRows(in PixelPiece piece) =>
        texSubImage2D(Texture2D, piece.Level, 0, piece.First, piece.Width, piece.Rows, Rgba, UnsignedByte, (void*)piece.Data);

    /// <summary>Makes the single channel of the bound texture its alpha, and all of it white.</summary>
    public static void ReadAsAlpha()
    {
        ReadOnlySpan<int> sources = [One, One, One, Red];
        for (int i = 0; i < sources.Length; i++) texParameter(Texture2D, FirstChannel + (uint)i, sources[i]);
    }
}
