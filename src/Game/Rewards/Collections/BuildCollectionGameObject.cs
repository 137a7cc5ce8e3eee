namespace QuayMeadow.Game;

/// <summary>The Curio Cabinet, where sets are kept and handed in.</summary>
[Building(BuildType.Collection)]
public sealed class BuildCollectionGameObject : BuildGameObject
{
    public BuildCollectionGameObject() => AddSign(hud_collection_tips.Show, static () => ItemCollectionConfig.config.Values.Any(ItemCollectionView.IsWhole));

    public override void OnClick() => ItemCollectionView.Show();
}
