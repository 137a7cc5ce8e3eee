namespace QuayMeadow.Game;

/// <summary>Only the middle of the map stays in the light; all windows go.</summary>
public sealed class SpotlightFadeinTrigger : StoryTrigger
{
    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        GUIManager.Instance.HideLayouts([]);
        StoryMask.FadeIn(1);
        DelayEndTrigger(1);
    }
}
