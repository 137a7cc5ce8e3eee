namespace QuayMeadow.Game;

/// <summary>Over a hen that cannot lay: the yard is full.</summary>
public sealed class PoultryyardFullView : BuildingPopup
{
    public void SetAnimalData(AnimalData data, LivestockBuildGameObject obj) => StandOver(obj);
}
