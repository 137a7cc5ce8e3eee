using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>What the cooperative's place in the group has brought. The server has given it already.</summary>
public sealed class CoopCompetitionReward : Component
{
    public Image img_division;
    public Label tx_division, tx_rank, tx_members;
    public RewardItemEx[] rewards;
    public Node btn_collect, backdrop;

    private List<StructIDNum> _reward_info = [];
    private bool is_play_effect;

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    /// <summary>What comes last, if the week has brought any.</summary>
    public static void OpenChests()
    {
        if (Regatta.GetGroupReward() is { CooperativeRankGroupRewardChests.Count: > 0 }) GUIManager.Instance.ShowLayout(LayoutType.CoopActivityTargetRewardView);
        else Regatta.ClearGroupReward();
    }

    public void SetData(List<StructIDNum> rewardInfo)
    {
        (_reward_info, is_play_effect) = (rewardInfo, false);
        // the place is one in the division that was raced in, not in the next one
        int division = Regatta.GetLastRankLevel();
        img_division.SetDivision(division);
        tx_division.Text = DivisionLook.NameOf(division);
        tx_rank.Text = $"{Regatta.GetMyGroupRankIndex() + 1}";
        tx_members.Text = $"{Regatta.GetCurMemberNum()}";
        RewardItemEx.Fill(rewards, rewardInfo);
        EventListener.Get(btn_collect).onClick = EventListener.Get(backdrop).onClick = _ =>
        {
            if (!is_play_effect) StartRoutine(PlayEffect());
        };
        Node.Active = true;
    }

    private IEnumerator PlayEffect()
    {
        is_play_effect = true;
        for (int i = 0; i < Math.Min(rewards.Length, _reward_info.Count); i++)
        {
            UIItemAnimationManager.Instance.PlayClaimRewardsAnim(new(_reward_info[i].ItemId), rewards[i].Node.Position, _reward_info[i].ItemId >= BagDataManager.BUILD_BEGIN);
            rewards[i].Node.Active = false;
            yield return Wait.Seconds(0.33f);
        }
        yield return Wait.Seconds(0.6f);
        Node.Active = false;
        OpenChests();
    }
}
