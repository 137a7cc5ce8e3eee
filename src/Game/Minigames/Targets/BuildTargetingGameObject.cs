namespace QuayMeadow.Game;

/// <summary>A target for arrows.</summary>
[Building(BuildType.Targeting)]
public sealed class BuildTargetingGameObject : TargetGameObject
{
    public override void OnClick() => TargetingView.Show(m_data, TargetingView.ShowType.Targeting);
}

/// <summary>Ice, for embers.</summary>
[Building(BuildType.Targeting_melt)]
public sealed class BuildTargetingMeltGameObject : TargetGameObject
{
    public override void OnClick() => TargetingView.Show(m_data, TargetingView.ShowType.Melt);
}

/// <summary>A target for corks.</summary>
[Building(BuildType.Targeting_gun)]
public sealed class BuildTargetingGunGameObject : TargetGameObject
{
    public override void OnClick() => TargetingView.Show(m_data, TargetingView.ShowType.Gun);
}
