/*
 * Tests the services that the rest of the game stands on: events, timers, the server's clock and
 * the writing of times and dates. The event and timer tests have their handlers write words into
 * told, and Expect compares the whole sequence, so order and number of calls are checked together.
 * The services are singletons, so Dispose empties them and the text tables after each test.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class CoreServicesTests : IDisposable
{
    private readonly List<string> told = [];

    // empty tables: every text shows its key
    public CoreServicesTests() => TableHost.ReadFile = _ => [];

    public void Dispose()
    {
        TableHost.ReadFile = _ => null;
        i18nConfig.Clear();
        UtilsFunc.ClearOnRestart();
        EventManager.Instance.Destroy();
        TimerManager.Instance.Destroy();
    }

    /// <summary>
    /// Clears the list after comparing, so each call covers only what has happened since the one
    /// before.
    /// </summary>
    private void Expect(string all)
    {
        Assert.Equal(all, string.Join(' ', told));
        told.Clear();
    }

    [Fact]
    public void Handlers_may_come_and_go_while_an_event_is_posted()
    {
        var bus = EventManager.Instance;
        EventManager.EventHandler late = _ => told.Add("late");
        // Changes the list of handlers in the middle of a round. The one after it must still be
        // called, and the one just added already takes part, which gives "leaves next 7 late".
        void Leaves(object[] _)
        {
            told.Add("leaves");
            bus.UnRegisterEvent("x", Leaves);
            bus.RegisterEvent("x", late);
        }
        bus.RegisterEvent("x", Leaves);
        bus.RegisterEvent("x", args => told.Add($"next {args[0]}"));
        bus.PostEvent("x", 7);
        Expect("leaves next 7 late");
        bus.UnRegisterEvent("x", late);
        bus.PostEvent("x", 8);
        Expect("next 8");
        bus.PostEvent("nobody");

        // whoever fails ends the round, and only that
        EventManager.EventHandler broken = _ => throw new InvalidOperationException("boom");
        bus.RegisterEvent("x", broken);
        bus.RegisterEvent("x", late);
        // The exception reaches the caller of PostEvent, and late, registered after the broken
        // handler, is not called in that round. The next round must work again.
        Assert.Throws<InvalidOperationException>(() => bus.PostEvent("x", 9));
        Expect("next 9");
        bus.UnRegisterEvent("x", broken);
        bus.PostEvent("x", 10);
        Expect("next 10 late");
    }

    [Fact]
    public void A_handler_registered_twice_leaves_once()
    {
        void Handler(object[] _) => told.Add("x");
        EventManager.Instance.RegisterEvent("x", Handler);
        EventManager.Instance.RegisterEvent("x", Handler);
        // Both registrations count, so taking one away leaves one call. Each use of Handler makes
        // a new delegate, but delegates with the same method and target are equal, so it is found.
        EventManager.Instance.UnRegisterEvent("x", Handler);
        EventManager.Instance.PostEvent("x");
        Expect("x");
    }

    private void Tick(int times, float dt)
    {
        for (int i = 1; i <= times; i++)
        {
            // The number is written before the tick, so whatever follows it in the sequence
            // happened during that tick.
            told.Add($"{i}");
            TimerManager.Instance.Tick(dt);
        }
    }

    [Fact]
    public void A_delayed_call_comes_in_the_tick_after_its_time()
    {
        TimerManager.Instance.DelayCallFunc(dt => told.Add($"call({dt})"), 1);
        // After two ticks of 0.5 the full second has passed, yet the call comes only in the third.
        Tick(4, 0.5f);
        Expect("1 2 3 call(0) 4");
    }

    [Fact]
    public void A_repeating_call_starts_at_once_and_ends_with_its_duration()
    {
        // Interval 1, duration 2.5: the calls come in ticks 1 to 3. In tick 4 the time is over,
        // and the end comes without another call.
        TimerManager.Instance.RepeatCallFunc(_ => told.Add("call"), 1, 2.5f, () => told.Add("begin"), () => told.Add("end"));
        Tick(5, 1);
        Expect("1 begin call 2 call 3 call 4 end 5");
    }

    [Fact]
    public void A_failing_timer_does_not_stop_the_others()
    {
        var timers = TimerManager.Instance;
        timers.RepeatCallFunc(_ => told.Add("old"), 0);
        timers.RepeatCallFunc(_ => throw new InvalidOperationException("boom"), 0);
        int doomed = timers.RepeatCallFunc(_ => told.Add("young"), 0, 0, null, () => told.Add("gone"));
        Tick(1, 1);
        // The timer's end is not reported here but in the next tick, so "gone" stands after the
        // second "1". The sequence also shows that the youngest timer goes first and that the
        // failing one between the two stops neither.
        timers.DestroyTimer(doomed);
        Tick(2, 1);
        Expect("1 young old 1 gone old 2 old");
    }

    /// <summary>
    /// Delay and time passed are added in milliseconds and cut towards zero: -900 gives 0, -1100
    /// gives -1 and 2999 gives 2.
    /// </summary>
    [Theory]
    [InlineData(-1500, 600, 0)]
    [InlineData(-1500, 400, -1)]
    [InlineData(0, 2999, 2)]
    public void The_server_clock_counts_from_its_last_stamp(int delay, int passed, int seconds)
    {
        Headless.Start(static () => { });
        var clock = TimeManager.Instance;
        clock.SetServerTime(1_000_000);
        clock.time_delay = delay;
        // The small extra keeps rounding in the float from landing just below the wanted
        // millisecond.
        Headless.Step(1, passed / 1000f + 0.0001f);
        clock.Update();
        Assert.Equal(1_000_000 + seconds, clock.GetServerTime());
        clock.time_delay = 0;
    }

    /// <summary>
    /// 90061 seconds are a day, an hour, a minute and a second, of which the limit keeps two parts.
    /// 86460 has no hours, so the minute moves up into second place.
    /// </summary>
    [Theory]
    [InlineData(90061, 2, "1 item.finish.time.day 1 item.finish.time.hour")]
    [InlineData(86460, 2, "1 item.finish.time.day 1 item.finish.time.minute")]
    [InlineData(0, 0, "")]
    public void Durations_leave_out_what_is_0(int seconds, int limit, string text) => Assert.Equal(text, UtilsFunc.FormatH2M2S2Trim(seconds, limit));

    [Theory]
    [InlineData("{0} h ", "{0} min ", "{0}-{1:00}-{2:00}", "1 h 30 min, 2027-01-15")]
    [InlineData("{0}時間", "{0}分", "{0}年{1}月{2}日", "1時間30分, 2027年1月15日")]
    [InlineData("h", "min", "", "1 h 30 min, 2027-01-15")]      // texts that only know the words
    public void The_language_says_where_blanks_belong_in_times_and_what_comes_first_in_dates(string hour, string minute, string date, string written)
    {
        byte[] texts = TableModel.Write(new i18nList
        {
            configs = [new() { id = "item.finish.time.hour", en = hour }, new() { id = "item.finish.time.minute", en = minute }, new() { id = "date.full", en = date }],
        });
        TableHost.ReadFile = file => file == "GDS/i18n.dat" ? texts : [];
        // 5400 seconds are an hour and a half. The date's stamp is noon UTC, so the day stays the
        // same in nearly every time zone.
        Assert.Equal(written, $"{UtilsFunc.FormatH2M2S2Trim(5400, 0)}, {UtilsFunc.GetDateStringYearMonDay(1_800_014_400)}");
    }

    /// <summary>
    /// Minutes stand without a leading zero until there are hours: 3661 is 3600 + 60 + 1 and gives
    /// 1:01:01.
    /// </summary>
    [Theory]
    [InlineData(59, "0:59")]
    [InlineData(3661, "1:01:01")]
    public void Countdowns(int seconds, string text) => Assert.Equal(text, UtilsFunc.formatH2M2S2Timer(seconds));
}
