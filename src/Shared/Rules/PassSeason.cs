using Player;

namespace QuayMeadow.Shared;

/// <summary>
/// The levels of a season's pass: first its track, then a few levels whose rewards come round again and again. The ids of the rewards
/// go on with the levels.
/// </summary>
/// <param name="row">The season.</param>
/// <param name="find">A row of the rewards.</param>
public sealed class PassSeason(BattlePassConfig row, Func<int, BattlePassRewardConfig?> find)
{
    public const int HighestLevel = 9999;

    /// <summary>Rows of the payment table: the pass, the top pass, and the way from the one to the other.</summary>
    public const int Pass = 217, TopPass = 218, Upgrade = 1030;

    /// <summary>What <see cref="BattlePass.IsPay"/> says of the top pass.</summary>
    public const int Top = 2;

    /// <summary>The last level of the track. Who has not bought the pass ends there.</summary>
    public int LastLevel { get; } = (find(row.loop_min)?.level ?? 1) - 1;

    /// <summary>So many levels come round after it.</summary>
    public int Round { get; } = Math.Max(1, row.loop_max - row.loop_min + 1);

    public int StarsOfLevel { get; } = Math.Max(1, row.interval_level_exp);

    public int MostLevel(bool is_paid) => is_paid ? HighestLevel : LastLevel;

    /// <summary>Level 1 needs no star.</summary>
    public int LevelAt(int stars, bool is_paid) => Math.Min(1 + stars / StarsOfLevel, MostLevel(is_paid));

    /// <summary>Players are warned a week and a day before a season ends.</summary>
    /// <param name="left">Seconds until then.</param>
    /// <returns>0 = not yet, 1 = of the last week, 2 = of the last day.</returns>
    public static int WarningAt(int left) => left <= Calendar.Day ? 2 : left <= Calendar.Week ? 1 : 0;

    public int IdOf(int level) => row.loop_min + level - LastLevel - 1;
    public int LevelOf(int id) => id - row.loop_min + LastLevel + 1;

    /// <summary>Null where the table has a gap.</summary>
    public BattlePassRewardConfig? RewardOf(int level) =>
        find(level <= LastLevel ? IdOf(level) : row.loop_min + (level - LastLevel - 1) % Round);

    /// <summary>The building that only the top pass has, each season another one; 0 = none.</summary>
    /// <param name="offer">What is bought.</param>
    public int BuildingOf(PaymentConfig offer) => offer.gift_building_id is { Length: > 0 } buildings ? buildings[(row.id - 1) % buildings.Length] : 0;
}

/// <summary>Rewards of the pass as items.</summary>
public static class PassRewards
{
    extension(BattlePassRewardConfig row)
    {
        public IEnumerable<StructIDNum> Free => row.free_reward.Select(static it => new StructIDNum { ItemId = it.id, ItemNum = it.num });
        public IEnumerable<StructIDNum> Paid => row.pay_reward.Select(static it => new StructIDNum { ItemId = it.id, ItemNum = it.num });

        /// <summary>Whether the season is proud of them.</summary>
        public bool ShowsFree => row.show is 1 or 3;
        public bool ShowsPaid => row.show is 2 or 3;
    }
}
