/*
 * A tap opens the shooting window, where shots point along their way.
 */
namespace QuayMeadow.Game;

/// <summary>A target for arrows.</summary>
[Building(BuildType.Targeting)]
public sealed class BuildTargetingGameObject : TargetGameObject
{
    public override void OnClick() => TargetingView.Show(m_data, TargetingView.ShowType.Targeting);
}
