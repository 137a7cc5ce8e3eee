using Player;

namespace QuayMeadow.Server;

/// <summary>The contest that runs. So far there is none but the one for the leaves of the hedge maze.</summary>
internal static class Rankings
{
    public const int HedgeMaze = 3;

    [ServerAction("rank_info")]
    public static void Tell(Call call) => call.Reply("rank_activity_info", call.RunningMaze is { } maze
        ? new RankActivityInfo { RankActivityId = HedgeMaze, EndTime = maze.Timestamp } : new RankActivityInfo());

    /// <summary>One may have begun since the player has come into the game.</summary>
    [Hears]
    public static void OnEntered(Call call, Entered _) => Tell(call);
}
