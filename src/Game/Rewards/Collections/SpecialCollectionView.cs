/*
 * Lists the special sets and scrolls to the first with a newly found piece. OnShow sets the list's
 * handlers before Refresh reloads it, and both bag and collection updates run Refresh again.
 * Filling the cells notes which marked pieces were looked at, and OnHide clears those marks.
 */
namespace QuayMeadow.Game;

/// <summary>The inside of the Treasure Nook: a shelf for each special set.</summary>
public sealed class SpecialCollectionView : LayoutBase
{
    public Label txtProgress;
    public ListView lvCollections;
    /// <summary>Bursts over a set that is handed in.</summary>
    public Confetti sparks;

    private List<int> collectionIDs = [];

    private static SpecialCollectionDataManager Collections => SpecialCollectionDataManager.Instance;

    public override void OnShow()
    {
        collectionIDs = Collections.GetShowCollections();
        sparks.Node.Active = lvCollections.item_temp.Active = false;
        lvCollections.getItemCountHandler = () => collectionIDs.Count;
        lvCollections.updateItemHandler = (cell, index) => cell.Get<SpecialCollectionItem>()!.SetData(collectionIDs[index], sparks.BurstOver);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Listen(EventConfig.SPECIAL_COLLECTION_INFO_UPDATE, Refresh);
        var new_ids = Collections.GetAllNewSpecialIDs();
        // It is -1 when no set holds a marked piece, and the list is then not moved.
        int first_new = collectionIDs.FindIndex(it => SpecialCollectionConfig.GetRow(it)!.set_ids.Intersect(new_ids).Any());
        Refresh();
        if (first_new >= 0) lvCollections.MoveToItemPos(first_new, false, 0.5f, true);
    }

    public override void OnHide() => Collections.ClearNewSpecialIDs();

    private void Refresh()
    {
        // Counts claims, not sets: two sets with three rewards each, one of them claimed twice,
        // give 2/6.
        txtProgress.Text = $"{Collections.GetClaimRewardsTimes()}/{Collections.GetClaimRewardsMaxTimes()}";
        lvCollections.ReloadData();
    }
}
