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

    /// <param name="_controlPoints">in the world: the curve begins at the first, ends at the last and bends towards the others</param>
    public static void Show(List<Vector3> _controlPoints) => FlyingIcon.Take(way_point_curve_name, GUIManager.Instance.ugui_cache_root,
        curve => curve.Node.Get<TaskWayPointCurve>()!.SetWayPoints(_controlPoints));

    public void SetWayPoints(List<Vector3> _controlPoints)
    {
        foreach (var point in new BezierCurve([.. _controlPoints]).GetWayPoints(step)) TaskWayPoint.ShowInFog(point, waypoints_root);
        After(Seconds, OnPlayEnd);
    }

    public void OnPlayEnd() => ObjectPoolManager.Instance().ReturnObject(way_point_curve_name, way_point_curve_name, Node, true);
}
