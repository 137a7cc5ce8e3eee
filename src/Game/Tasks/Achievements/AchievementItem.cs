/*
 * Fills one list cell with an achievement's state, worked out from its config row and the player's
 * record. SetData sorts it into finished, claimable or still under way, and from that decides
 * which nodes show; the stage after the last claimed one supplies the numbers and gifts. ShowMarks
 * is static and keeps no state, so the achievement toast draws its stage marks with it too.
 */
namespace QuayMeadow.Game;

/// <summary>An achievement: how far its next stage is, and what that gives.</summary>
public sealed class AchievementItem : Component
{
    public RawImage icon;
    public Label txtName, txtDesc;
    public Slider progress;
    public Label txtProgress;
    public Node objReward;
    public RewardItemEx[] rewards;
    /// <summary>A mark for each stage, or the one look of an achievement without stages.</summary>
    public Node objTargets, objOneTarget;
    public Image[] targets;
    public Sprite sprDone, sprGrey;
    public Node btnClaim, objDone;

    public void SetData(int config_id)
    {
        var row = AchievementConfig.GetRow(config_id)!;
        var record = AchievementDataManager.Instance.GetAchievementInfo(config_id) ?? new();
        bool is_finished = record.ClaimedStage >= row.stage.Count, is_claimable = row.CanClaim(record);
        icon.SetTexture(row.icon);
        txtName.Text = UtilsFunc.I18n(row.name);
        txtDesc.Text = UtilsFunc.I18n(row.desc);
        EventListener.Get(btnClaim).onClick = _ => AchievementDataManager.Instance.RequestClaimReward(config_id);
        txtProgress.Node.Active = objReward.Active = !is_finished;
        objDone.Active = is_finished;
        btnClaim.Active = is_claimable;
        objTargets.Active = !is_finished && !is_claimable && row.stage.Count > 1;
        objOneTarget.Active = !is_finished && !is_claimable && row.stage.Count == 1;
        progress.Value = 1;
        // A finished achievement has no next stage, so the lookup below would run past the end of
        // row.stage; the bar keeps its full 1.
        if (is_finished) return;

        var next = row.stage[record.ClaimedStage];
        txtProgress.Text = $"{record.Progress}/{next.num}";
        // The cast keeps the fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
        progress.Value = (float)record.Progress / next.num;
        var gifts = AchievementStageConfig.GetRow(next.reward_id)!.reward;
        for (int i = 0; i < rewards.Length; i++)
        {
            rewards[i].Node.Active = i < gifts.Count;
            if (i >= gifts.Count) continue;
            rewards[i].SetData(gifts[i].ids, gifts[i].nums, null);
            rewards[i].lbl_count.Text = $"+{gifts[i].nums}";
            ItemTipsView.ShowWhileHeld(rewards[i].Node, gifts[i].ids);
        }
        ShowMarks(targets, row.stage.Count, record.ClaimedStage, sprDone, sprGrey);
    }

    /// <summary>One mark for each step, the first ones done.</summary>
    public static void ShowMarks(Image[] marks, int steps, int done, Sprite done_look, Sprite other_look)
    {
        // With 5 marks, 3 steps and 1 done, the first gets done_look, the next two other_look, and
        // the last two are hidden.
        for (int i = 0; i < marks.Length; i++)
        {
            marks[i].Node.Active = i < steps;
            marks[i].Sprite = i < done ? done_look : other_look;
        }
    }
}
