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
        // no window opens for it: the next gift is already under the finger
        foreach (var item in OrderRewardConfig.GetRow(Data.Config!.foundation_rewards_id[gift])!.Contents)
            UIItemAnimationManager.Instance.PlayItemFlyRewards(item.ItemId, item.ItemNum, Node.Position, FlyTargets.Rewarded(new(item.ItemId), false).Position);
        Data.GetClainTrimming(gift);
        return true;
    }
}
