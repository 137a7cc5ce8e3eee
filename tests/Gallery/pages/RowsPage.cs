/*
 * Feeds a list of 10,000 rows from thirteen sprites. ReloadData comes after the sprites and both
 * handlers are in place, because the handlers supply the number of rows and the content of a cell.
 */
using QuayMeadow.Engine;
using QuayMeadow.Game;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Gallery;

/// <summary>A list that is far longer than the cells it has.</summary>
public sealed class RowsPage : Component
{
    private const int Rows = 10_000;

    public ListView list;
    public Node first, middle, last;

    private readonly HashSet<int> taken = [];
    private Sprite[] goods = [];

    protected override void OnStart()
    {
        AssetBundleManager.LoadAssetBundle("itemicon");
        goods = [.. Enumerable.Range(10030, 13).Select(it => Assets.Load<Sprite>("itemicon/" + it)!)];
        list.getItemCountHandler = static () => Rows;
        // Cells are used again for other rows, hence GetOrAdd. The remainder repeats the sprites:
        // row 13 shows goods[0] again.
        list.updateItemHandler = (cell, index) => cell.GetOrAdd<GoodsRow>().Show(index, goods[index % goods.Length], taken);
        list.ReloadData();
        EventListener.Get(first).onClick = _ => list.MoveToItemPos(0, true, 0.6f, true);
        EventListener.Get(middle).onClick = _ => list.MoveToItemPos(Rows / 2 - 1, true, 0.6f, true);
        EventListener.Get(last).onClick = _ => list.MoveToItemPos(Rows - 1, true, 0.6f, true);
    }
}
