/*
 * Takes a cooperative through the weekly regatta: members take tasks from a shared board, the
 * points rank their cooperative in a group of fifteen, and prizes follow when the week or the
 * season ends. Each test starts with Prepare, directly or through Begin; it writes the content
 * that the expected numbers come from, restarts the server and moves the clock to a Monday. Board
 * reads the current tasks, and Do takes one and finishes it. The players share one clock, so the
 * order of requests and advances decides what is cooling down, has run out or is over.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>The regatta of cooperatives: its board of tasks, the week's end, the season's end, and its shop.</summary>
public class RegattaTests : CrewTest
{
    /// <summary>
    /// EarlyOars is the id of a cooperative that the players join without founding one.
    /// NotTakingPart is the reply code for a member who has opted out of the regatta.
    /// </summary>
    private const int EarlyOars = 1, NotTakingPart = 7007;

    [Fact]
    public async Task A_task_goes_from_the_board_to_the_points_of_the_cooperative()
    {
        await Prepare();
        await Meet();
        await Ask(Wren, "coop_join", new { coop_id = EarlyOars });
        await Ask(robin, "coop_join", new { coop_id = EarlyOars });
        var board = await Board(Wren);
        Assert.Equal((12, true), (board.Count, board.TrueForAll(it => it.Status == 1 && it.Time == Monday)));

        // who takes one has another put in its place, which has to cool down
        var taken = Tasks(await Ask(Wren, "coop_task_accept", new { id = board[3].Id }));
        // The reply holds two tasks: the accepted one with status 3 and Wren's id, and a new one
        // with status 1 that belongs to nobody. Both have Index 4, so the new one takes the same
        // slot on the board.
        Assert.Equal([(board[3].Id, 3, Wren.UserId, 4), (taken[1].Id, 1, 0, 4)], taken.Select(static it => (it.Id, it.Status, it.UserId, it.Index)));
        // Prepare sets coop_task_cd to 60, which counts minutes, hence 3600 seconds.
        Assert.Equal(Server.Clock.Now + 3600, taken[1].Time);
        // Refused in turn: a task that somebody has, one that is still cooling down, a second one
        // while the first is unfinished, and a claim before the work is done.
        await Ask(robin, "coop_task_accept", new { id = board[3].Id }, 400);
        await Ask(robin, "coop_task_accept", new { id = taken[1].Id }, 400);
        await Ask(Wren, "coop_task_accept", new { id = board[4].Id }, 400);
        await Ask(Wren, "coop_task_claim", new { id = board[3].Id }, 400);

        await Wren.Gets(Wheat, 9);                  // as bought
        // The nine from Gets add nothing to the progress; these three do.
        await Wren.Collects(Wheat, 3);
        Assert.Equal((3, 3), (await Board(Wren)).Find(it => it.Id == board[3].Id) is { } half ? (half.Status, half.Progress) : default);
        // 3 + 9 would be 12, but progress stops at the 5 that the task asks for. Status 5 marks it
        // as done.
        var done = Assert.Single(Tasks(await Ask(Wren, "gm", new { gm = $"collect {Wheat} 9" })));
        Assert.Equal((5, 5), (done.Status, done.Progress));
        var paid = await Ask(Wren, "coop_task_claim", new { id = done.Id });
        // Claiming sets status 8 and brings 100 points for the cooperative and 10 coins for the
        // player, both taken from the OrderCoop row.
        Assert.Equal((8, 100, 10), (Assert.Single(Tasks(paid)).Status, paid.Get<CooperativeScore>("cooperative_score")!.ActivityScore, Wren.InBag(ItemIds.CoopCoin)));
        await Ask(Wren, "coop_task_claim", new { id = done.Id }, 400);
    }

    [Fact]
    public async Task One_sweep_over_many_fields_tells_once_how_far_the_task_is()
    {
        await Prepare();
        await Meet();
        await Ask(Wren, "coop_join", new { coop_id = EarlyOars });
        await Ask(Wren, "coop_task_accept", new { id = (await Board(Wren))[3].Id });
        var fields = new List<int>();
        for (int x = 1; x <= 2; x++)
            fields.Add(Assert.Single((await Ask(Wren, "build", new { map_id = 1, x, y = 0, resource_id = TestMap.Bed })).Get<MapData>("map_change")!.mapItems).ItemId);
        // The item ids are joined into one string, so that both beds are handled by a single
        // request, here and in the harvest.
        await Ask(Wren, "seed", new { item_id = string.Join('|', fields), crop_id = Wheat, map_id = 1 });
        Server.Clock.Advance(120);

        // Assert.Single carries the test: a harvest of two beds has to report the task once with
        // its final progress, not once for each bed.
        var done = Assert.Single(Tasks(await Ask(Wren, "harvest", new { item_id = string.Join('|', fields), map_id = 1 })));
        Assert.Equal((RegattaTasks.Done, 5), (done.Status, done.Progress));
    }

    [Fact]
    public async Task Members_share_a_board_and_nobody_gets_more_of_it_than_they_may()
    {
        await Begin();
        using var robins = await Connect(robin, Server.GamePort);
        // Once this first message is in, robin is connected and cannot miss the refreshes that
        // follow.
        await robins.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
        var board = await Board(Wren);
        var (one, other) = (new { id = board[0].Id }, new { id = board[1].Id });

        // Wren leads the cooperative; an ordinary member may not reserve.
        await Ask(robin, "coop_task_reserve", one, 400);
        await Ask(Wren, "coop_task_reserve", other);
        // This refresh belongs to the reservation of the second task. It has to be read first, or
        // the next Receive would get it in place of the one that is checked.
        await robins.Receive<CooperativeActivityTaskList>(SOCKET_REQUEST_ID.COOP_TASK_REFRESH);
        await Ask(Wren, "coop_task_reserve", one);
        // A new reservation releases the one before it. Robin is told of two tasks, and on the
        // board the second is open again while the first is reserved.
        Assert.Equal((one.id, 2, Wren.UserId), (await robins.Receive<CooperativeActivityTaskList>(SOCKET_REQUEST_ID.COOP_TASK_REFRESH)).CooperativeActivityTasks is [var told, _] ? (told.Id, told.Status, told.UserId) : default);
        Assert.Equal((RegattaTasks.Open, RegattaTasks.Reserved), (await Board(Wren)) is [var first, var second, ..] ? (second.Status, first.Status) : default);
        foreach (string action in (string[])["accept", "cancel_reserve", "delete", "give_up", "claim", "speed"]) await Ask(robin, $"coop_task_{action}", one, 400);
        // coop_task_reserve_time is 60 minutes, so the reservation has lapsed and robin may accept
        // the task. Wren cannot reserve again yet, because coop_task_reserve_cd is 120 minutes.
        Server.Clock.Advance(3600);
        await Ask(Wren, "coop_task_reserve", one, 400);
        await Ask(robin, "coop_task_accept", one);

        // one that nobody wants makes room for another, which gems bring sooner
        await Ask(robin, "coop_task_delete", other, 400);
        // The reply lists the deleted task first and its replacement second. The replacement has
        // to cool down, and in that time it cannot be deleted.
        var next = new { id = Tasks(await Ask(Wren, "coop_task_delete", other))[1].Id };
        await Ask(Wren, "coop_task_delete", next, 400);
        Server.Clock.Advance(1799);
        await Wren.Gets(ItemIds.Gem, 1);
        int gems = Wren.Record.GemNum;
        await Ask(Wren, "coop_task_speed", next);
        // 1801 of 3600 seconds are left. At 10 gems for the whole hour (coop_task_speed_gem) that
        // is just over 5, rounded up to 6.
        Assert.Equal(gems - 6, Wren.Record.GemNum);
        await Ask(Wren, "coop_task_speed", next, 400);

        // what runs out of time or is given up was one of those that the player may have
        Server.Clock.Advance(1801);
        // 1799 + 1801 = 3600 seconds have passed since robin accepted the task. That is its
        // last_time of 60 minutes, so it has run out and can no longer be claimed.
        await robin.Gets(Wheat, 9);
        await Ask(robin, "coop_task_claim", one, 400);
        // With the one that ran out, these two use up the three tasks that level 1 allows a member
        // (task_num_max), so the next accept is refused.
        for (int i = 2; i < 4; i++)
        {
            await Ask(robin, "coop_task_accept", new { id = board[i].Id });
            if (i == 2) await Ask(robin, "coop_task_buy", code: 400);
            await Ask(robin, "coop_task_give_up", new { id = board[i].Id });
        }
        await Ask(robin, "coop_task_accept", next, 400);
        // 60 gems are enough for two extra tasks at 30, so the second coop_task_buy below is not
        // refused for lack of gems.
        await robin.Gets(ItemIds.Gem, 60);
        await Ask(robin, "coop_task_buy");
        await Ask(robin, "coop_task_accept", next);
        await Ask(robin, "coop_task_buy", code: 400);
        // Status 3 is the bought task, still under way, 4 the one that ran out, and 7 the two
        // given up. Sorting makes the check independent of the order in the list.
        Assert.Equal([3, 4, 7, 7], (await Ask(robin, "coop_task_list")).Get<CooperativeActivityTaskRecordList>("cooperative_activity_task_record_list")!.CooperativeActivityTaskRecords.Select(static it => it.Status).Order());
        var theirs = (await Ask(Wren, "coop_task_record_coop")).Get<CooperativeActivityTaskStatisticsList>("cooperative_activity_task_statistics_list")!.CooperativeActivityTaskStatistics.Find(it => it.UserId == robin.UserId)!;
        Assert.Equal((4, 2, true, 0), (theirs.AcceptNum, theirs.GiveUpNum, theirs.BuyTask, theirs.Score));

        await Ask(Wren, "change_join_tag", new { v = 0 });
        await Ask(Wren, "coop_task_accept", new { id = board[5].Id }, NotTakingPart);
        // Whatever left the board has been replaced, so there are still twelve tasks that are open
        // or reserved.
        Assert.Equal(12, (await Board(Wren)).Count(static it => it.Status is 1 or 2));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]     // weeks later
    public async Task Whoever_has_done_something_is_paid_once_and_where_they_did_it(int weeksLater)
    {
        int crew = await Begin();
        // Six tasks at 100 points, three for each member, which is the most at level 1. Wren's
        // last one stays unclaimed and still has to count when the week ends, which makes 600.
        for (int i = 0; i < 3; i++)
        {
            await Do(robin);
            // the last one is done, and nobody says so
            await Do(Wren, isClaimed: i < 2);
        }
        var late = new TestPlayer(Server.ActionUrl);
        await late.Login("Somebody else's device");
        Server.Clock.Advance(RegattaWeek.Lasts - 3600);
        Assert.Null((await Ask(Wren, "coop_rank_group")).Get<CooperativeRankGroupReward>("cooperative_rank_group_reward"));
        // One joins and one leaves within the last hour. The newcomer has done nothing and is owed
        // nothing, while robin keeps the claim to a prize for the work done here.
        await Ask(late, "coop_join", new { coop_id = crew });
        await Ask(robin, "coop_exit", new { exit_user_id = robin.UserId });
        Server.Clock.Advance(3600 + weeksLater * Calendar.Week);

        // third of fifteen: they rise
        var end = await Ask(Wren, "coop_rank_group");
        var group = end.Get<CooperativeRankGroupInfo>("cooperative_rank_group_info")!.CooperativeRankGroups;
        Assert.Equal((15, 2, 600), (group.Count, group.FindIndex(it => it.CooperativeId == crew), group[2].ActivityScore));
        var prize = end.Get<CooperativeRankGroupReward>("cooperative_rank_group_reward")!;
        Assert.Equal([(Bread, 1), (ItemIds.CoopCoin, 10)], prize.CoopRankGroupRewards.Select(static it => (it.ItemId, it.ItemNum)));
        // The 10 coins in the prize are those of Wren's unclaimed task; with 20 from the two
        // claimed ones that makes 30. The points reach three chest targets, but level 1 opens two
        // (reward_num_max). They add a Bread and a Flour to the Bread for the place.
        Assert.Equal((2, 1, 2, 1, 30), (prize.CooperativeRankGroupRewardChests.Count, prize.OldLevel, Wren.InBag(Bread), Wren.InBag(Flour), Wren.InBag(ItemIds.CoopCoin)));
        var logs = end.Get<CooperativeRankGroupScoreLogs>("cooperative_rank_group_score_logs")!.cooperative_rank_group_score_log;
        // The log has five steps for each of the fifteen cooperatives. Chunk(15) takes one step at
        // a time and writes its ranking as a string, so the number of distinct strings tells how
        // often the order differed during the week.
        Assert.All(logs.GroupBy(static it => it.CooperativeId), static it => Assert.Equal(5, it.Count()));
        var places = logs.Chunk(15).Select(static step => string.Join(' ', step.OrderByDescending(static it => it.ActivityScore).Select(static it => it.CooperativeId)));
        Assert.InRange(places.Distinct().Count(), 3, 5);

        // Wren's prize was handed over by the request above, and the newcomer has none to come.
        foreach (var who in (TestPlayer[])[Wren, late]) Assert.Null((await Ask(who, "coop_rank_group")).Get<CooperativeRankGroupReward>("cooperative_rank_group_reward"));
        // The third place has raised the cooperative from level 1 to level 2, and no prize is
        // marked as waiting any more.
        Assert.Equal((2, false), (await Ask(Wren, "coop_all_info")).Get<CooperativeActivity>("cooperative_activity") is { } now ? (now.CurrentLevel, now.RankGroupReward) : default);
        Assert.Equal((1, 3, 1), Assert.Single((await Ask(late, "coop_match_info", new { coop_id = crew })).Get<CooperativeActivityReviews>("cooperative_activity_reviews")!.cooperative_activity_review) is var best
            ? (best.Level, best.Rank, best.Count) : default);

        // who is in no cooperative finds theirs among their prizes
        var back = (await robin.Login("Robin's device")).Get<PrizeList>("prize_list")!.Prizes;
        // Robin's three tasks were claimed in time, so no coins are due: one Bread is for the
        // place, the rest is from the two chests.
        Assert.Equal([(Bread, 1), (Bread, 1), (Flour, 1)], back.Select(static it => (it.ResourceId, it.Count)));
        // A second login must not add the prizes again.
        Assert.Equal(3, (await robin.Login("Robin's device")).Get<PrizeList>("prize_list")!.Prizes.Count);
    }

    [Fact]
    public async Task A_season_ends_with_the_ranking_of_the_world_and_its_shop_sells_other_things()
    {
        int crew = await Begin(points: 100_000);
        await Do(Wren);
        await Wren.Gets(ItemIds.CoopCoin, 25);
        // The task gave 10 coins, so Wren has 35. Two purchases at 10 leave 15. The refusals are,
        // in turn, for the limit of two (buy_count), for a price of 40, for needing level 2 and
        // for belonging to season 5.
        foreach (var (id, code) in ((int, int)[])[(1, 200), (1, 200), (1, 400), (2, 400), (3, 400), (4, 400)]) await Ask(Wren, "coop_shop_exchange", new { id }, code);
        Assert.Equal((2, 15), (Wren.InBag(Bread), Wren.InBag(ItemIds.CoopCoin)));
        // From the first week of the season this leads to its fourth and last.
        Server.Clock.Advance(3 * Calendar.Week);
        await Do(Wren);
        var season = (await Ask(Wren, "coop_all_info")).Get<CooperativeSeasonInfo>("cooperative_season_info")!.CooperativeActivities;
        // Id 13 is the row with i = 12 in Prepare: season 12 / 4 + 1 = 4, week 12 % 4 + 1 = 1. The
        // two idle weeks and the one still running are not in the list.
        Assert.Equal((13, 1, 100_000, 2), Assert.Single(season) is var week ? (week.ActivityId, week.CurrentLevel, week.ActivityScore, week.ChestClaimedNum) : default);

        // the prize of the first week, then that of the last with the one for the best of the world
        Server.Clock.Advance(RegattaWeek.Lasts);
        // Each request hands over the prize of one week, the oldest first. The first has no gems
        // in it, and the second contains the 100 for the first place in the world.
        foreach (int gems in (int[])[0, 100])
            Assert.Equal(gems, (await Ask(Wren, "coop_rank_group")).Get<CooperativeRankGroupReward>("cooperative_rank_group_reward")!.CoopRankGroupRewards.Find(static it => it.ItemId == ItemIds.Gem)?.ItemNum ?? 0);
        using var socket = await Connect(Wren, Server.GamePort);
        Server.Clock.Advance(Calendar.Day);
        // The clock was moved without any request, so a tick is sent before waiting for the news
        // that the next regatta has begun.
        await socket.Send(SOCKET_REQUEST_ID.TICK, new Tick());
        Assert.True((await socket.Receive<CooperativeActivityStart>(SOCKET_REQUEST_ID.COOP_ACTIVITY_REFRESH)).IsStart);
        var world = await Ask(Wren, "coop_rank_global");
        Assert.Empty(world.Get<CooperativeSeasonInfo>("cooperative_season_info")!.CooperativeActivities);
        // The finished season's ranking of the world is kept under its own name with the crew at
        // its head, while the new ranking already lists the crew as well.
        Assert.Equal(crew, world.Get<CooperativeRankGlobalInfo>("cooperative_rank_global_info_old")!.CooperativeRankGlobals[0].CooperativeId);
        Assert.Contains(world.Get<CooperativeRankGlobalInfo>("cooperative_rank_global_info")!.CooperativeRankGlobals, it => it.CooperativeId == crew);

        // The shop has gone from season 4 to season 5, so item 1 is refused now and item 4,
        // refused before, can be had.
        foreach (var (id, code) in ((int, int)[])[(1, 400), (4, 200)]) await Ask(Wren, "coop_shop_exchange", new { id }, code);
        // also for who is in no cooperative any more
        await Ask(Wren, "coop_exit", new { exit_user_id = Wren.UserId });
        // ItemId is the id of the shop row here, not that of Bread. The two purchases made in
        // season 4 are no longer listed.
        Assert.Equal([(4, 1)], (await Ask(Wren, "coop_activity_date")).Get<CooperativeShopExchangeInfo>("cooperative_shop_exchange_info")!.ExchangeItems.Select(static it => (it.ItemId, it.ItemNum)));
    }

    [Fact]
    public async Task Rivals_can_be_looked_at_and_visited_but_not_joined()
    {
        int crew = await Begin();
        var rivals = (await Ask(Wren, "coop_rank_group")).Get<CooperativeRankGroupInfo>("cooperative_rank_group_info")!.CooperativeRankGroups.FindAll(it => it.CooperativeId != crew);
        // Fourteen rivals and the crew make up the group of fifteen, and no two rivals may have
        // the same name.
        Assert.Equal((14, 14), (rivals.Count, rivals.DistinctBy(static it => it.Name).Count()));
        var one = (await Ask(Wren, "coop_coop_info", new { coop_id = rivals[0].CooperativeId })).Get<Cooperative>("cooperative")!;
        // The member count has to match the number of different names, so a name that occurs twice
        // within a cooperative fails the test as well.
        Assert.Equal((rivals[0].Name, rivals[0].CoopLevel, one.MemberCount), (one.Name, one.CurrentLevel, one.CooperativeMembers.DistinctBy(static it => it.UserName).Count()));
        Assert.NotNull((await Ask(Wren, "visit_map", new { visit_user_id = one.CooperativeMembers[^1].UserId })).Get<MapData>("map_data"));
        Assert.NotEmpty((await Ask(Wren, "coop_match_info", new { coop_id = one.Id })).Get<CooperativeActivityReviews>("cooperative_activity_reviews")!.cooperative_activity_review);
        await Ask(robin, "coop_exit", new { exit_user_id = robin.UserId });
        Server.Clock.Advance(Calendar.Day);
        await Ask(robin, "coop_join", new { coop_id = one.Id }, 7002);
    }

    /// <summary>
    /// A reply without a task list gives an empty list, so callers can count without checking for
    /// null.
    /// </summary>
    private static List<CooperativeActivityTask> Tasks(Reply reply) => reply.Get<CooperativeActivityTaskList>("cooperative_activity_task_list")?.CooperativeActivityTasks ?? [];

    /// <summary>Takes the first task that is ready, and does it.</summary>
    private async Task Do(TestPlayer who, bool isClaimed = true)
    {
        // Looking for status 1 is not enough: a replacement has that status while it cools down,
        // and accepting it then is refused. Collecting 5 wheat below meets the target_num that the
        // tasks have in common.
        var task = new { id = (await Board(who)).First(it => it.Status == 1 && it.Time <= Server.Clock.Now).Id };
        await Ask(who, "coop_task_accept", task);
        await who.Collects(Wheat, 5);
        if (isClaimed) await Ask(who, "coop_task_claim", task);
    }

    /// <returns>The cooperative of two that Wren leads.</returns>
    private async Task<int> Begin(int points = 100)
    {
        await Prepare(points);
        int crew = await Found(openType: Cooperatives.Open);
        await Ask(robin, "coop_join", new { coop_id = crew });
        return crew;
    }

    private static async Task<List<CooperativeActivityTask>> Board(TestPlayer who) => Tasks(await Ask(who, "coop_task_list"));

    /// <summary>When the week's regatta began.</summary>
    private int Monday => Calendar.EndOfWeek(Server.Clock.Now) - Calendar.Week;

    /// <summary>It is the first Monday of a season.</summary>
    private async Task Prepare(int points = 100)
    {
        // For each level: how many tasks a member may take in a week, and how many chests are
        // opened at its end.
        Replace(ContentFolder, "CoopRankDistribution", new CoopRankDistributionList
        {
            configs = { new() { id = 1, task_num_max = 3, reward_num_max = 2 }, new() { id = 2, task_num_max = 4, reward_num_max = 3 }, new() { id = 3, task_num_max = 5, reward_num_max = 4 } },
        });
        Replace(ContentFolder, "OrderCoop", new OrderCoopList
        {
            configs =
            [
                // they are all the same for players, and differ for the board
                .. Enumerable.Range(1, 16).Select(id => new OrderCoopConfig { id = id, type = 2, target_id = Wheat, target_num = 5, points = points, coin = 10, last_time = 60 }),
            ],
        });
        // Four rows make a season: i = 0 to 3 are the weeks 1 to 4 of season 1, and i = 4 begins
        // season 2.
        Replace(ContentFolder, "CooperativeActivity", new CooperativeActivityList
        {
            configs =
            [
                .. Enumerable.Range(0, 52).Select(static i => new CooperativeActivityConfig
                {
                    id = i + 1, season_id = i / 4 + 1, week_index = i % 4 + 1, target = { new() { target_point = 100, reward = 901 }, new() { target_point = 200, reward = 902 }, new() { target_point = 300, reward = 902 } },
                    rank_group = { new() { index = 3, reward = 1510, rank_score = 10 } },
                    rank_global = { new() { index = 1, reward = 100 }, new() { index = 4, reward = 50 } },
                }),
            ],
        });
        // In season 4 the rows after the first are each refused for one reason: the price of 40,
        // the level or the season.
        Replace(ContentFolder, "CoopShopItem", new CoopShopItemList
        {
            configs =
            {
                new() { id = 1, season_id = 4, item_id = Bread, item_num = 1, coop_level = 1, cost_id = ItemIds.CoopCoin, cost_num = 10, buy_count = 2 },
                new() { id = 2, season_id = 4, item_id = Bread, item_num = 1, coop_level = 1, cost_id = ItemIds.CoopCoin, cost_num = 40 },
                new() { id = 3, season_id = 4, item_id = Bread, item_num = 1, coop_level = 2, cost_id = ItemIds.CoopCoin, cost_num = 1 },
                new() { id = 4, season_id = 5, item_id = Bread, item_num = 1, coop_level = 1, cost_id = ItemIds.CoopCoin, cost_num = 1 },
            },
        });
        // The times are in minutes, and the prices for speeding up and for buying a task are in
        // gems.
        Replace(ContentFolder, "Global", new GlobalList
        {
            configs =
            {
                new() { id = "coop_task_cd", value = "60" }, new() { id = "coop_task_speed_gem", value = "10" }, new() { id = "coop_task_buy_gem", value = "30" },
                new() { id = "coop_task_reserve_time", value = "60" }, new() { id = "coop_task_reserve_cd", value = "120" }, new() { id = "coop_activity_rank_global_reward", value = "1" },
            },
        });
        // The restart comes after the last Replace, so that the server runs with this content. The
        // clock then goes forward to the coming Monday, as the one in Monday is already past.
        await Restart();
        Server.Clock.Advance(Monday + Calendar.Week - Server.Clock.Now);
    }
}
