/*
 * Pages through the weeks listed in the season info, one at a time, wrapping at both ends. The
 * buttons change select_index through Turn, and SetData then reads that week from
 * CoopActivityDataManager, which sorts them by ActivityId, so index 0 is the earliest.
 */
namespace QuayMeadow.Game;

/// <summary>Turns through the weeks of the season that are over.</summary>
public sealed class CoopSeasonDataView : LayoutBase
{
    public Node btn_left, btn_right;
    public Label tx_week;
    public SeasonWeekTip figures;
    public Node btn_members, btn_chests;
    public StuffTipsItem tips;

    private int select_index;

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    public override void OnShow()
    {
        EventListener.Get(btn_left).onClick = _ => Turn(-1);
        EventListener.Get(btn_right).onClick = _ => Turn(1);
        EventListener.Get(btn_members).onClick = it => Explain(it, "co-op_activities.rowers", "co-op_activities.members.tips");
        EventListener.Get(btn_chests).onClick = it => Explain(it, "co-op_activities.21", "co-op_activities.chests.tips");
        tips.Node.Active = false;
        select_index = 0;
        SetData();
    }

    private void Explain(Node over, string title, string text) => tips.ShowOver(over, UtilsFunc.I18n(title), UtilsFunc.I18n(text));

    private void Turn(int step)
    {
        int weeks = Regatta.GetOverWeekNum();
        if (weeks == 1) HUDController.Tell("co-op_activities.148");
        // Adding weeks keeps the remainder from going negative: with 3 weeks, one step left from 0
        // gives (0 - 1 + 3) % 3 = 2. The check avoids dividing by zero.
        if (weeks > 0) select_index = (select_index + step + weeks) % weeks;
        SetData();
    }

    private void SetData()
    {
        // With no season info or no such index, the last figures stay.
        if (Regatta.GetOverWeekInfoByIndex(select_index) is not { } week) return;
        tx_week.Text = UtilsFunc.I18n("co-op_activities.46", CooperativeActivityConfig.GetRow(week.ActivityId)?.week_index ?? 0);
        figures.SetData(week, week.ActivityScore);
    }
}
