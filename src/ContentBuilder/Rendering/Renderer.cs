using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace QuayMeadow.ContentBuilder;

/// <summary>
/// Turns drawings into pixels, which takes most of a build. So it keeps them: when a picture changes, the hundreds that share its
/// folder are there already.
/// </summary>
internal static class Renderer
{
    private static readonly string kept = Path.Combine(Checkout.Root, ".build", "pictures");

    /// <summary>Other code or another library may draw the same file differently.</summary>
    private static readonly string version =
        $"{Checkout.HashOf("src/ContentBuilder/Rendering")} {typeof(SKSvg).Module.ModuleVersionId} {typeof(SKSurface).Module.ModuleVersionId}";

    /// <returns>RGBA with straight alpha, row 0 at the top</returns>
    public static byte[] Draw(Source source, int width, int height, float scale)
    {
        string key = $"{source.Hash} {width} {height} {scale} {version}";
        string file = Path.Combine(kept, Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(key))));
        var pixels = new byte[width * height * 4];
        if (File.Exists(file))
        {
            using var packed = new DeflateStream(File.OpenRead(file), CompressionMode.Decompress);
            packed.ReadExactly(pixels);
        }
        else
        {
            Draw(source.File, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul), scale, pixels);
            Keep(pixels, file);
        }
        return pixels;
    }

    private static unsafe void Draw(string file, SKImageInfo size, float scale, byte[] pixels)
    {
        using var svg = new SKSvg();
        var drawing = svg.Load(file) ?? throw new ContentException("cannot be drawn");
        using var surface = SKSurface.Create(size.WithAlphaType(SKAlphaType.Premul));
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(drawing);
        using var shown = surface.PeekPixels();
        fixed (byte* start = pixels) shown.ReadPixels(size, (nint)start, size.RowBytes);
        if (pixels.AsSpan().IndexOfAnyExcept((byte)0) < 0) throw new ContentException("draws nothing");
    }

    private static void Keep(byte[] pixels, string file)
    {
        Directory.CreateDirectory(kept);
        // a build that is broken off, or another one beside it, leaves no half of a file
        string aside = $"{file}.{Path.GetRandomFileName()}";
        using (var packed = new DeflateStream(File.Create(aside), CompressionLevel.Fastest)) packed.Write(pixels);
        try
        {
            File.Move(aside, file);
        }
        catch (IOException) when (File.Exists(file))
        {
            // somebody has drawn the same meanwhile, and may be reading it
            File.Delete(aside);
        }
    }
}
