using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A card with two sides. Each has a button that turns it over.</summary>
public sealed class FlipEffect : Component
{
    private const float Near = 0.98f, Tall = 1.1f;

    public Node obj_obverse_side, btn_show_reverse, obj_reverse_side, btn_show_obverse;

    /// <summary>Told at half-time whether the reverse is seen from now on.</summary>
    public Action<bool>? FlipEventCallBack;

    /// <summary>Seconds that each half takes, and those before and after.</summary>
    public float animtion_time = 0.25f, interval_time = 0.05f;

    private bool is_tweening, is_reverse;

    public bool GetReverseStatus() => is_reverse;
    public bool GetTweeningStatus() => is_tweening;

    /// <summary>Shows a side at once.</summary>
    public void ResetStatus(bool _is_reverse)
    {
        is_reverse = _is_reverse;
        obj_obverse_side.Active = !is_reverse;
        obj_reverse_side.Active = is_reverse;
    }

    /// <summary>Turns the card over, unless it is turning.</summary>
    public void FilpAnim()
    {
        if (is_tweening) return;
        is_tweening = true;
        Tween.Kill(Node);
        Node.Scale = Vector2.One;
        new Sequence()
            .Append(Tween.Scale(Node, Near, interval_time))
            .Append(Tween.Scale(Node, new Vector2(0, Tall), animtion_time))
            .Call(() =>
            {
                ResetStatus(!is_reverse);
                FlipEventCallBack?.Invoke(is_reverse);
            })
            .Append(Tween.Scale(Node, Near, animtion_time))
            .Append(Tween.Scale(Node, 1, interval_time))
            .OnDone(() => is_tweening = false);
    }

    protected override void OnStart()
    {
        // the button of the side that is not seen may still be under the finger
        EventListener.Get(btn_show_reverse).onClick = _ => { if (!is_reverse) FilpAnim(); };
        EventListener.Get(btn_show_obverse).onClick = _ => { if (is_reverse) FilpAnim(); };
        ResetStatus(false);
    }
}
