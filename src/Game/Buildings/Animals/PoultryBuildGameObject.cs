namespace QuayMeadow.Game;

/// <summary>A hen or a duck. She lays into the yard, and waits with her egg while that is full.</summary>
[Building(BuildType.Poultry)]
public sealed class PoultryBuildGameObject : LivestockBuildGameObject
{
    public override void OnClick()
    {
        if (animal_data == null) return;
        if (animal_data.output_start_time > 0)
        {
            if (animal_data.GetRemainTime() > 0)
            {
                GUIManager.Instance.HideLayout(LayoutType.PoultryyardFullView);
                AnimalInfoView.Show(animal_data, this);
            }
            else GUIManager.Instance.ShowLayout<PoultryyardFullView>(view => view.SetAnimalData(animal_data, this));
        }
        else if (IsGoldChest())
            OpenGoldChest(new() { { "item_id", GetID() }, { "resource_id", GetConfigID() }, { "map_id", MapManager.Instance.GetSceneID() } });
        else FindingFeedHud.LeadTo(animal_data.GetFeedItemID());
    }
}
