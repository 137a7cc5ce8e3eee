using System.Runtime.InteropServices;

namespace QuayMeadow.ContentBuilder;

/// <summary>What pictures need before they share a texture. A pixel is one number: alpha in the highest byte.</summary>
internal static class PixelWork
{
    private const uint alpha = 0xff000000;

    /// <summary>The part of the picture that shows anything, with one empty pixel around it where there is one: left, top, width, height.</summary>
    public static (int X, int Y, int Width, int Height) Visible(byte[] rgba, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba.AsSpan());
        int left = width, right = -1, top = height, bottom = -1;
        for (int y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width, width);
            int first = 0, last = width - 1;
            while (first < width && (row[first] & alpha) == 0) first++;
            if (first == width) continue;
            while ((row[last] & alpha) == 0) last--;
            left = Math.Min(left, first);
            right = Math.Max(right, last);
            top = Math.Min(top, y);
            bottom = y;
        }
        left = Math.Max(left - 1, 0);
        top = Math.Max(top - 1, 0);
        right = Math.Min(right + 1, width - 1);
        bottom = Math.Min(bottom + 1, height - 1);
        return (left, top, right - left + 1, bottom - top + 1);
    }

    public static byte[] Cut(byte[] rgba, int stride, int x, int y, int width, int height)
    {
        var result = new byte[width * height * 4];
        for (int row = 0; row < height; row++)
            rgba.AsSpan(((y + row) * stride + x) * 4, width * 4).CopyTo(result.AsSpan(row * width * 4));
        return result;
    }

    /// <summary>Gives pixels that hardly show the colour of their nearest solid ones: blending between pixels then makes no dark or stray rim.</summary>
    /// <param name="rgba">Changed in place.</param>
    /// <param name="width">In pixels.</param>
    /// <param name="height">In pixels.</param>
    /// <param name="reach">How far the colour spreads.</param>
    public static void SpreadColour(byte[] rgba, int width, int height, int reach)
    {
        const uint solid = 16u << 24;    // below this, rounding has spoilt the colour
        var pixels = MemoryMarshal.Cast<byte, uint>(rgba.AsSpan());
        var done = new bool[pixels.Length];
        var edge = new List<int>();
        for (int i = 0; i < pixels.Length; i++) done[i] = pixels[i] >= solid;
        for (int i = 0; i < pixels.Length; i++)
            if (done[i] && HasOpenNeighbour(done, i, width, height)) edge.Add(i);
        for (; reach > 0 && edge.Count > 0; reach--)
        {
            var next = new List<int>();
            foreach (int from in edge)
            {
                int x = from % width, y = from / width;
                if (x > 0) Spread(pixels, done, from, from - 1, next);
                if (x < width - 1) Spread(pixels, done, from, from + 1, next);
                if (y > 0) Spread(pixels, done, from, from - width, next);
                if (y < height - 1) Spread(pixels, done, from, from + width, next);
            }
            edge = next;
        }
    }

    private static bool HasOpenNeighbour(bool[] done, int i, int width, int height)
    {
        int x = i % width, y = i / width;
        return (x > 0 && !done[i - 1]) || (x < width - 1 && !done[i + 1]) || (y > 0 && !done[i - width]) || (y < height - 1 && !done[i + width]);
    }

    private static void Spread(Span<uint> pixels, bool[] done, int from, int to, List<int> next)
    {
        if (done[to]) return;
        done[to] = true;
        pixels[to] = (pixels[from] & ~alpha) | (pixels[to] & alpha);
        next.Add(to);
    }

    /// <summary>Copies a picture, whose first row is the top, onto a page, whose first row is the bottom, and repeats its edge around it.</summary>
    public static void Paste(byte[] page, int pageWidth, byte[] picture, int width, int height, int x, int y, int rim)
    {
        var to = MemoryMarshal.Cast<byte, uint>(page.AsSpan());
        var from = MemoryMarshal.Cast<byte, uint>(picture.AsSpan());
        for (int row = -rim; row < height + rim; row++)
        {
            var source = from.Slice((height - 1 - Math.Clamp(row, 0, height - 1)) * width, width);
            var target = to.Slice((y + row) * pageWidth, pageWidth);
            source.CopyTo(target[x..]);
            target.Slice(x - rim, rim).Fill(source[0]);
            target.Slice(x + width, rim).Fill(source[^1]);
        }
    }

    /// <summary>The picture and copies of it, each half as large as the one before, down to a single pixel.</summary>
    public static byte[] WithSmallerCopies(byte[] rgba, int width, int height)
    {
        using var all = new MemoryStream();
        all.Write(rgba);
        while (width > 1 || height > 1)
        {
            rgba = Half(rgba, width, height);
            width = Math.Max(1, width / 2);
            height = Math.Max(1, height / 2);
            all.Write(rgba);
        }
        return all.ToArray();
    }

    /// <summary>Colours count as much as they show, so that nothing invisible shines through from afar.</summary>
    private static byte[] Half(byte[] rgba, int width, int height)
    {
        int stepX = width > 1 ? 4 : 0, stepY = height > 1 ? width * 4 : 0, rows = Math.Max(1, height / 2), columns = Math.Max(1, width / 2);
        var result = new byte[rows * columns * 4];
        for (int i = 0; i < result.Length; i += 4)
        {
            int from = i / 4 / columns * 2 * stepY + i / 4 % columns * 2 * stepX;
            ReadOnlySpan<int> at = [from, from + stepX, from + stepY, from + stepX + stepY];
            int red = 0, green = 0, blue = 0, all = 0, alpha = 0;
            foreach (int pixel in at) alpha += rgba[pixel + 3];
            foreach (int pixel in at)
            {
                int weight = alpha == 0 ? 1 : rgba[pixel + 3];
                red += rgba[pixel] * weight;
                green += rgba[pixel + 1] * weight;
                blue += rgba[pixel + 2] * weight;
                all += weight;
            }
            (result[i], result[i + 1], result[i + 2], result[i + 3]) = ((byte)(red / all), (byte)(green / all), (byte)(blue / all), (byte)((alpha + 2) / 4));
        }
        return result;
    }
}
