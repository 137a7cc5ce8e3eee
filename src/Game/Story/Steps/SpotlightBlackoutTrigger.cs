namespace QuayMeadow.Game;

/// <summary>It grows light again after the dark.</summary>
public sealed class SpotlightBlackoutTrigger : StoryTrigger
{
    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        StoryMask.BlackFadeOut(1);
        DelayEndTrigger(1);
    }
}
