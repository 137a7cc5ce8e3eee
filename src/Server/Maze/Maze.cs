using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>The hedge maze: open for a week, and each time it has grown anew.</summary>
internal static class Maze
{
    /// <summary>The player is about to go there. On the first time in a week nothing is left of the last maze.</summary>
    [ServerAction("maze_init")]
    public static void Prepare(Call call)
    {
        call.Require(call.RunOn(MapIds.HedgeMaze)?.IsOn(call.Now) == true, "There is no maze this week");
        call.Require(call.Player.Level >= call.Tables.Find<MapConfig>(MapIds.HedgeMaze)!.unlock, "The maze is not for this level yet");
        var maze = call.Get<RiftMapData>(ChangingMaps.Maze);
        if (!call.IsMazeOpen)
            call.Renew(MapIds.HedgeMaze, ChangingMaps.Deal([.. ChangingMaps.Usual]));
        call.Reply(ChangingMaps.Maze, maze);
    }

    /// <summary>The player goes home. The way back stays open until the maze closes.</summary>
    [ServerAction("maze_exit")]
    public static void Leave(Call call, int map_id)
    {
        call.Require(map_id == MapIds.HedgeMaze, $"{map_id} is no maze");
        if (call.Player.CurrentMap == MapIds.HedgeMaze) call.Player.CurrentMap = MapIds.Home;
        // the client goes where this points
        call.Reply(ChangingMaps.Maze, new RiftMapData { MapId = MapIds.Home });
    }

    /// <summary>The last court has a prize of its own.</summary>
    [Hears]
    public static void OnDid(Call call, Did deed)
    {
        if (deed.Kind != GoalKind.FinishTask || call.Tables.Find<TaskMainConfig>(deed.Target) is not { Kind: TaskKind.Maze } task) return;
        foreach (var (prize, count) in task.task_reward_id.Zip(task.task_reward_num)) call.Award(prize, count);
    }

    extension(Call call)
    {
        /// <summary>Whether the player has been let into the maze of this week.</summary>
        public bool IsMazeOpen => call.Get<RiftMapData>(ChangingMaps.Maze) is { Status: > RIFT_STATUS.LOCKED } maze && call.OpenRunOn(MapIds.HedgeMaze)?.IsOn(maze.Time) == true;
    }
}
