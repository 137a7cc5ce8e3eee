/*
 * Flies one reward cell in and later out, both through Go; SetData must come first, as it turns
 * the cell on and fills it.
 */
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>One reward of the popup: it jumps to its place there, and later to its counter.</summary>
public sealed class ClaimRewardItem : Component
{
    private const float Seconds = 0.3f, Small = 0.3f, Faint = 0.6f;

    public CanvasGroup widget;
    public RawImage icon;
    public Label lbl_num, lbl_name;

    public void SetData(int item_id, string num)
    {
        Node.Active = true;
        lbl_num.Text = num;
        var item = new BagItemData(item_id);
        lbl_name.Text = item.Name;
        icon.SetTexture(item.icon);
    }

    public void PlayShow(Node target)
    {
        Node.LocalPosition = default;
        Node.Scale = new Vector2(Small);
        Go(target, Faint, 1);
    }

    public void PlayOut(Node target) => Go(target, 1, 0);

    private void Go(Node target, float from, float to)
    {
        TweenHelper.DOMoveParabola(Node, target.Position, Seconds);
        Tween.Scale(Node, 1, Seconds).Ease(Ease.Linear);
        // Fade is given only its end value, so the start is set here; a cell used before was left
        // at 0 by PlayOut.
        widget.Alpha = from;
        Tween.Fade(widget, to, Seconds).Ease(Ease.Linear);
    }
}
