namespace QuayMeadow.Game;

/// <summary>The map lies in full light again.</summary>
public sealed class SpotlightFadeoutTrigger : SpotlightTrigger
{
    protected override void Fade() => StoryMask.FadeOut(1);
}
