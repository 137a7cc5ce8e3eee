using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The hedge maze: open for a week, and each time it has grown anew.</summary>
internal static class Maze
{
    public const int Map = 4500;

    /// <summary>Seconds in which the server still takes what was on its way when the maze closed.</summary>
    private const int Patience = 60;

    /// <summary>The player is about to go there. On the first time in a week nothing is left of the last maze.</summary>
    [ServerAction("maze_init")]
    public static void Prepare(Call call)
    {
        call.Require(call.RunningMaze is not null, "There is no maze this week");
        call.Require(call.Player.Level >= call.Tables.Map.Find(Map)!.unlock, "The maze is not for this level yet");
        var maze = call.Get<RiftMapData>(ChangingMaps.Maze);
        if (!call.IsMazeOpen)
        {
            call.ForgetMap(Map);
            call.ForgetTasks(Map);
            call.Renew(Map, ChangingMaps.Deal([.. ChangingMaps.Usual]));
        }
        call.Reply(ChangingMaps.Maze, maze);
    }

    /// <summary>The player goes home. The way back stays open until the maze closes.</summary>
    [ServerAction("maze_exit")]
    public static void Leave(Call call, int map_id)
    {
        call.Require(map_id == Map, $"{map_id} is no maze");
        if (call.Player.CurrentMap == Map) call.Player.CurrentMap = OpenMaps.Home;
    }

    /// <summary>Nobody wakes up in a maze that has closed over night.</summary>
    [Hears]
    public static void OnLogin(Call call, LoggedIn _)
    {
        if (call.Player.CurrentMap == Map && call.RunningMaze is null) call.Player.CurrentMap = OpenMaps.Home;
    }

    /// <summary>The last court has a prize of its own.</summary>
    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind != GoalKind.FinishTask || call.Tables.TaskMain.Find(deed.Target) is not { Kind: TaskKind.Maze } task) return;
        foreach (var (prize, count) in task.task_reward_id.Zip(task.task_reward_num)) call.Award(prize, count);
    }

    extension(Call call)
    {
        /// <summary>Whether the player has been let into the maze of this week.</summary>
        public bool IsMazeOpen => call.Get<RiftMapData>(ChangingMaps.Maze) is { Status: > RIFT_STATUS.LOCKED } maze
            && Calendar.EndOfWeek(maze.Time) - call.Now is > -Patience and <= Calendar.Week;

        /// <summary>What the chart tells of it, from the week before on.</summary>
        public MapInfo? NextMaze => call.Tables.FindMap(Map) == null || Calendar.MazeOpens(call.Now) is not { } opens ? null
            : call.KnownMap(Map) is { } known && known.BeginTime == opens ? known
            : new MapInfo { MapId = Map, MapState = MapStatus.UnLocked, BeginTime = opens, Timestamp = Calendar.EndOfWeek(opens) };

        public MapInfo? RunningMaze => call.NextMaze is { } next && next.BeginTime <= call.Now ? next : null;
    }
}
