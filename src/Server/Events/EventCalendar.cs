using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What the calendar on the island says: what is on, what comes within a week, and at least the next event.</summary>
internal static class EventCalendar
{
    [ServerAction("activity_calendar")]
    public static void Tell(Call call)
    {
        var runs = call.Events.OrderBy(static it => it.Begins).ToList();
        var told = new ActivityCalendarList();
        foreach (var (place, run) in runs.Index())
        {
            int announced = place == 0 ? Math.Min(call.Now, run.Begins) : run.Begins - Calendar.Week;
            told.ActivityCalendars.Add(Describe(call, run, Math.Max(announced, IdleUntil(call, run))));
        }
        call.Reply("activity_calendar_list", told);
    }

    [Hears]
    public static void OnBegan(Call call, EventBegan _) => Tell(call);

    /// <summary>From then on the next time is announced.</summary>
    [Hears]
    public static void OnEnded(Call call, EventEnded _) => Tell(call);

    /// <summary>Nobody is sent to an event at which all is taken that there is for now.</summary>
    private static int IdleUntil(Call call, EventRun run) =>
        run.Event.sign_in_id != 0 ? call.NextEventPresent : run.Event.triple_gift_id != 0 && run.IsOn(call.Now) && !call.IsTripleGiftOpen() ? run.Ends : 0;

    private static ActivityCalendar Describe(Call call, EventRun run, int announced)
    {
        var row = run.Event;
        var told = new ActivityCalendar
        {
            Id = row.id, Type = ActivityCalendar.Timed, Name = row.name, PreviewText = row.preview, Sort = row.id,
            StartTime = run.Begins, EndTime = run.Ends, ShowTime = announced, Open = row.details.Count > 0 ? 1 : 0,
        };
        if (row.picture is [var bundle, var picture]) told.Backgrounds.AddRange([bundle[ActivityCalendar.PictureBundle.Length..], picture]);
        bool leads = row.triple_gift_id == 0 || call.IsTripleGiftOpen();
        foreach (var detail in row.details)
        {
            var sub = new ActivityCalendarSub
            {
                Text = detail.text, RewardId = detail.reward_id, JumpId = leads ? detail.map_id + detail.view_id : 0,
                JumpType = detail.map_id != 0 ? ActivityCalendarSub.ToMap : detail.view_id != 0 ? ActivityCalendarSub.ToView : 0,
            };
            sub.Icons.AddRange(detail.icon);
            told.ActivityCalendarSubs.Add(sub);
        }
        return told;
    }
}
