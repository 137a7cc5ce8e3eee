/*
 * Opens the prize window from the menu, and is there only while the bag holds a prize and the bag
 * story has been revealed.
 */
namespace QuayMeadow.Game;

[MenuButton("btn_prize", MenuPlace.LowerRight, 3, Icon = "ui/gift")]
public sealed class PrizeMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.BAG_INFO_UPDATE];

    protected override bool IsOpen => BagDataManager.Instance.GetPrizes().Count > 0 && StoryDataManager.Instance.HasRevealed(StoryDataManager.BagStory);

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.PrizeClaimView);
}
