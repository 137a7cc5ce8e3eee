using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A shot on its way. What the server says of it waits until it has hit.</summary>
public sealed class TargetShot
{
    private const float Seconds = 0.4f, Rise = 45, IconAngle = 45;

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
            float share = 0;
            Tween.To(() => share, value =>
            {
                share = value;
                icon.Node.LocalPosition = Vector3.Lerp(from, to, share) + new Vector3(0, Rise * 4 * share * (1 - share), 0);
                var way = to - from + new Vector3(0, Rise * 4 * (1 - 2 * share), 0);
                icon.Node.Angle = with switch
                {
                    TargetingView.ShowType.Targeting => MathF.Atan2(way.Y, way.X) * 180 / MathF.PI - IconAngle,
                    TargetingView.ShowType.Gun => -360 * share,
                    _ => 0,
                };
                icon.Node.Scale = new(1.9f - 1.1f * share);
            }, 1, Seconds).Ease(Ease.Linear).OnDone(() =>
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
