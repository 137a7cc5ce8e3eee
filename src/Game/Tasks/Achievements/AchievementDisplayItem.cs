namespace QuayMeadow.Game;

/// <summary>What somebody has achieved, in a line of their card.</summary>
public sealed class AchievementDisplayItem : Component
{
    public RawImage icon;
    public Label tx_desc, tx_num;

    public void SetData(AchievementConfig achievement, int progress)
    {
        icon.SetTexture(achievement.icon);
        tx_desc.Text = UtilsFunc.I18n(achievement.show_desc);
        tx_num.Text = $"{progress}";
    }
}
