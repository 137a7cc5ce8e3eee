/*
 * Keeps a stock of items with counts and shows it in a grid of 600 slots, of which those past the
 * end of the stock stay empty. A tap and a sale both end in Choose, which sets the shared index,
 * the description and the redraw.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Shared;

namespace QuayMeadow.Gallery;

/// <summary>A grid of goods: one is chosen, and can be sold until none is left.</summary>
public sealed class StorehousePage : Component
{
    private const int Slots = 600;

    public GridView goods;
    public Label words;
    public Node sell, more;

    private readonly List<(ItemConfig Item, int Count)> stock = [];
    private int chosen;

    protected override void OnStart()
    {
        // Ids without a row are skipped. Counts run from 1 to 40: 10030 * 7 % 40 + 1 gives 11.
        for (int id = 10030; id < 10110; id++)
            if (ItemConfig.GetRow(id) is { } item) stock.Add((item, id * 7 % 40 + 1));
        goods.getItemCountHandler = static () => Slots;
        goods.updateItemHandler = (cell, row, column) => Fill(cell, goods.RowColToIndex(row, column));
        EventListener.Get(sell).onClick = _ => Sell();
        EventListener.Get(more).onClick = _ => goods.MoveToItemPos(Slots / 2, true);
        goods.ReloadData();
        Choose(0);
    }

    private void Fill(Node cell, int index)
    {
        bool full = index < stock.Count;
        var (icon, count) = (cell.Find("face/icon")!, cell.Find("face/lblCount")!.Get<Label>()!);
        icon.Active = full;
        count.Text = full ? stock[index].Count.ToString() : "";
        cell.Find("face")!.Get<Image>()!.SetSprite("ui", full && index == chosen ? "slot_selected" : "slot");
        EventListener.Get(cell).onClick = _ => Choose(index);
        if (full) icon.Get<RawImage>()!.SetTexture("itemicon", stock[index].Item.id.ToString());
    }

    private void Choose(int index)
    {
        // A tap on an empty slot leaves the earlier choice standing.
        if (index >= stock.Count) return;
        chosen = index;
        words.Text = UtilsFunc.I18n("item.desc." + stock[index].Item.id);
        goods.Refresh(true);
    }

    private void Sell()
    {
        if (stock.Count == 0) return;
        var (item, count) = stock[chosen];
        if (count > 1) stock[chosen] = (item, count - 1);
        else stock.RemoveAt(chosen);
        // After a removal the same index means the next item. If the last of three went, index 2
        // is clamped to 1.
        Choose(Math.Clamp(chosen, 0, stock.Count - 1));
    }
}
