using System.Buffers.Binary;
using System.IO.MemoryMappedFiles;
using System.Text;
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
    /// <param name="path">Of one font, or of a collection.</param>
    /// <param name="family">How the name of the wanted one of a collection ends; without such a one it is the first.</param>
    public static FontFace? Open(string path, string family = "")
    {
        try
        {
            using var file = MemoryMappedFile.CreateFromFile(path, FileMode.Open, null, 0, MemoryMappedFileAccess.Read);
            var view = file.CreateViewAccessor(0, 0, MemoryMappedFileAccess.Read);
            byte* data = null;
            view.SafeMemoryMappedViewHandle.AcquirePointer(ref data);
            var starts = Starts(new ReadOnlySpan<byte>(data, (int)Math.Min(view.Capacity, int.MaxValue)));
            int wanted = Math.Max(0, starts.FindIndex(start => family != "" && FamilyOf(data, start).EndsWith(family, StringComparison.Ordinal)));
            if (starts.Count > 0 && new FontFace(data, starts[wanted]) is { unit: > 0 } face)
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

    private static string FamilyOf(byte* data, int start)
    {
        const int microsoft = 3, unicode = 1, english = 0x409, family = 1;
        var font = new stbtt_fontinfo();
        int length = 0;
        sbyte* name = stbtt_InitFont(font, data, start) == 0 ? null : stbtt_GetFontNameString(font, &length, microsoft, unicode, english, family);
        return name == null ? "" : Encoding.BigEndianUnicode.GetString((byte*)name, length);
    }

    /// <summary>Where the fonts of the file start. One whose tables do not all lie inside the file is left out: the font reader trusts them.</summary>
    private static List<int> Starts(ReadOnlySpan<byte> file)
    {
        const int header = 12, place = 4;
        if (file.Length < header + place) return [];
        List<int> starts = [];
        if (file[..4].SequenceEqual("ttcf"u8))
        {
            int most = (file.Length - header) / place;
            for (int i = 0; i < Math.Min(BinaryPrimitives.ReadUInt32BigEndian(file[8..]), most); i++)
                starts.Add(BinaryPrimitives.ReadInt32BigEndian(file[(header + i * place)..]));
        }
        else starts.Add(0);
        for (int i = starts.Count - 1; i >= 0; i--)
            if (!IsWhole(file, starts[i])) starts.RemoveAt(i);
        return starts;
    }

    private static bool IsWhole(ReadOnlySpan<byte> file, int start)
    {
        const int header = 12, record = 16;
        if (start < 0 || start > file.Length - header) return false;
        int tables = BinaryPrimitives.ReadUInt16BigEndian(file[(start + 4)..]);
        if (file.Length - start - header < tables * record) return false;
        for (int i = 0; i < tables; i++)
        {
            var table = file[(start + header + i * record)..];
            if ((long)BinaryPrimitives.ReadUInt32BigEndian(table[8..]) + BinaryPrimitives.ReadUInt32BigEndian(table[12..]) > file.Length) return false;
        }
        return true;
    }
}
