namespace QuayMeadow.Game;

/// <summary>A lamp, a mirror, an eye or a block: something that light meets.</summary>
[Building(BuildType.LaserGameObject)]
public sealed class LaserGameObject : BuildGameObject
{
    private LaserColumnBehaviour? column_behaviour;

    /// <summary>Where light touches it. Null until its model has come.</summary>
    public LaserParticlePos? ParticlePos { get; private set; }

    /// <summary>Light has reached it.</summary>
    public bool isActive { get; private set; }

    public LaserObjType type => LaserDataManager.TypeOf(m_data);
    public LaserDirect direct => LaserDataManager.Instance.GetColumnDirectByItemId(m_data);

    public override bool TakesEveryTap => column_behaviour != null;

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        ParticlePos = Node.InChildren<LaserParticlePos>();
        column_behaviour = Node.InChildren<LaserColumnBehaviour>();
        column_behaviour?.SetPiece(this);
        LaserDataManager.Instance.Redraw();
    }

    public override void OnClick()
    {
        var game = LaserDataManager.Instance;
        // the words stand where the light is to go: over this one they would cover the next
        if (game.IsUntouched) (game.Eye?.mBaseGameObject as LaserGameObject ?? this).Tell("mirrors.help");
        if (column_behaviour != null && !game.IsSolved) column_behaviour.ClickColumn();
        else if (game.IsUntouched) return;
        else if (build_config.click_tips != "") Tell(build_config.click_tips);
        else base.OnClick();
    }

    public void SetLightAnim(bool lit)
    {
        isActive = lit;
        animator?.SetBool("light", lit);
        column_behaviour?.ShowLights();
    }

    public void TriggerFinAnim() => animator?.SetTrigger("fin");
}
