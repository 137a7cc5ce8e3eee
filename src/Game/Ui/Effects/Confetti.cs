namespace QuayMeadow.Game;

/// <summary>Paper snips that burst out over something that is done.</summary>
public sealed class Confetti : Component
{
    public void BurstOver(Node what)
    {
        Node.Position = what.Position;
        Node.Active = false;
        Node.Active = true;    // from its beginning
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.task_finish_appear);
    }
}
