namespace QuayMeadow.Game;

/// <summary>A special piece in the light, and since when the player has had it.</summary>
public sealed class SpecialItemShowView : LayoutBase
{
    public GreatReward reward;

    private int _item_id;

    public static void Show(int item_id) => GUIManager.Instance.ShowLayout<SpecialItemShowView>(view => view.SetData(item_id));

    public void SetData(int item_id)
    {
        _item_id = item_id;
        var item = new BagItemData(item_id);
        string found = UtilsFunc.GetDateStringYearMonDay(SpecialCollectionDataManager.Instance.GetSpecialItemFirstGetTime(item_id));
        reward.SetData(item_id, item.Name, UtilsFunc.I18n("ui.collection.firsttime", found), item.Desc);
    }

    public override void OnHide() => SpecialCollectionDataManager.Instance.DeleteNewSpecialItem(_item_id);
}
