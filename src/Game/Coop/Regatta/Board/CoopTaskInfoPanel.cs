/*
 * Presents the task chosen on the board. SetData stores task, config row and view together, fills
 * in goal, time and rewards, then lets ShowHolder and ShowButtons derive the rest from status,
 * owner, level and the week's limits. The click handlers are set once in OnCreate and read the
 * stored fields when tapped, so they act on the latest task. Steps that change a task go through
 * CoopTaskConfirmView; explanations open in the view's shared tips.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The chosen task: what it asks for, what it brings, who has reserved it, and what the player can do about it.</summary>
public sealed class CoopTaskInfoPanel : Component
{
    private const string Bonus = "<color=#3BBC08>{0}</color>";

    public RawImage icon;
    public Node random_icon, season_task, blue_bg, coins, time;
    public Label tx_desc, target_num, tx_time, tx_score_1, tx_coin_1;
    /// <summary>Who has reserved it, or is busy with it.</summary>
    public Node holder;
    public AvatarPicture avatar;
    public Label others_tips;
    public Node btn_start, btn_goto, btn_delete, btn_delete_red;
    public PressFeel btn_yuliu;
    public Label lbl_yuliu;

    /// <summary>
    /// These three are null until SetData has found a config row, and the click handlers use them
    /// without a check.
    /// </summary>
    private CooperativeActivityTask task = null!;
    private OrderCoopConfig row = null!;
    private CoopActivityView view = null!;

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;

    public void SetData(CooperativeActivityTask chosen, CoopActivityView main_view)
    {
        // Leaves before anything is stored when the config has no such row, so task and row stay a
        // matching pair.
        if (OrderCoopConfig.GetRow(chosen.ConfigId) is not { } known) return;
        (task, row, view) = (chosen, known, main_view);
        bool is_secret = task.IsSecret(), is_running = task.Status == RegattaTasks.Doing, is_season = Data.IsSeasonTask(row.target_id);
        (random_icon.Active, icon.Node.Active) = (is_secret, !is_secret);
        (blue_bg.Active, season_task.Active) = (is_running, is_season);
        if (!is_secret) icon.SetTexture(row.GetIcon());
        tx_desc.Text = is_secret ? UtilsFunc.I18n("ui.regatta.secret") : row.GetDesc() ?? "";
        // With a goal of 20 and a progress of 5, a running task shows 5/20 and one not running
        // x20; a secret one shows nothing, as the number would give it away.
        target_num.Text = is_secret ? "" : is_running ? $"{task.Progress}/{row.target_num}" : $"x{row.target_num}";
        time.Active = !is_secret;
        // The formatter takes seconds, so last_time is multiplied by 60: 90 becomes 5400.
        tx_time.Text = UtilsFunc.FormatH2M2S2Trim(row.last_time * 60, -1);
        Data.GetSeasonTaskReward(row, out int score, out int coin);
        coins.Active = coin > 0;
        (tx_score_1.Text, tx_coin_1.Text) = (Reward(score), Reward(coin));
        ShowHolder();
        ShowButtons();

        // Numbers of a season task are put into the coloured Bonus text, others stay plain.
        string Reward(int number) => is_season ? string.Format(null, Bonus, number) : $"{number}";
    }

    protected override void OnCreate()
    {
        Explain(time, "ui.regatta.limit", "ui.regatta.limit.desc");
        Explain(tx_score_1.Node.Parent!, "ui.regatta.points", "ui.regatta.points.desc");
        Explain(coins, "ui.regatta.coins", "ui.regatta.coins.task");
        EventListener.Get(icon.Node).onClick = _ => ExplainGoal();
        // Left is worked out at the tap, so the tip tells the time remaining then: of the
        // reservation if the task is reserved, else of the run.
        EventListener.Get(avatar.Node).onClick = _ => view.canvas_tips.ShowOver(avatar.Node, others_tips.Text, UtilsFunc.I18n("co-op_activities.72", UtilsFunc.FormatH2M2S2Trim(Left, 2)));
        EventListener.Get(btn_start).onClick = _ => CoopTaskConfirmView.Show(CoopTaskStep.Start, task);
        EventListener.Get(btn_delete).onClick = _ => CoopTaskConfirmView.Show(CoopTaskStep.Delete, task);
        EventListener.Get(btn_delete_red).onClick = _ => CoopTaskConfirmView.Show(CoopTaskStep.GiveUp, task);
        EventListener.Get(btn_yuliu.Node).onClick = _ => OnClickReserve();
        EventListener.Get(btn_goto).onClick = _ =>
        {
            TaskDataManager.Instance.TaskGoto(new((TaskGotoType)row.goto_type, row.goto_param, InFog: true, OtherMaps: true));
            view.Hide();
        };
    }

    /// <summary>How long it is theirs.</summary>
    private int Left => task.Status == RegattaTasks.Reserved ? CoopActivityDataManager.GetReserveTime(task.Time) : CoopActivityDataManager.GetEndTime(task.Time, row.last_time * 60);

    private void ShowHolder()
    {
        bool is_reserved = task.Status == RegattaTasks.Reserved;
        // The && binds first: a reserved task shows its holder even if that is the player, while a
        // running one does so only for somebody else. A UserId of 0 means nobody has it.
        holder.Active = is_reserved || !task.IsOwn() && task.UserId != 0;
        if (!holder.Active) return;
        avatar.SetData(task.UserId, task.Avatar);
        // Stays empty when the holder is not among the known members.
        string name = CoopDataManager.Instance.GetMemberInfoByID(task.UserId) is { } member ? UserNames.Of(member.UserId, member.UserName) : "";
        others_tips.Text = task.IsOwn() ? UtilsFunc.I18n("ui.regatta.reserved.own") : UtilsFunc.I18n(is_reserved ? "ui.regatta.reserved.other" : "ui.regatta.busy", name);
    }

    /// <summary>Whoever has not come so far can only look.</summary>
    private void ShowButtons()
    {
        bool is_low = PlayerDataManager.Instance.Player!.Level < row.open_level, is_used_up = Data.IsTaskUseUp();
        // is_reserved means reserved by this player. Another member's reservation makes both
        // values false, which hides start, reserve and delete.
        bool is_open = !is_low && task.Status == RegattaTasks.Open, is_reserved = !is_low && task.Status == RegattaTasks.Reserved && task.IsOwn();
        // The player's own reservation can be started too, but not beside a task already in
        // progress or with the week's tasks used up.
        btn_start.Active = (is_open || is_reserved) && !is_used_up && Data.GetOnGoingTask() == null;
        // A used-up limit prevents a new reservation, yet the player's own can still be released.
        btn_yuliu.Node.Active = CoopActivityDataManager.IsCanReserveTask() && (is_open && !is_used_up || is_reserved);
        // Grey is only a look: the button still takes the tap, and OnClickReserve then tells how
        // long to wait.
        btn_yuliu.face.Get<Image>()!.SetGreyColor(is_open && CoopActivityDataManager.ReservedTaskCD(task) > 0);
        lbl_yuliu.Text = UtilsFunc.I18n(is_reserved ? "ui.regatta.release" : "co-op_activities.66");
        btn_delete.Active = is_open && CoopActivityDataManager.IsCanDeleteTask();
        btn_delete_red.Active = !is_low && task.Status == RegattaTasks.Doing && task.IsOwn();
        // Hidden for a secret task, since the way there would reveal the goal, and for one that
        // somebody else is busy with.
        btn_goto.Active = !task.IsSecret() && (task.IsOwn() || task.Status != RegattaTasks.Doing);
    }

    private void OnClickReserve()
    {
        // Ownership comes first, so a waiting time for new reservations does not stand in the way
        // of a release.
        if (task.IsOwn()) CoopTaskConfirmView.Show(CoopTaskStep.Release, task);
        else if (CoopActivityDataManager.ReservedTaskCD(task) is > 0 and var wait) HUDController.Tell("co-op_activities.84", UtilsFunc.FormatH2M2S2Trim(wait, 2));
        else CoopTaskConfirmView.Show(CoopTaskStep.Reserve, task);
    }

    private void Explain(Node over, string title, string text) => EventListener.Get(over).onClick = _ => view.canvas_tips.ShowOver(over, UtilsFunc.I18n(title), UtilsFunc.I18n(text));

    /// <summary>What is made tells how many the player has, and where the others come from.</summary>
    private void ExplainGoal()
    {
        // Anything that is not made by a recipe gets the plain description; both the goal's type
        // and an existing recipe are needed to go on.
        if ((TaskGotoType)row.goto_type is not (TaskGotoType.Build or TaskGotoType.ResourceByOutput) || ItemComposeConfig.GetRow(row.target_id) is not { } recipe)
        {
            view.canvas_tips.ShowOver(icon.Node, UtilsFunc.I18n("ui.regatta.goal"), row.GetDesc() ?? "");
            return;
        }
        var item = new BagItemData(row.target_id);
        List<string> lines = [UtilsFunc.I18n("co-op_activities.92", BagDataManager.Instance.GetItemCountById(row.target_id))];
        // The line about the maker and its time is added only if one is found; the count the
        // player has is shown in either case.
        if (TableHost.MakerOf(row.target_id) is { } maker) lines.Add(UtilsFunc.I18n("co-op_activities.91", UtilsFunc.I18n(maker.name), UtilsFunc.FormatH2M2S2Trim(recipe.cost_time, -1)));
        view.canvas_tips.ShowOver(icon.Node, item.Name, string.Join('\n', lines));
    }
}
