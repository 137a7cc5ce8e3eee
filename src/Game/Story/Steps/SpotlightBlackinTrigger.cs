namespace QuayMeadow.Game;

/// <summary>Everything goes dark; all windows go.</summary>
public sealed class SpotlightBlackinTrigger : SpotlightTrigger
{
    protected override void Fade()
    {
        GUIManager.Instance.HideLayouts([]);
        StoryMask.BlackFadeIn(1);
    }
}
