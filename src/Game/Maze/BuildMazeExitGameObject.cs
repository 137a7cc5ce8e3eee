namespace QuayMeadow.Game;

/// <summary>The door out of the maze. It stays open for the way back.</summary>
[Building(BuildType.MazeExit)]
public sealed class BuildMazeExitGameObject : BuildGameObject
{
    public override void OnClick() => ConfirmView.Ask(UtilsFunc.I18n("maze.out.title"), UtilsFunc.I18n("maze.out.tips"),
        static () => MapChapterDataManager.Instance.RequestSwitchMap(MapManager.HomeMap, isShowLoadingView: true),
        yes: UtilsFunc.I18n("maze.out.select1"), no: UtilsFunc.I18n("maze.out.select2"));
}
