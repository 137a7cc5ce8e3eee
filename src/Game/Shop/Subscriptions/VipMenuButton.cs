namespace QuayMeadow.Game;

/// <summary>There as long as the player can become a VIP.</summary>
[MenuButton("btnVipBuy", MenuPlace.Right, 6, Icon = "ui/vip")]
public sealed class VipMenuButton : MenuButton
{
    protected override bool IsOpen => PaymentDataManager.Instance.ShouldShowVipBuy() && StoryDataManager.Instance.HasRevealed(StoryDataManager.BagStory);

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.SubscriptionView);
}
