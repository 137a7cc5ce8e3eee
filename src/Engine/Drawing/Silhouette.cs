using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Where something of a picture is seen, in a raster as fine as a finger needs it. Places count from 0,0 to 1,1.</summary>
/// <param name="rows">From bottom to top; the lowest bit is the left end.</param>
public sealed class Silhouette(uint[] rows)
{
    public const int Side = 32;

    /// <summary>Of a picture without gaps, and of one that nobody has traced.</summary>
    public static Silhouette Full { get; } = new([.. Enumerable.Repeat(uint.MaxValue, Side)]);

    public bool Shows(Vector2 place) => (rows[At(place.Y)] >> At(place.X) & 1) != 0;

    /// <summary>Whether it is seen there, or on both sides: between the stalks of reeds.</summary>
    public bool Surrounds(Vector2 place)
    {
        uint row = rows[At(place.Y)];
        int column = At(place.X);
        return row >> column != 0 && row << Side - 1 - column != 0;
    }

    private static int At(float place) => Math.Clamp((int)(place * Side), 0, Side - 1);
}
