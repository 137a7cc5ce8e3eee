using Player;

namespace QuayMeadow.Game;

/// <summary>What levels pay. A list has each item once, with all that these levels give of it.</summary>
public sealed partial class PassDataManager
{
    /// <summary>A reward, and whether only the bought pass has it.</summary>
    public readonly record struct ItemAndIsPay(StructIDNum item, bool isPays);

    /// <summary>Levels beyond the track that a player looks ahead.</summary>
    private const int Ahead = 10;

    /// <param name="id">the level's row</param>
    /// <param name="is_gold">what only the bought pass has</param>
    public bool IsReceiveByLv(int id, bool is_gold) => marks.TryGetValue(id, out var mark) && (is_gold ? mark.PayReceived : mark.FreeReceived);

    /// <summary>Whether there is something to take.</summary>
    public bool IsCanGetReward() => CheckIsCanReceiveReward() >= 0;

    /// <summary>Whether the player has reached a level and not taken everything there.</summary>
    public bool IsCanGetReward(int level) =>
        level <= _info?.PassLevel && Season?.RewardOf(level) != null && (!IsTaken(level, false) || !IsNormalPass() && !IsTaken(level, true));

    /// <summary>The place on the track of the first level at which there is something to take, from 0; -1 = none.</summary>
    public int CheckIsCanReceiveReward()
    {
        for (int level = 1; level <= _info?.PassLevel; level++)
            if (IsCanGetReward(level)) return level - 1;
        return -1;
    }

    /// <summary>What the season is proud of.</summary>
    public List<StructIDNum> GetRewardShow(bool is_gold) =>
        Sum(Levels(1, MaxLvBySeason() + LoopLvInterval()).Where(it => is_gold ? it.ShowsPaid : it.ShowsFree), !is_gold, is_gold);

    /// <summary>The next level with a milestone, from this one on; 0 = none.</summary>
    public int GetStageReward(int level)
    {
        for (int next = level; next <= level + MaxLvBySeason(); next++)
            if (Season?.RewardOf(next)?.stage == 1) return next;
        return 0;
    }

    public List<StructIDNum> GetAllRewardInStage(int level) => Sum(Levels(1, level), true, !IsNormalPass());

    /// <summary>What the player can take; the paid ones also when only buying the pass would give them.</summary>
    public (List<StructIDNum> free, List<StructIDNum> paid) GetCanClaimReward()
    {
        int reached = _info?.PassLevel ?? 0;
        return (Sum(Left(false), true, false), Sum(Left(true), false, true));

        IEnumerable<BattlePassRewardConfig> Left(bool is_gold) =>
            Enumerable.Range(1, reached).Where(it => !IsTaken(it, is_gold)).Select(Season!.RewardOf).OfType<BattlePassRewardConfig>();
    }

    /// <summary>What the next levels would bring; the highest leads, as it is the one that was just added.</summary>
    public List<StructIDNum> GetRewardByBuyLv(int count) => Sum(Levels((_info?.PassLevel ?? 0) + 1, count).Reverse(), true, !IsNormalPass());

    /// <summary>The buildings that the player could still have of this season. Those for which the pass must be bought lead.</summary>
    public List<ItemAndIsPay> GetUnclaimedUniqueRewards()
    {
        if (_info == null || Season == null) return [];
        int reached = _info.PassLevel, last = reached < Season.LastLevel ? Season.LastLevel : reached + Ahead;
        List<ItemAndIsPay> all = [];
        for (int level = 1; level <= last; level++)
        {
            if (Season.RewardOf(level) is not { } row) continue;
            if (!IsTaken(level, true)) all.AddRange(row.Paid.Select(static it => new ItemAndIsPay(it, true)));
            if (!IsTaken(level, false)) all.AddRange(row.Free.Select(static it => new ItemAndIsPay(it, false)));
        }
        return [.. all.Where(static it => ItemIsBuild(it.item)).DistinctBy(static it => it.item.ItemId).OrderByDescending(static it => it.isPays)];
    }

    private bool IsTaken(int level, bool is_gold) => IsReceiveByLv(Season!.IdOf(level), is_gold);

    private static bool ItemIsBuild(StructIDNum item) => new BagItemData(item.ItemId).type == BagItemType.building;

    private IEnumerable<BattlePassRewardConfig> Levels(int first, int count) =>
        Season == null ? [] : Enumerable.Range(first, count).Select(Season.RewardOf).OfType<BattlePassRewardConfig>();

    private static List<StructIDNum> Sum(IEnumerable<BattlePassRewardConfig> rows, bool is_free, bool is_gold) =>
    [
        .. rows.SelectMany(it => (IEnumerable<StructIDNum>)[.. is_free ? it.Free : [], .. is_gold ? it.Paid : []])
            .GroupBy(static it => it.ItemId, static it => it.ItemNum).Select(static it => new StructIDNum { ItemId = it.Key, ItemNum = it.Sum() }),
    ];
}
