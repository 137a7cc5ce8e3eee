/*
 * A tap ends in a hint while a game runs or no level is left, else in a question whose yes starts
 * the level; ActionGame can still refuse, when it finds no pipes.
 */
namespace QuayMeadow.Game;

/// <summary>The pump house, at which the game of pipes begins.</summary>
[Building(BuildType.EnterPipeRoll)]
public sealed class BuilldEnterPipeRollGameObject : BuildGameObject
{
    private static PipeRollManager Game => PipeRollManager.Instance;

    public override void OnClick()
    {
        if (Game.Underway) Say("piperoll.playing");
        else if (!Game.HasLevel) Say("piperoll.ui.tips02");
        else PlayQuestion.Ask(this, "piperoll", StartGame);
    }

    private void StartGame()
    {
        if (!Game.ActionGame(GetID())) Say("piperoll.ui.tips02");
    }

    private static void Say(string key) => HUDController.Tell(key);
}
