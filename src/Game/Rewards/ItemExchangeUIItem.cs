using Player;

namespace QuayMeadow.Game;

/// <summary>Some items, and the one thing that all of them became.</summary>
public sealed class ItemExchangeUIItem : Component
{
    public RawImage[] img_from;
    public RawImage img_to;
    public Label text_exchange_num;

    /// <param name="index">they became 0: gold, 1: experience, 2: another item</param>
    /// <param name="items">hidden without any</param>
    public void SetData(int index, List<StructIDNum> items)
    {
        Node.Active = items.Count > 0;
        if (items.Count == 0) return;
        var rows = items.ConvertAll(static it => ItemRecycleConfig.GetRow(it.ItemId)!);
        img_to.SetTexture(new BagItemData(index switch { 0 => ItemIds.Gold, 1 => ItemIds.Exp, _ => rows[0].item_id }).icon);
        text_exchange_num.Text = $"{items.Zip(rows, (item, row) => item.ItemNum * index switch { 0 => row.gold_num, 1 => row.exp_num, _ => row.item_num }).Sum()}";
        for (int i = 0; i < img_from.Length; i++)
        {
            img_from[i].Node.Active = i < items.Count;
            if (i < items.Count) img_from[i].SetTexture(ItemConfig.GetRow(items[i].ItemId)?.icon);
        }
    }
}
