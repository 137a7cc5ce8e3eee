/*
 * Ties the pot on the map to EnergyPotDataManager: its stored energy decides whether the building
 * works, and an event heard from Init until Clear sets the model for the current data.
 * OnModelChanged then applies the working state to the model again.
 */
namespace QuayMeadow.Game;

/// <summary>It steams as long as there is energy in it, and looks finer with each level.</summary>
[Building(BuildType.EnergyPot)]
public sealed class BuildEnergyPotGameObject : BuildGameObject
{
    public override bool IsWorking() => EnergyPotDataManager.Instance.GetCurrentEnergy() > 0;

    public override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.EnergyPotInfoView);

    public override void Init(BaseGameObjectData data)
    {
        EventManager.Instance.RegisterEvent(EnergyPotDataManager.EVENT_ENERGY_POT_LEVEL_UP, OnCheckLevelup);
        base.Init(data);
    }

    public override void Clear()
    {
        EventManager.Instance.UnRegisterEvent(EnergyPotDataManager.EVENT_ENERGY_POT_LEVEL_UP, OnCheckLevelup);
        base.Clear();
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        SetIsWorking(IsWorking(), force: true);
    }

    /// <summary>
    /// Posted for each energy_pot reply, even when the level is unchanged, so the same model name
    /// can be set again.
    /// </summary>
    private void OnCheckLevelup(object[] _) => SetModelName(GetResName(m_data), null, force_load: false);
}
