using Player;

namespace QuayMeadow.Game;

/// <summary>Shows what the server has taken back, and what the player got for it.</summary>
public sealed class ItemExchangeView : LayoutBase
{
    public Node btnOK, obj_no_item, obj_with_item;
    public ItemExchangeUIItem gold_row, exp_row, other_row;

    public static void Show(List<StructIDNum> items) => GUIManager.Instance.ShowLayout<ItemExchangeView>(view => view.SetData(items));

    public override void OnShow() => EventListener.Get(btnOK).onClick = Hide;

    /// <summary>An activity that is over sends the player home.</summary>
    public override void OnHide() => ActivityFeedBackDataManager.Instance.CheckSwitchScene();

    public void SetData(List<StructIDNum> items)
    {
        obj_no_item.Active = items.Count == 0;
        obj_with_item.Active = items.Count > 0;

        var kinds = items.ToLookup(static it => ItemRecycleConfig.GetRow(it.ItemId)?.Worth.Item ?? 0);
        gold_row.SetData([.. kinds[ItemIds.Gold]]);
        exp_row.SetData([.. kinds[ItemIds.Exp]]);
        // there is room for one other item
        other_row.SetData([.. kinds.FirstOrDefault(static it => it.Key is not (0 or ItemIds.Gold or ItemIds.Exp)) ?? Enumerable.Empty<StructIDNum>()]);
    }
}
