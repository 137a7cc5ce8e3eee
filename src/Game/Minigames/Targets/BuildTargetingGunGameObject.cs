/*
 * A tap opens the shooting window, where shots spin once in flight.
 */
namespace QuayMeadow.Game;

/// <summary>A target for corks.</summary>
[Building(BuildType.Targeting_gun)]
public sealed class BuildTargetingGunGameObject : TargetGameObject
{
    public override void OnClick() => TargetingView.Show(m_data, TargetingView.ShowType.Gun);
}
