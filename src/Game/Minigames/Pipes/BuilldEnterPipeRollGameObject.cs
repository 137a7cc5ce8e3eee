namespace QuayMeadow.Game;

/// <summary>The pump house, at which the game of pipes begins.</summary>
[Building(BuildType.EnterPipeRoll)]
public sealed class BuilldEnterPipeRollGameObject : BuildGameObject
{
    private const int OrderInStory = 9990;

    private static PipeRollManager Game => PipeRollManager.Instance;

    public override void OnClick()
    {
        if (Game.Underway) Say("piperoll.playing");
        else if (!Game.HasLevel) Say("piperoll.ui.tips02");
        else ConfirmView.Show(UtilsFunc.I18n("piperoll.title"), UtilsFunc.I18n("piperoll.word.01"), false, StartGame, false, null, null, null, null, false, false,
            StoryDataManager.Instance.IsCurrentStoryPlaying() ? OrderInStory : ConfirmView.Top);
    }

    private void StartGame()
    {
        if (!Game.ActionGame(GetID())) Say("piperoll.ui.tips02");
    }

    private static void Say(string key) => GUIManager.Instance.HUDController.Tell(key);
}
