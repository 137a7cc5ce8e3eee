using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Movements that many windows have in common.</summary>
public static class TweenHelper
{
    private const float PopSeconds = 0.2f, LeaveSeconds = 0.4f, Small = 0.9f;

    /// <summary>Shows a small panel softly, at its full size or mirrored.</summary>
    public static void PopIn(Node panel, Vector2 scale)
    {
        FadeIn(panel);
        panel.Scale = Small * scale;
        Tween.Scale(panel, scale, PopSeconds).Ease(Ease.InOutBack);
    }

    /// <summary>Lets go of a small panel.</summary>
    public static void PopOut(Node panel)
    {
        var group = panel.GetOrAdd<CanvasGroup>();
        Tween.Kill(panel);
        Tween.Kill(group);
        Tween.Fade(group, 0.6f, LeaveSeconds).Ease(Ease.Linear);
        Tween.Scale(panel, 0.85f, LeaveSeconds).Ease(Ease.InBack).OnDone(() => panel.Active = false);
    }

    /// <summary>Shows tips: they grow out of the point that they are about.</summary>
    public static void GrowIn(Node tips)
    {
        FadeIn(tips);
        tips.Scale = default;
        Tween.Scale(tips, 1, PopSeconds).Ease(Ease.OutBack);
    }

    /// <summary>Moves like a thrown thing: even across, faster and faster down or up.</summary>
    public static void DOMoveParabola(Node target, Vector3 endValue, float duration, bool snapping = false, Action? onComplete = null) =>
        Throw(Tween.MoveX(target, endValue.X, duration), Tween.MoveY(target, endValue.Y, duration), snapping, onComplete);

    public static void DOMoveParabola(Node target, float x, float y, float z, float duration, bool snapping = false, Action? onComplete = null) =>
        DOMoveParabola(target, new(x, y, z), duration, snapping, onComplete);

    /// <summary>The same below the parent.</summary>
    public static void DOLocalMoveParabola(Node target, Vector3 endValue, float duration, bool snapping = false) =>
        Throw(Tween.LocalMoveX(target, endValue.X, duration), Tween.LocalMoveY(target, endValue.Y, duration), snapping, null);

    private static void FadeIn(Node panel)
    {
        var group = panel.GetOrAdd<CanvasGroup>();
        Tween.Kill(panel);
        Tween.Kill(group);
        panel.Active = true;
        group.Alpha = 0;
        Tween.Fade(group, 1, PopSeconds).Ease(Ease.Linear);
    }

    private static void Throw(Tween across, Tween up, bool snapping, Action? onComplete)
    {
        across.Ease(Ease.Linear);
        up.Ease(Ease.InQuad);
        if (snapping) (_, _) = (across.Snap(), up.Snap());
        if (onComplete != null) up.OnDone(onComplete);
    }
}
