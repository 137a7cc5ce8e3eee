namespace QuayMeadow.Game;

/// <summary>A target at which a wheel says how well one shoots.</summary>
[Building(BuildType.Targeting_variant)]
public sealed class BuildTargetingVariantGameObject : TargetGameObject
{
    public override void OnClick() => TargetingVariantView.Show(m_data);
}
