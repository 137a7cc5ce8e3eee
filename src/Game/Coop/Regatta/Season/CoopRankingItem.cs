namespace QuayMeadow.Game;

/// <summary>A place in the world ranking: who has it, and how far they have come since last week.</summary>
public sealed class CoopRankingItem : RankedCoopItem
{
    public Label tx_rank, tx_up, tx_down;
    public Node no_change, own_back;
    public RawImage medal;
    /// <summary>Above the first of those who get the same at the season's end.</summary>
    public Node reward;
    public RawImage reward_icon;
    public Label tx_reward;

    /// <param name="index">place, from 0 on</param>
    /// <param name="is_show_reward">also what the place brings</param>
    /// <param name="tip">tells more about who has it</param>
    public void SetData(int index, bool is_show_reward, CoopTip tip)
    {
        var regatta = CoopActivityDataManager.Instance;
        var coop = regatta.GetNowWorldRankingInfo()?.CooperativeRankGlobals.ElementAtOrDefault(index);
        SetData(coop, tip);
        int rank = index + 1;
        tx_rank.Text = $"{rank}";
        medal.Node.Active = rank <= 3;
        if (rank <= 3) medal.SetTexture("rawtexture", $"rank_{rank}");
        own_back.Active = coop != null && coop.CooperativeId == CoopDataManager.Instance.GetMyCoopID();
        reward.Active = is_show_reward && rank is 1 or 4 or 11;
        if (reward.Active)
        {
            reward_icon.SetTexture(new BagItemData(GlobalConfig.Number("coop_activity_rank_global_reward")).icon);
            var (last, prize) = rank switch { 1 => (3, 0), 4 => (10, 1), _ => (20, 2) };
            tx_reward.Text = UtilsFunc.I18n("co-op_activities.rank_reward", rank, last, regatta.GetRankGlobals()?.ElementAtOrDefault(prize)?.reward ?? 0);
        }
        ShowMovement(coop == null ? 0 : regatta.GetCoopOverRank(coop.CooperativeId), rank);
    }

    private void ShowMovement(int before, int rank)
    {
        int gain = before == 0 ? 0 : before - rank;
        (tx_up.Node.Active, tx_down.Node.Active, no_change.Active) = (gain > 0, gain < 0, gain == 0);
        tx_up.Text = $"+{gain}";
        tx_down.Text = $"{gain}";
    }
}
