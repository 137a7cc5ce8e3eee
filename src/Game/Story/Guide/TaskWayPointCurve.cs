using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Lights over the fog along a curve.</summary>
public sealed class TaskWayPointCurve : Component
{
    public const string way_point_curve_name = "task_way_point_curve";

    /// <summary>Longer than a light shines.</summary>
    private const float Seconds = 5;

    public Node waypoints_root;
    /// <summary>From one light to the next; the whole curve is 1.</summary>
    public float step = 0.06f;

    private List<Vector3> controlPoints = [];

    /// <param name="_controlPoints">in the world: the curve begins at the first, ends at the last and bends towards the others</param>
    public static void Show(List<Vector3> _controlPoints) => FlyingIcon.Take(way_point_curve_name, GUIManager.Instance.ugui_cache_root,
        curve => curve.Node.Get<TaskWayPointCurve>()!.SetWayPoints(_controlPoints));

    public void SetWayPoints(List<Vector3> _controlPoints)
    {
        controlPoints = _controlPoints;
        foreach (var point in GetWayPoints(step)) TaskWayPoint.ShowInFog(point, waypoints_root);
        After(Seconds, OnPlayEnd);
    }

    /// <summary>Points along the curve; the last one is its end.</summary>
    public List<Vector3> GetWayPoints(float step)
    {
        List<Vector3> points = [];
        for (float u = 0; u < 1; u += step) points.Add(GetLerpPos(u));
        points.Add(GetLerpPos(1));
        return points;
    }

    /// <param name="u">from 0, its beginning, to 1, its end</param>
    public Vector3 GetLerpPos(float u) => controlPoints.Count == 0 ? new(0, 0, -1) : CaculateBezierCurve([.. controlPoints], Math.Clamp(u, 0, 1));

    public void OnPlayEnd() => ObjectPoolManager.Instance().ReturnObject(way_point_curve_name, way_point_curve_name, Node, true);

    /// <summary>Points between neighbours, and between those again, until one is left.</summary>
    private static Vector3 CaculateBezierCurve(Vector3[] points, float u)
    {
        for (int left = points.Length - 1; left > 0; left--)
            for (int i = 0; i < left; i++) points[i] = Vector3.Lerp(points[i], points[i + 1], u) with { Z = 0 };
        return points[0];
    }
}
