using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>
/// There while a contest runs, and until the player has seen how it ended. It tells of places won and lost. The way into the maze
/// leads over the chart.
/// </summary>
[MenuButton("btn_ranking", MenuPlace.Left, 4, Layout = nameof(RankingMenuButton))]
public sealed class RankingMenuButton : MenuButton
{
    public Image icon;
    public Label txt_ranking_up, txt_ranking_down;
    public MarathonMenuMark marathon;
    /// <summary>For an advert the next order comes at once, or the maze's shop has something new.</summary>
    public Node img_ads;

    private static RankingDataManager Ranking => RankingDataManager.Instance;

    public override string[] RefreshAfter => [EventConfig.RANK_ACTIVITY_INFO_UPDATE, EventConfig.MARATHON_INFO_UPDATE, RankingDataManager.PLACE_SEEN];

    protected override bool IsOpen => Ranking.GetRankSingleInfo() is { } info && PlayerDataManager.Instance.Player?.Level >= RankingDataManager.OpenLevel
        && (info.IsEnd || Ranking.Row!.show_shop == 0 || TaskDataManager.Instance.IsEnteredCurrMazeTask());

    protected override bool HasNews => Ranking.IsRewardCanClaim() || Ranking.HasRankReward;

    public override void Refresh()
    {
        base.Refresh();
        if (!Node.Active) return;
        icon.SetSprite("ui", Ranking.Row!.show_shop == 0 ? "trophy" : "labyrinth");
        icon.Node.Active = !marathon.Refresh();
        int won = icon.Node.Active ? Ranking.PlacesWon : 0;
        (txt_ranking_up.Node.Parent!.Active, txt_ranking_down.Node.Parent!.Active) = (won > 0, won < 0);
        txt_ranking_up.Text = txt_ranking_down.Text = Math.Abs(won).ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnUpdate() => img_ads.Active =
        AdsDataManager.Instance.GetAdsByType(AdsUIType.MrathonOrderBoard) != null || AdsDataManager.Instance.GetAdsByType(AdsUIType.Maze) != null;

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.RankingView);
}
