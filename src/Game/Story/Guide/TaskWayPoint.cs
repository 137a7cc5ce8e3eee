using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A light over the fog, on the way to what a task asks for. It comes and goes. Its parent is the pooled object.</summary>
public sealed class TaskWayPoint : Component
{
    public const string Asset = "task_way_point";

    private const float ComeSeconds = 0.3f, StaySeconds = 2.15f, LeaveSeconds = 1.85f;

    public CanvasGroup canvasGroup;

    /// <summary>In the world; nowhere as long as it is 0.</summary>
    [Unbound] public Vector3 follow_pos;

    /// <summary>Nothing shines where the fog has gone.</summary>
    public static void ShowInFog(Vector3 pos, Node parent)
    {
        var tile = MapManager.Instance.World2LogicPos(pos).FogTile;
        if (FogManager.Instance.IsFog(tile.x, tile.y)) FlyingIcon.Take(Asset, parent, point => point.Node.Find("marker")!.Get<TaskWayPoint>()!.Show(pos));
    }

    public void Show(Vector3 pos)
    {
        follow_pos = pos;
        Tween.Kill(canvasGroup);
        canvasGroup.Alpha = 0;
        Tween.Fade(canvasGroup, 1, ComeSeconds);
        CancelCalls();
        After(StaySeconds, OnPlayEnd);
        Place();
    }

    public void OnPlayEnd()
    {
        canvasGroup.Alpha = 1;
        Tween.Fade(canvasGroup, 0, LeaveSeconds).OnDone(() => ObjectPoolManager.Instance().ReturnObject(Asset, Asset, Node.Parent!, true));
    }

    protected override void OnLateUpdate() => Place();

    private void Place()
    {
        if (follow_pos != default) Node.Parent!.LocalPosition = GUIManager.Instance.WorldPosToUIPos(follow_pos);
    }
}
