using System.Numerics;

namespace QuayMeadow.ContentBuilder;

/// <summary>Chance that is the same at every build: a place always gets the same number.</summary>
internal static class Chance
{
    /// <summary>From 0 to 1.</summary>
    public static float At(int x, int y, int salt)
    {
        uint h = (uint)x * 374761393u + (uint)y * 668265263u + (uint)salt * 2246822519u;
        h = (h ^ h >> 13) * 1274126177u;
        return ((h ^ h >> 16) & 0xffffff) / (float)0x1000000;
    }

    /// <summary>Soft hills and valleys from 0 to 1.</summary>
    /// <param name="place">In cells.</param>
    /// <param name="width">Of a hill, in cells.</param>
    /// <param name="salt">Others than those of another number.</param>
    public static float Hills(Vector2 place, float width, int salt)
    {
        var at = place / width;
        int x = (int)MathF.Floor(at.X), y = (int)MathF.Floor(at.Y);
        float s = Soft(at.X - x), t = Soft(at.Y - y);
        return float.Lerp(float.Lerp(At(x, y, salt), At(x + 1, y, salt), s), float.Lerp(At(x, y + 1, salt), At(x + 1, y + 1, salt), s), t);
    }

    private static float Soft(float t) => t * t * (3 - 2 * t);
}
