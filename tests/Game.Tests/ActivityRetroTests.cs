/*
 * Plays timed events against the fixture's server: prizes and coins on a second visit to the fair,
 * the questions after an event, the hours of the stall, and the goals of the targets. The
 * constructor prepares a player for each test. GoTo moves the server's clock to an opening and
 * travels there, and Claim takes a task through its windows. Steps and waits between the actions
 * let the views catch up before they are tapped or read.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The player's second Lantern Fair, and what they are asked when it is over.</summary>
public sealed class ActivityRetroTests : IDisposable
{
    private const int Fair = 100, Lantern = 13001, Coin = 13002, Gate = 24072, Moon = 24073, FogTask = 42003, ShopTask = 42004, Shots = 3, Ember = 19002, Fountain = 24011;

    /// <summary>
    /// Field initializers run before the constructor's body, so the player is logged in by the time
    /// RiseTo is called.
    /// </summary>
    private readonly GameFixture game = new GameFixture().Login();

    public ActivityRetroTests()
    {
        game.RiseTo(12);
        GameFixture.EnterInPeace();
    }

    private static ActivityRetroDataManager Retro => ActivityRetroDataManager.Instance;
    private static int Coins => BagDataManager.Instance.GetItemCountById(Coin);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Prizes_are_kept_or_changed_targets_pay_and_the_shop_takes_their_coins()
    {
        GoTo(Fair);
        // The first visit does not count as a return. Both tasks are then finished, and the second
        // GoTo finds the fair still on and moves to a later run.
        Assert.False(Retro.IsActivityRetroMap());
        foreach (int task in (int[])[FogTask, ShopTask]) Assert.True(game.Ask("gm", new() { { "gm", $"done {task}" } }));
        GoTo(Fair);
        Assert.True(Retro.IsActivityRetroMap());
        // One prize for each task of the first visit; the counts below build on these.
        Assert.Equal((1, 1), (BagDataManager.Instance.GetPrizeCountByItemId(Gate), BagDataManager.Instance.GetPrizeCountByItemId(Moon)));

        // all goals of two tasks
        game.Ask("gm", new() { { "gm", "fog" } });
        game.Give(Lantern, 200);
        for (int i = 0; i < 3; i++) Assert.True(game.Ask("activity_shop_exchange", new() { { "id", ActivityShopDataManager.GetCurAllShopItemID()[0] } }));

        Claim(FogTask, "coins");
        Headless.Until(() => Coins == 30);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ActivityRetroItemShowView));      // what it has become
        Close(LayoutType.ActivityRetroItemShowView);
        GameFixture.Enter();                // also from home
        Claim(ShopTask, "keep");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.SpecialItemGetView));
        Close(LayoutType.SpecialItemGetView);
        // Changing the first prize left Gate at 1 and brought 30 coins; keeping the second raised
        // Moon to 2 and brought none.
        Assert.Equal((1, 2, 30), (BagDataManager.Instance.GetPrizeCountByItemId(Gate), BagDataManager.Instance.GetPrizeCountByItemId(Moon), Coins));

        GameFixture.Enter(Fair);
        // One ember for each of the eight requests below.
        game.Give(Ember, 8);
        var fountain = MapManager.Instance.GetObjectDataByResourceID(Fountain, find_in_fog: true, out _)!;
        for (int i = 0; i < 8; i++) Assert.True(game.Ask("hunting", new() { { "map_id", Fair }, { "building_id", fountain.id }, { "item_id", Ember } }));
        Assert.True(Retro.IsCanClaimTaskReward());
        ResourceTaskView.Show(Fair);
        Headless.Step(40);
        // The target's place in the config row serves as its index in the grid, so the two orders
        // have to agree.
        var target = GUIManager.Live<ResourceTaskView>()!.grid.GetItemByIndex(RetroTaskConfig.GetRow(Fair)!.achieve_target.FindIndex(static it => it.task_id == Shots))!;
        Tap(target.Get<ResourceTaskItem>()!.btn_claim);
        // The target pays 30 on top of the 30 from the changed prize.
        Headless.Until(static () => Coins == 60);
        Close(LayoutType.ResourceTaskView);

        GUIManager.Instance.ShowLayout(LayoutType.ActivityRetroShopView);
        Headless.Step(40);
        var offers = GUIManager.Live<ActivityRetroShopView>()!.ItemList;
        // Offer 0 in the view has to be this row, since its price and its limit are checked after
        // the purchase.
        var row = Retro.GetCurMapRetroItem[0];
        Tap(offers.GetItemByIndex(0)!.Get<ActivityRetroItem>()!.btn_buy);
        Headless.Step(40);
        Headless.Tap("btn_ok");
        // The coins fall only after btn_ok, so the purchase has to be confirmed first.
        Headless.Until(() => Coins == 60 - row.cost_num);
        Assert.Equal(row.buy_count - 1, Retro.GetLastBuyNum(row.id, row.buy_count));
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData(Fair, true)]
    [InlineData(MapIds.HedgeMaze, false)]      // the next fair is announced by then
    public void Who_comes_home_from_an_event_is_asked_once_how_it_was(int map, bool answers)
    {
        GoTo(map);
        // Moves the clock to 60 past the end of the run: with Now at 1000 and Ends at 5000 it
        // advances by 4060.
        game.Server.Clock.Advance(RunOf(map).Ends - game.Server.Clock.Now + 60);
        game.Greet();
        PassDataManager.Instance.NoteOpened();
        game.Ask("refresh_map");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(40);
        Headless.Tap("btn_ok");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ActivityFeedBackView));
        Headless.Step(40);

        Headless.Tap("btn_confirm");
        Headless.Step(40);
        Assert.True(GUIManager.IsShow(LayoutType.ActivityFeedBackView));       // four questions are open
        if (answers)
        {
            // Index 3 is the fourth star; each question gets the same answer.
            foreach (var question in GUIManager.Live<ActivityFeedBackView>()!.items) Tap(question.img_stars[3].Node);
            Headless.Tap("btn_confirm");
            Headless.Until(static () => GUIManager.IsShow(LayoutType.ActivityFeedBackStatView));
            // The login sequence must not be finished while the result is open; for the fair, the
            // wait further down sees it end after closing.
            Assert.False(MapManager.Instance.IsLoginFinish);
            Headless.Step(40);
        }
        // Closes whichever view is open: the result after answers, the questions themselves
        // without.
        Headless.Tap("btn_close");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ActivityFeedBackView) && !GUIManager.IsShow(LayoutType.ActivityFeedBackStatView));
        // Holds in both cases: whoever closes the questions unanswered is not asked again either.
        Assert.False(ActivityFeedBackDataManager.Instance.CheckShow());
        // the fair that has begun when the maze closes has a present of its own
        if (map != Fair) return;
        Headless.Until(static () => MapManager.Instance.IsLoginFinish);

        // what the server will not hear keeps nothing back
        ActivityFeedBackView.Show(MapIds.Home);
        Headless.Step(40);
        Headless.Tap("btn_close");
        Headless.Until(static () => !GUIManager.Instance.IsAnyOpen);
    }

    [Fact]
    public void The_stall_sells_from_the_first_to_the_last_moment_of_the_fair()
    {
        game.WaitForEvent(Fair);
        ActivityShopView.Show();
        Headless.Step(40);
        var offers = GUIManager.Live<ActivityShopView>()!.lvItems;
        Assert.True(offers.getItemCountHandler() > 0);
        // Lands exactly on Ends. The count must be 0 there, so the last moment of sale lies just
        // before it.
        game.Server.Clock.Advance(RunOf(Fair).Ends - game.Server.Clock.Now);
        game.Ask("refresh_map");
        Headless.Step(2);
        // The view stays open throughout; the same handler that gave offers before must now give
        // none.
        Assert.Equal(0, offers.getItemCountHandler());

        // announced, and nothing else is on
        var next = new Player.MapInfoList();
        // Begins a day from now and ends after a week, so the map is known but not yet open, and
        // the shop must offer nothing.
        next.MapInfoes.Add(new() { MapId = Fair, BeginTime = game.Server.Clock.Now + Calendar.Day, Timestamp = game.Server.Clock.Now + Calendar.Week });
        MapChapterDataManager.Instance.UpdateDatasFromServer(next);
        Assert.Empty(ActivityShopDataManager.GetCurAllShopItemID());
    }

    /// <summary>Each target that is asked for has a goal that somebody counts.</summary>
    [Fact]
    public void Whatever_is_to_be_done_at_the_fair_can_be_done() =>
        Assert.All(RetroTaskConfig.GetRow(Fair)!.achieve_target, static it => Assert.True(Enum.IsDefined(RetroTaskTypeConfig.GetRow(it.task_id)!.Kind)));

    /// <summary>
    /// Takes the first event configured for the map; First throws if there is none.
    /// </summary>
    private EventRun RunOf(int map) => Calendar.RunOf(TimedEventConfig.config.Values.First(it => it.map_id == map), game.Server.Clock.Now);

    /// <summary>Waits for the next time that an event's map opens, and travels there.</summary>
    private void GoTo(int map)
    {
        GameFixture.Enter();
        var run = RunOf(map);
        // A run that is on began in the past, so four weeks are added to reach a later opening.
        // Begun one day ago, the clock advances 27 days; beginning in two days, it advances two.
        // This relies on events that come round every four weeks.
        game.Server.Clock.Advance(run.Begins - game.Server.Clock.Now + (run.IsOn(game.Server.Clock.Now) ? 4 * Calendar.Week : 0));
        game.Ask("refresh_map");
        GameFixture.Enter(map);
    }

    private static void Claim(int task, string choice)
    {
        TaskView.Show(true, task);
        Headless.Step(40);
        var view = GUIManager.Live<TaskView>()!;
        // The index is looked up in the manager's list and used for the grid's cell, so both must
        // have the same order.
        int index = TaskDataManager.Instance.GetMainTaskList(true).FindIndex(it => it.ConfigId == task);
        view.OnClickTaskMainItem(view.gv_main_list.GetItemByIndex(index)!.Get<TaskMainItem>()!, index);
        Headless.Step(40);
        Headless.Tap("btn_confirm");         // nothing has been chosen yet
        Headless.Step(40);
        // Confirming without a choice must leave the window open; only then is the choice tapped,
        // by the name of its node, "coins" or "keep".
        Assert.True(GUIManager.IsShow(LayoutType.ActivityRetroItemShowView));
        Headless.Tap(choice);
        Headless.Step(5);
        Headless.Tap("btn_confirm");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TaskView));
    }

    /// <summary>
    /// Taps the spot on the screen where the button's centre lies. Cells of a list repeat the same
    /// node names, so a name would not tell which one is meant.
    /// </summary>
    private static void Tap(Node button) => Headless.Tap(Camera.OfUi!.WorldToScreen(button.ToWorld(button.Rect!.Area.Centre)));

    private static void Close(LayoutType view)
    {
        GUIManager.Instance.HideLayout(view);
        // The view gets 40 steps to go away before the next tap.
        Headless.Step(40);
    }
}
