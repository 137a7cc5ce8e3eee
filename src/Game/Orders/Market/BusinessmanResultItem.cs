using Player;

namespace QuayMeadow.Game;

/// <summary>One of the lots that Silas has found.</summary>
public sealed class BusinessmanResultItem : Component
{
    public RawImage icon, cost_icon;
    public Node btn_buy;
    public Label tx_num, tx_cost;

    public void SetData(BusinessmanMarketBlock offer)
    {
        Flip(BusinessmanMarketDataManager.GetItemIdByConfigId(offer.Item));
        cost_icon.SetTexture(new BagItemData(BusinessmanMarketDataManager.PaidWith(offer)).icon);
        cost_icon.Node.Active = true;
        tx_num.Text = $"x{offer.Count}";
        tx_cost.Text = $"{offer.Cost}";
    }

    /// <summary>Nothing is known of it yet.</summary>
    public void Clear()
    {
        icon.SetTexture("itemicon", "555");
        cost_icon.Node.Active = false;
        tx_num.Text = tx_cost.Text = "";
    }

    /// <summary>He takes something into his hand.</summary>
    public void Flip(int item) => icon.SetTexture(new BagItemData(item).icon);
}
