using SkiaSharp;

namespace QuayMeadow.Engine;

/// <summary>A picture that can be drawn. Its pixels are RGBA bytes with straight alpha; row 0 is the bottom.</summary>
public sealed class Texture
{
    /// <summary>A few bytes can claim to be a picture that fills all memory.</summary>
    private const int LargestSide = 2048;

    private static Texture? white, missing;
    private bool changed;

    private Texture(string name, int width, int height, byte[]? pixels)
    {
        Name = name;
        Width = width;
        Height = height;
        Pixels = pixels;
        changed = pixels != null;
    }

    public static Texture White => white ??= Of("white", 1, 1, [255, 255, 255, 255]);

    /// <summary>What is drawn in place of a picture that cannot be had.</summary>
    public static Texture Missing => missing ??= Of("missing", 2, 2, [255, 0, 200, 255, 40, 40, 40, 255, 40, 40, 40, 255, 255, 0, 200, 255]);

    public string Name { get; }
    public int Width { get; private set; }
    public int Height { get; private set; }

    /// <summary>Whether it goes on beyond its edges.</summary>
    public bool Repeat
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Gpu.Current.Wrap(this);
        }
    }

    /// <summary>Smaller copies for pictures that are seen from afar.</summary>
    public bool Mipmaps { get; init; }
    internal int Levels => Mipmaps ? System.Numerics.BitOperations.Log2((uint)Math.Max(Width, Height)) + 1 : 1;
    public bool Destroyed { get; private set; }

    /// <summary>Whether it is white all over, and its pixels are a single byte each: their alpha.</summary>
    internal bool IsCoverage { get; private init; }

    /// <summary>Null once it is destroyed. Those of the game's content are read when someone asks.</summary>
    public byte[]? Pixels
    {
        get => field ??= Content == null || Destroyed ? null : BundlePixels.Read(this);
        private set;
    }

    internal uint GpuId { get; set; }

    /// <summary>Where the pixels of a picture of the game's content come from.</summary>
    internal Func<Stream>? Content { get; private init; }

    /// <summary>Where it lies, when it shares the pixels of a larger texture.</summary>
    internal Sprite? Part { get; private init; }

    /// <summary>Whether it can be drawn already: the content's pictures reach the graphics card bit by bit.</summary>
    internal bool Ready { get; set; } = true;

    /// <summary>Whether pictures that somebody wants to draw are still on their way to the graphics card.</summary>
    public static bool AnyOnTheWay => BundlePixels.IsBusy;

    /// <summary>Whether it is not on the graphics card because nobody draws it.</summary>
    internal bool Away { get; set; }
    internal double LastDrawn { get; set; }

    /// <summary>Whether it stays at hand while nobody draws it: <see cref="KeepsPictures"/>.</summary>
    internal bool IsKept { get; set; }

    public static Texture Create(int width, int height) => Of("made", width, height, new byte[width * height * 4]);

    internal static Texture Of(string name, int width, int height, byte[] pixels) => new(name, width, height, pixels);

    /// <param name="width">in pixels</param>
    /// <param name="height">in pixels</param>
    /// <param name="coverage">a byte for each pixel</param>
    internal static Texture OfLetters(int width, int height, byte[] coverage) => new("glyphs", width, height, coverage) { IsCoverage = true };

    /// <summary>A picture of the game's content. Its pixels are kept by the graphics card alone.</summary>
    internal static Texture FromContent(string name, int width, int height, bool mipmaps, bool repeat, Func<Stream> content)
    {
        var texture = new Texture(name, width, height, null) { Mipmaps = mipmaps, Repeat = repeat, Content = content };
        Gpu.Current.Prepare(texture);
        return texture;
    }

    /// <summary>A picture that lies on a larger texture and is drawn from there.</summary>
    internal static Texture Within(Sprite sprite) => new(sprite.Name, (int)sprite.Size.X, (int)sprite.Size.Y, null)
    {
        Part = sprite, Content = () => new MemoryStream(BundlePixels.Cut(sprite)), changed = true,
    };

    public void Upload(byte[] rgba)
    {
        if (rgba.Length != Width * Height * 4) throw new ArgumentException($"{Name} needs {Width}x{Height} pixels");
        Pixels = rgba;
        changed = true;
    }

    /// <summary>Takes the size of the image; false when the bytes are no image, or one that is larger than any that the game draws.</summary>
    public bool LoadJpeg(byte[] bytes)
    {
        var size = SKBitmap.DecodeBounds(bytes);
        using var bitmap = size.IsEmpty || Math.Max(size.Width, size.Height) > LargestSide ? null : SKBitmap.Decode(bytes, new SKImageInfo(size.Width, size.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        if (bitmap == null) return false;
        if ((Width, Height) != (bitmap.Width, bitmap.Height)) Gpu.Current.Release(this);
        Width = bitmap.Width;
        Height = bitmap.Height;
        Upload(Flipped(bitmap.Bytes, Width * 4));
        return true;
    }

    /// <param name="quality">0 to 100</param>
    public byte[] ToJpeg(int quality)
    {
        if (Pixels == null) return [];
        using var bitmap = ToBitmap();
        using var pixels = bitmap.PeekPixels();
        // colours at full size: at half of it strokes leave specks around their edges
        using var data = pixels.Encode(new SKJpegEncoderOptions(quality, SKJpegEncoderDownsample.Downsample444, SKJpegEncoderAlphaOption.Ignore));
        return data!.ToArray();
    }

    public void Destroy()
    {
        if (Destroyed) return;
        Destroyed = true;
        Gpu.Current.Release(this);
        Pixels = null;
    }

    public byte[] ToPng()
    {
        if (Pixels == null) return [];
        using var bitmap = ToBitmap();
        using var data = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Rows that were changed in place: only they go to the graphics card again.</summary>
    internal (int First, int Count) ChangedRows { get; set; }

    /// <summary>Whether new pixels wait for the graphics card; asking takes the mark away.</summary>
    internal bool TakeChange()
    {
        bool was = changed;
        changed = false;
        return was;
    }

    internal static byte[] Flipped(byte[] rows, int stride)
    {
        var result = new byte[rows.Length];
        for (int from = 0, to = rows.Length - stride; to >= 0; from += stride, to -= stride)
            Buffer.BlockCopy(rows, from, result, to, stride);
        return result;
    }

    private SKBitmap ToBitmap()
    {
        var bitmap = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        System.Runtime.InteropServices.Marshal.Copy(Flipped(Pixels!, Width * 4), 0, bitmap.GetPixels(), Pixels!.Length);
        return bitmap;
    }
}
