using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Moves like a thrown thing: even across, faster and faster down or up.</summary>
public static class TweenHelper
{
    public static void DOMoveParabola(Node target, Vector3 endValue, float duration, bool snapping = false, Action? onComplete = null) =>
        Throw(Tween.MoveX(target, endValue.X, duration), Tween.MoveY(target, endValue.Y, duration), snapping, onComplete);

    public static void DOMoveParabola(Node target, float x, float y, float z, float duration, bool snapping = false, Action? onComplete = null) =>
        DOMoveParabola(target, new(x, y, z), duration, snapping, onComplete);

    /// <summary>The same below the parent.</summary>
    public static void DOLocalMoveParabola(Node target, Vector3 endValue, float duration, bool snapping = false) =>
        Throw(Tween.LocalMoveX(target, endValue.X, duration), Tween.LocalMoveY(target, endValue.Y, duration), snapping, null);

    private static void Throw(Tween across, Tween up, bool snapping, Action? onComplete)
    {
        across.Ease(Ease.Linear);
        up.Ease(Ease.InQuad);
        if (snapping) (_, _) = (across.Snap(), up.Snap());
        if (onComplete != null) up.OnDone(onComplete);
    }
}
