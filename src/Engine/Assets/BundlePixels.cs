using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace QuayMeadow.Engine;

/// <summary>Rows of one size of a texture; a texture with smaller copies comes from the largest to the smallest.</summary>
/// <param name="Data">in memory of its own, which is free again as soon as the graphics card has the rows</param>
/// <param name="Level">0 for the texture itself</param>
/// <param name="Width">in pixels</param>
/// <param name="First">the first row</param>
/// <param name="Rows">how many</param>
/// <param name="IsLast">whether the texture is complete with it</param>
internal readonly unsafe record struct PixelPiece(nint Data, int Level, int Width, int First, int Rows, bool IsLast)
{
    public Span<byte> Pixels => new((void*)Data, Width * Rows * 4);

    public static PixelPiece Take(int level, int width, int first, int rows, bool isLast) =>
        new((nint)NativeMemory.Alloc((nuint)(width * rows * 4)), level, width, first, rows, isLast);

    public void Free() => NativeMemory.Free((void*)Data);
}

/// <summary>
/// Brings the pixels of bundled pictures to the graphics card. Another thread unpacks them piece by piece, and each
/// frame hands over as many pieces as its budget allows; a texture is drawn once its last piece is there.
/// </summary>
internal static class BundlePixels
{
    private const int PieceBytes = 1 << 20, SmallBytes = 1 << 16;
    private const double LeastBudget = 0.002, ShareOfFrame = 0.15;

    private static readonly BlockingCollection<Texture> wanted = [];
    private static readonly BlockingCollection<(Texture, PixelPiece)> pieces = [];
    // so many large pieces may wait for the card: it takes them faster than they are unpacked, but only in a frame
    private static readonly SemaphoreSlim room = new(12);
    private static Thread? unpacker;
    private static int waiting;

    public static bool IsBusy => waiting > 0;

    public static void Want(Texture texture)
    {
        waiting++;
        wanted.Add(texture);
        if (unpacker != null) return;
        unpacker = new Thread(Unpack) { IsBackground = true, Name = "pictures" };
        unpacker.Start();
    }

    /// <param name="gpu">Takes the pieces.</param>
    /// <param name="all">Waits for every wanted texture: for a scene of which nothing is on the screen yet.</param>
    public static void HandOver(Gpu gpu, bool all)
    {
        long start = Stopwatch.GetTimestamp();
        // a slow machine has few frames, and they are long anyway
        double budget = Math.Max(LeastBudget, Time.Delta * ShareOfFrame);
        while (waiting > 0 && (all || Stopwatch.GetElapsedTime(start).TotalSeconds < budget))
        {
            if (!pieces.TryTake(out var next, all ? Timeout.Infinite : 0)) return;
            var (texture, piece) = next;
            if (!texture.Destroyed) gpu.Upload(texture, piece);
            if (piece.Pixels.Length > SmallBytes) room.Release();
            piece.Free();
            if (piece.IsLast) waiting--;
        }
    }

    /// <summary>All pixels at once, for those who look at them.</summary>
    public static byte[] Read(Texture texture)
    {
        var pixels = new byte[texture.Width * texture.Height * 4];
        using var reader = new Reader(texture);
        reader.Next(pixels);
        return pixels;
    }

    /// <summary>The pixels of the whole picture, with the empty rim that the atlas leaves out.</summary>
    public static byte[] Cut(Sprite sprite)
    {
        var page = Read(sprite.Texture);
        int width = (int)sprite.Size.X, pageWidth = sprite.Texture.Width;
        var (left, low, part, rows) = ((int)sprite.Source.X, (int)sprite.Source.Y, (int)sprite.Source.Width, (int)sprite.Source.Height);
        var pixels = new byte[width * (int)sprite.Size.Y * 4];
        for (int row = 0; row < rows; row++)
        {
            int to = (row + (int)sprite.Offset.Y) * width + (int)sprite.Offset.X;
            page.AsSpan(((low + row) * pageWidth + left) * 4, part * 4).CopyTo(pixels.AsSpan(to * 4));
        }
        return pixels;
    }

    private static void Unpack()
    {
        foreach (var texture in wanted.GetConsumingEnumerable())
        {
            using var reader = new Reader(texture);
            for (int level = 0; level < texture.Levels; level++)
            {
                int width = Math.Max(1, texture.Width >> level), height = Math.Max(1, texture.Height >> level);
                int most = Math.Max(1, PieceBytes / (width * 4));
                for (int first = 0; first < height; first += most)
                {
                    int rows = Math.Min(most, height - first);
                    if (rows * width * 4 > SmallBytes) room.Wait();
                    var piece = PixelPiece.Take(level, width, first, rows, isLast: level == texture.Levels - 1 && first + rows == height);
                    reader.Next(piece.Pixels);
                    pieces.Add((texture, piece));
                }
            }
        }
    }

    /// <summary>Gives a striped pattern for what cannot be read.</summary>
    private sealed class Reader(Texture texture) : IDisposable
    {
        private Stream? stream;
        private bool damaged;

        public void Next(Span<byte> rows)
        {
            try
            {
                if (!damaged) (stream ??= texture.Content!()).ReadExactly(rows);
            }
            catch (Exception error)    // whatever a damaged file leads to, the game goes on
            {
                Log.Error($"The picture {texture.Name} is damaged: {error.Message}");
                damaged = true;
            }
            if (!damaged) return;
            var pixels = MemoryMarshal.Cast<byte, uint>(rows);
            for (int i = 0; i < pixels.Length; i++) pixels[i] = (i & 16) == 0 ? 0xffc800ff : 0xff282828;
        }

        public void Dispose() => stream?.Dispose();
    }
}
