using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A way that begins at its first point, ends at its last and bends towards the others.</summary>
/// <param name="controlPoints">in the world</param>
public sealed class BezierCurve(params Vector3[] controlPoints)
{
    /// <summary>Points along the curve; the last one is its end.</summary>
    /// <param name="step">from one to the next; the whole curve is 1</param>
    public List<Vector3> GetWayPoints(float step)
    {
        List<Vector3> points = [];
        for (float u = 0; u < 1; u += step) points.Add(GetLerpPos(u));
        points.Add(GetLerpPos(1));
        return points;
    }

    /// <param name="u">from 0, its beginning, to 1, its end</param>
    public Vector3 GetLerpPos(float u)
    {
        if (controlPoints.Length == 0) return new(0, 0, -1);
        u = Math.Clamp(u, 0, 1);
        Span<Vector3> points = stackalloc Vector3[controlPoints.Length];
        controlPoints.CopyTo(points);
        return CaculateBezierCurve(points, u);
    }

    /// <summary>Takes the points between neighbours, and those between them again, until one is left.</summary>
    private static Vector3 CaculateBezierCurve(Span<Vector3> input, float u)
    {
        for (int left = input.Length - 1; left > 0; left--)
            for (int i = 0; i < left; i++) input[i] = Vector3.Lerp(input[i], input[i + 1], u) with { Z = 0 };
        return input[0];
    }
}
