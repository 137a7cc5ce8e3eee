/*
 * Checks the present for each day's sign-in, those of the fair and the windows that open by
 * themselves on arrival, against a server whose clock the tests move. Arrive restarts the game,
 * logs in, lifts the quiet of ArrivalOffers and enters home; CloseAll then closes the windows one
 * after another and returns which they were. GoTo sets the server's clock, and after such a jump
 * several tests ask for "player" so that the client learns of it. Sign and game.Ask send requests
 * without any window, and tell whether the server agreed.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The present of each day and those of the Lantern Fair, from the arrival on the island to the bag.</summary>
public sealed class DailyPresentTests : IDisposable
{
    private const int Gazebo = 20168, Horse = 20224, TwoBiscuits = 10, MazeCoin = 13100, EarlyOars = 1, Collect = 2;

    /// <summary>
    /// CloseAll closes the first of these that it finds open, so the order decides when two are
    /// open together. A window missing here is neither closed nor reported by it.
    /// </summary>
    private static readonly LayoutType[] windows =
    [
        LayoutType.LoginFinalRewardView, LayoutType.LoginRewardView, LayoutType.ActivitySignInRewardView, LayoutType.PassAdvanceShowView, LayoutType.PassCountDownView,
        LayoutType.PassBattleView, LayoutType.HelpView, LayoutType.BuyGiftView, LayoutType.RechargeGiftView, LayoutType.TripleGiftView, LayoutType.InputUserView,
        LayoutType.RankingView, LayoutType.CoopActivityView, LayoutType.ActivityFeedBackView, LayoutType.MarketHireBusinessmanView,
    ];

    private readonly GameFixture game = new();

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static LoginRewardDataManager Daily => LoginRewardDataManager.Instance;
    /// <summary>
    /// Adds up the counts, as one building may have several entries among the prizes; with none the
    /// sum is 0.
    /// </summary>
    private static int Prizes(int building) => BagDataManager.Instance.GetPrizes().Where(it => it.ResourceId == building).Sum(static it => it.Count);

    public void Dispose() => game.Dispose();

    /// <summary>It begins a day before the maze closes, so that a place in its contest, one in the regatta, the question how it was and the fair come together.</summary>
    [Theory]
    [InlineData(5, "LoginRewardView LoginFinalRewardView")]
    [InlineData(9, "LoginRewardView LoginFinalRewardView PassAdvanceShowView PassCountDownView RankingView CoopActivityView ActivityFeedBackView TripleGiftView ActivitySignInRewardView")]
    [InlineData(30, "LoginRewardView LoginFinalRewardView PassAdvanceShowView PassCountDownView RankingView CoopActivityView ActivityFeedBackView BuyGiftView TripleGiftView ActivitySignInRewardView")]
    public void In_four_weeks_everything_comes_and_beside_the_present_of_the_day_one_window_at_a_time(int level, string all)
    {
        game.Login();
        // This is 23 hours before the maze closes. The day added at the end of the first round
        // leads to one hour after its end, so only the first day can go there.
        GoTo(RunOf(MapIds.HedgeMaze).Ends - Calendar.Day + Calendar.Hour);
        game.RiseTo(level);
        // The task has to be done before the days begin to pass, so that the regatta has something
        // to tell. Below OpenLevel the player stays out of it.
        if (level >= RankingDataManager.OpenLevel) Row();
        HashSet<LayoutType> met = [];
        for (int day = 1; day <= 29; day++)
        {
            game.Restart();
            game.Login();
            ArrivalOffers.Instance.IsQuiet = false;
            int greetings = 0;
            int island = day == 1 && level >= RankingDataManager.OpenLevel ? MapIds.HedgeMaze : 2;
            foreach (int map in (int[])[MapIds.Home, island, MapIds.Home])
            {
                if (map == MapIds.HedgeMaze) game.Give(MazeCoin, 5000);
                GameFixture.Enter(map);
                var seen = CloseAll();
                met.UnionWith(seen);
                // Summed over all three arrivals of the day: the present may greet on any of them,
                // but once in all.
                greetings += seen.Count(static it => it == LayoutType.LoginRewardView);
                // one leads to the other
                seen.RemoveAll(static it => it is LayoutType.PassBattleView or LayoutType.HelpView or LayoutType.LoginFinalRewardView);
                // At home one window may come beside the present, elsewhere none. LoginRewardView,
                // PassAdvanceShowView and PassBattleView together count as one, since the present
                // is left out and the last only follows from the second.
                Assert.True(seen.Count(static it => it != LayoutType.LoginRewardView) <= (map == MapIds.Home ? 1 : 0), $"Day {day}, map {map}: {string.Join(' ', seen)}");
            }
            Assert.Equal(1, greetings);
            game.Server.Clock.Advance(Calendar.Day);
        }
        met.ExceptWith([LayoutType.PassBattleView, LayoutType.HelpView]);
        // Both sides are sorted by name, because a set keeps no order that could be relied on.
        Assert.Equal(all.Split(' ').Order(), met.Select(static it => $"{it}").Order());
        // After 29 presents the count of days stands at 9, not 29: it has begun anew, with 20 days
        // behind it. The horse comes only to those who have the level for the fair.
        Assert.Equal((1, level < ActivitySignInConfig.Level ? 0 : 1, 9, 2), (Prizes(Gazebo), Prizes(Horse), Daily.GetLoginDays(), Daily.GetLoopID()));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void There_is_one_a_day_by_the_servers_clock_and_who_stays_away_goes_on_where_they_were()
    {
        game.Login();
        // Whole days passed plus one, times the length of a day, is the start of the next day.
        // From there the steps of a day less 5, and then 5, lead exactly to the following one.
        GoTo((Calendar.DayOf(game.Server.Clock.Now) + 1) * Calendar.Day);
        // A factor of 2 is refused and uses nothing up, as the plain request after it still
        // succeeds; the third fails because the day's present is taken.
        Assert.Equal([false, true, false], ((int[])[2, 0, 0]).Select(Sign));
        game.Server.Clock.Advance(Calendar.Day - 5);
        Assert.False(Sign());
        game.Server.Clock.Advance(5);
        GameFixture.Enter();
        Assert.False(Daily.IsTotalClaimed());    // told without being asked
        game.Server.Clock.Advance(Calendar.Week);
        Assert.Equal([true, false], ((int[])[1, 0]).Select(Sign));
        // The week away neither skips nor resets anything: this is the second present. It is worth
        // 10 energy, taken doubled, and the 20 go on top of the maximum.
        Assert.Equal((2, Me.GetCurPowerMax() + 2 * TwoBiscuits), (Daily.GetLoginDays(), Me.GetCurPower()));
    }

    [Fact]
    public void Whoever_taps_beside_the_present_has_the_choice_and_with_what_they_take_the_island()
    {
        Arrive();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LoginRewardView));
        Headless.Step(15);
        Headless.Tap("obj_gift");                            // was meant for what was there before
        GameFixture.WaitUntilOpen(LayoutType.LoginRewardView);
        // Shows that the early tap did nothing, since a tap that counts would have brought the
        // choice.
        Assert.Null(Node.FindActive("btn_claim"));
        Headless.Tap("btn_close");
        Headless.Until(static () => Node.FindActive("btn_claim") != null && Node.FindActive("btn_ads") != null);
        // With the choice open, a tap beside the window neither closes it nor takes the present;
        // btn_claim does both.
        Headless.Tap(new System.Numerics.Vector2(60, 400));
        Headless.Step(60);
        Assert.Equal((true, false), (GUIManager.IsShow(LayoutType.LoginRewardView), Daily.IsTotalClaimed()));
        Headless.Tap("btn_claim");
        Headless.Until(static () => Daily.IsTotalClaimed() && !GUIManager.IsShow(LayoutType.LoginRewardView));
    }

    [Fact]
    public void Nothing_is_lost_with_an_answer_or_by_a_refusal()
    {
        using var line = game.OverFaultyLine();
        TakeOver(Fault.Refused);
        Headless.Until(static () => Node.FindActive("btn_claim") != null && !NetworkManager.Instance.IsPosting());
        Assert.Equal(LayoutType.LoginRewardView, CloseAll()[0]);
        // After a refusal the window is still there with its button, and neither the day nor any
        // gold has been counted.
        Assert.Equal((0, 300), (Daily.GetLoginDays(), Me.GetGoldNum()));

        TakeOver(Fault.AnswerLost);
        Headless.Until(static () => Daily.IsTotalClaimed(), 30);
        CloseAll();
        Headless.Advance(3);
        // The present of 200 gold is paid once, 300 + 200. Paid again for a repeated request it
        // would come to 700, and the time let pass above gives such a repeat its chance.
        Assert.Equal((1, 500), (Daily.GetLoginDays(), Me.GetGoldNum()));

        // The second call needs the present unclaimed, which holds because the first one ends in a
        // refusal.
        void TakeOver(Fault fault)
        {
            Arrive();
            GameFixture.WaitUntilOpen(LayoutType.LoginRewardView);
            Headless.Tap("obj_gift");
            // no other request may meet the fault
            Headless.Until(static () => Node.FindActive("btn_claim") != null && !NetworkManager.Instance.IsPosting());
            line.Faults.Enqueue(fault);
            Headless.Tap("btn_claim");
            // An empty queue means that the claim has met the fault; only then is the outcome
            // worth looking at.
            Headless.Until(() => line.Faults.Count == 0);
        }
    }

    [Fact]
    public void The_fair_takes_its_presents_along_but_for_the_one_that_was_due()
    {
        game.Login();
        GoTo(Fair.Begins);
        GameFixture.EnterInPeace();
        Assert.Equal((false, null), (game.Ask("act_sign"), Node.FindActive("btn_singin")));    // too early for a beginner
        game.RiseTo(ActivitySignInConfig.Level);
        // Two seconds before the end, so that the window can open while the fair lasts and the
        // clock can run out behind it. What was due has to reach the prizes all the same, while a
        // new act_sign is refused.
        GoTo(Fair.Ends - 2);
        Assert.True(game.Ask("player"));
        GameFixture.EnterInPeace();
        Headless.Tap("btn_singin");
        GameFixture.WaitUntilOpen(LayoutType.ActivitySignInRewardView);
        game.Advance(2);
        Headless.Back();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ActivitySignInRewardView));
        Headless.Step(60);
        Assert.Equal((false, null), (game.Ask("act_sign"), Node.FindActive("btn_singin")));
        var first = ActivitySignInItemConfig.GetRow(ActivitySignInConfig.GetRow(Fair.Event.sign_in_id)!.sign_days[0])!.rewards[0];
        Assert.Single(BagDataManager.Instance.GetPrizes(), it => (it.ResourceId, it.Count) == (first.id, first.num));
    }

    [Fact]
    public void The_calendar_sends_nobody_to_a_present_that_is_taken_or_still_waits()
    {
        game.Login();
        game.RiseTo(ActivitySignInConfig.Level);
        GoTo(Fair.Begins);
        // it begins while they play
        Assert.True(game.Ask("player"));
        Assert.Equal((Fair.Begins, 1), (ActivitySignInRewardDataManager.Instance.StartTime, ActivitySignInRewardDataManager.Instance.TotalDays));
        GameFixture.Enter(2);        // there nothing else may greet them
        // While the present waits, the calendar names a moment from one second to one hour ahead.
        // Once it is taken, that moves to the start of the next day.
        Assert.InRange(Told(), game.Server.Clock.Now + 1, game.Server.Clock.Now + Calendar.Hour);
        Assert.True(game.Ask("act_sign"));
        Assert.Equal((Calendar.DayOf(game.Server.Clock.Now) + 1) * Calendar.Day, Told());

        // Single fails the test unless exactly one entry of the calendar belongs to an event with
        // a sign-in.
        static int Told() => CalenderDataManager.Instance.GetCalendarInfo().Single(static it => TimedEventConfig.GetRow(it.Id)!.sign_in_id != 0).ShowTime;
    }

    [Fact]
    public void A_new_day_is_seen_in_the_menu_by_who_does_nothing_else()
    {
        game.Login();
        game.RiseTo(ActivitySignInConfig.Level);
        GoTo(Fair.Begins);
        Assert.True(game.Ask("player"));
        GameFixture.EnterInPeace();
        GoTo(Fair.Begins + Calendar.Day - 5);
        Assert.True(game.Ask("act_sign"));
        Assert.False(HasDot());
        // From 5 seconds before the second day to 1 second into it. The test asks the server
        // nothing here, so the dot has to come by itself.
        game.Advance(6);
        Assert.True(HasDot());

        static bool HasDot() => Node.FindActive("btn_singin")!.Find("face/news")!.Active;
    }

    /// <summary>More of it, and levels would come too fast. The present of the day may be doubled.</summary>
    [Theory]
    [InlineData(ItemIds.Energy, 60)]
    [InlineData(ItemIds.Gem, 10)]
    public void What_comes_each_day_stays_within_the_budget(int item, int most)
    {
        int daily = Most(SignInConfig.config.Values.Select(static it => it.Contents)), ofShop = Most(FreeGiftConfig.config.Values.Select(static it => it.Contents));
        // Adds the richest day of each source, the daily one twice. With 20, 10 and 5 that would
        // be 2 * 20 + 10 + 5 = 55, within 60 for energy. The lower bound of 1 catches tables that
        // give none of the item at all.
        Assert.InRange(2 * daily + ofShop + Most(ActivitySignInItemConfig.config.Values.Select(static it => it.Contents)), 1, most);

        // Sums up each present by number and worth and takes the greatest sum, so a single
        // generous day counts and not the average.
        int Most(IEnumerable<IEnumerable<StructIDNum>> presents) => presents.Max(present => present.Sum(it => it.ItemNum * Worth(it.ItemId)));

        // Energy also comes inside other items, which count by their power_value, or 0 if they
        // have no row. For gems only the gem itself counts.
        int Worth(int id) => id == item ? 1 : item == ItemIds.Energy ? ItemConfig.GetRow(id)?.power_value ?? 0 : 0;
    }

    [Fact]
    public void It_stands_a_fifth_of_a_second_after_the_island()
    {
        Arrive();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.SwitchSceneView));
        double island = Time.Now;
        // The time ends when the opening animation is over, not when the window first shows.
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LoginRewardView) && !GUIManager.Instance.IsHaveOpenAnimteLayout());
        Assert.InRange(Time.Now - island, 0, 0.2);
    }

    /// <summary>Who is still being shown around is greeted by nobody but Marla.</summary>
    [Fact]
    public void A_new_player_sees_no_window_before_the_introduction_is_over()
    {
        game.Login(stories: true);
        ArrivalOffers.Instance.IsQuiet = false;
        StoryDataManager.Instance.Clear();
        GameFixture.Enter();
        StoryDataManager.Instance.ForceTriggerEnd();
        Headless.Until(static () => MapManager.Instance.IsLoginFinish);
        // The arrival is finished by now, so these steps give the window its chance to come.
        Headless.Step(60);
        Assert.False(GUIManager.IsShow(LayoutType.LoginRewardView));
    }

    /// <summary>A story sends them there, and they hear another where they land.</summary>
    [Fact]
    public void Who_sets_out_after_a_story_is_greeted_where_they_land_once_all_is_told()
    {
        const int Blink = 70017, Landing = 70220, Cove = 2;
        game.Login();
        game.RiseTo(4);
        game.Restart();
        game.Login();
        var story = StoryDataManager.Instance;
        // Without their records both stories count as not yet told, though this player has logged
        // in before.
        story.story_server_data.Remove(Blink);
        story.story_server_data.Remove(Landing);
        ArrivalOffers.Instance.IsQuiet = false;
        story.TriggerStoryByID(Blink, one_time_only: true, 0);
        GameFixture.Enter();
        List<string> seen = [];
        for (int frame = 0; !seen.Contains($"{LayoutType.LoginRewardView}"); frame++)
        {
            Assert.True(frame < 6000, string.Join(' ', seen));
            Headless.Step();
            // While a map is loading no story is noted, even if one is current.
            string now = MapManager.Instance.is_loading ? "" : story.current_story_config is { id: var id } ? $"{id}" : "";
            string open = string.Join(' ', windows.Append(LayoutType.RateView).Where(GUIManager.IsShow));
            // Asked for once, on the first frame of the second story, as the line below adds that
            // story to the list. The window then has to wait its turn until the story ends.
            if (now == $"{Landing}" && !seen.Contains(now)) InTurn.Instance.Show(LayoutType.RateView);
            // Only changes are noted. A story and a window at the same time would make one word,
            // such as 70220RateView, which the expected row does not hold, so any overlap fails
            // the test.
            if ($"{now}{open}" is not "" and var what && seen.LastOrDefault() != what) seen.Add(what);
            // Acts on one frame in twenty but looks at each, so nothing short is missed between
            // two taps.
            if (frame % 20 != 0) continue;
            if (story.GetCurrentStory()?.GetCurrentTrigger() is NPCTalkTrigger) Headless.Tap(new System.Numerics.Vector2(640, 200));
            else if (Node.FindActive("map_2") != null) Headless.Tap("map_2");
            else if (open == $"{LayoutType.RateView}") Headless.Back();
        }
        Assert.Equal($"{Blink} {Landing} {LayoutType.RateView} {LayoutType.LoginRewardView}", string.Join(' ', seen));
        Assert.Equal(Cove, MapManager.Instance.CurMapId);
    }

    /// <summary>The letter of the first day waits there.</summary>
    [Fact]
    public void The_view_comes_to_rest_where_the_mailbox_can_be_tapped()
    {
        Arrive();
        CloseAll();
        // The bubble may be there while LateTaps is still active, so the tap waits for both and
        // then for 30 more steps.
        Headless.Until(static () => Node.FindActive("mail_bubble") != null && !GUIManager.Instance.LateTaps.Node.Active);
        Headless.Step(30);
        Headless.Tap("mail_bubble");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MailView));
    }

    /// <summary>
    /// The server takes 0 for the plain present and 1 for the doubled one.
    /// </summary>
    private bool Sign(int times = 0) => game.Ask("sign_in", new() { { "is_double", times } });

    /// <summary>
    /// Worked out at each use from the server's clock, so Begins and Ends belong to the run that
    /// goes with that moment.
    /// </summary>
    private EventRun Fair => Calendar.RunOf(TimedEventConfig.config.Values.First(static it => it.sign_in_id != 0), game.Server.Clock.Now);
    private EventRun RunOf(int map) => Calendar.RunOf(TimedEventConfig.config.Values.First(it => it.map_id == map), game.Server.Clock.Now);

    /// <summary>
    /// Takes a point in time and moves on by the difference: from 1000 to 1600 it is 600.
    /// </summary>
    private void GoTo(int time) => game.Server.Clock.Advance(time - game.Server.Clock.Now);

    /// <summary>Closes whatever opens by itself.</summary>
    /// <returns>what that was</returns>
    private static List<LayoutType> CloseAll()
    {
        List<LayoutType> seen = [];
        // Ends when the arrival is finished, not when no window is open, since another may still
        // follow. After 500 rounds of 20 steps it fails and names what is open.
        for (int tries = 0; !MapManager.Instance.IsLoginFinish; tries++)
        {
            Assert.True(tries < 500, $"Open: {string.Join(' ', Enum.GetValues<LayoutType>().Where(GUIManager.IsShow))}");
            Headless.Step(20);
            StoryDataManager.Instance.ForceTriggerEnd();
            // Array.Find gives the default value 0 when none of the windows is open, and the
            // pattern then goes on to the next round.
            if (Array.Find(windows, GUIManager.IsShow) is not (> 0 and var open)) continue;
            // A window that is still open after one Back is met again, so it is noted only the
            // first time; the list keeps the order in which they came.
            if (!seen.Contains(open)) seen.Add(open);
            Headless.Back();
        }
        return seen;
    }

    /// <summary>The player joins a cooperative and does a task of the regatta.</summary>
    private void Row()
    {
        var regatta = CoopActivityDataManager.Instance;
        CoopDataManager.Instance.SendJoinClubApply(EarlyOars, true);
        // The tasks arrive some time after the player has joined, so none can be chosen before all
        // places are filled.
        Headless.Until(() => regatta.normal_task.Count == RegattaTasks.Places);
        // Only a task of this type can be fulfilled by game.Collect below.
        var task = regatta.normal_task.First(static it => OrderCoopConfig.GetRow(it.ConfigId)!.type == Collect);
        var row = OrderCoopConfig.GetRow(task.ConfigId)!;
        Assert.True(game.Ask("coop_task_accept", new() { { "id", task.Id } }));
        game.Collect(row.target_id, row.target_num);
        Assert.True(game.Ask("coop_task_claim", new() { { "id", task.Id } }));
    }

    /// <summary>The player starts the game, and lands at home.</summary>
    private void Arrive()
    {
        game.Restart();
        game.Login();
        ArrivalOffers.Instance.IsQuiet = false;
        GameFixture.Enter();
    }
}
