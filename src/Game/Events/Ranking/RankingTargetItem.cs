/*
 * Draws one target of the contest and sends the claim for it. RankingTargetView calls SetData
 * whenever its list fills a cell, so one cell can stand for different targets in turn. The tuple
 * in shown holds what was drawn last: it lets SetData skip equal state, and tells the claim button
 * which row it is on.
 */
namespace QuayMeadow.Game;

/// <summary>A target of the contest: taken, to be taken, next, or still locked.</summary>
public sealed class RankingTargetItem : Component
{
    public Label title;
    public RewardItemEx[] target_reward;
    public Node lbl_done, btn_claim, img_lock;
    /// <summary>How far the next one is.</summary>
    public Node obj_cur;
    public RawImage target_icon;
    public Slider progress;
    public Label cur_progress;

    private (int Contest, int Index, int Goal, bool IsClaimed) shown;
    private StuffTipsItem tips;

    private static RankingDataManager Ranking => RankingDataManager.Instance;

    public void SetData(int index, StuffTipsItem tips)
    {
        this.tips = tips;
        int goal = Ranking.GetCurPersonalGoalScore();
        // PERF: a list fills its cells at every movement
        var now = (Ranking.GetCurRankID(), index, goal, Ranking.IsRewardClaimed(index));
        if (shown == now) return;
        shown = now;
        var targets = Ranking.Row!.target;
        var target = targets[index];
        // With targets at 10, 30 and 60 points and a score of 20, index 0 is reached, index 1 is
        // next and reads 20/30, and index 2 is locked and reads 60. Index 0 has none before it, so
        // it is next until reached.
        bool is_reached = goal >= target.target_point, is_next = !is_reached && (index == 0 || goal >= targets[index - 1].target_point);
        title.Text = UtilsFunc.I18n(target.param);
        RewardItemEx.Fill(target_reward, [.. OrderRewardConfig.GetRow(target.reward)!.Contents]);
        (lbl_done.Active, btn_claim.Active) = (is_reached && shown.IsClaimed, is_reached && !shown.IsClaimed);
        (obj_cur.Active, img_lock.Active) = (!is_reached, !is_reached && !is_next);
        target_icon.SetTexture(Ranking.GetPointIcon());
        cur_progress.Text = is_next ? $"{goal}/{target.target_point}" : $"{target.target_point}";
        progress.Value = is_next ? (float)goal / target.target_point : 0;
    }

    protected override void OnCreate()
    {
        // The index is read at the click, so a reused cell claims the target that it shows by
        // then.
        EventListener.Get(btn_claim).onClick = _ => Ranking.RequestGetTargetReward(shown.Index);
        foreach (var cell in target_reward) EventListener.Get(cell.Node).onClick = it => tips.ShowOver(it, new BagItemData(cell.item_id));
    }
}
