namespace QuayMeadow.Game;

/// <summary>It grows light again after the dark.</summary>
public sealed class SpotlightBlackoutTrigger : SpotlightTrigger
{
    protected override void Fade() => StoryMask.BlackFadeOut(1);
}
