using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A bomb that stands on the map, and can lie on whatever stands there.</summary>
public abstract class Bomb : BuildGameObject
{
    private const int Blocks = (int)(BlockType.HardBlock | BlockType.Fog);
    private const float BangSeconds = 1.6f;

    private protected readonly BombMarks marks = new();

    /// <summary>Its row in the table of bombs.</summary>
    protected abstract BombConfig? Power { get; }

    public override void Clear()
    {
        base.Clear();
        marks.Clear();
    }

    public static void TellNothingToClear(Action? answered = null) => ConfirmView.Tell(UtilsFunc.I18n("ui.attention"), UtilsFunc.I18n("ui.tips.map.clear"), answered);

    /// <summary>What it would hit where it is, and how much of each.</summary>
    public OrderedDictionary<int, int> FindTargets() => BombTargets.Around(GetLogicPosition(), Power?.power ?? 0);

    /// <summary>Marks what it would hit now.</summary>
    public virtual void UpdateBombAreaRendererStatus() => marks.Show(FindTargets());

    /// <returns>whether it may lie there</returns>
    protected bool ShowPlace() =>
        MapManager.Instance.GetSelectObjGridRenderer()?.UpdateGrid(GetLogicPosition(), GetSize(), Blocks, result_only: false, force_update_mesh: false) ?? false;

    /// <summary>Three, two, one.</summary>
    /// <param name="place">in the world</param>
    /// <param name="id">of what explodes: each counts for itself</param>
    public static IEnumerator CountDownTips(Vector3 place, int id)
    {
        for (int left = 3; left > 0; left--)
        {
            GUIManager.Instance.HUDController.AddTips(place, left.ToString(), $"{id}{left}", is_punch_style: true);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>The fuse burns. It cannot be touched any more.</summary>
    public void ShowPreBombEffect()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.bomb_start);
        SetFuse(true);
    }

    protected void PutOut() => SetFuse(false);

    protected IEnumerator Explode()
    {
        marks.Clear();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.bomb_explode);
        animator?.SetBool("work", true);
        yield return Wait.Seconds(BangSeconds);
        yield return base.DestoryGameObjectCo();
    }

    private void SetFuse(bool burns)
    {
        animator?.SetBool("pre_work", burns);
        if (Node.InChildren<HitShape>() is { } shape) shape.Enabled = !burns;
    }
}
