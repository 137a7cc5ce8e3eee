namespace QuayMeadow.Game;

/// <summary>The door out of the maze. It stays open for the way back.</summary>
[Building(BuildType.MazeExit)]
public sealed class BuildMazeExitGameObject : BuildGameObject
{
    public override void OnClick() => ConfirmView.Ask(UtilsFunc.I18n("mystery.out.tittle"), UtilsFunc.I18n("maze.out.tips"),
        static () => NetworkManager.Instance.Request("maze_exit", new() { { "map_id", MapManager.Instance.CurMapId } },
            static () => ChangingIsland.LeaveFor(MazeDataManager.Instance.GetMazeMapID()), static () => RestartDialog.Show("network.failure.tips")),
        yes: UtilsFunc.I18n("maze.out.select1"), no: UtilsFunc.I18n("mystery.out.select2"));
}
