using Player;

namespace QuayMeadow.Game;

/// <summary>What the player has become known for, and what they have found of the sets of events. The server counts both.</summary>
public sealed class AchievementDataManager : SessionSingleton<AchievementDataManager>
{
    private readonly List<AchievementInfo> _infos = [];
    private readonly List<ActivityAchievementInfo> _activity_info = [];
    // what has been asked for and is not answered yet
    private readonly List<int> request_lock = [];
    private bool activity_lock;

    /// <summary>Whether a stage of an achievement or the set of a map has a reward to be taken.</summary>
    public bool IsAnyClaimable => _infos.Exists(static it => AchievementConfig.GetRow(it.AchId)?.CanClaim(it) == true)
        || _activity_info.Exists(static it => it.ActId == 0 && ActivitySet.Of(it) is { IsClaimable: true });

    public override void Destroy() => AchievementTipsView.Forget();

    /// <summary>Tells of each stage that has just been reached. What the first list brings is no news.</summary>
    [Reply("achievement_list", order: 1)]
    [Push(SOCKET_REQUEST_ID.ACHIEVEMENT_LIST)]
    public void RpAchievementList(Player.AchievementList data)
    {
        bool is_first = _infos.Count == 0;
        List<int> reached = [];
        foreach (var now in data.AchievementInfoes)
        {
            var before = GetAchievementInfo(now.AchId);
            bool is_news = before == null ? !is_first && now.ClaimedStage == 0 : before.ClaimedStage == now.ClaimedStage;
            if (is_news && AchievementConfig.GetRow(now.AchId) is { } row && row.CanClaim(now) && !(before != null && row.CanClaim(before))) reached.Add(now.AchId);
            _infos.RemoveAll(it => it.AchId == now.AchId);
            _infos.Add(now);
        }
        EventManager.Instance.PostEvent(EventConfig.ACHIEVEMENT_INFO_UPDATE);
        AchievementTipsView.Show(reached);
    }

    [Reply("activity_achievement_list", order: 2)]
    public void RpAchievementActivityList(ActivityAchievementList data)
    {
        foreach (var now in data.ActivityAchievementInfoes)
        {
            if ((now.ActId != 0 ? GetActivityAchievementInfoByActId(now.ActId) : GetActivityAchievementInfoByMapId(now.MapId)) is { } before)
            {
                if (now.StartTime == 0) now.StartTime = before.StartTime;
                _activity_info.Remove(before);
            }
            _activity_info.Add(now);
            if (SeenFinds.TakeNew(now)) AchievementTipsView.ShowActivityInfo(ActivitySet.IdOf(now), ActivitySet.KindOf(now));
        }
        EventManager.Instance.PostEvent(EventConfig.ACHIEVEMENT_INFO_UPDATE);
    }

    public AchievementInfo? GetAchievementInfo(int config_id) => _infos.Find(it => it.AchId == config_id);
    public ActivityAchievementInfo? GetActivityAchievementInfoByMapId(int map_id) => _activity_info.Find(it => it.IsOfMap(map_id));
    public ActivityAchievementInfo? GetActivityAchievementInfoByActId(int act_id) => _activity_info.Find(it => it.ActId == act_id);
    public List<int> GetNormalActivityAchievementMapIds() => [.. _activity_info.Where(static it => it.ActId == 0).Select(static it => it.MapId)];
    public List<int> GetSpeActivityAchieveActIds() => [.. _activity_info.Where(static it => it.ActId != 0).Select(static it => it.ActId)];

    /// <summary>Those that are listed: some are a surprise until their first stage is reached.</summary>
    public List<int> GetVisiableAchievementIDs() =>
        [.. AchievementConfig.config.Values.Where(it => it.hide == 0 || GetAchievementInfo(it.id)?.Progress >= it.stage[0].num).Select(static it => it.id).Order()];

    /// <summary>Sets whose reward can be taken come first, then the latest.</summary>
    public List<ActivityAchievementInfo> GetSortedActivityAchieveList() =>
        [.. _activity_info.OrderByDescending(static it => ActivitySet.Of(it) is { IsClaimable: true }).ThenByDescending(static it => it.StartTime != 0 ? it.StartTime : MapConfig.GetRow(it.MapId)?.start_time)];

    /// <summary>Takes the reward of the stage that has been reached.</summary>
    public void RequestClaimReward(int config_id)
    {
        if (request_lock.Contains(config_id)) return;
        request_lock.Add(config_id);
        NetworkManager.Instance.Request("claim_achievement_rewards", new() { { "ach_id", config_id } }, Answered, Answered);
        void Answered() => request_lock.Remove(config_id);
    }

    /// <summary>Takes the reward of a set in which nothing is missing.</summary>
    /// <param name="id">the map or the contest</param>
    /// <param name="id_type">see <see cref="ActivitySet"/></param>
    public void RequestClaimActivityReward(int id, string id_type)
    {
        if (activity_lock || ActivitySet.Find(id, id_type) is not { IsClaimable: true, Info: { } found }) return;
        activity_lock = true;
        NetworkManager.Instance.Request("claim_activity_achievement_rewards", new() { { "map_id", found.MapId }, { "act_id", found.ActId } }, Answered, Answered);
        void Answered() => activity_lock = false;
    }
}
