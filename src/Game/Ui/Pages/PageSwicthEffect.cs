/*
 * Slides and fades one page of a PageTurningItem, which calls OnHide on the old page and OnShow on
 * the new one.
 */
namespace QuayMeadow.Game;

/// <summary>Lets a page come in from the right and leave to the left.</summary>
public sealed class PageSwicthEffect : Component
{
    public float offset_x = 50, duration = 0.5f;

    private CanvasGroup Group => field ??= Node.GetOrAdd<CanvasGroup>();

    public void OnShow()
    {
        Node.Active = true;
        Move(offset_x, 0);
        Fade(0, 1);
    }

    public void OnHide()
    {
        Move(0, -offset_x).OnDone(() =>
        {
            // Only now, since switching the node off earlier would cut the slide short.
            Node.LocalPosition = default;
            Node.Active = false;
        });
        Fade(1, 0);
    }

    /// <summary>
    /// A fade out leaves alpha at 0, and InitView shows pages without OnShow, so they would stay
    /// invisible.
    /// </summary>
    protected override void OnEnable() => Group.Alpha = 1;

    private Tween Move(float from, float to)
    {
        Tween.Kill(Node);
        Node.LocalPosition = new(from, 0, 0);
        return Tween.LocalMoveX(Node, to, duration).Ease(Ease.OutBack);
    }

    private void Fade(float from, float to)
    {
        Tween.Kill(Group);
        Group.Alpha = from;
        Tween.Fade(Group, to, duration).Ease(Ease.Linear);
    }
}
