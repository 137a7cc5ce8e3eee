/*
 * Shows one record of the player's tasks as a row of the regatta's board. SetData takes the record
 * from CoopTaskListItem and calls Fill only when it differs from the one in shown. Fill sets the
 * state signs first, because the grey tint and the progress text are read back from them.
 */
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A task that the player has had this week, and what became of it.</summary>
public sealed class CoopTaskLogItem : Component
{
    public RawImage icon;
    public Label tx_desc, tx_num, tx_score;
    public Node finish, fail, delete, doing, blue_bg, normal_bg;
    /// <summary>Grey for what has come to nothing.</summary>
    public Image[] all_icon;

    private CooperativeActivityTaskRecord? shown;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public void SetData(CooperativeActivityTaskRecord record)
    {
        // PERF: a list fills its cells at every movement
        if (record != shown) Fill(record);
        shown = record;
    }

    private void Fill(CooperativeActivityTaskRecord record)
    {
        (doing.Active, finish.Active, fail.Active) = (record.Status == RegattaTasks.Doing, record.Status == RegattaTasks.Claimed, record.Status == RegattaTasks.OutOfTime);
        // A task that was deleted and one that was given up share this sign; a state outside the
        // four tested here shows no sign at all.
        delete.Active = record.Status is RegattaTasks.Deleted or RegattaTasks.GivenUp;
        (blue_bg.Active, normal_bg.Active) = (doing.Active, !doing.Active);
        bool is_lost = fail.Active || delete.Active;
        foreach (var image in all_icon) image.SetGreyColor(is_lost);
        icon.SetGreyColor(is_lost);
        var row = OrderCoopConfig.GetRow(record.ConfigId);
        icon.SetTexture(row?.GetIcon());
        tx_desc.Text = row?.GetDesc() ?? "";
        // The record supplies no progress, so it comes from the player's task on the board: 3 of
        // 10 reads "3/10" while in progress, and just "10" otherwise or when the board has no such
        // task.
        tx_num.Text = doing.Active && Data.GetOnGoingTask() is { } own ? $"{own.Progress}/{row?.target_num}" : $"{row?.target_num}";
        // Includes the bonus of a season task, and gives 0 when the task has no config row.
        Data.GetSeasonTaskReward(row, out int score, out _);
        tx_score.Text = score.ToString(CultureInfo.InvariantCulture);
    }
}
