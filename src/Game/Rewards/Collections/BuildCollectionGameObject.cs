namespace QuayMeadow.Game;

/// <summary>The Curio Cabinet, where sets are kept and handed in.</summary>
[Building(BuildType.Collection)]
public sealed class BuildCollectionGameObject : BuildGameObject
{
    public BuildCollectionGameObject() => AddSign(static it => hud_collection_tips.Show(it, Whole!.set_ids[0]), static () => Whole != null);

    private static ItemCollectionConfig? Whole => ItemCollectionConfig.config.Values.FirstOrDefault(ItemCollectionView.IsWhole);

    public override void OnClick() => ItemCollectionView.Show();
}
