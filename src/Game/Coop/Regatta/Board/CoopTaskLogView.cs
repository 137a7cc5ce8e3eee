/*
 * Lists the members' results for the week under the cooperative's totals. Show sends the request
 * and opens the layout without waiting, so OnShow first draws whatever the data manager already
 * holds. When the statistics arrive, COOP_ACTIVITY_STATISTICS runs Refrush again, which rebuilds
 * records and reloads the list.
 */
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>What each member has done for the cooperative this week.</summary>
public sealed class CoopTaskLogView : LayoutBase
{
    public Node bg_total_score, bg_total_delete, no_data;
    public Label tx_total_score, tx_total_delete;
    public CoopBadgeItem badge_item;
    public ListView member_log_list;
    /// <summary>Explains the sums.</summary>
    public StuffTipsItem canvas_tips;

    /// <summary>
    /// Replaced as a whole by Refrush; the list's handlers read the field at each call, so they
    /// follow the new list without being set again.
    /// </summary>
    private List<CooperativeActivityTaskStatistics> records = [];

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public static void Show()
    {
        Data.RequestCoopTaskStatisticalInfo();
        GUIManager.Instance.ShowLayout(LayoutType.CoopTaskLogView);
    }

    public override void OnShow()
    {
        canvas_tips.Node.Active = member_log_list.item_temp.Active = false;
        EventListener.Get(bg_total_score).onClick = _ => Explain(bg_total_score, "ui.regatta.score", "ui.regatta.score.desc");
        EventListener.Get(bg_total_delete).onClick = _ => Explain(bg_total_delete, "ui.regatta.givenup", "ui.regatta.givenup.desc");
        member_log_list.getItemCountHandler = () => records.Count;
        member_log_list.updateItemHandler = (cell, index) => cell.Get<CoopMemberRecordItem>()!.SetData(records[index]);
        // Registered before the first Refrush, which may find no statistics yet and then shows
        // no_data and a delete total of 0.
        Listen(EventConfig.COOP_ACTIVITY_STATISTICS, Refrush);
        Refrush();
    }

    private void Refrush()
    {
        tx_total_score.Text = Data.GetCoopTotalScore().ToString(CultureInfo.InvariantCulture);
        // Sums all statistics, including those of members who have left, so it can be more than
        // the visible rows add up to.
        tx_total_delete.Text = Data.GetCoopTotalDeleteNum().ToString(CultureInfo.InvariantCulture);
        badge_item.SetData(CoopDataManager.Instance.GetClubInfo()?.BadgeAndFlag ?? "");
        // who has left has no line
        records = Data.GetStatisticsList()?.FindAll(static it => CoopDataManager.Instance.IsCoopMember(it.UserId)) ?? [];
        (no_data.Active, member_log_list.Node.Active) = (records.Count == 0, records.Count > 0);
        // Must come after records is replaced, since the cells are filled by index from it.
        if (member_log_list.Node.Active) member_log_list.ReloadData();
    }

    private void Explain(Node over, string title, string text) => canvas_tips.ShowOver(over, UtilsFunc.I18n(title), UtilsFunc.I18n(text));
}
