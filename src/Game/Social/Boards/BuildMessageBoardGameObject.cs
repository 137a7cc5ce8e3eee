namespace QuayMeadow.Game;

/// <summary>A message board of the world.</summary>
[Building(BuildType.MessageBoard)]
public sealed class BuildMessageBoardGameObject : BuildGameObject
{
    public override void OnClick() => MessageBoardView.Show(m_data.message_board_id);
}
