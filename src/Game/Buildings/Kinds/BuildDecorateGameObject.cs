namespace QuayMeadow.Game;

/// <summary>A building that is decorated in stages.</summary>
[Building(BuildType.Decorate)]
public sealed class BuildDecorateGameObject : BuildGameObject
{
    public override void OnClick() => DecorateBuildingView.Show(m_data);
}
