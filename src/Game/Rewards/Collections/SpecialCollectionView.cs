namespace QuayMeadow.Game;

/// <summary>The inside of the Treasure Nook: a shelf for each special set.</summary>
public sealed class SpecialCollectionView : LayoutBase
{
    public Node mask, btnClose;
    public Label txtProgress;
    public ListView lvCollections;

    private SpecialCollectionConfig[] sets = [];

    private static SpecialCollectionDataManager Collections => SpecialCollectionDataManager.Instance;

    public override void OnShow()
    {
        EventListener.Get(mask).onClick = EventListener.Get(btnClose).onClick = Hide;
        sets = [.. SpecialCollectionConfig.config.Values.OrderBy(static it => it.id)];
        lvCollections.item_temp.Active = false;
        lvCollections.getItemCountHandler = () => sets.Length;
        lvCollections.updateItemHandler = (cell, index) => cell.Get<SpecialCollectionItem>()!.SetData(sets[index]);
        Listen(EventConfig.BAG_INFO_UPDATE, Refresh);
        Listen(EventConfig.SPECIAL_COLLECTION_INFO_UPDATE, Refresh);
        int first_new = Array.FindIndex(sets, static it => it.set_ids.Any(Collections.IsNew));
        Refresh();
        if (first_new >= 0) lvCollections.MoveToItemPos(first_new, false, 0.5f, true);
    }

    public override void OnHide() => Collections.ClearNewSpecialIDs();

    private void Refresh()
    {
        txtProgress.Text = $"{Collections.GetClaimRewardsTimes()}/{Collections.GetClaimRewardsMaxTimes()}";
        lvCollections.ReloadData();
    }
}
