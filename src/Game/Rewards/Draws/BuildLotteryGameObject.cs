namespace QuayMeadow.Game;

/// <summary>The Fortune Wheel.</summary>
[Building(BuildType.Lottery)]
public sealed class BuildLotteryGameObject : BuildGameObject
{
    public override void OnClick() => LotteryView.Show(m_data);
}
