using QuayMeadow.Engine;

namespace QuayMeadow.ContentBuilder;

/// <summary>Finds where something of a picture is seen.</summary>
internal static class SilhouetteTracer
{
    /// <summary>Fainter pixels are shadow or glow.</summary>
    private const byte Solid = 100;

    /// <returns>The rows of its <see cref="Silhouette"/>; full ones when it is faint everywhere.</returns>
    public static uint[] Trace(byte[] rgba, int width, int height)
    {
        const int Side = Silhouette.Side;
        var rows = new uint[Side];
        for (int y = 0; y < height; y++)
        {
            int line = (height - 1 - y) * width * 4 + 3;
            for (int x = 0; x < width; x++)
            {
                if (rgba[line + x * 4] < Solid) continue;
                // a small picture has fewer pixels than the raster has places
                for (int row = y * Side / height; row <= ((y + 1) * Side - 1) / height; row++) rows[row] |= Places(x * Side / width, ((x + 1) * Side - 1) / width);
            }
        }
        if (Array.TrueForAll(rows, static row => row == 0)) Array.Fill(rows, uint.MaxValue);
        // what floats above the rest belongs to it, and so does the air between
        for (int i = 1; i < Side; i++)
            if (rows[i] == 0) rows[i] = rows[i - 1];
        return rows;
    }

    private static uint Places(int first, int last) => uint.MaxValue >> 31 - (last - first) << first;
}
