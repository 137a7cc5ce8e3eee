/*
 * Shows the running contest with its name, remaining time and the player's count of the maze
 * shop's currency, while the tabs in sides supply the content. OnShow fills the header and then
 * opens the tabs; OnHide closes them. OnUpdate keeps the countdown and hides the window once no
 * contest runs. The static Show and Tell let other code open it at a tab or show an item tip
 * inside it.
 */
namespace QuayMeadow.Game;

/// <summary>The window of the contest that runs. Each of its sides is a <see cref="TabPage"/> of the feature that it belongs to.</summary>
public sealed class RankingView : LayoutBase
{
    public const int MazeShop = 4, MazeMissions = 5;

    public Node mask, btn_close;
    public Label lbl_title, left_time, txt_points;
    public RawImage icon_point;
    public TabPages sides;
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
        // A contest without a config row gets an empty title instead of failing here.
        lbl_title.Text = UtilsFunc.I18n(RankActivityConfig.GetRow(Ranking.GetCurRankID())?.name ?? "");
        icon_point.SetTexture(Ranking.GetPointIcon());
        ShowPoints();
        sides.Open();
    }

    public override void OnHide() => sides.Close();

    public void OnSelectTgl(int index) => sides.Select(index);

    protected override void OnUpdate()
    {
        if (!isShow || IsClosing) return;
        // The manager returns null as soon as server time reaches EndTime, so this also closes the
        // window when the time runs out under the player's eyes.
        if (Ranking.GetRankSingleInfo() is not { } info)
        {
            Hide();
            return;
        }
        int left = info.EndTime - TimeManager.Instance.GetServerTime();
        // The update runs far more often than the whole number changes, so the text is only built
        // when it does.
        if (left == shown_left) return;
        shown_left = left;
        left_time.Text = UtilsFunc.I18n("ui.ranking.left", UtilsFunc.formatH2M2S2Timer(left));
    }

    private void ShowPoints() => txt_points.Text = $"{BagDataManager.Instance.GetItemCountById(MazeDataManager.Instance.GetMazeShopCostItemID())}";
}
