namespace QuayMeadow.Game;

/// <summary>What the main menu shows of the order that runs, in place of the contest's own picture.</summary>
public sealed class MarathonMenuMark : Component
{
    public RawImage img_marathon_cur_order;
    public Label txt_marathon_progress;
    public Node obj_marathon_done;

    /// <returns>whether there is one</returns>
    public bool Refresh()
    {
        var data = MarathonDataManager.Instance;
        Node.Active = data.CurStartedOrder != null;
        if (data.CurStartedOrder is not { } order || MarathonDataManager.RowOf(order) is not { } row) return false;
        img_marathon_cur_order.SetTexture(row.GetIcon());
        txt_marathon_progress.Text = $"{order.Progress}/{row.target_num}";
        obj_marathon_done.Active = data.IsFull;
        return true;
    }
}
