/*
 * Checks timed events by moving the server's clock across the edges of a four-week cycle and
 * looking at what the replies say. Most tests call Open first, which writes small content tables,
 * starts a new server on them and logs in a new player. The cycle then runs: Fair with its map in
 * weeks 0 and 1, Relay in week 2, nothing in week 3. The clock starts in week 3, so advancing by
 * TillMonday brings the start of Fair.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>Events come and go by the server's clock. The fair of these tests has a map and a contest for eggs, and lasts two of the four weeks.</summary>
public sealed class TimedEventTests : ServerTest
{
    private const int Shore = 4, Fair = 8, Relay = 9, Week = Calendar.Week;

    /// <summary>
    /// Walks one whole cycle from the start of Fair to its next start, with checks in the last
    /// second before an edge and on the edge itself. The steps after the first Monday add up to 4
    /// weeks: (2 weeks - 1) + 1 + 60 + 1 week + (1 week - 60).
    /// </summary>
    [Fact]
    public async Task Four_weeks_bring_each_event_once_and_new()
    {
        await Open();
        Assert.Equal((0, 400), (await Contest(), await Enter()));
        Assert.Equal(Server.Clock.Now + TillMonday, (await Chart())!.BeginTime);        // announced in the week before

        Server.Clock.Advance(TillMonday - 1);
        Assert.Equal((null, 400), (Told(await Wren.Post("player")), await Enter()));
        Server.Clock.Advance(1);
        Assert.Equal(Fair, Told(await Wren.Post("player")));
        // The post before has already told of Fair, and a change is told once, so this reply is
        // silent.
        Assert.Null(Told(await Wren.Post("player")));
        Assert.Equal(200, await Enter());
        await Mine();
        await Wren.Gets(TestContent.Egg, 3);
        Assert.Equal(3, (await Wren.Post("rank_info")).Get<RankActivityInfo>("rank_activity_info")!.ShopScore);

        // its second week, then the next event; what was on its way is still taken
        Server.Clock.Advance((2 * Week) - 1);
        Assert.Equal((null, 200), (Told(await Wren.Post("player")), await Enter()));
        Server.Clock.Advance(1);
        // At the very second Fair ends, Relay is told but the map still lets the player in; 60
        // seconds later it refuses and is gone from the chart.
        Assert.Equal((Relay, 200), (Told(await Wren.Post("player")), await Enter()));
        Server.Clock.Advance(60);
        Assert.Equal((400, null), (await Enter(), await Chart()));
        Server.Clock.Advance(Week);
        Assert.Equal(0, Told(await Wren.Post("player")));

        Server.Clock.Advance(Week - 60);
        Assert.Equal((Fair, 200), (Told(await Wren.Post("pre_enter", new { map_id = Shore })), await Enter()));
        await Mine();                                                                   // it has grown again
        // The 3 eggs of the last run no longer count, though the contest has the same id.
        Assert.Equal(0, (await Wren.Post("rank_info")).Get<RankActivityInfo>("rank_activity_info")!.ShopScore);
    }

    /// <summary>
    /// The player leaves off on the event map, and the clock jumps from the start of Fair by whole
    /// weeks: 2 lands on Relay, 3 on the empty week, 4 on the next Fair.
    /// </summary>
    [Theory]
    [InlineData(2, Relay)]
    [InlineData(3, 0)]
    [InlineData(4, Fair)]       // the next one, not that of before
    public async Task Who_was_away_hears_it_once_on_coming_back(int weeks, int contest)
    {
        await Open();
        Server.Clock.Advance(TillMonday);
        await Wren.Post("player");
        await Enter();
        await Wren.Gets(TestContent.Egg, 3);

        Server.Clock.Advance(weeks * Week);
        await Wren.Login("Wren's device");
        // The player is back on map 1 in each case, even after 4 weeks, when the event map is open
        // again.
        Assert.Equal(1, (await Wren.Post("player")).Get<Player.Player>("player")!.CurrentMap);
        Assert.Equal(contest, await Contest());
        // rank_info names the contest whenever it is asked, but the player action has nothing left
        // to tell.
        Assert.Null(Told(await Wren.Post("player")));
    }

    [Fact]
    public async Task What_a_developer_moves_the_clock_on_by_lasts_over_a_new_start()
    {
        int begun = Server.Clock.Now;
        // The clock is moved by gm lines here, not by Advance, since it is their effect that has
        // to outlast the restart.
        foreach (string line in (string[])["days 2", "hours 3"]) Assert.Equal(200, (await Wren.Post("gm", new { gm = line })).Code);
        await Restart();
        Assert.Equal(2 * Calendar.Day + 3 * Calendar.Hour, Server.Clock.Now - begun);
    }

    [Fact]
    public async Task An_events_stall_sells_each_thing_a_few_times_and_again_the_next_time()
    {
        await Open();
        await Wren.Gets(TestContent.Egg, 20);
        Assert.Equal(400, await Buy());                                                 // it is not there yet
        Server.Clock.Advance(TillMonday);
        await Wren.Post("player");
        Assert.Equal((200, 200, 400), (await Buy(), await Buy(), await Buy()));
        // Two purchases at 3 eggs for 2 bread: 20 - 6 = 14 eggs and 4 bread. The refused ones,
        // before the event and over the limit of 2, have cost nothing.
        Assert.Equal((14, 4), (Wren.InBag(TestContent.Egg), Wren.InBag(TestContent.Bread)));
        Server.Clock.Advance(4 * Week);
        await Wren.Post("player");
        Assert.Equal(200, await Buy());

        async Task<int> Buy() => (await Wren.Post("activity_shop_exchange", new { id = 7 })).Code;
    }

    /// <summary>
    /// With no delay the player action itself swaps the flour as the event ends. An hour late it
    /// leaves all 4 in the bag, and entering a map swaps them.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(3600)]      // the player was away: on the next map
    public async Task What_is_left_of_an_event_is_swapped_when_it_is_over(int late)
    {
        TestContent.Replace(ContentFolder, "Letter", new LetterList { configs = { new LetterConfig { id = 51, occasion = (int)LetterOccasion.Swap, param = 1, title = "swapped", reward_id = ItemIds.Gold } } });
        await Open();
        Server.Clock.Advance(TillMonday);
        await Wren.Post("player");
        await Wren.Gets(TestContent.Flour, 4);
        // While the event runs, entering a map must not touch the flour.
        Assert.Null(await Swapped());

        int gold = Wren.Record.GoldNum;
        Server.Clock.Advance(2 * Week + late);
        var first = Drops(await Wren.Post("player"));
        Assert.Equal(late > 0 ? 4 : 0, Wren.InBag(TestContent.Flour));
        // The map is entered only if the player action brought no drop, so one line checks both
        // cases.
        Assert.Equal(((int)DropOutType.ItemExchange, TestContent.Flour, 4), first ?? await Swapped());
        // The recycling price is 5 gold, so 4 flour bring 20.
        Assert.Equal((0, gold + 20), (Wren.InBag(TestContent.Flour), (await Wren.Post("player")).Get<Player.Player>("player")!.GoldNum));

        var letter = Assert.Single((await Wren.Post("enter_map", new { map_id = MapIds.Home })).Get<MailList>("mail_list")!.Mails);
        Assert.Equal((ItemIds.Gold, 20, 1), (letter.RewardId, letter.RewardNum, letter.IsGet));

        await Wren.Gets(TestContent.Flour, 1);                                          // for the next time
        // Flour that comes in after the swap stays in the bag when a map is entered again.
        Assert.Null(await Swapped());

        async Task<(int, int, int)?> Swapped() => Drops(await Wren.Post("enter_map", new { map_id = MapIds.Home }));

        // The list pattern matches exactly one dropped item; none or several give null, as does a
        // reply without drops.
        static (int, int, int)? Drops(Reply reply) => reply.Get<DropOut>("drop_out") is { ItemDrops: [var item] } drops ? (drops.Type, item.ItemId, item.ItemNum) : null;
    }

    [Fact]
    public void A_season_lasts_four_weeks_from_a_Monday_on()
    {
        // A run of 4 weeks fills the cycle, so its beginning is that of the season.
        int begins = Calendar.RunOf(new() { weeks = 4 }, 1_800_000_000).Begins;
        Assert.Equal((1, 0), (Calendar.WeekdayOf(begins), begins % Calendar.Day));
        // The second before the start belongs to the season before, the last second of the four
        // weeks still to this one, and the next second to the following one.
        Assert.Equal([-1, 0, 0, 1], ((int[])[begins - 1, begins, begins + 4 * Week - 1, begins + 4 * Week]).Select(it => Calendar.SeasonOf(it) - Calendar.SeasonOf(begins)));
    }

    /// <summary>It was kept before anybody was told of events.</summary>
    [Fact]
    public async Task An_old_game_keeps_what_was_done_on_the_map_that_is_open()
    {
        await Open();
        Server.Clock.Advance(TillMonday);
        await Wren.Post("player");
        await Enter();
        await Mine();
        using (var file = Database.Connect($"{DataFolder}/server.db"))
        {
            file.Open();
            using var forget = file.CreateCommand();
            // Without this record the server cannot know that Fair was told. One row must go, or
            // the checks below would prove nothing.
            forget.CommandText = "DELETE FROM message WHERE name = 'told_events'";
            Assert.Equal(1, forget.ExecuteNonQuery());
        }
        Assert.Equal(Fair, Told(await Wren.Post("player")));
        // Fair is told again, yet the mined grass is still listed as removed: a missing record
        // must not count as a new run, which would let it grow back.
        Assert.Contains(TestMap.Grass, (await Wren.Post("enter_map", new { map_id = Shore })).Get<MapDelete>("map_delete")!.ItemIdLists!);
    }

    /// <summary>The tests begin in the last of the four weeks.</summary>
    private int TillMonday => Calendar.EndOfWeek(1_800_000_000) - 1_800_000_000;

    /// <summary>
    /// The tables are written between stopping the old server and starting the new one. The player
    /// is made anew because it holds the server's URL, and its bag starts empty.
    /// </summary>
    private async Task Open()
    {
        await Server.DisposeAsync();
        Write("TimedEvent", new TimedEventList
        {
            configs = { new() { id = 1, first_week = 0, weeks = 2, map_id = Shore, rank_activity_id = Fair, leftovers = [TestContent.Flour] }, new() { id = 2, first_week = 2, weeks = 1, rank_activity_id = Relay } },
        });
        Write("ItemRecycle", new ItemRecycleList { configs = { new() { id = TestContent.Flour, gold_num = 5 } } });
        Write("RankActivity", new RankActivityList { configs = { new() { id = Fair, show_shop = 1, shop_cost_item_id = TestContent.Egg }, new() { id = Relay } } });
        Write("ActivityShopItem", new ActivityShopItemList { configs = { new() { id = 7, map_id = Shore, item_id = TestContent.Bread, item_num = 2, cost_id = TestContent.Egg, cost_num = 3, buy_count = 2 } } });
        Write("Map", new MapList { configs = { new() { id = 1, type = (int)MapType.HOME }, new() { id = Shore, type = (int)MapType.ACTIVITY } } });
        Server = await Start();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");

        void Write(string table, object list) => File.WriteAllBytes(Path.Combine(ContentFolder, "GDS", $"{table}.dat"), TableModel.Write(list));
    }

    /// <summary>The contest that an answer tells of: 0 = none any more, null = not a word.</summary>
    private static int? Told(Reply reply) => reply.Get<RankActivityInfo>("rank_activity_info")?.RankActivityId;

    private async Task<int?> Contest() => Told(await Wren.Post("rank_info"));

    private async Task<int> Enter() => (await Wren.Post("enter_map", new { map_id = Shore })).Code;

    /// <summary>
    /// Null when the event map is not on the list, as after its end.
    /// </summary>
    private async Task<MapInfo?> Chart() => (await Wren.Post("refresh_map")).Get<MapInfoList>("map_info_list")!.MapInfoes.Find(static it => it.MapId == Shore);

    /// <summary>
    /// Succeeds only while the grass is there, so a second call in a later run shows that the map
    /// was renewed.
    /// </summary>
    private async Task Mine() =>
        Assert.Equal(200, (await Wren.Post("mine", new { map_id = Shore, item_id = TestMap.Grass, mine_power = 1 })).Code);
}
