using Player;

namespace QuayMeadow.Game;

/// <summary>How much of an entry of the calendar the player has seen.</summary>
public enum CalendarSeen { Nothing, Announcement, Beginning, Details }

/// <summary>What is on and what comes next, as the server last told it.</summary>
public sealed class CalenderDataManager : SessionSingleton<CalenderDataManager>
{
    private readonly List<ActivityCalendar> _info = [];
    // as the settings keep it: the bubble over the clock asks each second
    private readonly Dictionary<int, CalendarSeen> seen = [];

    private static int Now => TimeManager.Instance.GetServerTime();

    [Reply("activity_calendar_list", order: 1)]
    public void RpCalenderInfos(ActivityCalendarList data)
    {
        foreach (var activity in data.ActivityCalendars)
        {
            _info.RemoveAll(it => it.Id == activity.Id);
            _info.Add(activity);
            // what was seen of it the last time does not count
            int known = UtilsFunc.GetInt(KeyOf(activity.Id)) - activity.StartTime;
            seen[activity.Id] = known is > 0 and <= (int)CalendarSeen.Details ? (CalendarSeen)known : CalendarSeen.Nothing;
        }
        ClearEndActivity();
        EventManager.Instance.PostEvent(EventConfig.CALENDAR_INFO_UPDATE);
    }

    /// <summary>Also those that nobody is told of yet.</summary>
    public IReadOnlyList<ActivityCalendar> GetCalendarInfo() => _info;

    /// <summary>Forgets what is over.</summary>
    public void ClearEndActivity()
    {
        int count = _info.Count, now = Now;
        for (int i = count - 1; i >= 0; i--)
            if (_info[i].EndTime != 0 && _info[i].EndTime < now) _info.RemoveAt(i);
        if (_info.Count != count) EventManager.Instance.PostEvent(EventConfig.CALENDAR_INFO_UPDATE);
    }

    /// <summary>Whether anything is new to the player, or has begun since they last looked.</summary>
    public bool HasNews()
    {
        int now = Now;
        foreach (var activity in _info)
        {
            if (activity.ShowTime > now || activity.EndTime != 0 && activity.EndTime < now) continue;
            var known = seen[activity.Id];
            if (known == CalendarSeen.Nothing || known == CalendarSeen.Announcement && activity.StartTime <= now && activity.Type != ActivityCalendar.Locked) return true;
        }
        return false;
    }

    public CalendarSeen GetSeen(ActivityCalendar activity) => seen.GetValueOrDefault(activity.Id);

    /// <summary>The player has an entry before their eyes. Whoever has seen more keeps that.</summary>
    public void See(ActivityCalendar activity, bool details = false)
    {
        var now_seen = activity.Type == ActivityCalendar.Locked || activity.StartTime > Now ? CalendarSeen.Announcement : details ? CalendarSeen.Details : CalendarSeen.Beginning;
        if (now_seen <= GetSeen(activity)) return;
        seen[activity.Id] = now_seen;
        UtilsFunc.SetInt(KeyOf(activity.Id), activity.StartTime + (int)now_seen);
    }

    /// <param name="view_type">what to open</param>
    /// <param name="index">its page; only the contests' window has any</param>
    public static void GotoActivityView(LayoutType view_type, int index)
    {
        if (index == 0) GUIManager.Instance.ShowLayout(view_type);
        else if (view_type == LayoutType.RankingView) RankingView.Show(index);
    }

    private static string KeyOf(int id) => $"_CALENDAR_{id}";
}
