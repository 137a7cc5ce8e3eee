/*
 * Shows one member's week in the regatta by joining the statistics record with the member's data
 * from CoopDataManager, and skips the work when the cell already shows that record.
 */
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>What a member has done this week.</summary>
public sealed class CoopMemberRecordItem : Component
{
    public AvatarPicture avatar;
    public Label tx_lv, tx_name, task_record, tx_score, text_delete;
    /// <summary>Behind the player's own line.</summary>
    public Node light_bg;

    private CooperativeActivityTaskStatistics? shown;

    public void SetData(CooperativeActivityTaskStatistics record)
    {
        // PERF: a list fills its cells at every movement
        if (record == shown || CoopDataManager.Instance.GetMemberInfoByID(record.UserId) is not { } member) return;
        // Kept only once the member has been found: a record whose member is still unknown is
        // tried again at the next fill.
        shown = record;
        light_bg.Active = record.UserId == NetworkManager.Instance.UserID;
        avatar.SetData(member.UserId, member.Avatar);
        tx_lv.Text = member.Level.ToString(CultureInfo.InvariantCulture);
        tx_name.Text = UserNames.Of(member.UserId, member.UserName);
        // The limit depends on whether this member has bought a further task, so it can differ
        // from line to line.
        task_record.Text = $"{record.AcceptNum}/{CoopActivityDataManager.Instance.TaskUpperLimit(record.BuyTask, false)}";
        tx_score.Text = record.Score.ToString(CultureInfo.InvariantCulture);
        text_delete.Text = record.GiveUpNum.ToString(CultureInfo.InvariantCulture);
    }
}
