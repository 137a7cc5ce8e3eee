/*
 * Follows a player through the hedge maze against a running test server: sailing in over the
 * chart, clearing gates and keepers, trading leaves, and being sent home when the time is up. The
 * constructor puts a FaultyLine between game and server before the login, so a test can queue a
 * fault or replace an answer. Sail and Answer go through the windows, while Clear asks the server
 * directly. One and MayClear read the objects of the current map, so they belong after Sail has
 * arrived.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The hedge maze: in over the chart, through its courts, and out again when its week is over.</summary>
public sealed class MazeTests : IDisposable
{
    private const int Hedges = 4500, Leaf = 13100, Goat = 20206, Door = 25002, Week = 7 * 24 * 3600;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    /// <summary>
    /// The line has to be in place before the login. The level is raised before the map is entered.
    /// </summary>
    public MazeTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(9);
        GameFixture.EnterInPeace();
    }

    private static MapManager Map => MapManager.Instance;
    private static MazeDataManager Maze => MazeDataManager.Instance;
    private static TaskDataManager Tasks => TaskDataManager.Instance;
    private static int Leaves => BagDataManager.Instance.GetItemCountById(Leaf);
    /// <summary>
    /// Needs a live RankingView and finds its shelf anew at each call.
    /// </summary>
    private static MazeShopItem[] Shelf => GUIManager.Live<RankingView>()!.Node.InChildren<RankingMazeShopSubView>()!.shop_items;

    /// <summary>
    /// Goes backwards through the set-up: the line first, then the game it was laid over.
    /// </summary>
    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// Every round takes the gate that can be cleared now, then the keeper behind it, and expects
    /// the pay and the window before the next round begins.
    /// </summary>
    [Fact]
    public void Six_courts_lead_to_the_goat()
    {
        game.RiseTo(20);        // they pay more
        GameFixture.EnterInPeace();
        Sail();
        // Progress counts the finished courts from 0, and becomes -1 when none is left.
        Assert.Equal((0, 6), (Tasks.GetMazeMissionProgress(), Tasks.GetMazeTaskConfigList().Count));
        foreach (var mission in Tasks.GetMazeTaskConfigList())
        {
            // The leaves are counted before anything is cleared, so the later comparison measures
            // this court's pay.
            int keeper = TaskSubConfig.GetRow(mission.sub_task_ids[0])!.Target, leaves = Leaves;
            // the keeper sleeps as long as its gate is shut
            var gate = One(it => it.lock_task_id != 0 && MayClear(it));
            Assert.False(MayClear(One(it => it.resource_id == keeper)));
            Clear(gate);
            Clear(One(it => it.resource_id == keeper));
            Headless.Until(() => Leaves > leaves + 10);          // it has paid at once

            // the window opens by itself, and shows the next court
            Headless.Until(static () => GUIManager.IsShow(LayoutType.RankingView));
            Headless.Advance(3);
            // The window must be closed within the round, or the next round's wait would be
            // satisfied by the old one.
            GUIManager.Instance.HideLayout(LayoutType.RankingView);
            Headless.Step(40);
        }
        Assert.Equal(-1, Tasks.GetMazeMissionProgress());
        Assert.True(GUIManager.IsShow(LayoutType.SpecialItemGetView));
        Assert.Equal(1, BagDataManager.Instance.GetPrizeCountByItemId(Goat));

        // at home the window tells of the same prizes
        var paid = TaskRewards.Of(Tasks.GetMazeTaskConfigList()[^1]).Select(static it => $"{it.ItemNum}").ToList();
        GUIManager.Instance.HideLayout(LayoutType.SpecialItemGetView);
        GameFixture.Enter();
        RankingView.Show(RankingView.MazeMissions);
        List<MazeMissionItem> courts = [];
        // Courts that aren't active are collected too, so that the last one in the list is the
        // last court.
        GameFixture.Opened<RankingView>().Node.InChildren(courts, inactive: true);
        Assert.Equal(paid, courts[^1].rewards.Select(static it => it.lbl_count.Text));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// After a refusal nothing has changed, and the player must tap again. When only the answer is
    /// lost, the trade has to complete without a second tap and without a second payment.
    /// </summary>
    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.AnswerLost)]
    public void A_trade_is_paid_once_or_not_at_all(Fault fault)
    {
        Sail();
        Assert.True(TaskView.TaskChainUnlock(45003, out _, out _));     // a later gate leads to the court that comes first
        RankingView.Show(RankingView.MazeShop);
        // An offer of 0 means that the shop's list hasn't come yet.
        Headless.Until(static () => Maze.GetMazeShopItemID(2) != 0);
        Headless.Step(40);
        int price = ActivityMarketConfig.GetRow(Maze.GetMazeShopItemID(0))!.cost_num;
        Tap(0);
        Assert.False(Maze.IsMazeShopItemExchanged(0));          // not a leaf in the bag
        Assert.NotNull(Shelf[0].lbl_cost_num.Material);  // grey with its button

        // One leaf more than the price, so that exactly 1 left shows that the price was taken
        // once.
        game.Give(Leaf, price + 1);
        // Queued right before the tap so that it meets the trade. An empty queue then tells that
        // the fault has been used up.
        line.Faults.Enqueue(fault);
        Tap(0);
        Headless.Until(() => line.Faults.Count == 0, 100);
        if (fault == Fault.Refused)
        {
            Headless.Step(30);
            Assert.Equal((price + 1, false), (Leaves, Maze.IsMazeShopItemExchanged(0)));
            Tap(0);
        }
        Headless.Until(static () => Maze.IsMazeShopItemExchanged(0), 100);
        Assert.Equal(1, Leaves);

        // gems bring other offers, and so does time
        int[] first = Offers();
        int gems = Maze.GetMazeShopSpeedCostGem();
        Assert.Equal(15, gems);
        game.Give(ItemIds.Gem, 100);
        // Read after the gift, so the only difference left is the cost of the new offers, which
        // must be taken once although two requests are made.
        int held = PlayerDataManager.Instance.GetGemNum();
        Maze.WatchAds(7);                                       // nobody has offered that
        Headless.Step(30);
        Assert.True(game.Ask("maze_shop_speed", new() { { "ad_id", 0 } }));
        Assert.Equal(held - gems, PlayerDataManager.Instance.GetGemNum());
        Assert.Empty(first.Intersect(Offers()));
        int[] second = Offers();
        // Only the server's clock is moved; the request after it lets the game hear from the
        // server again. The offers must then change without gems.
        game.Server.Clock.Advance(4 * 3600);
        game.Ask("player");
        Headless.Until(() => !Offers().Intersect(second).Any());
    }

    /// <summary>
    /// One cleared gate is the marker: it must stay cleared through leaving and returning, and must
    /// stand again in the next maze.
    /// </summary>
    [Fact]
    public void When_the_week_is_over_everybody_goes_home_and_the_next_maze_is_a_new_one()
    {
        Sail();
        var gate = One(static it => it.lock_task_id != 0 && MayClear(it));
        Clear(gate);

        // the door leads home, also when the server says nothing but yes, or that there is no maze, and the chart back to what is left
        foreach (string? answer in (string?[])[null, """{"code":200,"data":{}}""", """{"code":200,"data":{"maze_map_data":""}}"""])
        {
            // Null leaves the request to the server, as the first round does. The handler stays
            // set after the loop, so the last answer also serves any later maze_exit.
            line.Others = action => action == "maze_exit" ? answer : null;
            ((BuildGameObject)One(static it => it.resource_id == Door).mBaseGameObject!).OnClick();
            Answer();
            GameFixture.Arrive(MapIds.Home);
            Sail();
        }
        Assert.Null(Map.GetGameObjectData(gate.id));

        // Sets the clock to one second past the time at which the maze ends.
        game.Server.Clock.Advance(MapChapterDataManager.Instance.GetMapInfo(Hedges)!.Timestamp - game.Server.Clock.Now + 1);
        game.Ask("player");
        // There must be leaves at this point, or finding none later would prove nothing about the
        // exchange.
        Assert.NotEqual(0, Leaves);
        Answer();
        // what nobody takes any more has become gold
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ItemExchangeView) && !GUIManager.IsShow(LayoutType.SwitchSceneView), 60);
        Headless.Tap("btnOK");
        GameFixture.Arrive(MapIds.Home);
        Assert.Equal((0, null), (Leaves, MapChapterDataManager.Instance.GetMapInfo(Hedges)));
        // Both ways in are refused, the second one also two minutes later.
        Assert.False(game.Ask("maze_init"));
        game.Server.Clock.Advance(120);
        Assert.False(game.Ask("enter_map", new() { { "map_id", Hedges } }));

        // whoever stays in the game sees the next one announced, a week before it opens
        game.Server.Clock.Advance(2 * Week);
        game.Ask("player");
        Headless.Until(static () => MapChapterDataManager.Instance.GetMapInfo(Hedges) != null, 100);
        game.Server.Clock.Advance(Week);
        game.Restart();
        game.Login();
        GameFixture.EnterInPeace();
        Assert.False(MapChapterDataManager.Instance.GetMapInfo(Hedges)!.IsEnter);
        Sail();
        // The same id as before, though that gate was gone from the old maze: the new one starts
        // from its full state.
        Assert.Equal(gate.id, One(static it => it.lock_task_id != 0 && MayClear(it)).id);
        Assert.Equal((0, 0), (Leaves, Tasks.GetMazeMissionProgress()));
        Assert.Empty(Headless.Errors);
    }

    /// <summary>Over the chart, as players go.</summary>
    private static void Sail()
    {
        GUIManager.Instance.ShowLayout(LayoutType.ChapterView);
        Headless.Step(40);
        Headless.Tap("btn_activity");
        GameFixture.Arrive(Hedges);
    }

    /// <summary>
    /// Waits for the question to appear, then lets it finish opening before the button is tapped.
    /// </summary>
    private static void Answer()
    {
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(40);
        Headless.Tap("btn_ok");
    }

    /// <summary>
    /// Takes the first match in the order of the dictionary and throws if nothing fits.
    /// </summary>
    private static BaseGameObjectData One(Func<BaseGameObjectData, bool> which) => Map.DictSceneObjData.Values.First(which);

    /// <summary>
    /// Both conditions count: the object must not be locked, and a lock task id of 0 or below
    /// stands for no task in the way.
    /// </summary>
    private static bool MayClear(BaseGameObjectData thing) => !thing.IsLocked() && Map.GetLockTaskId(thing) < 1;

    /// <summary>
    /// The fog goes first, then one request mines with all the power that is still needed, so the
    /// object is gone after a single answer.
    /// </summary>
    private void Clear(BaseGameObjectData thing)
    {
        game.Give(ItemIds.Energy, 100);
        Assert.True(game.Ask("gm", new() { { "gm", $"fog {thing.logic_pos.FogTile.x} {thing.logic_pos.FogTile.y}" } }));
        Assert.True(game.Ask("mine", new() { { "map_id", Hedges }, { "item_id", thing.id }, { "mine_power", thing.LeftCost } }));
    }

    private static void Tap(int offer)
    {
        EventListener.Get(Shelf[offer].btn_exchange).Click();
        Headless.Step(30);
    }

    /// <summary>
    /// A copy of the three ids, so an earlier result can be compared after the offers have changed.
    /// </summary>
    private static int[] Offers() => [.. Enumerable.Range(0, 3).Select(Maze.GetMazeShopItemID)];
}
