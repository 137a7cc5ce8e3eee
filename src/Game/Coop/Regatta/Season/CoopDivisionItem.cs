namespace QuayMeadow.Game;

/// <summary>A division: how many tasks its members can do in a week, and how many chests they can open.</summary>
public sealed class CoopDivisionItem : Component
{
    private const string Pictures = "sprite_coopactivity";

    public Image card, task_field, reward_field, icon;
    public Label tx_name, tx_tasks, tx_rewards;

    public void SetData(int division)
    {
        bool is_own = division == CoopActivityDataManager.Instance.GetCurRankLevel();
        card.SetSprite(Pictures, is_own ? "ca_bg11" : "ca_bg10");
        foreach (var field in (Image[])[task_field, reward_field]) field.SetSprite(Pictures, is_own ? "ca_bg5" : "ca_bg1");
        icon.SetDivision(division);
        tx_name.Text = DivisionLook.NameOf(division);
        var row = CoopRankDistributionConfig.GetRow(division);
        tx_tasks.Text = $"{row?.task_num_max}";
        tx_rewards.Text = $"{row?.reward_num_max}";
    }
}
