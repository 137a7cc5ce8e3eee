namespace QuayMeadow.Game;

/// <summary>Something that a level has brought.</summary>
public sealed class LevelUpRewardItem : Component
{
    public RawImage texIcon;
    public Label lblCount;

    /// <param name="reward_id">the item or building</param>
    /// <param name="reward_count">see <see cref="LevelNews.Of"/></param>
    public void SetData(int reward_id, int reward_count)
    {
        texIcon.SetTexture(new BagItemData(reward_id).icon);
        lblCount.Text = reward_count switch
        {
            < 0 => $"+{-reward_count}",
            0 => UtilsFunc.I18n("barrage.new"),
            _ => $"{reward_count}",
        };
    }
}
