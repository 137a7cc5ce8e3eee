namespace QuayMeadow.Game;

/// <summary>The items that a neighbour has put on top of the pay.</summary>
public sealed class OrderBoardItemRewardAnimView : LayoutBase
{
    public RewardItemEx[] rewards;
    public Node btn_claim;

    public override void OnShow()
    {
        RewardItemEx.Fill(rewards, OrderBoardDataManager.Instance.GetItemRewards()?.ItemRewards ?? [], tell: true);
        EventListener.Get(btn_claim).onClick = _ => Claim();
    }

    /// <summary>The bag has them already; now they are seen to go there.</summary>
    private void Claim()
    {
        foreach (var cell in rewards)
        {
            if (cell.Node.Active) UIItemAnimationManager.Instance.PlayClaimItemAnim(new BagItemData(cell.item_id), UIItemAnimationManager.PlaceOf(cell.Node));
        }
        Hide();
    }
}
