/*
 * Draws one recommended block either as a chest with its contents or as a single bargain with the
 * percentage saved; the two nodes are never switched on together.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>What Silas recommends: a bargain, or a chest with several kinds.</summary>
public sealed class MarketSpecialGoods : MarketGoods
{
    /// <summary>The bargain.</summary>
    public Node goods;
    public RawImage icon;
    public Label tx_num, tx_saved;
    public Node chest;
    public RewardItemEx[] chest_items;

    /// <summary>
    /// The base class calls this only with a Count above 0; the bargain branch takes the first item
    /// alone.
    /// </summary>
    protected override void ShowGoods(BusinessmanMarketBlock data)
    {
        chest.Active = data.Type == MarketBlockType.Chest;
        goods.Active = !chest.Active;
        var items = BusinessmanMarketDataManager.ItemsOf(data);
        if (chest.Active) RewardItemEx.Fill(chest_items, items);
        else
        {
            icon.SetTexture(new BagItemData(items[0].ItemId).icon);
            tx_num.Text = $"x{data.Count}";
            tx_saved.Text = $"-{data.PercentSaved(BusinessmanMarketConfig.GetRow(data.Item)!)}%";
        }
    }
}
