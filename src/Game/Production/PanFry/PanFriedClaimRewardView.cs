/*
 * Presents a cooked dish and lets the player claim it or pay to cook it again. SetData counts the
 * numbers up and offers the buttons only when that is done. The handlers set in OnShow read the
 * record on the tap, so SetData must have run by then. Cancel claims the dish just as ok does.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>How well a dish is done. Who is not content may pay to cook it once more.</summary>
public sealed class PanFriedClaimRewardView : LayoutBase
{
    public RawImage raw_cooked_icon;
    public Label lbl_cooked_level, lbl_cooked_score, lbl_cost_gem, lbl_reset_tips;
    public Node btn_ok, btn_reset, btn_cancel;
    /// <summary>Seconds in which the numbers count up.</summary>
    public float text_animate_time = 0.5f;

    private PanFriedData pan_data = null!;

    public override void OnShow()
    {
        EventListener.Get(btn_ok).onClick = EventListener.Get(btn_cancel).onClick = _ =>
        {
            PanFriedDataManager.Instance.RequestClaim(pan_data.BuildingId);
            Hide();
        };
        EventListener.Get(btn_reset).onClick = _ => CostGemConfirmView.Show(PanFriedDataManager.GetResetCostGem(pan_data), UtilsFunc.I18n("ui.panfried.reset"), () =>
        {
            PanFriedDataManager.Instance.RequestReset(pan_data.BuildingId);
            Hide();
        });
    }

    public void SetData(PanFriedData record)
    {
        pan_data = record;
        int points = PanFriedDataManager.GetScoreByScoreIndex(record, out int level_score);
        // Score counts half units of the bar and the icon is looked up in tenths, so a Score of 7
        // becomes 35.
        raw_cooked_icon.SetTexture(PanFriedDataManager.GetCookedIcon(record, record.Score * 5));
        UtilsFunc.DoTextNumberAnimate(lbl_cooked_score, 0, points, text_animate_time, "");
        // The level score is held in tenths: 45 counts up to 4.5.
        UtilsFunc.DoTextNumberAnimate(lbl_cooked_level, 0, level_score / 10f, 1, text_animate_time, "");
        btn_reset.Active = btn_cancel.Active = btn_ok.Active = lbl_reset_tips.Node.Active = false;
        After(text_animate_time, () =>
        {
            // Either reset and cancel are offered or ok alone; the cost is looked up only when a
            // reset is allowed.
            bool again = PanFriedDataManager.CheckResetPanFried(record, points);
            lbl_cost_gem.Text = again ? $"{PanFriedDataManager.GetResetCostGem(record)}" : "";
            btn_reset.Active = btn_cancel.Active = lbl_reset_tips.Node.Active = again;
            btn_ok.Active = !again;
        });
    }
}
