using Player;

namespace QuayMeadow.Game;

/// <summary>The adventure: goals give points, and points lead from gift to gift and from level to level. The server counts.</summary>
public sealed class AdventureDataManager : SessionSingleton<AdventureDataManager>
{
    private const string SeenKey = "Adventure";

    private Adventure? _info;
    private readonly HashSet<string> seen = [];
    private readonly RequestGate gate = new();
    private bool has_gift, has_unseen;

    /// <summary>What is still to be done comes first.</summary>
    public List<AdventureConfig> adventure_list { get; private set; } = [];

    /// <summary>A gift waits to be taken.</summary>
    public static bool have_new_gift => Instance.has_gift;

    /// <summary>A goal has been reached that the player has not seen in the list.</summary>
    public static bool have_complete => Instance.has_unseen;

    public static bool HasNews => have_new_gift || have_complete;

    /// <summary>How full the bar of the player's level is. Past the last one there is nothing left to fill.</summary>
    public float Progress => _info != null && GetScoreByLv(_info.Level) is > 0 and int span ? Math.Clamp((float)GetCurrentScore() / span, 0, 1) : 1;

    public override void Init() => seen.UnionWith(UtilsFunc.GetString(SeenKey).Split('|', StringSplitOptions.RemoveEmptyEntries));

    [Reply("adventure", order: 1)]
    public void RpAdventure(Adventure data)
    {
        if (_info == null) _info = data;
        else Merge(_info, data);
        has_unseen = CheckHaveNewComplete(data.AdventureItems);
        has_gift = IsHaveUnaccalimedGift();
        RefushAdventureList();
        EventManager.Instance.PostEvent(EventConfig.ADVENTURE_INFO_UPDATE);
    }

    /// <summary>Null until the server has told it.</summary>
    public Adventure? GetAdventureInfo() => _info;

    /// <summary>The points that a level takes; 0 when there is no such level.</summary>
    public int GetScoreByLv(int lv) => AdventureLevelConfig.GetRow(lv) is { } row ? row.score - ScoreBefore(lv) : 0;

    /// <summary>The points that the player has in their level.</summary>
    public int GetCurrentScore() => _info == null ? 0 : _info.Score - ScoreBefore(_info.Level);

    /// <summary>The points with which a level begins.</summary>
    public static int ScoreBefore(int lv) => AdventureLevelConfig.GetRow(lv - 1)?.score ?? 0;

    public bool IsFinishTask(int id) => AdventureConfig.GetRow(id) is { } row && CountOf(id) is int count && count >= row.target_num;

    public string GetTaskProgress(int id)
    {
        int target = AdventureConfig.GetRow(id)?.target_num ?? 0;
        return $"{Math.Min(CountOf(id) ?? 0, target)}/{target}";
    }

    /// <param name="index">its place in the player's level</param>
    public bool IsGetGiftByIndex(int index) => _info?.Rewards?.Contains(index) == true;

    public bool IsHaveUnaccalimedGift() =>
        _info != null && AdventureLevelConfig.GetRow(_info.Level) is { } level && level.rewards.Index().Any(gift => level.CanClaim(gift.Index, _info));

    public bool CheckHaveNewComplete(List<AdventureItems> items) => items.Exists(it => IsNews(it.ConfigId));

    /// <summary>Whether a goal has been reached and the player does not know yet.</summary>
    public bool IsNews(int id) => IsFinishTask(id) && !seen.Contains($"{id}");

    /// <summary>The player has seen that a goal is reached.</summary>
    public void SaveCompleteID(int id)
    {
        if (_info == null || !seen.Add($"{id}")) return;
        UtilsFunc.SetString(SeenKey, string.Join('|', seen));
        has_unseen = CheckHaveNewComplete(_info.AdventureItems);
    }

    public void RefushAdventureList() =>
        adventure_list = [.. AdventureConfig.config.Values.OrderBy(it => IsFinishTask(it.id)).ThenBy(static it => it.order)];

    /// <summary>Shows a gift that the server has given.</summary>
    /// <param name="index">its place in the level</param>
    /// <param name="lv">the level</param>
    public static void ShowGiftReward(int index, int lv)
    {
        if (AdventureLevelConfig.GetRow(lv)?.rewards.ElementAtOrDefault(index) is { } gift && AdventureRewardConfig.GetRow(gift.id) is { } reward)
            ClaimRewardsView.Show([new StructIDNum { ItemId = reward.item_id[0], ItemNum = reward.item_count[0] }]);
    }

    /// <summary>Takes a gift that is reached. One at a time: the last one changes what the places stand for.</summary>
    /// <param name="index">its place in the player's level</param>
    public void RequestReward(int index) => gate.Request("adventure_reward", new() { { "reward_index", index } });

    private int? CountOf(int id) => _info?.AdventureItems.Find(it => it.ConfigId == id)?.Count;

    private static void Merge(Adventure known, Adventure now)
    {
        var (lv, claimed) = (known.Level, known.Rewards ?? []);
        if (now.Score != 0) known.Score = now.Score;
        if (now.Level != 0) known.Level = now.Level;
        known.Rewards = now.Rewards;
        foreach (var goal in now.AdventureItems)
        {
            known.AdventureItems.RemoveAll(it => it.ConfigId == goal.ConfigId);
            known.AdventureItems.Add(goal);
        }
        ShowNewGift(lv, claimed, known);
    }

    /// <summary>The last gift of a level is not listed any more: it has brought the next level.</summary>
    private static void ShowNewGift(int lv, int[] claimed, Adventure now)
    {
        bool is_next = now.Level > lv;
        int gifts = AdventureLevelConfig.GetRow(lv)?.rewards.Count ?? 0;
        if (is_next && Enumerable.Range(0, gifts).Except(claimed).ToArray() is [int last]) ShowGiftReward(last, lv);
        else if (now.Rewards is [.., int latest] && (is_next || now.Rewards.Length > claimed.Length)) ShowGiftReward(latest, now.Level);
    }
}
