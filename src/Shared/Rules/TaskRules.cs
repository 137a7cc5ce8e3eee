namespace QuayMeadow.Shared;

/// <summary>What client and server must agree on about tasks.</summary>
public static class TaskRules
{
    /// <summary>Which of its rewards a task gives: on the maps of events it depends on the level with which the player came.</summary>
    /// <param name="task">its row</param>
    /// <param name="findMap">rows of the map table</param>
    /// <param name="enterLevel">the player's level on the first visit</param>
    /// <param name="steps">the levels from which on the next reward counts</param>
    public static int RewardOf(TaskMainConfig task, Func<int, MapConfig?> findMap, int enterLevel, int[] steps)
    {
        var map = findMap(task.map_id);
        bool grows = GrowsWithLevel(map) || (MapType?)map?.type == MapType.SUB_MAP && GrowsWithLevel(findMap(map!.map_main));
        if (!grows || steps.Length == 0) return 0;
        int reward = steps.TakeWhile(level => enterLevel >= level).Count();
        return Math.Clamp(reward, 0, Math.Max(0, task.reward_ids.Count - 1));
    }

    /// <summary>Gems for what is left of a goal.</summary>
    public static int PriceOfRest(TaskSubConfig goal, int progress)
    {
        int price = goal.speed_cost * (goal.demand - progress);
        return Math.Max(1, goal.Kind == GoalKind.Place ? price - 1 : price);
    }

    private static bool GrowsWithLevel(MapConfig? map) => (MapType?)map?.type is MapType.ACTIVITY or MapType.MAZE;

    /// <summary>Whether a task begins only when another is done.</summary>
    public static bool Follows(int task, int other, Func<int, TaskMainConfig?> find)
    {
        return find(task) is { } row && row.Start switch
        {
            TaskStart.AfterAll => row.condition.Any(Is),
            TaskStart.AfterAny => row.condition.All(Is),
            _ => false,
        };

        bool Is(int before) => before == other || Follows(before, other, find);
    }
}
