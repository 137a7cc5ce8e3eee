/*
 * Follows the orders of a weekly contest through starting, progress, claiming, deleting and
 * running out. Every test calls Begin first, which starts the server anew with its own small
 * tables and moves the clock to a week in which the contest runs. Do sends one action and returns
 * its code, while Contest asks for the standings and replaces the board field, which Get and Look
 * then search. Since the board is only a copy of the last answer, it has to be fetched again after
 * an action or a jump in time.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>The orders of a marathon, from their start to their points.</summary>
public sealed class MarathonTests : ServerTest
{
    /// <summary>
    /// The first number is the contest's id, Week is in seconds, and the rest are ids of rows in
    /// the order table.
    /// </summary>
    private const int Relay = 9, Week = Calendar.Week, Eggs = 1, Flour = 2, Notes = 3, Shells = 4, Cakes = 5;

    /// <summary>
    /// The orders as of the last Contest call, and empty when the reply brought none.
    /// </summary>
    private List<MarathonOrder> board = [];

    [Fact]
    public async Task A_full_order_brings_its_points_once_and_they_open_a_box()
    {
        await Begin();
        // there are no shells, and cakes are for older players. One that fits is left to follow
        Assert.Equal(2, board.Count);
        Assert.All(board, static it => Assert.InRange(it.ConfigId, Eggs, Notes));
        var order = await Get(Eggs);
        await Wren.Collects(TestContent.Egg, 4);        // before it has begun
        // Tuple items are evaluated from left to right, so the first order runs before the other
        // is tried, and only one may run at a time. The board's indexes are 1 and 2, so 3 - Index
        // is the other one.
        Assert.Equal((200, 400), (await Do("start", order.Index), await Do("start", 3 - order.Index)));
        await Wren.Collects(TestContent.Egg, 3);
        await Wren.Gets(TestContent.Egg, 9);               // as bought
        // Neither the 4 eggs from before the start nor the 9 bought ones count, so 3 of 5 are
        // there.
        Assert.Equal((3, 400), ((await Look(order.Index)).Progress, await Do("claim", order.Index)));
        await Wren.Collects(TestContent.Egg, 9);
        // 3 + 9 is cut at the target of 5. A full order can no longer be deleted, only claimed.
        Assert.Equal((5, 400), ((await Look(order.Index)).Progress, await Do("delete", order.Index)));

        Assert.Equal((200, 400), (await Do("claim", order.Index), await Do("claim", order.Index)));
        // One order's 30 points are just what the only target asks for, so the box opens at once.
        // Its content is the 7 gold of reward row 1.
        Assert.Equal((30, true), ((await Contest()).Score, (await Contest()).HasMarathonReward));
        Assert.Equal((MarathonOrders.Offered, 0), ((await Look(order.Index)).Status, (await Look(order.Index)).Progress));
        Assert.NotEqual(Eggs, (await Look(order.Index)).ConfigId);
        int gold = Wren.Record.GoldNum;
        Assert.Equal(200, (await Wren.Post("claim_target_reward_marathon")).Code);
        Assert.Equal(gold + 7, Wren.Record.GoldNum);
    }

    /// <summary>
    /// An order runs for an hour, so each row looks at it after its end. With 5 eggs its points
    /// count, either claimed by hand within the week or credited without a claim afterwards. With 4
    /// they are lost.
    /// </summary>
    [Theory]
    [InlineData(5, 2 * 3600, 30)]       // its time is over: it can still be cashed in
    [InlineData(5, Week, 30)]           // the week, too
    [InlineData(5, 5 * Week, 30)]       // and the player comes back when the next marathon runs
    [InlineData(4, 2 * 3600, 0)]
    [InlineData(4, Week, 0)]
    public async Task What_is_full_in_time_counts_and_nothing_else(int eggs, int later, int points)
    {
        await Begin();
        var order = await Get(Eggs);
        await Do("start", order.Index);
        await Wren.Collects(TestContent.Egg, eggs);
        Server.Clock.Advance(later);
        await Wren.Login("Wren's device");
        // These eggs come too late: if they counted, the rows with 4 would become full.
        await Wren.Collects(TestContent.Egg, 5);
        if (later < Week) Assert.Equal(points > 0 ? 200 : 400, await Do("claim", order.Index));
        var contest = await Contest();
        Assert.Equal((points, points > 0), (contest.Score, contest.HasMarathonReward));
        // A finished contest is shown as ended only to a player who has points in it. Without them
        // the reply is not marked as ended.
        Assert.Equal(later >= Week && points > 0, contest.IsEnd);
    }

    [Theory]
    [InlineData(2 * 3600, false, 0)]        // the client has told it
    [InlineData(2 * 3600, true, 1)]
    [InlineData(Week, true, 1)]             // the marathon is over, too
    [InlineData(Week, false, 1)]            // which takes the board away before anything is told
    public async Task One_letter_tells_of_an_order_whose_end_the_player_did_not_see(int later, bool isAway, int letters)
    {
        await Begin();
        await Do("start", board[0].Index);
        Server.Clock.Advance(later);
        if (isAway) await Wren.Login("Wren's device");
        // Asking for the standings is how the client learns that an order has run out, so no
        // letter is needed if this happens before the next login. The login after it must not add
        // a second letter.
        await Contest();
        await Wren.Login("Wren's device");
        var mails = (await Wren.Post("enter_map", new { map_id = MapIds.Home })).Get<MailList>("mail_list")?.Mails ?? [];
        Assert.Equal(Enumerable.Repeat("late", letters), mails.Select(static it => it.Title));
    }

    [Fact]
    public async Task Where_an_order_was_deleted_another_comes_after_a_while_or_for_gems()
    {
        await Begin();
        var order = await Get(Eggs);
        await Do("start", order.Index);
        Assert.Equal(Server.Clock.Now + 3600, (await Look(order.Index)).EndTime);
        // A running order cannot be sped up, only deleted, and its place cannot be deleted again
        // while it is empty.
        Assert.Equal((400, 200, 400), (await Do("speedup", order.Index), await Do("delete", order.Index), await Do("delete", order.Index)));
        Assert.Equal((MarathonOrders.Deleted, 400), ((await Look(order.Index)).Status, await Do("start", order.Index)));
        await Wren.Gets(ItemIds.Gem, 10);
        int gems = Wren.Record.GemNum;
        Server.Clock.Advance(900);
        // Half of the 1800 seconds have passed, and skipping the other 900 costs 3 gems. The
        // second try is refused because the place is filled again.
        Assert.Equal((200, 400), (await Do("speedup", order.Index), await Do("speedup", order.Index)));
        Assert.Equal((gems - 3, MarathonOrders.Offered), (Wren.Record.GemNum, (await Look(order.Index)).Status));

        await Do("delete", order.Index);
        Server.Clock.Advance(1799);
        Assert.Equal(MarathonOrders.Deleted, (await Look(order.Index)).Status);
        Server.Clock.Advance(1);
        Assert.Equal(MarathonOrders.Offered, (await Look(order.Index)).Status);

        await Do("delete", order.Index);
        // The alternative to gems: status 1 with the id of a watched advert fills the place, and
        // the same request is refused the second time.
        int advert = (await Wren.Post("gm", new { gm = $"advert MrathonOrderBoard {order.Index}" })).Get<GlobalAd>("global_ad")!.Id;
        foreach (int code in (int[])[200, 400]) Assert.Equal(code, (await Wren.Post("speedup_marathon_order", new { index = order.Index, status = 1, ad_id = advert })).Code);
        Assert.Equal(MarathonOrders.Offered, (await Look(order.Index)).Status);
    }

    [Fact]
    public async Task No_order_runs_longer_than_its_contest()
    {
        await Begin();
        int end = (await Contest()).EndTime;
        // Goes to 600 seconds before the end, where an order of 3600 would run 3000 too long, so
        // its end is cut to that of the contest.
        Server.Clock.Advance(end - Server.Clock.Now - 600);
        await Contest();
        await Do("start", board[0].Index);
        Assert.Equal(end, (await Look(board[0].Index)).EndTime);
    }

    /// <summary>The first Monday of the marathon, for a player with a hen, a mill and an order board.</summary>
    private async Task Begin()
    {
        // The tables are replaced while no server runs, so that the one started below reads them.
        await Server.DisposeAsync();
        TestContent.Replace(ContentFolder, "TimedEvent", new TimedEventList { configs = { new() { id = 1, weeks = 1, rank_activity_id = Relay } } });
        TestContent.Replace(ContentFolder, "RankActivity", new RankActivityList
        {
            configs = { new() { id = Relay, type = (int)RankActivityType.Marathon, disable_group = true, target = { new() { target_point = 30, reward = 1 } } } },
        });
        TestContent.Replace(ContentFolder, "OrderReward", new OrderRewardList { configs = { new() { id = 1, item_reward_ids = [ItemIds.Gold], item_reward_nums = [7] } } });
        TestContent.Replace(ContentFolder, "Letter", new LetterList { configs = { new() { id = 1, title = "late", occasion = (int)LetterOccasion.Late, param = 1 } } });
        TestContent.Replace(ContentFolder, "OrderMarathon", new OrderMarathonList
        {
            configs =
            {
                Order(Eggs, OrderMarathonConfig.typeEnum.animal, TestContent.Egg), Order(Flour, OrderMarathonConfig.typeEnum.compose, TestContent.Flour),
                Order(Notes, OrderMarathonConfig.typeEnum.order_board, Orders.Board), Order(Shells, OrderMarathonConfig.typeEnum.mine, 30001), Order(Cakes, OrderMarathonConfig.typeEnum.compose, TestContent.Bread),
            },
        });
        Server = await Start();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await Wren.Post("player");
        await Wren.LiftsFog(3);
        // Index pairs each building with 0, 1 and 2, which puts them in separate rows of column 4.
        // Each is the source of one kind of order, without which that kind would not be offered.
        foreach (var (y, building) in new[] { TestMap.Hen, TestMap.Mill, Orders.Board }.Index()) Assert.Equal(200, (await Wren.Post("gm", new { gm = $"build {building} 4 {y}" })).Code);
        // First goes to the start of the next week, then on by whole weeks, until the standings
        // name a running contest.
        Server.Clock.Advance(Calendar.EndOfWeek(Server.Clock.Now) - Server.Clock.Now);
        while ((await Contest()).RankActivityId == 0) Server.Clock.Advance(Week);
    }

    /// <summary>
    /// last_time is in minutes: 60 gives the 3600 seconds that the tests count with.
    /// </summary>
    private static OrderMarathonConfig Order(int id, OrderMarathonConfig.typeEnum type, int target) =>
        new() { id = id, type = (int)type, target_id = target, tmp_id = target, target_num = 5, points = 30, last_time = 60 };

    /// <summary>Throws orders away until the one is there.</summary>
    private async Task<MarathonOrder> Get(int row)
    {
        // Deletes the order in place 1 and waits the 1800 seconds until another follows. This
        // needs a place 1 that is not full, and it moves the clock, so read times after the call.
        while (!board.Exists(it => it.ConfigId == row))
        {
            await Do("delete", 1);
            Server.Clock.Advance(1800);
            await Contest();
        }
        return board.Find(it => it.ConfigId == row)!;
    }

    /// <summary>
    /// Claiming has a name of its own, while the other actions share one pattern, as in
    /// "start_marathon_order". Status 0 makes a speedup cost gems.
    /// </summary>
    private async Task<int> Do(string what, int index) =>
        (await Wren.Post(what == "claim" ? "claim_marathon_point" : $"{what}_marathon_order", new { index, status = 0 })).Code;

    /// <summary>
    /// Fetches the board first, so the result is current. An index that is not on it gives null
    /// despite the return type.
    /// </summary>
    private async Task<MarathonOrder> Look(int index)
    {
        await Contest();
        return board.Find(it => it.Index == index)!;
    }

    private async Task<RankActivityInfo> Contest()
    {
        var reply = await Wren.Post("rank_info");
        board = reply.Get<MarathonOrderList>("marathon_order_list")?.MarathonOrders ?? [];
        return reply.Get<RankActivityInfo>("rank_activity_info")!;
    }
}
