namespace QuayMeadow.Shared;

/// <summary>The steps in which a building comes to stand. Its status is the step that is to be paid next, from 1; 0 = finished.</summary>
/// <param name="Costs">A <see cref="MapBuildingCostConfig"/> for each step.</param>
/// <param name="Rewards">Experience for each step.</param>
public readonly record struct BuildingSteps(int[] Costs, int[] Rewards)
{
    public int Count => Costs.Length;

    /// <param name="building">Its row.</param>
    /// <param name="finished">How many of them stand finished on the map: later ones may cost more.</param>
    /// <param name="level">Where costs follow the player's level instead, see <see cref="Level"/>.</param>
    public static BuildingSteps Of(MapBuildingConfig building, int finished, int level) => building.level_stage_cost.Count > 0
        ? new(At(building.level_stage_cost, level), At(building.level_stage_reward, level))
        : new(At(building.stage_cost, finished), building.rewards);

    /// <summary>Which of its rows of steps holds for a player.</summary>
    /// <param name="building">Its row.</param>
    /// <param name="enter_level">The player's level when they first came to the map.</param>
    /// <param name="ends">The levels at which each row is over. Who has passed them all gets the last row.</param>
    public static int Level(MapBuildingConfig building, int enter_level, int[] ends)
    {
        int last = Math.Max(0, building.level_stage_cost.Count - 1), level = Array.FindIndex(ends, end => enter_level < end);
        return level < 0 ? last : Math.Min(level, last);
    }

    /// <summary>0 when there is no such step.</summary>
    public int CostOf(int status) => Costs.ElementAtOrDefault(status - 1);
    public int RewardOf(int status) => Rewards.ElementAtOrDefault(status - 1);

    /// <summary>The status once a step is paid.</summary>
    public int After(int status) => status < Count ? status + 1 : 0;

    private static int[] At(List<PBintArray> rows, int index) => rows.Count == 0 ? [] : rows[Math.Min(index, rows.Count - 1)].Items;
}
