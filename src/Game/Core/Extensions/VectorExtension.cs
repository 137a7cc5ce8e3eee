using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What the framework's vectors lack.</summary>
public static class VectorExtension
{
    public static Vector2 xy(this Vector3 vector) => new(vector.X, vector.Y);

    public static Vector2 abs(this Vector2 vector) => Vector2.Abs(vector);
    public static Vector3 abs(this Vector3 vector) => Vector3.Abs(vector);

    /// <summary>Only turn and scale of a matrix.</summary>
    public static Matrix4x4 RS(this Matrix4x4 matrix) => matrix with { Translation = default };
}
