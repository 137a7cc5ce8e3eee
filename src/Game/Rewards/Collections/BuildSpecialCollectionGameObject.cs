/*
 * Ties the building to the special sets: a sign with the first piece of a set that can be claimed,
 * and the shelves on a click.
 */
namespace QuayMeadow.Game;

/// <summary>The Treasure Nook, where special sets are kept and handed in.</summary>
[Building(BuildType.SpecialCollection)]
public sealed class BuildSpecialCollectionGameObject : BuildGameObject
{
    public BuildSpecialCollectionGameObject() => AddSign(static it => hud_collection_tips.Show(it, Whole!.set_ids[0]), static () => Whole != null);

    /// <summary>
    /// Null when no set is both whole and still rewarded, which the sign's condition tests.
    /// </summary>
    private static SpecialCollectionConfig? Whole => SpecialCollectionConfig.config.Values.FirstOrDefault(SpecialCollectionDataManager.Instance.CanClaimRewards);

    public override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.SpecialCollectionView);
}
