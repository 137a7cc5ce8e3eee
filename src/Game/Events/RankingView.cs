namespace QuayMeadow.Game;

/// <summary>The window of the contest that runs, with a tab for each of its sides.</summary>
public sealed class RankingView : LayoutBase
{
    public const int MazeShop = 4, MazeMissions = 5;

    /// <summary>In the order in which the window shows them.</summary>
    private static readonly int[] tabs = [MazeMissions, MazeShop];

    public Node mask, btn_close;
    public Label lbl_title, left_time, txt_points;
    public RawImage icon_point;
    public ToggleTag[] tgls;
    public MazeMissionSubView canvas_maze_mission;
    public RankingMazeShopSubView canvas_maze_shop;
    public StuffTipsItem tips;

    private int shown_left;

    private static RankingDataManager Ranking => RankingDataManager.Instance;

    /// <param name="index">a tab</param>
    public static void Show(int index) => GUIManager.Instance.ShowLayout<RankingView>(view => view.OnSelectTgl(index));

    /// <summary>Says what an item is that lies somewhere in the window.</summary>
    public static void Tell(Node over, int item_id) => over.InParents<RankingView>()!.tips.ShowOver(over, new BagItemData(item_id));

    public override void OnShow()
    {
        tips.Node.Active = false;
        Listen(EventConfig.BAG_INFO_UPDATE, ShowPoints);
        EventListener.Get(mask).onClick = EventListener.Get(btn_close).onClick = Hide;
        for (int i = 0; i < tabs.Length; i++)
        {
            int tab = tabs[i];
            EventListener.Get(tgls[i].obj).onClick = _ => OnSelectTgl(tab);
        }
        lbl_title.Text = UtilsFunc.I18n(RankActivityConfig.GetRow(Ranking.GetCurRankID())?.name ?? "");
        icon_point.SetTexture(Ranking.GetPointIcon());
        ShowPoints();
        OnSelectTgl(MazeMissions);
    }

    /// <summary>Nothing goes on behind a closed window.</summary>
    public override void OnHide() => canvas_maze_shop.Node.Active = canvas_maze_mission.Node.Active = false;

    public void OnSelectTgl(int index)
    {
        ToggleTag.Select(tgls, Array.IndexOf(tabs, index));
        canvas_maze_shop.Node.Active = index == MazeShop;
        canvas_maze_mission.Node.Active = index == MazeMissions;
    }

    protected override void OnUpdate()
    {
        if (!isShow || IsClosing) return;
        if (Ranking.GetRankSingleInfo() is not { } info)
        {
            Hide();
            return;
        }
        int left = info.EndTime - TimeManager.Instance.GetServerTime();
        if (left == shown_left) return;
        shown_left = left;
        left_time.Text = UtilsFunc.I18n("ui.ranking.left", UtilsFunc.formatH2M2S2Timer(left));
    }

    private void ShowPoints() => txt_points.Text = $"{BagDataManager.Instance.GetItemCountById(MazeDataManager.Instance.GetMazeShopCostItemID())}";
}
