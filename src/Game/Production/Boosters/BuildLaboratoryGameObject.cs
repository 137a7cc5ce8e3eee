namespace QuayMeadow.Game;

/// <summary>It smokes as long as one of its buffs runs.</summary>
[Building(BuildType.Laboratory)]
public sealed class BuildLaboratoryGameObject : BuildGameObject
{
    public override bool IsWorking() => LaboratoryDataManager.Instance.GetCurActiveBuffs().Count > 0;

    public override void OnClick() => LaboratoryView.Show();

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        SetIsWorking(IsWorking(), force: true);
    }
}
