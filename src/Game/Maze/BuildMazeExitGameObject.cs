namespace QuayMeadow.Game;

/// <summary>The door out of the maze. It stays open for the way back.</summary>
[Building(BuildType.MazeExit)]
public sealed class BuildMazeExitGameObject : BuildGameObject
{
    /// <summary>Where the server says; else home.</summary>
    private static int Outside => MazeDataManager.Instance.GetMazeMapID() is > 0 and var told && told != MapManager.Instance.CurMapId ? told : MapIds.Home;

    public override void OnClick() => ConfirmView.Ask(UtilsFunc.I18n("mystery.out.tittle"), UtilsFunc.I18n("maze.out.tips"),
        static () => NetworkManager.Instance.Request("maze_exit", new() { { "map_id", MapManager.Instance.CurMapId } },
            static () => ChangingIsland.LeaveFor(Outside), static () => RestartDialog.Show("network.failure.tips")),
        yes: UtilsFunc.I18n("maze.out.select1"), no: UtilsFunc.I18n("mystery.out.select2"));
}
