/*
 * Pauses a story for some seconds.
 */
namespace QuayMeadow.Game;

public sealed class WaitForSecondTrigger : StoryTrigger
{
    public float second;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        // Resets is_end, which if set would block the delayed end.
        base.OnEnterTrigger(manager);
        DelayEndTrigger(second);
    }
}
