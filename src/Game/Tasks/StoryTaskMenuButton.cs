namespace QuayMeadow.Game;

/// <summary>At home it comes when the player is first asked for something.</summary>
[MenuButton("btn_task", MenuPlace.Left, 1, Layout = nameof(StoryTaskMenuButton))]
public sealed class StoryTaskMenuButton : TaskMenuButton
{
    /// <summary>Explains what tasks are.</summary>
    public const int FirstTaskStory = 70015;

    /// <summary>Whether the player has a list of tasks.</summary>
    public static bool IsIntroduced => StoryDataManager.Instance.HasRevealed(FirstTaskStory, last_level: 2);

    protected override bool IsSpecial => false;

    protected override bool IsOpen => MapManager.Instance.GetSceneID() == MapIds.Home
        ? IsIntroduced
        : TaskDataManager.Instance.GetMainTaskList(false).Count > 0;

    protected override void OnClick() => TaskView.Show(false, 0);
}
