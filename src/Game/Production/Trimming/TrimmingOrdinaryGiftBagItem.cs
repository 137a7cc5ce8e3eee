namespace QuayMeadow.Game;

/// <summary>A gift of things for the bag.</summary>
public sealed class TrimmingOrdinaryGiftBagItem : TrimmingBag
{
    public void SetData(GiftTipItemsViewItem gift_tips)
    {
        int gift = Node.SiblingIndex;
        // a stand is given there
        Node.Active = Data.GetFoundationInPedestalGiftByIndex(gift) < 0;
        gift_ioc.SetGreyColor(Fill(gift, gift_tips));
    }

    protected override bool TryClaim(int gift)
    {
        Data.GetClainTrimming(gift);
        return true;
    }
}
