namespace QuayMeadow.Game;

/// <summary>Only the middle of the map stays in the light; all windows go.</summary>
public sealed class SpotlightFadeinTrigger : SpotlightTrigger
{
    protected override void Fade()
    {
        GUIManager.Instance.HideLayouts([]);
        StoryMask.FadeIn(1);
    }
}
