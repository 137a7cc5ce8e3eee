/*
 * Follows the calendar from the bubble over its clock to the posters and the events they lead to.
 * Some tests use entries from the server, others tell the manager of their own through Tell, with
 * times counted in seconds from now. Another sends requests for a separate player and compares the
 * calendar with the maps and contests that are really open, hour by hour. The manager is shared by
 * the whole session, so a test with its own entries first has to end those the server sent.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The Calendar Clock: what hangs over it, what it says, and where that leads.</summary>
public sealed class CalendarTests : IDisposable
{
    private const int Clock = 21006;

    private readonly GameFixture game = new GameFixture().Login();

    private static CalenderDataManager Data => CalenderDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_tap_on_the_bubble_opens_the_calendar_and_a_poster_leads_to_its_event()
    {
        Stand();
        Headless.Until(static () => Data.HasNews());
        Headless.Advance(2);
        Headless.Tap("calendar_bubble");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CalendarView));
        Headless.Step(40);
        // The poster on view is already stored as seen, yet its badge stays until it is tapped.
        Assert.Equal((1, CalendarSeen.Beginning), (Poster(0).new_start.Active ? 1 : 0, Data.GetSeen(Data.GetCalendarInfo()[0])));

        // there are more than one sees at once
        Headless.Drag("lv_activity", new(-900, 0));
        Headless.Advance(3);
        // News ends when the posters further along have been looked at as well, which is why the
        // list had to be dragged.
        Assert.False(Data.HasNews());
        // Back to the start, so that the first cell can be tapped.
        Headless.Drag("lv_activity", new(900, 0));
        Headless.Advance(3);

        Headless.Tap("cell_0");
        Headless.Advance(1);
        Assert.True(Poster(0).Expanded.Active && !Poster(0).new_start.Active);
        Headless.Tap("btn_goto");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChapterView));
        Assert.False(GUIManager.IsShow(LayoutType.CalendarView));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Nobody_below_level_nine_is_told_but_that_it_will_tell()
    {
        // The level is left as it is after the login; the clock is built by command and tapped all
        // the same.
        GameFixture.EnterInPeace();
        game.Ask("gm", new() { { "gm", $"build {Clock} 16 14" } });
        game.Build(Clock).mBaseGameObject!.OnClick();
        Headless.Step(30);
        Assert.False(GUIManager.IsShow(LayoutType.CalendarView));
    }

    [Fact]
    public void What_is_on_leads_and_what_ends_makes_room_while_one_looks()
    {
        // without those of the server
        foreach (var known in Data.GetCalendarInfo()) known.EndTime = 1;
        Tell(Entry(21, begins: 60, ends: 500), Entry(22, begins: -50, ends: 200), Entry(23, begins: -50, ends: 30), Entry(24, begins: 5, ends: 10, type: ActivityCalendar.Locked), Entry(25, begins: 900, ends: 999, told: 20));
        CalendarView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CalendarView));
        // What runs comes first, the one that ends soonest ahead: 23 before 22. Then follows 21,
        // which has yet to begin, and the locked 24 comes last. 25 is to be told of in 20 seconds
        // and is still missing.
        Assert.Equal([23, 22, 21, 24], Shown());
        game.Advance(31);
        Headless.Step(90);
        // After 31 seconds 23 has ended at 30 and 24 at 10, while 25 has been due since 20. The
        // open view must change by itself.
        Assert.Equal([22, 21, 25], Shown());

        // an event that comes round again is new, one that is told of twice is not
        var entry = Data.GetCalendarInfo().First(static it => it.Id == 22);
        Assert.Equal(CalendarSeen.Beginning, Data.GetSeen(entry));
        Tell(entry);
        Assert.Equal(CalendarSeen.Beginning, Data.GetSeen(entry));
        // The same id with other times counts as a new round, and what was seen of the last one is
        // forgotten.
        Tell(Entry(22, begins: 400, ends: 500));
        Assert.Equal(CalendarSeen.Nothing, Data.GetSeen(entry));
    }

    [Fact]
    public void Looking_at_it_leaves_no_garbage()
    {
        // Twenty entries are more than fit on the screen, and they run for 40 days, so that none
        // ends while garbage is measured.
        Tell([.. Enumerable.Range(30, 20).Select(static it => Entry(it, begins: -50, ends: 40 * Calendar.Day))]);
        CalendarView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CalendarView));
        game.Advance(5);
        // Loading and first layout may allocate, so they get 300 steps before the counting starts.
        Headless.Step(300);
        Assert.Equal(0, Headless.Garbage(300));
    }

    /// <summary>Over a change of the season, too: somebody who asks each hour finds on what the calendar says.</summary>
    [Fact]
    public void Whatever_hour_it_is_the_calendar_keeps_its_word()
    {
        var player = game.Meet();
        GameFixture.Let(player.Post("gm", new { gm = $"give {ItemIds.Exp} {RoleLevelConfig.GetRow(9)!.exp_sum}" }));
        var events = TimedEventConfig.config.Values.Where(static it => it.closed == 0).ToDictionary(static it => it.id);
        // Five weeks in steps of one hour make 840 rounds, enough to pass from one event to the
        // next many times.
        for (int hour = 0; hour < 5 * 7 * 24; hour++)
        {
            game.Server.Clock.Advance(Calendar.Hour);
            int now = game.Server.Clock.Now;
            var told = GameFixture.Let(player.Post("activity_calendar")).Get<ActivityCalendarList>("activity_calendar_list")!.ActivityCalendars;
            // The set of ids must be the same at any hour: every event that is not closed has an
            // entry, running or still to come.
            Assert.Equal(events.Keys.Order(), told.Select(static it => it.Id).Order());
            Assert.Contains(told, it => it.ShowTime <= now && now < it.EndTime);
            // packs are offered to who comes home
            Assert.All(told, it => Assert.True((it.ShowTime <= it.StartTime || events[it.Id].triple_gift_id != 0) && it.EndTime > now));
            var maps = GameFixture.Let(player.Post("refresh_map")).Get<MapInfoList>("map_info_list")!.MapInfoes;
            int contest = GameFixture.Let(player.Post("rank_info")).Get<RankActivityInfo>("rank_activity_info")!.RankActivityId;
            foreach (var on in told.Where(it => it.StartTime <= now).Select(it => events[it.Id]))
            {
                // What the calendar calls running must be open: its map has begun and not yet run
                // out at this very second, and its contest is the current one.
                if (on.map_id != 0) Assert.Contains(maps, it => it.MapId == on.map_id && it.BeginTime <= now && now < it.Timestamp);
                if (on.rank_activity_id != 0) Assert.Equal(on.rank_activity_id, contest);
            }
        }
    }

    private void Stand()
    {
        // The level comes first, since below nine the clock does not open the calendar.
        game.RiseTo(9);
        GameFixture.EnterInPeace();
        game.Ask("gm", new() { { "gm", $"build {Clock} 16 14" } });
        game.Build(Clock);
    }

    private static CalendarActivityItem Poster(int index) =>
        GUIManager.Live<CalendarView>()!.lv_activity.GetItemByIndex(index)!.Get<CalendarActivityItem>()!;

    private static IEnumerable<int> Shown()
    {
        var list = GUIManager.Live<CalendarView>()!.lv_activity;
        // An index may have no node, and OfType drops those, so the result holds the posters that
        // exist, in list order.
        return Enumerable.Range(0, list.getItemCountHandler()).Select(it => list.GetItemByIndex(it)).OfType<Node>().Select(static it => it.Get<CalendarActivityItem>()!.CalendarInfo!.Id);
    }

    private static void Tell(params ActivityCalendar[] entries)
    {
        var list = new ActivityCalendarList();
        list.ActivityCalendars.AddRange(entries);
        Data.RpCalenderInfos(list);
    }

    /// <param name="id">of the entry</param>
    /// <param name="begins">seconds from now, as all the others</param>
    private static ActivityCalendar Entry(int id, int begins, int ends, int type = ActivityCalendar.Timed, int told = -100) =>
        new() { Id = id, Type = type, Name = "event.name.1", StartTime = Now + begins, EndTime = Now + ends, ShowTime = Now + told, Sort = id, Open = 1 };
}
