/*
 * Opens the building shop from the home map's menu, once the story shows the shop or has been
 * skipped.
 */
namespace QuayMeadow.Game;

[MenuButton("btn_shop", MenuPlace.LowerLeft, 1, Icon = "ui/shop")]
public sealed class MarketMenuButton : MenuButton
{
    protected override bool IsOpen => MapManager.Instance.GetSceneID() == MapIds.Home && (StoryDataManager.Instance.IsShowShop() || StoryDataManager.Instance.is_skip_fte);
    protected override bool HasNews => MarketDataManager.Instance.GetMarketNewTagByType();

    /// <summary>
    /// A tap does nothing while buildings are counted as current; without a camera controller the
    /// shop still opens.
    /// </summary>
    protected override void OnClick()
    {
        // the next building's price depends on those that are still being paid
        if (MapCameraController.instance is not { currentBuildingCount: > 0 }) MarketView.Show(StoryDataManager.Instance.GetCurrentStory()?.ItemToDrag ?? 0);
    }
}
