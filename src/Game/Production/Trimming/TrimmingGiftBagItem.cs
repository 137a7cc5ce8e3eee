namespace QuayMeadow.Game;

/// <summary>A gift that gives the statue a finer stand. They are taken one after the other.</summary>
public sealed class TrimmingGiftBagItem : TrimmingBag
{
    public Node tick_obj;

    private TrimmingView view = null!;

    public void SetData(GiftTipItemsViewItem gift_tips, TrimmingView statue)
    {
        view = statue;
        tick_obj.Active = Fill(Data.GetPedestalGiftInFoundationByIndex(Node.SiblingIndex), gift_tips);
        gift_ioc.Node.Active = !tick_obj.Active;
    }

    protected override bool TryClaim(int gift)
    {
        if (Data.Config!.IsNextGift(gift, Data.ClaimedIndexs))
        {
            view.ShowFoundation(Node.Position, gift);
            return true;
        }
        HUDController.Tell("trimming.desc4");
        return false;
    }
}
