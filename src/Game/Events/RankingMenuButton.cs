namespace QuayMeadow.Game;

/// <summary>There for who takes part in the contest that runs: the way into the maze leads over the chart.</summary>
[MenuButton("btn_ranking", MenuPlace.Left, 4, Icon = "ui/labyrinth")]
public sealed class RankingMenuButton : MenuButton
{
    public override string[] RefreshAfter => [EventConfig.RANK_ACTIVITY_INFO_UPDATE];

    protected override bool IsOpen => RankingDataManager.Instance.GetRankSingleInfo() != null && TaskDataManager.Instance.IsEnteredCurrMazeTask();

    protected override void OnClick() => GUIManager.Instance.ShowLayout(LayoutType.RankingView);
}
