namespace QuayMeadow.Game;

/// <summary>A furnace. It burns while no pass takes anything; once the fire is out it wants to be fed.</summary>
[Building(BuildType.Melt)]
public sealed class BuildMeltGameObject : BuildGameObject
{
    public override void OnClick()
    {
        BuildingWindow.Approach(m_data);
        GUIManager.Instance.ShowLayout<ItemMeltView>(view => view.SetData(m_data));
    }

    public override bool IsWorking() => !MeltDataManager.Instance.GetMeltInfoById(GetID()).is_meltable;
}
