/*
 * Fills a line from one gift: the cell takes its id and count, the labels the item's name and
 * description.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>A line of <see cref="GiftDetailView"/>.</summary>
public sealed class GiftDetailItem : Component
{
    public RewardItemEx cell;
    public Label lblName, lblDesc;

    public void SetData(StructIDNum gift)
    {
        var item = new BagItemData(gift.ItemId);
        cell.SetData(gift.ItemId, gift.ItemNum, null);
        (lblName.Text, lblDesc.Text) = (item.Name, item.Desc);
    }
}
