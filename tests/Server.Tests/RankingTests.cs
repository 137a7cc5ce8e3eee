/*
 * Plays weekly contests on a server whose content is written here, and checks scores, targets,
 * places, rewards and the computed scores of the rivals. Tests that talk to the server call Begin
 * first: it replaces the content, starts a new server and player, and moves the clock to the turn
 * of a week, so that later steps of a Week land on the change of contests. Eggs or milk given to
 * Wren are the points. Expected amounts, such as 7 gold for a target or 5 gems for the first
 * place, come from the tables in Begin and Row.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>Contests from the first point to the last reward. Those of these tests count eggs, or milk: one in the first week, one in the second.</summary>
public sealed class RankingTests : ServerTest
{
    /// <summary>
    /// Eggs and Milk are contest ids. Target, World and Group are ids of rewards, and Group is the
    /// first of twenty in a row: 100 for the first place up to 119 for the last.
    /// </summary>
    private const int Eggs = 8, Milk = 9, Week = Calendar.Week, Target = 11, World = 13, Group = 100;

    [Fact]
    public async Task Targets_pay_at_once_and_only_once()
    {
        await Begin();
        // 25 points reach the targets at 10 and 20, but not the third at 50,000.
        await Wren.Gets(TestContent.Egg, 25);
        Assert.Equal(25, (await Contest())!.Score);
        Assert.Equal(400, (await Claim(2)).Code);       // not reached
        int gold = Wren.Record.GoldNum;
        // The repeated request has the same request_id, so it is answered with 200 again but paid
        // once: gold rises by 7, not by 14. The two claims below carry no request_id and are
        // refused, one because target 0 is taken, the other because there is no target -1.
        for (int i = 0; i < 2; i++) Assert.Equal(200, (await Wren.Post("claim_target_reward", new { target_id = 0, request_id = "lost" })).Code);
        Assert.Equal((400, 400), ((await Claim(0)).Code, (await Claim(-1)).Code));
        Assert.Equal(gold + 7, Wren.Record.GoldNum);
        Assert.Equal(0, Assert.Single((await Contest())!.TargetClaimedIds!));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]     // somebody who comes back when the same contest runs again
    public async Task What_was_not_taken_is_handed_over_once_its_window_has_been_open(int weeksAway)
    {
        await Begin();
        // Enough for the three targets, the first place in the group and a place in the world that
        // has a reward.
        await Wren.Gets(TestContent.Egg, 100_000);
        Server.Clock.Advance(weeksAway * Week);
        await Wren.Login("Wren's device");
        await Wren.Post("player");
        var ended = (await Contest())!;
        // The ended contest stays in view until rank_seen, although another one is running.
        // GroupRank counts from 0, so 0 is the winner.
        Assert.Equal((Eggs, true, true, true, 0), (ended.RankActivityId, ended.IsEnd, ended.HasGroupReward, ended.HasGlobalReward, ended.GroupRank));

        // the next one counts meanwhile, and what is taken here is gone
        await Wren.Gets(weeksAway == 1 ? TestContent.Milk : TestContent.Egg, 30);
        Assert.Equal(Wren.UserId, (await Wren.Post("rank_group")).Get<RankList>("rank_list_group")!.RankLists[0].UserId);
        int gems = Wren.Record.GemNum;
        Assert.Equal((200, 400), ((await Wren.Post("claim_group_reward")).Code, (await Wren.Post("claim_group_reward")).Code));
        Assert.Equal(gems + 5, Wren.Record.GemNum);

        int gold = Wren.Record.GoldNum;
        var seen = await Wren.Post("rank_seen");
        // rank_seen hands over what is still due: three targets at 7 gold and the Keepsake for the
        // place in the world. The 5 gems are not in the list, as they were claimed above.
        Assert.Equal([(ItemIds.Gold, 3 * 7), (TestContent.Keepsake, 1)], seen.Get<RankDropOut>("rank_drop_out")!.ItemDrops.Select(static it => (it.ItemId, it.ItemNum)));
        Assert.Equal(gold + 3 * 7, Wren.Record.GoldNum);
        var next = seen.Get<RankActivityInfo>("rank_activity_info")!;
        // The 30 points collected while the ended contest was on show belong to the next one, also
        // when that is the same contest four weeks later.
        Assert.Equal((weeksAway == 1 ? Milk : Eggs, 30, false), (next.RankActivityId, next.Score, next.IsEnd));
        Assert.Null((await Wren.Post("rank_seen")).Get<PrizeList>("prize_list"));
    }

    [Theory]
    [InlineData(3000)]
    [InlineData(8000)]
    [InlineData(20000)]
    public async Task Each_place_has_its_own_reward(int eggs)
    {
        await Begin();
        await Wren.Gets(TestContent.Egg, eggs);
        Server.Clock.Advance(Week);
        await Wren.Login("Wren's device");
        int place = (await Contest())!.GroupRank, gems = Wren.Record.GemNum;
        // Places count from 0 to 19, so none of the three amounts may win or come last. The reward
        // then has to be 5 + place and cannot be mistaken for the winner's 5.
        Assert.InRange(place, 1, 18);
        await Wren.Post("claim_group_reward");
        Assert.Equal(gems + 5 + place, Wren.Record.GemNum);
    }

    [Fact]
    public async Task Who_has_won_nothing_is_told_of_the_next_contest_at_once()
    {
        await Begin();
        // Three points are fewer than the 10 needed for a group and for the first target. Nothing
        // is due, so the ended contest is not shown.
        await Wren.Gets(TestContent.Egg, 3);
        Server.Clock.Advance(Week);
        await Wren.Post("player");
        Assert.Equal((Milk, 0), ((await Contest())!.RankActivityId, (await Contest())!.Score));
    }

    [Fact]
    public async Task The_boxes_of_a_marathon_open_together()
    {
        await Begin();
        Server.Clock.Advance(Week);
        await Wren.Gets(TestContent.Milk, 25);
        Assert.True((await Contest())!.HasMarathonReward);
        int gold = Wren.Record.GoldNum;
        // A single target of a marathon cannot be claimed. The common claim pays for both targets
        // reached with 25 points, 2 * 7 = 14, and after it nothing is left.
        Assert.Equal((400, 200, 400), ((await Claim(0)).Code, (await Wren.Post("claim_target_reward_marathon")).Code, (await Wren.Post("claim_target_reward_marathon")).Code));
        Assert.Equal((gold + 14, false), (Wren.Record.GoldNum, (await Contest())!.HasMarathonReward));
    }

    [Fact]
    public async Task The_world_comes_in_pages_and_players_stand_among_their_rivals()
    {
        await Begin();
        var other = new TestPlayer(Server.ActionUrl);
        await other.Login("Tam's device");
        await other.Post("player");
        await other.Gets(TestContent.Egg, 500_000);
        await Wren.Gets(TestContent.Egg, 400_000);
        Server.Clock.Advance(3 * Calendar.Day);
        List<RankInfo> world = [];
        for (int page = 0; page < 3; page++) world.AddRange((await Wren.Post("rank_global", new { offset = 20 * page })).Get<RankList>("rank_list_global")!.RankLists);
        // Three pages of 20 hold the places 0 to 59. The two players are compared by user id and
        // the other 58 by their index, so a gap or an overlap between pages would show.
        Assert.Equal([other.UserId, Wren.UserId, .. Enumerable.Range(2, 58)], world.Select(it => it.RankIndex < 2 ? it.UserId : it.RankIndex));
        // OrderByDescending is stable, so equal scores do not upset this comparison.
        Assert.Equal(world.OrderByDescending(static it => it.Score), world);
        Assert.Equal(200, (await Wren.Post("visit_map", new { visit_user_id = world[2].UserId })).Code);
    }

    [Fact]
    public void Rivals_are_good_enough_to_race_and_can_be_beaten()
    {
        const int diligence = 10_000;
        var contest = new RankActivityConfig { type = (int)RankActivityType.Marathon };
        List<int> better = [];
        // Fifty runs, four weeks apart, show how the rivals vary. Their final scores must lie
        // between 600 and 16,000 for a diligence of 10,000. On average 1 to 2.5 of them may beat
        // it, and in the hardest run 2 to 5.
        for (int month = 0; month < 50; month++)
        {
            var run = new EventRun(new(), month * 4 * Week, month * 4 * Week + Week);
            var last = Enumerable.Range(Rivals.First, Rivals.Count).Select(it => Rivals.ScoreOf(it, contest, run, diligence, run.Ends)).ToList();
            Assert.All(last, static it => Assert.InRange(it, diligence * 0.06f, diligence * 1.6f));
            better.Add(last.Count(static it => it > diligence));
        }
        Assert.InRange(better.Average(), 1, 2.5);
        Assert.InRange(better.Max(), 2, 5);
        var first = new EventRun(new(), 0, Week);
        Assert.InRange(Enumerable.Range(Rivals.FirstInWorld, Rivals.CountInWorld).Count(it => Rivals.ScoreOf(it, contest, first, diligence, Week) > diligence), 50, 150);

        // hour by hour: in steps, never down, asleep for a third of the day
        var week = new EventRun(new(), 0, Week);
        // 169 samples, from the start of the week to its end, both included. With at most 29
        // different scores among them, the score stands still in most hours.
        var hours = Enumerable.Range(0, 7 * 24 + 1).Select(it => Rivals.ScoreOf(Rivals.First, contest, week, diligence, it * Calendar.Hour)).ToList();
        Assert.Equal(hours.Order(), hours);
        Assert.InRange(hours.Distinct().Count(), 7, 29);
        Assert.All(hours, static it => Assert.Equal(0, it % 5));
    }

    [Fact]
    public async Task What_there_is_to_find_in_a_contest_counts_while_it_runs()
    {
        await Begin();
        await Wren.Gets(TestContent.Milk, 1);
        // Milk is one half of the achieve_ids. The egg of the week after does not count, because
        // the Eggs contest is not running then. The milk from the first run still counts when the
        // contest comes round again, and with a new egg the set is complete.
        Assert.NotEqual(200, (await ClaimSet()).Code);
        Server.Clock.Advance(Week);
        await Wren.Gets(TestContent.Egg, 1);
        Assert.NotEqual(200, (await ClaimSet()).Code);
        Server.Clock.Advance(3 * Week);
        await Wren.Gets(TestContent.Egg, 1);
        Assert.Equal((200, 1), ((await ClaimSet()).Code, Wren.InBag(TestContent.Keepsake)));
        Assert.NotEqual(200, (await ClaimSet()).Code);

        Task<Reply> ClaimSet() => Wren.Post("claim_activity_achievement_rewards", new { map_id = 0, act_id = Eggs });
    }

    private async Task Begin()
    {
        // The old server is stopped before the content is replaced, and the new one starts
        // afterwards. Wren is made anew because a TestPlayer is given the address of its server.
        await Server.DisposeAsync();
        // first_week counts from 0, the value it has when left out: eggs run in the first week and
        // milk in the second. After four weeks the cycle starts again.
        TestContent.Replace(ContentFolder, "TimedEvent", new TimedEventList
        {
            configs = { new() { id = 1, weeks = 1, rank_activity_id = Eggs }, new() { id = 2, first_week = 1, weeks = 1, rank_activity_id = Milk } },
        });
        TestContent.Replace(ContentFolder, "RankActivity", new RankActivityList { configs = { Row(Eggs, RankActivityType.Targets, TestContent.Egg), Row(Milk, RankActivityType.Marathon, TestContent.Milk) } });
        TestContent.Replace(ContentFolder, "OrderReward", new OrderRewardList
        {
            configs =
            [
                new() { id = Target, item_reward_ids = [ItemIds.Gold], item_reward_nums = [7] },
                // 5 for the winner, 6 for who comes next and so on
                .. Enumerable.Range(0, 20).Select(static place => new OrderRewardConfig { id = Group + place, item_reward_ids = [ItemIds.Gem], item_reward_nums = [5 + place] }),
                new() { id = World, item_reward_ids = [TestContent.Keepsake], item_reward_nums = [1] },
            ],
        });
        Server = await Start();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        Server.Clock.Advance(Calendar.EndOfWeek(Server.Clock.Now) - Server.Clock.Now);
        await Wren.Post("player");
    }

    /// <summary>
    /// The index of a group place counts from 1 here, whereas GroupRank in a reply counts from 0.
    /// </summary>
    private static RankActivityConfig Row(int id, RankActivityType type, int counts) => new()
    {
        id = id, type = (int)type, show_shop = 1, shop_cost_item_id = counts, enter_group_score = 10, achieve_ids = [TestContent.Egg, TestContent.Milk], achieve_reward = TestContent.Keepsake,
        target = { new() { target_point = 10, reward = Target }, new() { target_point = 20, reward = Target }, new() { target_point = 50_000, reward = Target } },
        rank_group = [.. Enumerable.Range(0, 20).Select(static place => new RankActivityConfig.sub_rank_group { index = place + 1, reward = Group + place })], rank_global = { new() { index = 3, reward = World } },
    };

    /// <summary>
    /// Null if the reply carries no contest.
    /// </summary>
    private async Task<RankActivityInfo?> Contest() => (await Wren.Post("rank_info")).Get<RankActivityInfo>("rank_activity_info");

    /// <summary>
    /// The argument is the position in the contest's target list, counted from 0. No request_id is
    /// sent, so repeating a claim is a new request.
    /// </summary>
    private Task<Reply> Claim(int target) => Wren.Post("claim_target_reward", new { target_id = target });
}
