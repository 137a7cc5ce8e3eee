namespace QuayMeadow.Game;

/// <summary>Something that a level has brought.</summary>
public sealed class LevelUpRewardItem : Component
{
    public RawImage texIcon;
    public Label lblCount, lblName;

    /// <param name="reward_id">the item, building or island</param>
    /// <param name="reward_count">see <see cref="LevelNews.Of"/></param>
    public void SetData(int reward_id, int reward_count)
    {
        var island = reward_count == LevelNews.Island ? MapConfig.GetRow(reward_id) : null;
        var item = new BagItemData(reward_id);
        texIcon.SetTexture(island?.icon.ToArray() ?? item.icon);
        lblName.Text = island == null ? item.Name : UtilsFunc.I18n(island.name);
        if (island == null) ItemTipsView.ShowWhileHeld(texIcon.Node, reward_id);
        else EventListener.Get(texIcon.Node).onPress = null;
        lblCount.Text = reward_count switch
        {
            LevelNews.Island or 0 => UtilsFunc.I18n("barrage.new"),
            < 0 => $"+{-reward_count}",
            _ => $"{reward_count}",
        };
    }
}
