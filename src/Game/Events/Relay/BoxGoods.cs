/*
 * Animates the contents of an opened box in two coroutines: Rise brings the icons out around it,
 * and FlyHome sends them to the places of their items. Both share the icons list, which holds what
 * has been taken and not yet given back. An icon leaves the list when it lands, and Clear gives
 * back the rest, so each is returned once.
 */
using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>What comes out of one box: it rises around the lid, and flies to where it belongs.</summary>
internal sealed class BoxGoods
{
    private const string marathon_effect_name = "UIClaimItemWithNum";
    private const float Small = 0.75f, SwellSeconds = 1.5f, RiseSeconds = 0.3f, NextSeconds = 0.35f, FlySeconds = 0.6f, LeaveSeconds = 0.3f;

    /// <summary>
    /// One offset per icon, in the box's own space. Their number is also the limit: of seven
    /// contents, Rise shows the first five.
    /// </summary>
    private static readonly Vector2[] effect_offset = [new(0, 50), new(-64, 64), new(64, 64), new(-112, 14), new(112, 14)];

    private readonly List<(int Item, FlyingIcon Icon)> icons = [];

    public IEnumerator Rise(Node box, OrderRewardConfig reward)
    {
        foreach (var (i, good) in reward.Contents.Take(effect_offset.Length).Index())
        {
            FlyingIcon.Take(marathon_effect_name, GUIManager.Instance.HUDController.FrontPanel, icon =>
            {
                icons.Add((good.ItemId, icon));
                icon.Node.Position = box.Position;
                icon.Show(new BagItemData(good.ItemId).icon);
                icon.Node.Find("num")!.Get<Label>()!.Text = $"x{good.ItemNum}";
                icon.Node.Scale = new(Small);
                Tween.Scale(icon.Node, 1, SwellSeconds).Ease(Ease.OutElastic);
                Tween.Move(icon.Node, box.ToWorld(effect_offset[i]), RiseSeconds).Ease(Ease.OutBack);
            });
            // Longer than the rise of 0.3 seconds but shorter than the swelling of 1.5, so the
            // next icon comes while the earlier ones still swing.
            yield return Wait.Seconds(NextSeconds);
        }
    }

    public IEnumerator FlyHome()
    {
        // Loops over a copy, because icons leave every 0.3 seconds but fly for 0.6: the first
        // lands and is removed from the list while the loop may still be running. The last is
        // still in the air when this coroutine ends.
        foreach (var (item, icon) in icons.ToList())
        {
            var home = GUIManager.Instance.posHelper.GetTransformByItemId(item, item >= BagDataManager.BUILD_BEGIN);
            TweenHelper.DOMoveParabola(icon.Node, home.Position, FlySeconds, false, () =>
            {
                icons.Remove((item, icon));
                icon.GiveBack();
            });
            yield return Wait.Seconds(LeaveSeconds);
        }
    }

    /// <summary>Nothing stays on the screen of what has not arrived.</summary>
    public void Clear()
    {
        foreach (var (_, icon) in icons)
        {
            // The tween is stopped first, or it would go on moving an icon that has been given
            // back.
            Tween.Kill(icon.Node);
            icon.GiveBack();
        }
        icons.Clear();
    }
}
