/*
 * A tap hands PlayQuestion the callback that starts a game; while one is underway,
 * WhackAMoleManager passes taps on here too, and they only get a message.
 */
namespace QuayMeadow.Game;

/// <summary>The Mole Gate: whoever knocks can play.</summary>
[Building(BuildType.WhackAMoleEntrance)]
public sealed class BuildWhackAMoleEntranceGameObject : BuildGameObject
{
    public override void OnClick()
    {
        if (WhackAMoleManager.Instance.Underway) HUDController.Tell("whackamole.playing");
        else PlayQuestion.Ask(this, "whackamole", () => WhackAMoleManager.Instance.StartGame(m_data.resource_id, m_data.id));
    }
}
