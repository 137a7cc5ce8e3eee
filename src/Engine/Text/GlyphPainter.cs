using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using static StbTrueTypeSharp.StbTrueType;

namespace QuayMeadow.Engine;

/// <summary>Draws the coverage of single glyphs, row 0 at the bottom.</summary>
internal sealed unsafe class GlyphPainter
{
    private const float slant = 0.2f, flatness = 0.35f;

    private byte[] shape = [], grown = [];

    /// <summary>Lower left corner, seen from the pen on the baseline.</summary>
    public int Left { get; private set; }
    public int Bottom { get; private set; }
    public int Width { get; private set; }
    public int Height { get; private set; }
    public ReadOnlySpan<byte> Coverage => grown.AsSpan(0, Width * Height);

    public void Draw(Strike strike, int glyph)
    {
        float scale = strike.Face.Scale(strike.Size), lean = strike.Slanted ? slant : 0;
        // one more empty pixel all round, so that the soft edge is never cut off
        int margin = (int)MathF.Ceiling(strike.Rim) + 1;
        var box = strike.Face.Box(glyph);
        Left = (int)MathF.Floor((box.Left + box.Bottom * lean) * scale) - margin;
        Bottom = (int)MathF.Floor(box.Bottom * scale) - margin;
        Width = (int)MathF.Ceiling((box.Right + box.Top * lean) * scale) + margin - Left;
        Height = (int)MathF.Ceiling(box.Top * scale) + margin - Bottom;

        int size = Width * Height;
        if (grown.Length < size) (shape, grown) = (new byte[size * 2], new byte[size * 2]);
        Array.Clear(grown, 0, size);
        if (strike.Rim == 0) Fill(strike.Face, glyph, scale, lean, grown);
        else
        {
            Array.Clear(shape, 0, size);
            Fill(strike.Face, glyph, scale, lean, shape);
            Grow(strike.Rim, margin);
        }
    }

    private void Fill(FontFace face, int glyph, float scale, float lean, byte[] target)
    {
        var outline = face.Shape(glyph, out int count);
        for (int i = 0; lean != 0 && i < count; i++)
        {
            ref var v = ref outline[i];
            v.x += (short)(v.y * lean);
            v.cx += (short)(v.cy * lean);
            v.cx1 += (short)(v.cy1 * lean);
        }
        fixed (byte* pixels = target)
        {
            var bitmap = new stbtt__bitmap { w = Width, h = Height, stride = Width, pixels = pixels };
            if (count > 0) stbtt_Rasterize(&bitmap, flatness, outline, count, scale, scale, 0, 0, Left, Bottom, 0, null, false);
        }
        face.Free(outline);
    }

    /// <summary>Stamps a soft round dot on every pixel of the shape. The empty margin keeps rows apart, so that all of them move as one.</summary>
    private void Grow(float rim, int margin)
    {
        int first = margin * Width, count = (Height - 2 * margin) * Width;
        for (int y = -margin; y <= margin; y++)
            for (int x = -margin; x <= margin; x++)
            {
                float reach = rim + 0.5f - MathF.Sqrt(x * x + y * y);
                if (reach > 0) Stamp(shape.AsSpan(first, count), grown.AsSpan(first + y * Width + x, count), (byte)(Math.Min(reach, 1) * 255));
            }
    }

    // PERF: the bulk of the work for the first text, when other code is not optimised yet
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Stamp(ReadOnlySpan<byte> from, Span<byte> onto, byte strength)
    {
        int i = 0, step = Vector<byte>.Count;
        var limit = new Vector<byte>(strength);
        ref byte source = ref MemoryMarshal.GetReference(from), target = ref MemoryMarshal.GetReference(onto);
        for (; i <= from.Length - step; i += step)
        {
            var stamped = Vector.Min(Vector.LoadUnsafe(ref source, (nuint)i), limit);
            Vector.Max(Vector.LoadUnsafe(ref target, (nuint)i), stamped).StoreUnsafe(ref target, (nuint)i);
        }
        for (; i < from.Length; i++) onto[i] = Math.Max(onto[i], Math.Min(from[i], strength));
    }
}
