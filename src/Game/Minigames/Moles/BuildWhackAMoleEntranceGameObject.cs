namespace QuayMeadow.Game;

/// <summary>The Mole Gate: whoever knocks can play.</summary>
[Building(BuildType.WhackAMoleEntrance)]
public sealed class BuildWhackAMoleEntranceGameObject : BuildGameObject
{
    private const int BelowStory = 9990;

    public override void OnClick()
    {
        if (WhackAMoleManager.Instance.Underway)
        {
            GUIManager.Instance.HUDController.Tell("whackamole.playing");
            return;
        }
        int order = StoryDataManager.Instance.IsCurrentStoryPlaying() ? BelowStory : ConfirmView.Top;
        ConfirmView.Show(UtilsFunc.I18n("whackamole.title"), UtilsFunc.I18n("whackamole.word.01"), false, StartGame, false,
            UtilsFunc.I18n("whackamole.btn.ok"), UtilsFunc.I18n("whackamole.btn.cancel"), null, [.. build_config.icon], false, false, order);
    }

    private void StartGame() => WhackAMoleManager.Instance.StartGame(m_data.resource_id, m_data.id);
}
