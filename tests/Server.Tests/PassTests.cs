/*
 * Tests how stars are earned, levels and passes bought, rewards claimed, and what happens when a
 * season ends. Begin has to run first in each test: it swaps in a small set of content, restarts
 * the server and logs Wren in near the start of a season. After that Buy, Claim and Pay each send
 * one request. The gold Wren holds is the measure, since its sum shows which levels were paid.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>The season pass from the first star to what is left at the end. Seasons of these tests have three levels of ten stars, then two that come round. Levels cost a gem.</summary>
public sealed class PassTests : ServerTest
{
    /// <summary>
    /// Row and NextRow are the bases of the reward ids, season times 1000 plus level, so Row + 2 is
    /// level two of season one. Season must match the four weeks of the timed event in Begin.
    /// </summary>
    private const int Stars = 10, Track = 3, Prize = Orders.Board, Season = 4 * Calendar.Week, Row = 1000, NextRow = 2000;

    [Fact]
    public async Task Spent_energy_and_filled_orders_bring_stars_and_a_level()
    {
        await Begin();
        var pass = (await Wren.Post("mine", new { map_id = 1, item_id = TestMap.Grass, mine_power = 1 })).Get<BattlePass>("battle_pass")!;
        Assert.Equal((1, 1, 1, 0), (pass.ConfigId, pass.PassLevel, pass.PassExp, pass.IsPay));

        foreach (var (building, x) in ((int, int)[])[(Orders.Board, 2), (TestMap.Bed, 1)]) Assert.Equal(200, (await Wren.Post("build", new { map_id = 1, x, y = 0, resource_id = building })).Code);
        var order = (await Wren.Post("enter_map", new { map_id = 1 })).Get<OrderBoardInfo>("order_board_info")!.OrderBoardItems[0];
        await Wren.Gets(order.OrderLists[0].ItemId, order.OrderLists[0].ItemNum);
        pass = (await Wren.Post("deliver_order_board", new { index = order.OrderId, map_id = 1 })).Get<BattlePass>("battle_pass")!;
        // The order adds ten stars to the one from mining, and 11 / 10 + 1 gives level 2.
        Assert.Equal((2, 1 + Stars), (pass.PassLevel, pass.PassExp));
    }

    [Fact]
    public async Task A_level_pays_once()
    {
        await Begin();
        await Buy(1);
        int gold = Wren.Record.GoldNum;
        // The second round repeats a request whose answer was lost: both succeed, but the two gold
        // are paid once.
        for (int i = 0; i < 2; i++) Assert.Equal(200, (await Wren.Post("battle_pass_reward", new { config_id = Row + 2, request_id = "lost" })).Code);
        // Claimed already, not reached yet, no such level, and a negative id.
        Assert.Equal((400, 400, 400, 400), ((await Claim(Row + 2)).Code, (await Claim(Row + 3)).Code, (await Claim(Row)).Code, (await Claim(-5)).Code));
        Assert.Equal(gold + 2, Wren.Record.GoldNum);

        // Id 0 claims whatever is open. Level two was taken above, so just level one is marked and
        // pays; another 0 finds nothing and is refused.
        var mark = Assert.Single((await Claim(0)).Get<BattlePass>("battle_pass")!.BattlePassRewards);
        Assert.Equal((Row + 1, true, false), (mark.ConfigId, mark.FreeReceived, mark.PayReceived));
        Assert.Equal((gold + 3, 400), (Wren.Record.GoldNum, (await Claim(0)).Code));
    }

    [Fact]
    public async Task Who_has_not_bought_the_pass_ends_with_the_track()
    {
        await Begin();
        int gems = Wren.Record.GemNum;
        // From level one, three more would go past the end of the track. The refusals cost no
        // gems, as the balance below shows.
        foreach (int count in (int[])[0, -1, Track, int.MaxValue]) Assert.Equal(400, (await Wren.Post("battle_pass_buy_level", new { level = count })).Code);
        Assert.Equal((Track, (Track - 1) * Stars), await Buy(Track - 1));
        Assert.Equal((400, gems - 2), ((await Wren.Post("battle_pass_buy_level", new { level = 1 })).Code, Wren.Record.GemNum));

        // then there is no end, and what comes round is paid again each time
        Assert.Equal(200, (await Pay(PassSeason.Pass)).Code);
        Assert.Equal(8, (await Buy(5)).Level);
        int gold = Wren.Record.GoldNum;
        // Rewards four and five take turns after the track, so level six pays like level four:
        // twice 4 free and 40 paid is 88 gold. Level nine lies beyond the eight reached.
        Assert.Equal((200, 200, 400), ((await Claim(Row + 4)).Code, (await Claim(Row + 6)).Code, (await Claim(Row + 9)).Code));
        Assert.Equal(gold + (2 * (4 + 40)), Wren.Record.GoldNum);
    }

    [Fact]
    public async Task The_pass_pays_for_the_levels_before_it_and_the_top_pass_more()
    {
        await Begin();
        await Claim(0);
        Assert.Equal(400, (await Pay(PassSeason.Upgrade)).Code);
        int gold = Wren.Record.GoldNum;
        Assert.Equal((1, 1), ((await Pay(PassSeason.Pass)).Get<BattlePass>("battle_pass")!.IsPay, Wren.Record.Level));
        // The free part went out before the pass was bought, so just the paid part follows.
        await Claim(Row + 1);
        Assert.Equal(gold + 10, Wren.Record.GoldNum);

        Assert.Equal((400, 400), ((await Pay(PassSeason.Pass)).Code, (await Pay(PassSeason.TopPass)).Code));
        var reply = await Pay(PassSeason.Upgrade);
        var pass = reply.Get<BattlePass>("battle_pass")!;
        // The offer_num of 2 lifts level one to three, and one of the two gift buildings comes as
        // a prize.
        Assert.Equal((2, 3, Prize), (pass.IsPay, pass.PassLevel, Assert.Single(reply.Get<PrizeList>("prize_list")!.Prizes).ResourceId));
        Assert.Equal(400, (await Pay(PassSeason.Upgrade)).Code);
    }

    [Theory]
    [InlineData(1, NextRow / 1000)]
    [InlineData(2, Row / 1000)]     // the same season comes round, and it is new
    public async Task What_is_left_at_the_end_waits_among_the_prizes_once(int seasons, int next)
    {
        await Begin();
        await Buy(2);
        await Claim(Row + 1);
        Server.Clock.Advance(seasons * Season);
        await Wren.Login("Wren's device");
        var reply = await Wren.Post("player");
        // Level one was claimed, two and three were not. They come as one prize, even if a whole
        // season has passed in between.
        Assert.Equal([(ItemIds.Gold, 2 + 3)], reply.Get<PrizeList>("prize_list")!.Prizes.Select(static it => (it.ResourceId, it.Count)));
        for (int i = 0; i < 2; i++)
        {
            await Wren.Login("Wren's device");
            Assert.Null((await Wren.Post("player")).Get<PrizeList>("prize_list"));
        }
        // The new season begins at level one with nothing claimed, even when its ids are those of
        // the season played before.
        Assert.Equal(200, (await Claim((next * 1000) + 1)).Code);
        Assert.Equal(400, (await Claim((next * 1000) + 2)).Code);
    }

    private async Task Begin()
    {
        // The server is stopped before its content is replaced, so that the next start reads the
        // new files.
        await Server.DisposeAsync();
        TestContent.Replace(ContentFolder, "TimedEvent", new TimedEventList { configs = { new() { id = 9, weeks = 4 } } });
        TestContent.Replace(ContentFolder, "BattlePass", new BattlePassList { configs = { SeasonOf(1), SeasonOf(2) } });
        TestContent.Replace(ContentFolder, "BattlePassReward", new BattlePassRewardList { configs = [.. LevelsOf(1), .. LevelsOf(2)] });
        TestContent.Replace(ContentFolder, "Global", new GlobalList
        {
            configs = { new() { id = "bp_pay_level", value = "1" }, new() { id = "play_money_week", value = "5000" }, new() { id = "play_money_most", value = "9000" }, new() { id = "power_renew_time", value = "150" } },
        });
        TestContent.Replace(ContentFolder, "Payment", new PaymentList
        {
            configs =
            {
                new() { id = PassSeason.Pass, type = (int)PaymentKind.Pass, price = 1 },
                new() { id = PassSeason.TopPass, type = (int)PaymentKind.Pass, price = 2, offer_num = 2, gift_building_id = [Prize, Prize + 1] },
                new() { id = PassSeason.Upgrade, type = (int)PaymentKind.Pass, price = 1, offer_num = 2, gift_building_id = [Prize, Prize + 1] },
            },
        });
        // The clock then moves day by day to the next season with an even number, passing over the
        // one that is running. So nearly a whole season lies ahead, and the one after it is season
        // two.
        Server = await Start();
        // the first of the two seasons
        int now = Server.Clock.Now, begun = Calendar.SeasonOf(now);
        while (Calendar.SeasonOf(Server.Clock.Now) == begun || Calendar.SeasonOf(Server.Clock.Now) % 2 != 0) Server.Clock.Advance(Calendar.Day);
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await Wren.Post("player");
    }

    /// <summary>
    /// Levels up to Track come once; the two after it form the loop, which is 1004 and 1005 in
    /// season one.
    /// </summary>
    private static BattlePassConfig SeasonOf(int id) => new() { id = id, interval_level_exp = Stars, loop_min = (id * 1000) + Track + 1, loop_max = (id * 1000) + Track + 2 };

    /// <summary>Each pays as much gold as its number, and the bought pass ten times that.</summary>
    private static IEnumerable<BattlePassRewardConfig> LevelsOf(int season) => Enumerable.Range(1, Track + 2).Select(level => new BattlePassRewardConfig
    {
        id = (season * 1000) + level, pass_id = season, level = level,
        free_reward = { new() { id = ItemIds.Gold, num = level } }, pay_reward = { new() { id = ItemIds.Gold, num = 10 * level } },
    });

    /// <summary>
    /// Stars is the total of the season, not the progress within a level: two levels bought from
    /// the start give (3, 20).
    /// </summary>
    private async Task<(int Level, int Stars)> Buy(int levels)
    {
        var pass = (await Wren.Post("battle_pass_buy_level", new { level = levels })).Get<BattlePass>("battle_pass")!;
        return (pass.PassLevel, pass.PassExp);
    }

    private Task<Reply> Claim(int row) => Wren.Post("battle_pass_reward", new { config_id = row });

    private Task<Reply> Pay(int id) => Wren.Post("pay", new { id });
}
