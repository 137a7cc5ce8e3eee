using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Icons that pour out of something, bounce, and fly to their places.</summary>
internal static class DropBurst
{
    private const float GroupSeconds = 0.1f, TopOffsetY = 138.58192f;
    // an icon at its largest, in units of the world
    private const float SizeOnMap = 1.3f;

    /// <param name="icons">in the order in which they appear</param>
    /// <param name="source">where they come from, on the canvas; asked when an icon starts, as the camera may move</param>
    /// <param name="one_by_one">instead of in groups</param>
    /// <param name="callback">called about when the last has arrived</param>
    public static void Play(List<DropIcon> icons, Func<Vector3> source, bool one_by_one, Action? callback)
    {
        for (int i = 0; i < icons.Count; i++)
        {
            var icon = icons[i];
            var (place, widget) = FlyTargets.Mined(new BagItemData(icon.item_id));
            var (to, offset) = (place.Position, Scatter());
            int group = one_by_one ? i : i / UIItemAnimationManager.MAX_MEANTIME_ITEM_ANIM_COUNT;
            TimerManager.Instance.DelayCallFunc(_ => Play(icon, source(), offset, to, widget), GroupSeconds * group);
        }
        if (icons.Count == 0) callback?.Invoke();
        else if (callback != null) TimerManager.Instance.DelayCallFunc(_ => callback(), GroupSeconds * icons.Count + 1);
    }

    /// <param name="drop">what it is</param>
    /// <param name="from">on the canvas</param>
    /// <param name="offset">from there to where it bounces</param>
    /// <param name="to">in the world</param>
    /// <param name="widget">answers when it arrives</param>
    public static void Play(DropIcon drop, Vector3 from, Vector3 offset, Vector3 to, Node? widget)
    {
        var item = new BagItemData(drop.item_id);
        bool is_power = item.IsAddPower();
        if (is_power) Arrival.TellPower(1.7f);
        FlyingIcon.Take(UIItemAnimationManager.claim_item_ani_name, GUIManager.Instance.HUDController.FrontPanel, icon =>
        {
            icon.Node.LocalPosition = from;
            float size = ScaleOnMap(icon.Node);
            icon.Node.Scale = new(size * 0.7f);
            icon.Show(item.icon, () => icon.FlyHome(Bounce(icon.Node, from + offset, size), to, 0.75f, 0.8f, () => Land(drop, widget, is_power)));
        }, () => Arrival.Count(drop.item_id, drop.count));
    }

    /// <summary>However near the map is, what drops is as large as what it came from.</summary>
    private static float ScaleOnMap(Node icon) =>
        Camera.Main is { } camera ? SizeOnMap * GUIManager.Instance.canvasScaler.height / (2 * camera.Size) / icon.Rect!.Width : 1;

    private static Sequence Bounce(Node node, Vector3 at, float size)
    {
        float top = TopOffsetY * Rng.Range(1f, 1.5f);
        return new Sequence()
            .Insert(0, Tween.LocalMoveX(node, at.X, 0.75f).Ease(Ease.Linear))
            .Insert(0, Tween.LocalMoveY(node, at.Y + top, 0.25f).Ease(Ease.OutCubic))
            .Insert(0.25f, Tween.LocalMoveY(node, at.Y, 0.25f).Ease(Ease.InQuad))
            .Insert(0.5f, Tween.LocalMoveY(node, at.Y + 0.4f * top, 0.125f).Ease(Ease.OutCubic))
            .Insert(0.625f, Tween.LocalMoveY(node, at.Y, 0.125f).Ease(Ease.InQuad))
            .Insert(0, Tween.Scale(node, size, 0.5f));
    }

    private static void Land(DropIcon drop, Node? widget, bool is_power)
    {
        if (widget.Alive())
        {
            ButtonEffect.Bounce(widget);
            if (is_power)
            {
                if (widget.Parent is { } bar) ButtonEffect.Bounce(bar);
                Arrival.Flash(widget);
            }
        }
        if (drop.item_id == ItemIds.Gold) Arrival.PlayGold();
        Arrival.Count(drop.item_id, drop.count);
    }

    /// <summary>How far from the source an icon comes down.</summary>
    private static Vector3 Scatter() => new(
        MathF.Cos(Rng.Range(0, MathF.Tau)) * Rng.Range(250, 350), -MathF.Sin(Rng.Range(0, MathF.Tau)) * Rng.Range(80, 100), 0);
}
