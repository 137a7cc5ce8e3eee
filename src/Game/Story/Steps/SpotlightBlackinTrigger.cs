namespace QuayMeadow.Game;

/// <summary>Everything goes dark; all windows go.</summary>
public sealed class SpotlightBlackinTrigger : StoryTrigger
{
    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        GUIManager.Instance.HideLayouts([]);
        StoryMask.BlackFadeIn(1);
        DelayEndTrigger(1);
    }
}
