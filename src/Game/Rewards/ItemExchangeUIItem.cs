using Player;

namespace QuayMeadow.Game;

/// <summary>Some items, and the one thing that all of them became.</summary>
public sealed class ItemExchangeUIItem : Component
{
    public RawImage[] img_from;
    /// <summary>How many of each.</summary>
    public Label[] text_given;
    public RawImage img_to;
    public Label text_exchange_num;

    /// <param name="items">hidden without any</param>
    public void SetData(List<StructIDNum> items)
    {
        Node.Active = items.Count > 0;
        if (items.Count == 0) return;
        var worth = items.ConvertAll(static it => ItemRecycleConfig.GetRow(it.ItemId)!.Worth);
        img_to.SetTexture(new BagItemData(worth[0].Item).icon);
        text_exchange_num.Text = $"{items.Zip(worth, static (given, one) => given.ItemNum * one.Count).Sum()}";
        for (int i = 0; i < img_from.Length; i++)
        {
            img_from[i].Node.Active = i < items.Count;
            if (i >= items.Count) continue;
            img_from[i].SetTexture(ItemConfig.GetRow(items[i].ItemId)?.icon);
            text_given[i].Text = $"{items[i].ItemNum}";
        }
    }
}
