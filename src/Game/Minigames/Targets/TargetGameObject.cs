using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Something to shoot at. It shakes when it is hit, and falls with its last point.</summary>
public abstract class TargetGameObject : BuildGameObject
{
    private const string Falling = "fall";

    private readonly List<Animator> parts = [];

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        parts.Clear();
        Node.InChildren(parts);
        ShowLeft();
    }

    public override void OnRecordChanged() => ShowLeft();

    /// <summary>A shot has arrived.</summary>
    public void TakeHit()
    {
        animator?.Play("hit");
        MapEffect.Play("bomb_effect", "hunthit", HudTransform is { } sign ? (GetBaseWorldPos() + sign.Position) / 2 : GetBaseWorldPos());
    }

    public override IEnumerator DestoryGameObjectCo()
    {
        // what it leaves stands in its place already
        MapGridDataManager.Instance.UnRegisterObject(m_data);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.target_fall);
        // its window closes meanwhile
        MapCameraController.instance?.Rest();
        animator?.Play(Falling);
        yield return Wait.Played(animator, Falling);
        Victory.CelebrateAt(build_config.change_to_id, "ui.targeting.won");
        yield return base.DestoryGameObjectCo();
    }

    /// <summary>Tins are missing, ice has melted: the model knows how much of it belongs to which share.</summary>
    private void ShowLeft()
    {
        foreach (var part in parts) part.SetFloat("left", (float)m_data.LeftCost / Math.Max(1, build_config.total_cost));
    }
}
