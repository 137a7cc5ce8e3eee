/*
 * Plays whole islands against the server, to show that no chain of tasks gets stuck. On the
 * smaller islands Finish clears whatever is in reach and claims tasks until the last one is done.
 * The home island also asks for buildings, orders and voyages, which Reach performs goal by goal.
 * InReach and Clear are the common ground of both: one picks the next thing, the other removes it
 * and waits until the map agrees. A round without a finished task fails the test and names the
 * tasks that are open.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Islands played to the end as they are, against the real server.</summary>
public sealed class IslandTaleTests : IDisposable
{
    private const int FirstOfLevels = 40020, LastOfLevels = 40048;

    private readonly GameFixture game = new GameFixture().Login();

    public void Dispose() => game.Dispose();

    /// <summary>Each task unlocks the way to what the next one asks for, and the last one leaves nothing behind.</summary>
    /// <param name="in_haste">each reward is taken at once, and the gates are cleared last; else each task waits until all else is cleared</param>
    [Theory]
    [InlineData(2, false)]
    [InlineData(3, false)]
    [InlineData(4, false)]
    [InlineData(5, false)]
    [InlineData(2, true)]
    [InlineData(3, true)]
    [InlineData(4, true)]
    [InlineData(5, true)]
    public void Its_tasks_lead_over_the_whole_island(int mapId, bool in_haste)
    {
        var map = Arrive(mapId);
        Finish(map, in_haste);
        // The first item of the final task's first reward stands for the end of the island.
        int prize = TaskMainConfig.GetRow(MapConfig.GetRow(mapId)!.final_task)!.reward_ids[0].Items[0];
        // The prize may lie in the bag or still wait among the prizes, so both are added up; a sum
        // of 2 would mean that it was paid twice.
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(prize) + BagDataManager.Instance.GetPrizeCountByItemId(prize));
        Assert.DoesNotContain(map.DictSceneObjData.Values, it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine());
    }

    /// <summary>Her tracks, her net and her buoy are all over the cove.</summary>
    [Fact]
    public void The_goat_is_met_at_the_end_of_her_tale()
    {
        const int Cove = 2, Wren = 101, Ottoline = 301, Goat = 305, Signed = 70221;
        var (map, story) = (Arrive(Cove), StoryDataManager.Instance);
        Finish(map, in_haste: true);
        story.TriggerStoryByID(Signed, one_time_only: false, 0);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.LevelUpView));
        // The level-up window comes up on the way and is closed before the talk is waited for.
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        Headless.Until(() => story.GetCurrentStory()?.GetCurrentTrigger() is NPCTalkTrigger, 20);
        var goat = map.GetActorObjectData(Goat)!;
        Assert.False(goat.IsInFog());
        // At least one tile apart, so nobody stands on the goat, and at most eight, so they meet.
        Assert.All((int[])[Wren, Ottoline], it => Assert.InRange(map.GetActorObjectData(it)!.logic_pos.DistanceTo(goat.logic_pos), 1, 8));
    }

    /// <summary>Players have come to this where a task could be done without its gate.</summary>
    [Fact]
    public void A_gate_that_outlived_its_task_keeps_nobody_from_the_rest_of_the_island()
    {
        var map = Arrive(4);
        // Marks the six tasks as done on the server without touching the map, so their gates are
        // still standing.
        foreach (int done in (int[])[40401, 40402, 40403, 40404, 40405, 40406]) Assert.True(game.Ask("gm", new() { { "gm", $"done {done}" } }));
        game.Restart();
        game.Login();
        // After the restart the map is a new object, and the one from before must not be used any
        // more.
        map = GameFixture.Enter(4);
        Headless.Until(() => TaskDataManager.Instance.GetMainTaskList(isSpecial: false).Exists(static it => it.ConfigId == 40407));
        Finish(map, in_haste: true);
    }

    /// <summary>
    /// The level comes first, since the island opens only from there on. The energy is plenty, so
    /// that clearing never has to wait for it.
    /// </summary>
    private MapManager Arrive(int mapId)
    {
        game.RiseTo(MapConfig.GetRow(mapId)!.unlock);
        game.Give(ItemIds.Energy, 9999);
        return GameFixture.Enter(mapId);
    }

    private void Finish(MapManager map, bool in_haste)
    {
        var tasks = TaskDataManager.Instance;
        // The tasks of the island may arrive after the map does.
        Headless.Until(() => tasks.GetMainTaskList(isSpecial: false).Exists(it => it.MapId == map.CurMapId));
        for (int last = MapConfig.GetRow(map.CurMapId)!.final_task; !tasks.IsFinished(last);)
        {
            int done = Done();
            // In haste the clearing stops as soon as a task is done, and otherwise only when
            // nothing is in reach. Each thing can finish a task or open the way to more, so both
            // are asked again after it.
            while ((done == 0 || !in_haste) && InReach(map) is { } thing)
            {
                Clear(map, thing);
                done = Done();
            }
            // Nothing is left to clear and no task is done, so another round would change nothing.
            Assert.True(done != 0, $"there is no way on to {last}: {string.Join(' ', tasks.GetMainTaskList(isSpecial: false).Select(static it => it.ConfigId))}");
            // Claiming the reward is what moves the tale on: it can bring the next task and open a
            // gate.
            Assert.True(game.Ask("task_get", new() { { "task_id", done } }));
        }
        // Whatever the tasks did not need, such as gates that were passed over, goes now.
        ClearAll(map);

        // Gives 0 when no finished task belongs to this island, because Find falls back to the
        // default of int.
        int Done() => tasks.GetFinishedTaskConfigIDs().Find(id => TaskMainConfig.GetRow(id)!.map_id == map.CurMapId);
    }

    /// <summary>
    /// From the first wheat to the ferry. What workshops and animals make is given; all that is found has to be found there. The tasks of
    /// each later level, to the homecoming, ask for a day's work: the model player does that.
    /// </summary>
    [Fact]
    public void The_home_island_leads_from_the_first_task_to_the_last()
    {
        game.RiseTo(30);
        // Gold and energy are given once and have to last for the whole walk.
        game.Give(ItemIds.Gold, 9_999_999);
        game.Give(ItemIds.Energy, 99_999);
        var (map, tasks) = (GameFixture.EnterInPeace(), TaskDataManager.Instance);
        Headless.Until(() => tasks.GetMainTaskList(isSpecial: false).Count > 0);
        // Takes the ordinary home tasks above 40048 and leaves out those that have a task of the
        // levels among their conditions, since these would never come up here.
        HashSet<int> left = [.. TaskMainConfig.config.Values.Where(static it => it.map_id == MapIds.Home && it.Kind == TaskKind.Ordinary && it.id > LastOfLevels && !it.condition.Any(IsOfLevels)).Select(static it => it.id)];

        while (left.Count > 0)
        {
            // The open parts of the tasks on offer, collected before anything is cleared. A part
            // that cannot be reached yet turns up again in the next round.
            var goals = tasks.GetMainTaskList(isSpecial: false).Where(it => left.Contains(it.ConfigId)).SelectMany(tasks.GetSubTaskByMainTaskID).Where(static it => !it.IsFinish).Select(static it => TaskSubConfig.GetRow(it.ConfigId)!).ToList();
            // a bomb needs something to hit, a building needs room
            foreach (var goal in goals.FindAll(static it => it.Kind == GoalKind.Blast)) Reach(map, goal);
            ClearAll(map);
            foreach (var goal in goals.FindAll(static it => it.Kind != GoalKind.Blast)) Reach(map, goal);
            // a bridge leads on
            ClearAll(map);
            // One task is claimed in each round, and the goals are then collected anew.
            int done = tasks.GetFinishedTaskConfigIDs().Find(left.Contains);
            Assert.True(done != 0, $"there is no way on to {string.Join(' ', left)}: {string.Join(' ', tasks.all_task_list!.SubTasks.Where(static it => !it.IsFinish).Select(static it => it.ConfigId))}");
            Assert.True(game.Ask("task_get", new() { { "task_id", done } }));
            // The set shrinks by one each round, which is what ends the loop.
            left.Remove(done);
        }
        Assert.DoesNotContain(map.DictSceneObjData.Values, static it => it.type == OBJECT_TYPE.RESOURCE && it.IsInFog());
    }

    /// <summary>
    /// Does what a single goal asks for, as far as the island allows it. When no case applies, it
    /// does nothing and leaves the goal to a later round, after more has been cleared; the caller
    /// notices if that never helps.
    /// </summary>
    private void Reach(MapManager map, TaskSubConfig goal)
    {
        switch (goal.Kind)
        {
            case GoalKind.Repair:
                Repair(map.GetGameObjectByResoureId(goal.Target)[0]);
                break;
            // the largest wait until more of the island is clear
            case GoalKind.Build or GoalKind.Place when GameFixture.PlacesFor(goal.Target).Any():
                game.Build(goal.Target);
                break;
            // one that makes it, or that the goal leads to
            case GoalKind.Gain when (TaskDataManager.Instance.GetOutputBuilding(goal.Target)?[0] ?? MapBuildingConfig.GetRow(goal.goto_param)) is { } maker
                && (map.IsExistGameObjectByResourceID(maker.id) || GameFixture.PlacesFor(maker.id).Any()):
                game.Build(maker.id);
                // This comes only once the maker stands. It is taken from what is known to produce
                // the item, or else from goto_param.
                game.Give(goal.Target, goal.demand);
                break;
            case GoalKind.Join:
                Assert.True(game.Ask("coop_join", new() { { "coop_id", 1 } }));
                break;
            case GoalKind.Harvest:
                var field = map.GetGameObjectByResoureId(goal.goto_param)[0];
                Assert.True(game.Ask("seed", new() { { "map_id", map.CurMapId }, { "item_id", field.id }, { "crop_id", goal.Target } }));
                // Lets the whole growing time pass between seeding and harvest.
                game.Advance(ItemComposeConfig.GetRow(goal.Target)!.cost_time);
                Assert.True(game.Ask("harvest", new() { { "map_id", map.CurMapId }, { "item_id", field.id } }));
                break;
            case GoalKind.Blast when InReach(map) is { type: OBJECT_TYPE.RESOURCE } target:
                game.Give(BagDataManager.BombItem, 1);
                // Null means that no answer has come yet, so the wait ends with either result.
                bool? done = null;
                map.RequestBomb(1, target.logic_pos, null, it => done = it);
                Headless.Until(() => done != null);
                break;
            case GoalKind.FillOrder when goal.Target == MerchantShips.Harbour:
                int places = OrderMerchantShipDataManager.Instance.CurInfo!.OrderHelps.Count;
                // One voucher for each place, so that no real goods are needed.
                game.Give(BagDataManager.VOUCHER_ID, places);
                for (int i = 0; i < places; i++) Assert.True(game.Ask("deliver_item_ship", new() { { "index", i }, { "use_voucher", 1 } }));
                break;
            // the station may still lack room
            case GoalKind.FillOrder when goal.Target == Trains.Station && map.IsExistGameObjectByResourceID(Trains.Station):
                // The train has to be unlocked before its cars are read.
                Assert.True(game.Ask("train_unlock"));
                var cars = RailwayDataManager.Instance.GetTrainInfoByIndex(0)!.OrderHelps;
                game.Give(BagDataManager.VOUCHER_ID, cars.Count);
                for (int i = 0; i < cars.Count; i++) Assert.True(game.Ask("train_loading", new() { { "id", 1 }, { "index", i }, { "use_voucher", 1 } }));
                break;
            case GoalKind.Buy when BusinessmanMarketDataManager.Instance.GetMarketBlocksInfo() is { } blocks:
                // Picks a block that costs gold, which was given at the start.
                Assert.True(game.Ask("businessman_market_buyBlock", new() { { "id", 1 }, { "block_index", blocks.Find(static it => BusinessmanMarketDataManager.PaidWith(it) == ItemIds.Gold)!.Id }, { "type", "market" } }));
                break;
            case GoalKind.Sail when IslandDataManager.Instance.GetMainID() != 0:
                // A goal that names the pier rather than an island is content with any voyage, so
                // the trip goes to island 1.
                Sail(goal.Target == Trips.Pier ? 1 : goal.Target);
                break;
            case GoalKind.EnterMap when map.GetGameObjectByResoureId(Rifts.Gate).Count > 0:
                game.Give(RiftKeyConfig.config.Keys.First(), 1);
                Assert.True(game.Ask("rift_open", new() { { "item_id", RiftKeyConfig.config.Keys.First() } }));
                GameFixture.Enter(goal.Target);
                // Comes back at once, because the goals that follow are about the home island.
                GameFixture.Enter();
                break;
            case GoalKind.FillOrder:
                var order = OrderBoardDataManager.Instance.GetOrderItemData()[0];
                // Whatever the first order on the board asks for is given just before it is
                // delivered.
                foreach (var good in order.GetCostItemIdsNums()) game.Give(good.ItemId, good.ItemNum);
                Assert.True(game.Ask("deliver_order_board", new() { { "map_id", map.CurMapId }, { "index", order.OrderId } }));
                break;
        }
    }

    /// <summary>With a new boat.</summary>
    private void Sail(int island)
    {
        int pier = IslandDataManager.Instance.GetMainID();
        // The island has its price, which is paid before it is unlocked; only then can a boat go
        // there.
        foreach (var cost in IslandConfig.GetRow(island)!.unlock_cost) game.Give(cost.id, cost.num);
        Assert.True(game.Ask("pier_unlock_island", new() { { "pier_id", pier }, { "island_config_id", island } }));
        Assert.True(game.Ask("pier_unlock_ship", new() { { "pier_id", pier } }));
        // The count is read after the new boat has been added, so it is the id of that boat.
        Assert.True(game.Ask("pier_transport", new() { { "pier_id", pier }, { "ship_id", IslandDataManager.Instance.GetShipsInfo()!.Count }, { "island_config_id", island } }));
    }

    /// <summary>In its window, step by step. It may lift the fog behind it.</summary>
    private void Repair(BaseGameObjectData building)
    {
        // The status is the step that comes next, and 0 means that the building is finished. A
        // building that is still in fog is left as it is.
        for (int step = building.status; !building.IsInFog() && step != 0; step = building.status)
        {
            // Items and amounts are two lists that belong together by position.
            var cost = MapBuildingCostConfig.GetRow(MapBuildingManager.Instance.StepsOf(MapBuildingConfig.GetRow(building.resource_id)!).CostOf(step))!;
            foreach (var (item, count) in cost.cost_ids.Zip(cost.cost_nums)) game.Give(item, count);
            BuildBuildingsView.Show(building);
            GameFixture.WaitUntilOpen(LayoutType.BuildBuildingsView);
            Headless.Tap("btnBuild");
            // Waits for the new status and for the window to close, so that the next step does not
            // find the old window still open.
            Headless.Until(() => building.status != step && !GUIManager.IsShow(LayoutType.BuildBuildingsView));
        }
    }

    private void ClearAll(MapManager map)
    {
        while (InReach(map) is { } thing) Clear(map, thing);
    }

    private void Clear(MapManager map, BaseGameObjectData thing)
    {
        if (thing.type == OBJECT_TYPE.CHEST) Assert.True(game.Ask("receive_chest", new() { { "map_id", map.CurMapId }, { "item_id", thing.id } }));
        else map.RequestMine(map.CurMapId, thing.id);
        // A thing is done when its id leads to nothing or to something else, or when a resource
        // stays but can no longer be mined.
        Headless.Until(() => map.GetGameObjectData(thing.id) != thing || thing.type == OBJECT_TYPE.RESOURCE && !thing.IsCanMine());
    }

    /// <summary>Rather than a gate anything else.</summary>
    private static BaseGameObjectData? InReach(MapManager map) => map.DictSceneObjData.Values.Where(static it =>
        (it.type == OBJECT_TYPE.CHEST || it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine()) && !it.IsInFog() && !it.IsLocked() && it.LockingTask() == 0).MinBy(static it => it.lock_task_id);

    /// <summary>
    /// Both ends belong to the range, so 40020 and 40048 count as tasks of the levels.
    /// </summary>
    private static bool IsOfLevels(int task) => task is >= FirstOfLevels and <= LastOfLevels;
}
