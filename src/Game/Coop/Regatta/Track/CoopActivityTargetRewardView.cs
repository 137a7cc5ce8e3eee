using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The chests of the week. When it is over, all who have rowed see them open.</summary>
public sealed class CoopActivityTargetRewardView : LayoutBase
{
    public Label tx_top;
    public CoopActivityTargetRewardItem[] chests;
    public CheeringCrew crew;
    public StuffTipsItem tips;
    /// <summary>Nobody taps while they open.</summary>
    public Node input_mask;

    private bool is_opening;

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    public override void OnShow()
    {
        tips.Node.Active = false;
        var reward = Regatta.GetGroupReward();
        is_opening = input_mask.Active = reward != null;
        // they belong to the division in which the week was sailed
        int division = is_opening ? Regatta.GetLastRankLevel() : Regatta.GetCurRankLevel();
        for (int i = 0; i < chests.Length; i++)
        {
            int target = i;
            chests[i].SetData(i, division);
            EventListener.Get(chests[i].Node).onClick = it => ShowTips(target, it);
        }
        tx_top.Text = UtilsFunc.I18n(is_opening ? "co-op_activities.chests.open" : "co-op_activities.tips6");
        crew.SetData(is_opening);
        if (reward != null) StartRoutine(ShowAllRewards([.. reward.CooperativeRankGroupRewardChests.Take(chests.Length).Select(static it => it.CoopRankChestRewards)]));
    }

    /// <summary>The goods are in the bag already: whoever closes it early has seen enough.</summary>
    public override void OnHide()
    {
        if (!is_opening) return;
        is_opening = false;
        foreach (var chest in chests) chest.Close();
        Regatta.ClearGroupReward();
    }

    private void ShowTips(int target, Node chest)
    {
        if (target >= CoopActivityDataManager.GetChestUpLimitByDivision(Regatta.GetCurRankLevel())) return;
        tips.ShowOver(chest, UtilsFunc.I18n("co-op_activities.chest", chests[target].Points), UtilsFunc.I18n(chests[target].IsReached ? "co-op_activities.tips5" : "co-op_activities.tips1"));
    }

    private IEnumerator ShowAllRewards(List<List<Player.StructIDNum>> rewards)
    {
        yield return ChestShow.Play([.. Enumerable.Range(0, rewards.Count)], i => chests[i].Open(rewards[i]), i => chests[i].FlyHome());
        Hide();
    }
}
