namespace QuayMeadow.Game;

/// <summary>A pipe that turns by a quarter with each tap. Between the games it is a stone like others.</summary>
[Building(BuildType.PipeRoll)]
public sealed class BuilldPipeRollGameObject : BuildGameObject
{
    private readonly List<Animator> animators = [];
    private int pipe_type = PipeRollItemConfig.Blank;
    private bool is_click, is_finish;
    private DelayedCall? filling;

    /// <summary>How it lies.</summary>
    public int Direction { get; private set; }

    /// <summary>Where it is open as it lies; null for a stone.</summary>
    public PipeRollItemConfig.sub_direction? Openings => pipe_type == PipeRollItemConfig.Blank ? null : Steps[Direction];

    public override bool TakesEveryTap => true;

    private List<PipeRollItemConfig.sub_direction> Steps => PipeRollItemConfig.GetRow(pipe_type)!.direction;

    /// <param name="pipe_type">its kind</param>
    /// <param name="direction">how it lies</param>
    /// <param name="can_turn">springs and drains lie as they lie</param>
    public void SetData(int pipe_type, int direction, bool can_turn)
    {
        this.pipe_type = pipe_type;
        // an update may have laid another kind there since the player turned it
        Direction = direction % Steps.Count;
        is_click = can_turn && Steps.Count > 1;
        SetIsFinish(false, 0);
        Lie();
    }

    /// <summary>Fills it, or lets it run dry.</summary>
    /// <param name="flag">whether water comes</param>
    /// <param name="seconds">until it is there</param>
    public void SetIsFinish(bool flag, float seconds)
    {
        if (flag == is_finish) return;
        is_finish = flag;
        filling?.Cancel();
        if (flag && seconds > 0) filling = After(seconds, Fill);
        else Fill();
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        animators.Clear();
        Node.InChildren(animators, inactive: true);
        Lie();
        Fill();
    }

    public override void OnClick()
    {
        var game = PipeRollManager.Instance;
        if (!game.Underway)
        {
            if (game.HasLevel) GamePieces.PointAt(static it => it.mBaseGameObject is BuilldEnterPipeRollGameObject);
            base.OnClick();
        }
        else if (is_click && !game.is_judgment && animator?.State.Time >= 1)
        {
            Direction = (Direction + 1) % Steps.Count;
            SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.pipe_turn);
            Lie();
            game.Judgment();
            game.KeepTurns();
        }
    }

    private void Lie() => animator?.Play($"{pipe_type}-{Direction}");

    private void Fill()
    {
        foreach (var part in animators) part.SetBool("IsFinsh", is_finish);
    }
}
