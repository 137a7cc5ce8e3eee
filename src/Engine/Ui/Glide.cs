using System.Numerics;

namespace QuayMeadow.Engine;

/// <summary>How a scrolled content slows down, stretches beyond its ends and springs back.</summary>
internal static class Glide
{
    private const float LeftAfterSecond = 0.135f, SpringTime = 0.1f, Still = 1;

    /// <summary>The speed that comes to rest after one unit.</summary>
    public static readonly float SpeedForWay = -MathF.Log(LeftAfterSecond);

    /// <returns>the way in this frame</returns>
    public static float Slow(ref Vector2 speed, int axis)
    {
        float before = speed[axis];
        speed[axis] *= MathF.Pow(LeftAfterSecond, Time.Delta);
        if (Math.Abs(speed[axis]) < Still) speed[axis] = 0;
        return (before - speed[axis]) / SpeedForWay;
    }

    /// <summary>A spring without swing, for any length of frame.</summary>
    /// <returns>the way in this frame</returns>
    public static float SpringBack(ref Vector2 speed, int axis, float beyond)
    {
        const float stiffness = 2 / SpringTime;
        float decay = MathF.Exp(-stiffness * Time.Delta);
        float push = (speed[axis] + stiffness * beyond) * Time.Delta;
        speed[axis] = (speed[axis] - stiffness * push) * decay;
        float left = (beyond + push) * decay;
        if (Math.Abs(left) > 0.05f || Math.Abs(speed[axis]) > Still) return left - beyond;
        speed[axis] = 0;
        return -beyond;
    }

    /// <summary>How much of a pull beyond the end is followed; never more than the view.</summary>
    public static float Rubber(float beyond, float room) =>
        room <= 0 ? 0 : (1 - 1 / (Math.Abs(beyond) * 0.55f / room + 1)) * room * Math.Sign(beyond);
}
