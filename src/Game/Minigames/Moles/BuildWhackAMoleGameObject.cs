using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>A hole out of which moles look. While a game runs, who taps one scores.</summary>
[Building(BuildType.WhackAMole)]
public sealed class BuildWhackAMoleGameObject : BuildGameObject
{
    /// <summary>What a hole's model plays while nobody looks out.</summary>
    private const string Empty = "b28524_none";
    private const float PointsHeight = 100, PointsSeconds = 1;

    private static readonly Colour good = new(0.17f, 0.93f, 0.13f), bad = new(0.93f, 0.17f, 0.13f);

    private MoleHole? model;
    private int id, index;
    private bool click_lock, is_show;

    public override bool TakesEveryTap => true;

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        model = Node.InChildren<MoleHole>();
        InitAction();
    }

    /// <summary>Nobody looks out.</summary>
    public void InitAction()
    {
        GameOver();
        animator?.Play("idle");
        HidePoints();
    }

    /// <summary>Somebody looks out, for as long as the animation lasts.</summary>
    /// <param name="who">names its states</param>
    /// <param name="place">of the hole, among those of the game</param>
    public void ActionAnimation(int who, int place)
    {
        (id, index) = (who, place);
        click_lock = is_show = true;
        animator?.Play(NameOf(who));
        model?.collider.Active = true;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mole_up);
    }

    public void GameOver()
    {
        click_lock = is_show = false;
        model?.collider.Active = false;
    }

    /// <summary>Between games nobody looks out: whoever taps is shown where to knock.</summary>
    public override void OnClick()
    {
        GamePieces.PointAt(static it => it.mBaseGameObject is BuildWhackAMoleEntranceGameObject);
        base.OnClick();
    }

    /// <summary>A finger has come down on it. Who looked out ducks.</summary>
    public void Touch()
    {
        if (!click_lock) return;
        click_lock = false;
        model?.collider.Active = false;
        animator?.Play(NameOf(id) + "hit");
        int points = WhackAMoleManager.Instance.AddIntegral(id);
        SoundManager.Instance().PlayEffect(points < 0 ? SoundManager.audio_assets_config.mole_wrong : SoundManager.audio_assets_config.mole_hit);
        ShowPoints(points);
    }

    protected override void OnUpdate()
    {
        if (!is_show || animator?.Clip?.Name != Empty) return;
        GameOver();
        WhackAMoleManager.Instance.AnuseWhackAMoleIdBuild(index);
    }

    private static string NameOf(int who) => who.ToString(CultureInfo.InvariantCulture);

    private void ShowPoints(int points)
    {
        if (model == null) return;
        HidePoints();
        var text = model.points;
        text.Text = points.ToString("+0;-0;+0", CultureInfo.InvariantCulture);
        text.Colour = (points < 0 ? bad : good) with { A = 0 };
        text.Node.LocalPosition = default;
        text.Node.Active = true;
        Tween.LocalMoveY(text.Node, PointsHeight, PointsSeconds);
        Tween.Fade(text, 1, PointsSeconds).Loops(2, backAndForth: true).OnDone(HidePoints);
    }

    private void HidePoints()
    {
        if (model == null) return;
        Tween.Kill(model.points);
        Tween.Kill(model.points.Node);
        model.points.Node.Active = false;
    }
}

/// <summary>The parts of a hole's model.</summary>
public sealed class MoleHole : Component
{
    /// <summary>Where whoever looks out can be hit.</summary>
    public Node collider;
    public Label points;
}
