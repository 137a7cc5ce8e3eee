namespace QuayMeadow.Game;

/// <summary>The pump house, at which the game of pipes begins.</summary>
[Building(BuildType.EnterPipeRoll)]
public sealed class BuilldEnterPipeRollGameObject : BuildGameObject
{
    private const int OrderInStory = 9990;

    public override void OnClick()
    {
        if (PipeRollManager.Instance.Underway) GUIManager.Instance.HUDController.Tell("piperoll.playing");
        else ConfirmView.Show(UtilsFunc.I18n("piperoll.title"), UtilsFunc.I18n("piperoll.word.01"), false, StartGame, false, null, null, null, null, false, false,
            StoryDataManager.Instance.IsCurrentStoryPlaying() ? OrderInStory : ConfirmView.Top);
    }

    private void StartGame()
    {
        if (!PipeRollManager.Instance.ActionGame(GetID())) GUIManager.Instance.HUDController.Tell("piperoll.ui.tips02");
    }
}
