using Player;

namespace QuayMeadow.Game;

/// <summary>A row of the merchant ship's hold, and how much of it is loaded.</summary>
public sealed class ShipTargetUIItem : Component
{
    private static readonly Colour Done = new(0.92f, 0.93f, 0.96f);

    /// <summary>The shelf; it fades when there is nothing left to do.</summary>
    public Image spr_progress;
    /// <summary>Stands in the place of the count when the row is full.</summary>
    public Node obj_full;
    public Label lbl_progress;
    public ShipDealUIItem[] dealUIItems;

    /// <param name="deals">its places</param>
    /// <param name="cur_line">which row it is, from 0</param>
    public void SetData(List<OrderHelp> deals, int cur_line)
    {
        int done = deals.Count(static it => it.ItemNum == 0);
        obj_full.Active = done == deals.Count;
        spr_progress.Colour = obj_full.Active ? Done : Colour.White;
        lbl_progress.Text = obj_full.Active ? "" : $"{done}/{deals.Count}";
        for (int i = 0; i < dealUIItems.Length; i++)
        {
            dealUIItems[i].Node.Active = i < deals.Count;
            if (i < deals.Count) dealUIItems[i].SetData(deals[i], i + cur_line * deals.Count);
        }
    }

    /// <summary>Thanks all friends who have helped with it and are not thanked yet.</summary>
    public void SendThankNote()
    {
        foreach (var place in dealUIItems)
            if (place.Node.Active) place.SendThankNote();
    }
}
