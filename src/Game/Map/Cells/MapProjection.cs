using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Where the cells of a map lie in the world. Most maps are seen at an angle, some from above.</summary>
internal static class MapProjection
{
    private const float x_axis = 2, y_axis = 1.0666668f;

    // a point that belongs to a cell may lie this far beside it after a way there and back
    private const float Rounding = 0.001f;

    private static readonly float sqrt_x_y = MathF.Sqrt(x_axis * x_axis + y_axis * y_axis);

    /// <summary>From a cell to the next one, in the world.</summary>
    private static readonly Vector2 x_dir = new(x_axis / sqrt_x_y, y_axis / sqrt_x_y), y_dir = new(x_axis / sqrt_x_y, -y_axis / sqrt_x_y);

    /// <summary>And back.</summary>
    private static readonly Vector2 x_w_dir = new(sqrt_x_y / x_axis * 0.5f), y_w_dir = new(sqrt_x_y / y_axis * 0.5f, -(sqrt_x_y / y_axis * 0.5f));

    /// <summary>The corner of a cell.</summary>
    public static Vector2 ToWorld(float x, float y, bool isometric) => isometric ? x * x_dir + y * y_dir : new(x, -y);

    public static Cell ToCell(float x, float y, bool isometric)
    {
        return isometric ? new(Whole(x * x_w_dir.X + y * y_w_dir.X), Whole(x * x_w_dir.Y + y * y_w_dir.Y)) : new(Whole(x), Whole(-y));

        static int Whole(float at) => (int)(at + MathF.CopySign(Rounding, at));
    }
}
