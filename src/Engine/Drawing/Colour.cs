/*
 * Holds a colour as four floats and converts it to and from vectors, packed bytes and text. Lerp
 * and the product calculate on Vector and return through the implicit conversion, which does not
 * clamp, so parts may leave 0 to 1 until Packed limits them. The two integer layouts run in
 * opposite directions: Packed and Unpack have red in the lowest byte, Names and TryParse in the
 * highest.
 */
using System.Globalization;
using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>A straight-alpha colour; parts run from 0 to 1.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1), Black = new(0, 0, 0), Clear = new(1, 1, 1, 0);

    /// <summary>
    /// The comparer has to support lookup by a span of characters, because TryParse searches
    /// without making a string.
    /// </summary>
    private static readonly Dictionary<string, uint> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = 0xffffffff, ["black"] = 0x000000ff, ["red"] = 0xff0000ff, ["green"] = 0x008000ff, ["blue"] = 0x0000ffff,
        ["yellow"] = 0xffff00ff, ["orange"] = 0xffa500ff, ["purple"] = 0x800080ff, ["brown"] = 0xa52a2aff, ["grey"] = 0x808080ff,
        ["cyan"] = 0x00ffffff, ["magenta"] = 0xff00ffff, ["lime"] = 0x00ff00ff, ["silver"] = 0xc0c0c0ff, ["clear"] = 0xffffff00,
    };

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    public static Colour Lerp(Colour from, Colour to, float t) => Vector4.Lerp(from.Vector, to.Vector, t);

    public static Colour operator *(Colour a, Colour b) => a.Vector * b.Vector;

    public static implicit operator Colour(Vector4 v) => new(v.X, v.Y, v.Z, v.W);
    public Vector4 Vector => new(R, G, B, A);

    /// <summary>Four bytes in the order red, green, blue, alpha from the lowest, as the graphics card reads them.</summary>
    public uint Packed
    {
        get
        {
            // Clamping keeps a part above 1 from spilling into the next byte. The added half
            // rounds: 0.5 gives 127.5 + 0.5 = 128.
            var v = Vector4.Clamp(Vector, Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
            return (uint)v.X | (uint)v.Y << 8 | (uint)v.Z << 16 | (uint)v.W << 24;
        }
    }

    public static Colour Unpack(uint packed) => new Vector4(packed & 0xff, packed >> 8 & 0xff, packed >> 16 & 0xff, packed >> 24) / 255;

    /// <summary>"#RRGGBB", "#RRGGBBAA" or a name.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out Colour colour)
    {
        // Stays white when the result is false.
        colour = White;
        uint rgba;
        if (text is ['#', .. var digits])
        {
            if (digits.Length is not (6 or 8) || !uint.TryParse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out rgba)) return false;
            // Six digits mean a solid colour: #ff8000 becomes 0xff8000ff.
            if (digits.Length == 6) rgba = rgba << 8 | 0xff;
        }
        else if (!Names.GetAlternateLookup<ReadOnlySpan<char>>().TryGetValue(text, out rgba)) return false;
        colour = new Vector4(rgba >> 24, rgba >> 16 & 0xff, rgba >> 8 & 0xff, rgba & 0xff) / 255;
        return true;
    }
}
