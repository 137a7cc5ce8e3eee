using Player;

namespace QuayMeadow.Game;

/// <summary>A row of the merchant ship's hold, and how much of it is loaded.</summary>
public sealed class ShipTargetUIItem : Component
{
    /// <summary>Stands in the place of the count when the row is full.</summary>
    public Node obj_full;
    public Label lbl_progress;
    public ShipDealUIItem[] dealUIItems;

    /// <param name="deals">its places</param>
    /// <param name="first">the number of the first of them in the hold</param>
    public void SetData(List<OrderHelp> deals, int first)
    {
        int done = deals.Count(static it => it.ItemNum == 0);
        obj_full.Active = done == deals.Count;
        lbl_progress.Text = obj_full.Active ? "" : $"{done}/{deals.Count}";
        for (int i = 0; i < dealUIItems.Length; i++)
        {
            dealUIItems[i].Node.Active = i < deals.Count;
            if (i < deals.Count) dealUIItems[i].SetData(deals[i], first + i);
        }
    }
}
