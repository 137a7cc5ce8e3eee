/*
 * Opens the storehouse from the menu, once StoryDataManager counts the bag's story as revealed.
 */
namespace QuayMeadow.Game;

[MenuButton("btn_bag", MenuPlace.LowerRight, 1, Icon = "ui/bag")]
public sealed class BagMenuButton : MenuButton
{
    protected override bool IsOpen => StoryDataManager.Instance.HasRevealed(StoryDataManager.BagStory, last_level: 2);

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.BagView);
}
