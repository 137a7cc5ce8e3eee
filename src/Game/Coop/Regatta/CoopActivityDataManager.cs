using Player;

namespace QuayMeadow.Game;

/// <summary>The weekly regatta of the player's cooperative, as the server last told it: when it runs, and how the season has gone so far.</summary>
public sealed partial class CoopActivityDataManager : SessionSingleton<CoopActivityDataManager>
{
    private static readonly SeenIds seen_activities = new("CoopActivityID");

    private CooperativeActivityDate? activity_date;
    private CooperativeActivity? current_week_info;
    private CooperativeSeasonInfo? self_season_info;
    private CooperativeActivityReviews? division_info;
    private CooperativeScore? coop_score;
    private int told_activity;

    /// <summary>The server has refused something, because the player takes no part this week.</summary>
    public bool coop_not_join { get; private set; }

    /// <summary>The server has refused something, because there is no season yet.</summary>
    public bool season_not_start { get; private set; }

    /// <summary>The player has not looked at this week's regatta yet.</summary>
    public bool new_activity_start { get; set; }

    private static CoopDataManager Coop => CoopDataManager.Instance;
    private static int Me => NetworkManager.Instance.UserID;
    private static int Now => TimeManager.Instance.GetServerTime();

    // ---- What is asked of the server

    public void RequestCoopAllInfo() => Request("coop_all_info");
    public void RequestActivityDate() => Request("coop_activity_date");

    /// <summary>How a cooperative has done in all its weeks.</summary>
    public void RequestCoopDivision(int id) => Request("coop_match_info", new() { { "coop_id", id } });

    /// <summary>Whether the player wants to take part from the next time on.</summary>
    public void RequestSetJoinActivity(bool is_join) => Request("change_join_tag", new() { { "v", is_join ? 1 : 0 } });

    // ---- Dates

    /// <summary>Null until the server has told.</summary>
    public CooperativeActivityDate? GetActivityDate() => activity_date;

    public bool IsActivityPlaying() => Now < activity_date?.ActivityEndDate;
    public bool IsDuringSeason() => Now < activity_date?.SeasonEndDate;

    /// <summary>The week's race is over and the next one has not begun.</summary>
    public bool ActivityIsEnd() => activity_date is not { } date || date.ActivityEndDate < Now && Now < date.NextSeasonStartDate;

    /// <summary>There is no race for the player now.</summary>
    public bool IsOffSeason() => activity_date is not { } date || Now > Math.Min(date.SeasonEndDate, date.ActivityEndDate) || !IsJoin() || coop_not_join;

    /// <summary>Whether there is a group of rivals to show.</summary>
    public bool IsShowGroupRank() => activity_date is { SeasonStartDate: not 0 } && Coop.IsHaveCoop() && !coop_not_join && !season_not_start;

    public int GetNextActivityTime() => activity_date is not { } date ? 0 : IsDuringSeason() ? date.NextActivityStartDate : date.NextSeasonStartDate;
    public int GetActivityEndDate() => activity_date?.ActivityEndDate ?? 0;
    public int GetSeasonEndDate() => activity_date?.SeasonEndDate ?? 0;

    /// <summary>Seconds left of this week's race; -1 until the server has told.</summary>
    public int GetActivityEndTime() => activity_date?.ActivityEndDate - Now ?? -1;

    /// <summary>Seconds left of the season; -1 until the server has told.</summary>
    public int GetSeasonEndTime() => activity_date?.SeasonEndDate - Now ?? -1;

    public int GetShopRefreshTime() => activity_date?.NextSeasonStartDate ?? Now;

    /// <summary>The row of the week.</summary>
    public int GetCurConfigID() => activity_date?.ActivityId ?? 1;
    public int GetCurSeasonID() => activity_date?.SeasonId ?? 0;

    /// <summary>Of the season, from 1 on; 0 until the server has told.</summary>
    public int CurrentWeekIndex() => activity_date == null ? 0 : WeekOf(activity_date.ActivityId);

    /// <summary>Seconds left of something that takes a while; negative once it is over.</summary>
    public static int GetEndTime(int start_time, int duration) => start_time + duration - Now;
    public static string GetEndTimeString(int start_time, int duration) => UtilsFunc.FormatH2M2S2Trim(GetEndTime(start_time, duration), 2);

    // ---- Weeks, season and division

    public CooperativeActivity? GetCurrentWeekInfo() => current_week_info;
    public bool IsJoin() => current_week_info?.IsJoin ?? false;

    /// <summary>A group reward waits.</summary>
    public bool GetCurWeekCanClaimRewards() => current_week_info?.RankGroupReward ?? false;

    /// <summary>How many members have taken part this week.</summary>
    public int GetCurMemberNum() => current_week_info?.ActivityJoinNum ?? 0;
    public int GetCoopTotalScore() => coop_score?.ActivityScore ?? 0;

    /// <summary>The cooperative's division now.</summary>
    public int GetCurRankLevel() => current_week_info?.CurrentLevel ?? Coop.GetMyCoopDivision();

    /// <summary>How many chests a division can open in a week.</summary>
    public static int GetChestUpLimitByDivision(int lv) => CoopRankDistributionConfig.GetRow(Math.Max(1, lv))?.reward_num_max ?? 0;

    /// <summary>The places of the cooperative that was asked for last.</summary>
    public CooperativeActivityReviews? GetActivityDivision() => division_info;

    public int GetOverWeekNum() => self_season_info?.CooperativeActivities.Count ?? 0;
    public CooperativeActivity? GetOverWeekInfoByIndex(int index) => self_season_info?.CooperativeActivities.ElementAtOrDefault(index);

    /// <summary>This week as the season tells it, if it does already.</summary>
    public CooperativeActivity? GetFinallyWeekData() =>
        current_week_info == null ? null : self_season_info?.CooperativeActivities.Find(it => it.ActivityId == current_week_info.ActivityId) ?? current_week_info;

    /// <param name="week">of the season, from 1 on</param>
    public CooperativeActivity? GetActivityInfoByWeek(int week)
    {
        if (self_season_info == null) return null;
        if (self_season_info.CooperativeActivities.Find(it => WeekOf(it.ActivityId) == week) is { } told) return told;
        if (current_week_info == null || WeekOf(current_week_info.ActivityId) != week) return null;
        current_week_info.ActivityScore = GetCoopTotalScore();
        return current_week_info;
    }

    /// <summary>Whoever has rowed sees how it ended when they come home, once: who closes the window finds the race there.</summary>
    [ArrivalOffer(order: 6, waits: true)]
    public bool ShowResult()
    {
        if (!GetCurWeekCanClaimRewards() || !IsShowGroupRank() || activity_date!.ActivityId == told_activity) return false;
        told_activity = activity_date.ActivityId;
        CoopActivityView.Show(CoopActivityView.Race);
        return true;
    }

    // ---- Whether the player has seen this week's regatta

    public bool ActivityIsChecked() => activity_date != null && seen_activities.Contains(activity_date.ActivityId);

    public void SaveCurrentActivityID()
    {
        new_activity_start = false;
        if (activity_date != null) seen_activities.Add(activity_date.ActivityId);
    }

    // ---- What the server tells

    [Reply("cooperative_activity", order: 2)]
    public void RpCoopCurrentWeekInfo(CooperativeActivity week)
    {
        if (current_week_info != null && current_week_info.ActivityId != week.ActivityId)
        {
            groupInfos.Clear();
            rpScoreLogs = null;
        }
        (current_week_info, coop_not_join) = (week, false);
    }

    [Reply("cooperative_activity_date", order: 4)]
    public void RpCoopActivityDateInfo(CooperativeActivityDate date)
    {
        activity_date = date;
        if (GUIManager.IsShow(LayoutType.CoopActivityView)) SaveCurrentActivityID();
        else new_activity_start = !ActivityIsChecked();
        Post(EventConfig.COOP_ACTIVITY_DATE);
    }

    [Reply("cooperative_season_info", order: 1)]
    public void RpCoopSeasonInfo(CooperativeSeasonInfo season)
    {
        season.CooperativeActivities.Sort(static (one, other) => one.ActivityId.CompareTo(other.ActivityId));
        self_season_info = season;
        Post(EventConfig.COOP_WORLD_RANK_UPDATE);
    }

    [Reply("cooperative_score", order: 5)]
    public void RpCoopScoreInfo(CooperativeScore score)
    {
        coop_score = score;
        Post(EventConfig.COOP_SCORE_INFO);
    }

    [Reply("cooperative_activity_reviews", order: 1)]
    public void RpCoopDivisionInfo(CooperativeActivityReviews reviews)
    {
        division_info = reviews;
        Post(EventConfig.COOP_DIVISION_INFO);
    }

    /// <summary>A week has begun or ended.</summary>
    [Push(SOCKET_REQUEST_ID.COOP_ACTIVITY_REFRESH)]
    public void RpActivityStart(CooperativeActivityStart start)
    {
        NewActivityStart();
        RequestCoopAllInfo();
        RequestActivityDate();
        season_not_start = false;
        Coop.RequestSelfCoopInfo();
    }

    [ServerError(AnswerCode.NoRegattaYet, AnswerCode.NotTakingPart)]
    public void OnNotRacing(int err)
    {
        if (err == AnswerCode.NoRegattaYet) season_not_start = true;
        else coop_not_join = true;
    }

    // ---- Beginnings and ends

    public void NewActivityStart()
    {
        self_season_info = null;
        ForgetTasks();
    }

    /// <summary>The player is no longer in that cooperative.</summary>
    public void ClearOldCoopInfo()
    {
        (current_week_info, self_season_info, division_info, coop_score) = (null, null, null, null);
        ForgetTasks();
        CloseActivtyView();
    }

    private static void CloseActivtyView() => GUIManager.Instance.HideLayout(LayoutType.CoopActivityView);

    private static int WeekOf(int activity) => CooperativeActivityConfig.GetRow(activity)?.week_index ?? 0;

    private static void Request(string action, Form? form = null) => NetworkManager.Instance.Request(action, form);

    private static void Post(string event_name) => EventManager.Instance.PostEvent(event_name);
}
