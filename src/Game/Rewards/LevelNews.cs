namespace QuayMeadow.Game;

/// <summary>What a level brings besides gems, gold and energy.</summary>
public static class LevelNews
{
    /// <summary>The count of an island that can be sailed to for the first time.</summary>
    public const int Island = int.MinValue;

    /// <summary>
    /// A building with count 0 is new in the shop, or can be mended where it stands; of one with another negative count than <see cref="Island"/> so many more can be
    /// bought; all else are items.
    /// </summary>
    public static List<(int id, int count)> Of(int level)
    {
        var shop = MapBuildingConfig.config.Values.Where(static it => it.tag != 0 && it.unlock.Length > 0).ToList();
        var rewards = RewardsOf(level).Where(static it => it.id > ItemIds.Energy).ToList();
        var ruins = MapBuildingConfig.config.Values.Where(static it => it is { tag: 0, stage_cost.Count: > 0 });
        return
        [
            .. from map in MapConfig.config.Values
               where (MapType)map.type == MapType.NORMAL && map.unlock == level && MapConfig.GetRow(map.id - 1)?.IsDone(TaskDataManager.Instance.IsFinished) != false
               select (map.id, Island),
            .. from building in ruins.Concat(shop)
               where building.unlock.FirstOrDefault() == level
               select (building.id, 0),
            .. from building in shop
               where building.price_type != ItemIds.Gem && building.unlock[0] < level && !rewards.Exists(it => it.id == building.id)
               let more = building.unlock.Count(it => it == level)
               where more > 0
               select (building.id, -more),
            .. rewards,
        ];
    }

    public static IEnumerable<(int id, int count)> RewardsOf(int level) =>
        RoleLevelConfig.GetRow(level) is { } row ? row.reward_id.Zip(row.reward_count) : [];
}
