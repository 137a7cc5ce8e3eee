/*
 * Fills the panel beside the board with one order and turns its buttons into requests. SetData
 * stores the order, its config row and the board; the click handlers, the timer and the jump to
 * the goods read them later, so it has to run before a button is tapped. Start and Delete go
 * through MarathonDataManager and then bring the board up to date.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>The chosen order of a marathon: what it asks for and brings, and what the player can do about it.</summary>
public sealed class MarathonOrderInfo : Component
{
    public RawImage icon_order, icon_point;
    public Label txt_target_num, desc_order, last_time, txt_points;
    /// <summary>How far the order is that runs.</summary>
    public Slider progress;
    public Node btn_start, btn_goto, btn_delete;
    /// <summary>Another one runs.</summary>
    public Node obj_selected;
    public Label txt_started_left_time;

    private MarathonOrder order = null!;
    private OrderMarathonConfig row = null!;
    private RankingMarathonSubView board = null!;

    private static MarathonDataManager Data => MarathonDataManager.Instance;

    public void SetData(MarathonOrder chosen, RankingMarathonSubView around)
    {
        // An order without a config row leaves the panel and its fields as they were, so order,
        // row and board always belong together.
        if (MarathonDataManager.RowOf(chosen) is not { } known) return;
        (order, row, board) = (chosen, known, around);
        bool is_running = order.Status == MarathonOrders.Running, is_full = order.IsFull(row);
        icon_order.SetTexture(row.GetIcon());
        icon_point.SetTexture(RankingDataManager.Instance.GetPointIcon());
        txt_target_num.Text = is_running ? $"{order.Progress}/{row.target_num}" : $"x{row.target_num}";
        desc_order.Text = row.GetDesc() ?? "";
        txt_points.Text = $"{row.points}";
        progress.Node.Active = is_running;
        // The cast keeps the fraction: 3 of 12 gives 0.25, where whole numbers would give 0.
        progress.Value = (float)order.Progress / row.target_num;
        // With nothing running the order can be started or deleted. If this one runs it offers
        // goto and delete until it is full; if another runs, no button is left and that one's time
        // is shown instead.
        bool is_free = Data.CurStartedOrder == null;
        (btn_start.Active, btn_goto.Active, btn_delete.Active) = (is_free, is_running && !is_full, (is_free || is_running) && !is_full);
        obj_selected.Active = !is_free && !is_running;
        ShowTime();
    }

    protected override void OnCreate()
    {
        EventListener.Get(btn_start).onClick = _ => ConfirmView.Show(Text("complete.star.title"), Text("complete.star.tips"), false, Start, true, Text("complete.star.btn"), null, null, row.GetIcon(), false, false, ConfirmView.Top);
        EventListener.Get(btn_goto).onClick = _ => RequestGoto();
        EventListener.Get(btn_delete).onClick = _ =>
        {
            if (order.Status != MarathonOrders.Running) Delete();
            else ConfirmView.Ask(Text("complete.delete.title"), Text("complete.delete.tips"), Delete, null, Text("complete.delete.btn1"), Text("complete.delete.btn2"), destroys: true);
        };
    }

    protected override void OnEnable() => Every(1, ShowTime);

    protected override void OnDisable() => CancelCalls();

    private static string Text(string key) => UtilsFunc.I18n(key);

    private void Start() => Data.RequestStartOrder(order.Index, board.ShowStarted);

    private void Delete()
    {
        // The choice is cleared without waiting for the answer; the board redraws again when the
        // server's list arrives.
        Data.RequestDeleteOrder(order.Index);
        board.Choose(null);
    }

    private void ShowTime()
    {
        // The board activates this panel before it calls SetData, so the timer can exist while
        // there is no order yet.
        if (order == null) return;
        // Only a running order counts down. Others show the whole time they allow, turned into
        // seconds: a last_time of 90 gives 5400.
        last_time.Text = order.Status == MarathonOrders.Running ? TimeLeft(order) : UtilsFunc.FormatH2M2S2Trim(row.last_time * 60, -1);
        if (obj_selected.Active && Data.CurStartedOrder is { } running) txt_started_left_time.Text = UtilsFunc.I18n("ui.marathon.busy", TimeLeft(running));

        static string TimeLeft(MarathonOrder running) => UtilsFunc.formatH2M2S2Timer(Math.Max(0, running.EndTime - TimeManager.Instance.GetServerTime()));
    }

    /// <summary>Everything is made at home; what is to be cleared lies on a map that the order names.</summary>
    private void RequestGoto()
    {
        // For a map order goto_param is the map and tmp_id the thing to find there; otherwise the
        // row's own type and param are used at home.
        bool is_elsewhere = (TaskGotoType)row.goto_type == TaskGotoType.Map;
        int map = is_elsewhere ? row.goto_param : MapIds.Home;
        var (type, param) = is_elsewhere ? (TaskGotoType.Resource, row.tmp_id) : ((TaskGotoType)row.goto_type, row.goto_param);
        GUIManager.Instance.HideLayout(LayoutType.RankingView);
        Journey.Instance.To(map, () => TaskDataManager.Instance.TaskGoto(new(type, param, InFog: true, OtherMaps: true)));
    }
}
