namespace QuayMeadow.Game;

/// <summary>The player's deeds are carved into it. A sign over it tells of rewards.</summary>
[Building(BuildType.Achievement)]
public sealed class BuildAchievementGameObject : BuildGameObject
{
    public BuildAchievementGameObject() => AddSign(hud_achievement_tips.Show, static () => AchievementDataManager.Instance.IsAnyClaimable);

    public override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.AchievementView);
}
