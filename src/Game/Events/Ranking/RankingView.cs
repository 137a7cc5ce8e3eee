namespace QuayMeadow.Game;

/// <summary>The window of the contest that runs, or of one that has just ended. Each of its sides is a <see cref="TabPage"/> of the feature that it belongs to.</summary>
public sealed class RankingView : LayoutBase
{
    public const int Personal = 0, Boxes = 1, Group = 2, World = 3, MazeShop = 4, MazeMissions = 5;

    public Label lbl_title, left_time, txt_points;
    public RawImage icon_point;
    /// <summary>What there is to be won.</summary>
    public RawImage rank_icon;
    public TabPages sides;
    public StuffTipsItem tips;

    private int shown_left;
    private (int Id, bool IsEnd) shown;

    private static RankingDataManager Ranking => RankingDataManager.Instance;
    private static (int Id, bool IsEnd) Current => (Ranking.GetCurRankID(), Ranking.GetRankSingleInfo()?.IsEnd == true);

    /// <summary>Where there is news.</summary>
    private static int Front
    {
        get
        {
            bool is_marathon = (RankActivityType)Ranking.Row!.type == RankActivityType.Marathon;
            if (Ranking.IsRunning && TaskDataManager.Instance.IsEnteredCurrMazeTask()) return MazeMissions;
            if (is_marathon && Ranking.GetRankSingleInfo() is { HasMarathonReward: true }) return Boxes;
            if (!Ranking.HasRankReward && (is_marathon || !Ranking.IsRanked)) return Personal;
            return Ranking.Row.disable_group ? World : Group;
        }
    }

    /// <param name="index">a tab</param>
    public static void Show(int index) => GUIManager.Instance.ShowLayout<RankingView>(view => view.OnSelectTgl(index));

    /// <summary>Says what an item is that lies somewhere in the window.</summary>
    public static void Tell(Node over, int item_id) => over.InParents<RankingView>()!.tips.ShowOver(over, new BagItemData(item_id));

    public override void OnShow()
    {
        tips.Node.Active = false;
        Listen(EventConfig.BAG_INFO_UPDATE, ShowPoints);
        Listen(EventConfig.RANK_ACTIVITY_INFO_UPDATE, EventRefresh);
        Open();
    }

    public override void OnHide()
    {
        sides.Close();
        Ranking.LeaveEnded();
    }

    public void OnSelectTgl(int index) => sides.Select(index);

    protected override void OnUpdate()
    {
        if (!isShow || IsClosing) return;
        if (Ranking.GetRankSingleInfo() is not { } info)
        {
            Hide();
            return;
        }
        int left = info.IsEnd ? 0 : Math.Max(0, info.EndTime - TimeManager.Instance.GetServerTime());
        if (left == shown_left) return;
        shown_left = left;
        left_time.Text = left == 0 ? UtilsFunc.I18n("ui.ranking.over") : UtilsFunc.FormatH2M2S2Trim(left, 1);
    }

    private void Open()
    {
        (shown_left, shown) = (-1, Current);
        lbl_title.Text = UtilsFunc.I18n(Ranking.Row!.name);
        icon_point.SetTexture(Ranking.GetPointIcon());
        rank_icon.Node.Active = Ranking.Row!.reward_icon.Count > 1;
        if (rank_icon.Node.Active) rank_icon.SetTexture(Ranking.Row.reward_icon[0], Ranking.Row.reward_icon[1]);
        ShowPoints();
        sides.Open(Front);
    }

    private void EventRefresh()
    {
        ShowPoints();
        sides.ShowNews();
        // it has ended while the player looks on, and these are the last lists, or another one has begun
        if (Current == shown || Ranking.GetRankSingleInfo() == null) return;
        sides.Close();
        Open();
    }

    private void ShowPoints() =>
        txt_points.Text = $"{(Ranking.Row is { show_shop: not 0 } row ? BagDataManager.Instance.GetItemCountById(row.shop_cost_item_id) : Ranking.GetCurScore())}";
}
