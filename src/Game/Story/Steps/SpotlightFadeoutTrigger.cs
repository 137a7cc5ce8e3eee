namespace QuayMeadow.Game;

/// <summary>The map lies in full light again.</summary>
public sealed class SpotlightFadeoutTrigger : StoryTrigger
{
    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        StoryMask.FadeOut(1);
        DelayEndTrigger(1);
    }
}
