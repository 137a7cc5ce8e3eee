using SkiaSharp;

namespace QuayMeadow.Engine;

/// <summary>A picture that can be drawn. Its pixels are RGBA bytes with straight alpha; row 0 is the bottom.</summary>
public sealed class Texture
{
    private static Texture? white, missing;
    private bool changed = true;

    private Texture(string name, int width, int height, byte[]? pixels) => (Name, Width, Height, Pixels) = (name, width, height, pixels);

    public static Texture White => white ??= Of("white", 1, 1, [255, 255, 255, 255]);

    /// <summary>What is drawn in place of a picture that cannot be had.</summary>
    public static Texture Missing => missing ??= Of("missing", 2, 2, [255, 0, 200, 255, 40, 40, 40, 255, 40, 40, 40, 255, 255, 0, 200, 255]);

    public string Name { get; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public bool Repeat { get; init; }
    /// <summary>Smaller copies for pictures that are seen from afar.</summary>
    public bool Mipmaps { get; init; }
    public bool Destroyed { get; private set; }

    /// <summary>Null once the pixels live on the graphics card alone.</summary>
    public byte[]? Pixels { get; private set; }

    internal uint GpuId { get; set; }

    /// <summary>Whether the pixels may be dropped after the upload.</summary>
    internal bool Volatile { get; init; }

    public static Texture Create(int width, int height) => Of("made", width, height, new byte[width * height * 4]);

    internal static Texture Of(string name, int width, int height, byte[] pixels) => new(name, width, height, pixels);

    /// <summary>For pictures of the game's content, which are never read back.</summary>
    public static Texture FromContent(string name, int width, int height, byte[] pixels, bool mipmaps) =>
        new(name, width, height, pixels) { Mipmaps = mipmaps, Volatile = true };

    public void Upload(byte[] rgba)
    {
        if (rgba.Length != Width * Height * 4) throw new ArgumentException($"{Name} needs {Width}x{Height} pixels");
        Pixels = rgba;
        changed = true;
    }

    /// <summary>Takes the size of the image; false when the bytes are no image.</summary>
    public bool LoadJpeg(byte[] bytes)
    {
        var size = SKBitmap.DecodeBounds(bytes);
        using var bitmap = size.IsEmpty ? null : SKBitmap.Decode(bytes, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (bitmap == null) return false;
        if ((Width, Height) != (bitmap.Width, bitmap.Height)) Gpu.Current.Release(this);
        (Width, Height) = (bitmap.Width, bitmap.Height);
        Upload(Flipped(bitmap.Bytes, Width * 4));
        return true;
    }

    /// <param name="quality">0 to 100</param>
    public byte[] ToJpeg(int quality)
    {
        if (Pixels == null) return [];
        using var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        System.Runtime.InteropServices.Marshal.Copy(Flipped(Pixels, Width * 4), 0, bitmap.GetPixels(), Pixels.Length);
        using var data = bitmap.Encode(SKEncodedImageFormat.Jpeg, quality);
        return data.ToArray();
    }

    public void Destroy()
    {
        if (Destroyed) return;
        Destroyed = true;
        Gpu.Current.Release(this);
        Pixels = null;
    }

    /// <summary>Whether new pixels wait for the graphics card; asking takes the mark away.</summary>
    internal bool TakeChange()
    {
        bool was = changed;
        changed = false;
        return was;
    }

    internal void Forget() => Pixels = null;

    internal static byte[] Flipped(byte[] rows, int stride)
    {
        var result = new byte[rows.Length];
        for (int from = 0, to = rows.Length - stride; to >= 0; from += stride, to -= stride)
            Buffer.BlockCopy(rows, from, result, to, stride);
        return result;
    }
}
