using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>Chance that a restart does not change: a place always gets the same number.</summary>
public static class Chance
{
    /// <summary>From 0 to 1.</summary>
    public static float At(int x, int y, int salt)
    {
        uint h = (uint)x * 374761393u + (uint)y * 668265263u + (uint)salt * 2246822519u;
        h = (h ^ h >> 13) * 1274126177u;
        return ((h ^ h >> 16) & 0xffffff) / (float)0x1000000;
    }

    /// <summary>The same for any point of the world, by its hundredths.</summary>
    public static float At(Vector3 place, int salt) => At((int)MathF.Round(place.X * 100), (int)MathF.Round(place.Y * 100), salt);

    /// <summary>Soft hills and valleys from 0 to 1.</summary>
    /// <param name="place">In any unit.</param>
    /// <param name="width">Of a hill, in the same.</param>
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
