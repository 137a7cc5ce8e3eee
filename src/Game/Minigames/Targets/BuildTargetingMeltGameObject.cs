/*
 * A tap opens the shooting window, where shots fly untilted with ember sounds.
 */
namespace QuayMeadow.Game;

/// <summary>Ice, for embers.</summary>
[Building(BuildType.Targeting_melt)]
public sealed class BuildTargetingMeltGameObject : TargetGameObject
{
    public override void OnClick() => TargetingView.Show(m_data, TargetingView.ShowType.Melt);
}
