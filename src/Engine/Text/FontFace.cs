using System.Buffers.Binary;
using System.IO.MemoryMappedFiles;
using static StbTrueTypeSharp.StbTrueType;

namespace QuayMeadow.Engine;

internal struct GlyphBox
{
    public int Left, Bottom, Right, Top;
}

/// <summary>One font file. It is mapped, not read: only the parts that are used come into memory.</summary>
internal sealed unsafe class FontFace
{
    private const int boldFrom = 600, pairsKept = 1024;

    private readonly stbtt_fontinfo info = new();
    private readonly Pair[] pairs = new Pair[pairsKept];
    private readonly float unit;

    private record struct Pair(int Left, int Right, float Kerning);

    private FontFace(byte* data, int start)
    {
        if (stbtt_InitFont(info, data, start) == 0) return;
        unit = stbtt_ScaleForMappingEmToPixels(info, 1);
        int ascent, descent, gap;
        stbtt_GetFontVMetrics(info, &ascent, &descent, &gap);
        Ascent = ascent * unit;
        Descent = -descent * unit;
        uint style = stbtt__find_table(data, (uint)start, "OS/2");
        Bold = style != 0 && BinaryPrimitives.ReadUInt16BigEndian(new ReadOnlySpan<byte>(data + style + 4, 2)) >= boldFrom;
    }

    /// <summary>Reach above and below the baseline, in ems.</summary>
    public float Ascent { get; }
    public float Descent { get; }
    public bool Bold { get; }

    /// <summary>Null when the file is no sound font.</summary>
    public static FontFace? Open(string path)
    {
        try
        {
            using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
            var view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
            byte* data = null;
            view.SafeMemoryMappedViewHandle.AcquirePointer(ref data);
            int start = Start(new ReadOnlySpan<byte>(data, (int)Math.Min(view.Capacity, int.MaxValue)));
            if (start >= 0 && new FontFace(data, start) is { unit: > 0 } face)
            {
                // a font in use stays until the process ends
                GC.SuppressFinalize(view.SafeMemoryMappedViewHandle);
                return face;
            }
            view.SafeMemoryMappedViewHandle.ReleasePointer();
            view.Dispose();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ArgumentException) { }
        return null;
    }

    /// <returns>0 when the font does not have the character</returns>
    public int Glyph(int character) => stbtt_FindGlyphIndex(info, character);

    /// <summary>Whether there is anything to see: fonts of coloured pictures have glyphs without a shape.</summary>
    public bool IsEmpty(int glyph) => stbtt_IsGlyphEmpty(info, glyph) != 0;

    /// <summary>Distance to the next letter in ems.</summary>
    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(info, glyph, &advance, &bearing);
        return advance * unit;
    }

    /// <summary>What is added between these two, in ems.</summary>
    public float Kerning(int left, int right)
    {
        ref var known = ref pairs[(left * 31 + right) % pairsKept];
        if (known.Left != left || known.Right != right) known = new Pair(left, right, stbtt_GetGlyphKernAdvance(info, left, right) * unit);
        return known.Kerning;
    }

    /// <summary>Around the letter, in font units.</summary>
    public GlyphBox Box(int glyph)
    {
        GlyphBox box;
        return stbtt_GetGlyphBox(info, glyph, &box.Left, &box.Bottom, &box.Right, &box.Top) == 0 ? default : box;
    }

    /// <summary>The outline in font units; to be given back with <see cref="Free"/>.</summary>
    public stbtt_vertex* Shape(int glyph, out int count)
    {
        stbtt_vertex* vertices;
        count = stbtt_GetGlyphShape(info, glyph, &vertices);
        return vertices;
    }

    public void Free(stbtt_vertex* shape)
    {
        if (shape != null) stbtt_FreeShape(info, shape);
    }

    public float Scale(float pixels) => unit * pixels;

    /// <summary>Where the first font of the file starts, or -1 when its tables do not all lie inside the file: the font reader trusts them.</summary>
    private static int Start(ReadOnlySpan<byte> file)
    {
        const int header = 12, record = 16;
        if (file.Length < header + record) return -1;
        int start = file[..4].SequenceEqual("ttcf"u8) ? BinaryPrimitives.ReadInt32BigEndian(file[12..]) : 0;
        if (start < 0 || start > file.Length - header) return -1;
        int tables = BinaryPrimitives.ReadUInt16BigEndian(file[(start + 4)..]);
        if (file.Length - start - header < tables * record) return -1;
        for (int i = 0; i < tables; i++)
        {
            var table = file[(start + header + i * record)..];
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(table[8..]) + BinaryPrimitives.ReadUInt32BigEndian(table[12..]) > file.Length) return -1;
        }
        return start;
    }
}
