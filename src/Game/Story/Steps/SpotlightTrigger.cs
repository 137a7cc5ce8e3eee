namespace QuayMeadow.Game;

/// <summary>The dark comes, or goes; the story goes on when it has.</summary>
public abstract class SpotlightTrigger : StoryTrigger
{
    private const float FadeSeconds = 1;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        Fade();
        DelayEndTrigger(FadeSeconds);
    }

    protected abstract void Fade();
}
