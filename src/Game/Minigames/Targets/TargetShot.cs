using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A shot on its way. What the server says of it waits until it has hit.</summary>
public sealed class TargetShot
{
    private const float Seconds = 0.4f, Near = 1.9f, Far = 0.8f, IconAngle = 45;

    private bool has_hit, is_answered;

    /// <param name="item">what flies</param>
    /// <param name="with">an arrow points where it flies, a cork tumbles, an ember burns upwards</param>
    /// <param name="from">on the canvas, from its middle, like <paramref name="to"/></param>
    public static TargetShot Fire(BaseGameObjectData target, int item, TargetingView.ShowType with, Vector3 from, Vector3 to)
    {
        var (shot, sounds) = (new TargetShot(), SoundManager.audio_assets_config);
        SoundManager.Instance().PlayEffect(with switch
        {
            TargetingView.ShowType.Targeting => sounds.bow_shoot,
            TargetingView.ShowType.Gun => sounds.gun_shoot,
            _ => sounds.ember_throw,
        });
        FlyingIcon.Take(UIItemAnimationManager.claim_item_ani_name, GUIManager.Instance.ugui_cache_root, icon =>
        {
            icon.Show(new BagItemData(item).icon);
            var way = to - from;
            icon.Node.LocalPosition = from;
            icon.Node.Angle = with == TargetingView.ShowType.Targeting ? MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - IconAngle : 0;
            icon.Node.Scale = new(Near);
            if (with == TargetingView.ShowType.Gun) Tween.Turn(icon.Node, -360, Seconds).Ease(Ease.Linear);
            Tween.Scale(icon.Node, Far, Seconds).Ease(Ease.Linear);
            Tween.LocalMoveX(icon.Node, to.X, Seconds).Ease(Ease.Linear);
            // up, and then level: an arc as one sees it from behind
            Tween.LocalMoveY(icon.Node, to.Y, Seconds).Ease(Ease.OutQuad).OnDone(() =>
            {
                icon.Node.Angle = 0;
                icon.GiveBack();
                Land();
            });
        }, Land);
        return shot;

        void Land()
        {
            SoundManager.Instance().PlayEffect(with == TargetingView.ShowType.Melt ? sounds.ember_hit : sounds.target_hit);
            if (target.mBaseGameObject is TargetGameObject hit && hit.Alive()) hit.TakeHit();
            shot.has_hit = true;
            shot.ShowResult();
        }
    }

    public void OnAnswered()
    {
        is_answered = true;
        ShowResult();
    }

    private void ShowResult()
    {
        if (has_hit && is_answered) MapManager.Instance.LateRefreshServerDatas();
    }
}
