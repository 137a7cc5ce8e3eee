using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A task as a card on the regatta's board.</summary>
public sealed class CoopTaskItem : Component
{
    /// <summary>All that is seen; it can leave the card's place for a while.</summary>
    public Node face;
    public Node seleted_fram;
    /// <summary>The card is one of these: open, cooling down, the player's, or somebody else's.</summary>
    public Node no_accept, CD_ing, self_task, other_task;
    public RawImage icon;
    /// <summary>Instead of the picture, while nobody knows what it asks for.</summary>
    public Node random_icon;
    public Node go_season_sign, tip_self, tip_other, rewards, coins;
    public Label tx_score, tx_coin, tx_time, lv_limit;
    /// <summary>Who is busy with it.</summary>
    public Node holder;
    public AvatarPicture avatar;
    public Label tx_name, tx_lv;
    /// <summary>Turn grey when the player has not come so far.</summary>
    public Image[] need_set_grey;

    private CoopActivityTaskPage? page;
    private int shown_left;
    private (CooperativeActivityTask? task, bool is_cooling, bool is_low) shown;

    public CooperativeActivityTask Task => shown.task!;

    private int Left => CoopActivityDataManager.GetEndTime(Task.Time, OrderCoopConfig.GetRow(Task.ConfigId)?.last_time * 60 ?? 0);

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    /// <param name="task">what it shows</param>
    /// <param name="page">is told of a tap; null for a card that only passes by</param>
    public void SetData(CooperativeActivityTask task, CoopActivityTaskPage? page)
    {
        this.page = page;
        seleted_fram.Active = page?.IsChosen(task) ?? false;
        var row = OrderCoopConfig.GetRow(task.ConfigId);
        var state = (task, task.IsCooling(), !task.IsTaken() && PlayerDataManager.Instance.Player?.Level < row?.open_level);
        // PERF: a list fills its cells at every movement
        if (shown == state) return;
        shown = state;
        Fill(task, row);
    }

    protected override void OnCreate() => EventListener.Get(Node).onClick = _ => page?.Choose(Task);

    protected override void OnUpdate()
    {
        if (tx_time.Node.Active && Task.Status == RegattaTasks.Doing && Left != shown_left) ShowTime();
    }

    private void Fill(CooperativeActivityTask task, OrderCoopConfig? row)
    {
        bool is_own = task.IsOwn(), is_taken = task.IsTaken(), is_cooling = shown.is_cooling, is_reserved = task.Status == RegattaTasks.Reserved;
        (no_accept.Active, CD_ing.Active, self_task.Active, other_task.Active) = (!is_taken && !is_cooling, is_cooling, is_taken && is_own, is_taken && !is_own);
        (tip_self.Active, tip_other.Active) = (is_reserved && is_own, is_reserved && !is_own);
        random_icon.Active = !is_cooling && task.IsSecret();
        icon.Node.Active = !is_cooling && !random_icon.Active && !other_task.Active;
        if (icon.Node.Active) icon.SetTexture(row?.GetIcon());
        go_season_sign.Active = !is_cooling && row != null && Data.IsSeasonTask(row.target_id);
        Data.GetSeasonTaskReward(row, out int score, out int coin);
        rewards.Active = !is_cooling && !other_task.Active;
        coins.Active = coin > 0;
        (tx_score.Text, tx_coin.Text) = (score.ToString(CultureInfo.InvariantCulture), coin.ToString(CultureInfo.InvariantCulture));
        foreach (var image in need_set_grey) image.SetGreyColor(shown.is_low);
        icon.SetGreyColor(shown.is_low);
        lv_limit.Node.Active = shown.is_low && !is_cooling;
        if (shown.is_low) lv_limit.Text = UtilsFunc.I18n("co-op_activities.82", row!.open_level);
        holder.Active = other_task.Active;
        if (holder.Active) ShowHolder(task);
        tx_time.Node.Active = self_task.Active;
        ShowTime();
    }

    private void ShowHolder(CooperativeActivityTask task)
    {
        var member = CoopDataManager.Instance.GetMemberInfoByID(task.UserId);
        avatar.SetData(task.UserId, task.Avatar);
        tx_name.Text = member == null ? "" : UserNames.Of(member.UserId, member.UserName);
        tx_lv.Text = member?.Level.ToString(CultureInfo.InvariantCulture) ?? "";
    }

    private void ShowTime()
    {
        if (!tx_time.Node.Active) return;
        shown_left = Left;
        tx_time.Text = Task.Status == RegattaTasks.Done ? UtilsFunc.I18n("ui.regatta.done") : UtilsFunc.FormatH2M2S2Trim(shown_left, 2);
    }
}
