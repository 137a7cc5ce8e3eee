/*
 * Plays a fair that returns every four weeks and checks what its second run adds: tasks paid in
 * coins, a shop, and a choice between a prize and coins. Open must come first, as it writes the
 * content tables and restarts the server with them. Next then moves the clock to the beginning of
 * a fair and Enter goes to its map, which also fulfils the fair's main task. The small helpers
 * post one request each and return its code or list, so the tests read as a sequence of codes and
 * counts.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>A player's second fair. The fair of these tests is on for one of the four weeks; flour is its coin, and its prize a mill.</summary>
public sealed class ActivityRetroTests : ServerTest
{
    private const int Shore = 4, Coin = TestContent.Flour, Grass = 1, Eggs = 2, Bundle = 901, Last = 4242;

    [Fact]
    public async Task Nothing_of_it_is_there_the_first_time_and_all_of_it_the_second()
    {
        await Open();
        Assert.Null((await Next()).Get<Player.RetroTaskList>("retro_task_list"));
        await Enter();
        // During the first fair both requests are refused, even with the map entered.
        Assert.Equal((400, 400), (await Claim(Grass), await Buy()));

        var told = await Next();
        Assert.Equal([0, 0], told.Get<Player.RetroTaskList>("retro_task_list")!.RetroTasks.Select(static it => it.CurrentNum));
        Assert.Equal((7, 0), told.Get<RetroShopList>("retro_shop_list")!.RetroShops.Select(static it => (it.ItemId, it.ItemNum)).Single());
        await Enter();
        // The task is there but nothing has been cleared yet. One patch of grass fulfils it and
        // pays 3 coins, the first entry of currency_num, and a second claim gets nothing.
        Assert.Equal(400, await Claim(Grass));
        await Mine();
        Assert.Equal((200, 400, 3), (await Claim(Grass), await Claim(Grass), Wren.InBag(Coin)));

        // it costs two, and there is one
        Assert.Equal((200, 400, 1, 1), (await Buy(), await Buy(), Wren.InBag(Coin), Wren.InBag(TestContent.Bread)));
        // Ten coins are more than the price of two, so this refusal comes from buy_count, which
        // allows one purchase in a fair. The next fair starts counting at 0 again.
        await Wren.Gets(Coin, 9);
        Assert.Equal(400, await Buy());
        Assert.Equal(0, (await Next()).Get<RetroShopList>("retro_shop_list")!.RetroShops[0].ItemNum);
        Assert.Equal(200, await Buy());
    }

    [Theory]
    [InlineData("1", 5, 1)]
    [InlineData("0", 0, 2)]
    [InlineData("", 0, 2)]      // nobody has asked the player
    public async Task A_prize_that_the_player_has_can_be_changed_for_coins(string choice, int coins, int mills)
    {
        // The first fair gives one mill whatever the choice. In the second, "1" turns the new mill
        // into the 5 coins of change_num, while "0" and an empty choice leave two mills.
        await Open();
        await Next();
        await Enter();
        Assert.Equal((200, 0, 1), (await Win("1"), Wren.InBag(Coin), await Mills()));         // the first time there is nothing to choose
        await Next();
        await Enter();
        Assert.Equal((200, coins, mills), (await Win(choice), Wren.InBag(Coin), await Mills()));
        Assert.Equal(400, await Win(choice));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(9)]     // and its next run has begun
    public async Task What_was_not_taken_waits_among_the_prizes_once(int weeks)
    {
        await Open();
        await Next();
        await Enter();
        await Next();
        await Enter();
        // Mining fulfils the grass task and the egg the other one, but neither is claimed. That is
        // why 3 + 4 = 7 coins wait among the prizes below.
        await Mine();
        await Wren.Gets(TestContent.Egg, 1);

        Server.Clock.Advance(weeks * Calendar.Week);
        await Wren.Login("Wren's device");
        await Wren.Post("player");
        Assert.Equal([(TestMap.Mill, 1), (Coin, 7), (TestContent.Bread, 1), (TestMap.Mill, 1)], await Prizes());      // a mill of each fair's task
        // What has moved to the prizes can no longer be claimed, and another request must not add
        // it a second time: the count stays at 4.
        Assert.Equal((400, 400), (await Claim(Grass), await Win("1")));
        await Wren.Post("player");
        Assert.Equal(4, (await Prizes()).Count);
    }

    [Fact]
    public async Task Who_has_been_there_says_how_it_was_and_hears_what_others_think()
    {
        await Open();
        await Next();
        // The fair is on but Wren has not entered its map yet, so the rating is refused.
        // Afterwards it is accepted, even a week later when the fair is over.
        Assert.Equal(400, (await Rate("5|5|5|5")).Code);
        await Enter();
        Server.Clock.Advance(Calendar.Week);
        // A rating needs four marks from 1 to 5. These have three marks, a 6 and a 0.
        foreach (string marks in (string[])["5|5|5", "5|5|5|6", "0|5|5|5"]) Assert.Equal(400, (await Rate(marks)).Code);

        var good = (await Rate("5|5|5|5")).Get<EvaluateScoreInfo>("evaluate_score_info")!;
        // Four fives do not come back as 5, because the scores shown also reflect what others
        // think.
        Assert.All(good.Scores!, static it => Assert.InRange(it, 4.1f, 4.9f));
        var bad = (await Rate("5|5|5|1")).Get<EvaluateScoreInfo>("evaluate_score_info")!;      // thought better of it
        // The second rating replaces the first. The three equal marks keep their scores, and the
        // fourth falls by at least 0.1 but not below 3.9.
        Assert.Equal(good.Scores![..3], bad.Scores![..3]);
        Assert.InRange(bad.Scores[3], 3.9f, good.Scores[3] - 0.1f);
        Assert.Equal(200, (await Wren.Post("add_wait_evaluate_num", new { map_id = Shore })).Code);

        Task<Reply> Rate(string score) => Wren.Post("evaluate", new { map_id = Shore, score, content = "UXVhY2s=" });
    }

    /// <summary>
    /// Sets up the fair on Shore. The server is stopped before the tables are written, since the
    /// new one has to start with them. Wren is then a new client that logs in to the account of the
    /// same ticket.
    /// </summary>
    private async Task Open()
    {
        await Server.DisposeAsync();
        Write("TimedEvent", new TimedEventList { configs = { new() { id = 1, first_week = 0, weeks = 1, map_id = Shore } } });
        Write("Map", new MapList
        {
            configs = { new() { id = 1, type = (int)MapType.HOME }, new() { id = Shore, type = (int)MapType.ACTIVITY, achieve_ids = [TestContent.Milk], activity_evaluation_switch = 1 } },
        });
        // Links the main task to its one goal, entering Shore, and to its prize of one mill.
        Write("TaskMain", new TaskMainList
        {
            configs = { new() { id = Last, map_id = Shore, task_type = (int)TaskKind.Special, sub_task_ids = [1], reward_ids = { new() { Items = [TestMap.Mill] } }, reward_nums = { new() { Items = [1] } } } },
        });
        Write("TaskSub", new TaskSubList { configs = { new() { id = 1, task_type = (int)GoalKind.EnterMap, target_ids = Shore, demand = 1 } } });
        Write("RetroActivityTemplate", new RetroActivityTemplateList { configs = { new() { id = Shore, currency_id = Coin } } });
        Write("RetroActivityChange", new RetroActivityChangeList { configs = { new() { id = Shore, change = { new() { change_id = TestMap.Mill, change_num = 5 } } } } });
        Write("RetroShopItem", new RetroShopItemList { configs = { new() { id = 7, map_id = Shore, item_id = TestContent.Bread, item_num = 1, cost_num = 2, buy_count = 1 } } });
        Write("RetroTaskType", new RetroTaskTypeList
        {
            configs = { new() { id = Grass, target_ids = [(int)GoalKind.Clear] }, new() { id = Eggs, target_ids = [(int)GoalKind.Gain, TestContent.Egg] } },
        });
        // The entries of currency_num go with those of achieve_target by position: 3 coins for
        // grass and 4 for eggs. The name is qualified because Player has a RetroTaskList too.
        Write("RetroTask", new Shared.RetroTaskList
        {
            configs = { new() { id = Shore, achieve_target = { new() { task_id = Grass, count = 1 }, new() { task_id = Eggs, count = 1 } }, currency_num = [3, 4], last_reward = Bundle } },
        });
        Server = await Start();
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");

        void Write(string table, object list) => File.WriteAllBytes(Path.Combine(ContentFolder, "GDS", $"{table}.dat"), TableModel.Write(list));
    }

    /// <summary>The next fair, and what is told as it begins.</summary>
    private async Task<Reply> Next()
    {
        // If a fair is on, the clock goes to its beginning plus four weeks, otherwise to the
        // beginning of the run that was found. Two days into a fair that is 28 - 2 = 26 days
        // ahead, so calling Next twice gives two different fairs.
        var run = Calendar.RunOf(new() { weeks = 1 }, Server.Clock.Now);
        Server.Clock.Advance(run.Begins - Server.Clock.Now + (run.IsOn(Server.Clock.Now) ? 4 * Calendar.Week : 0));
        return await Wren.Post("player");
    }

    private async Task Enter() => Assert.Equal(200, (await Wren.Post("enter_map", new { map_id = Shore })).Code);

    private async Task Mine() => Assert.Equal(200, (await Wren.Post("mine", new { map_id = Shore, item_id = TestMap.Grass, mine_power = 1 })).Code);

    private async Task<int> Claim(int target) => (await Wren.Post("retro_claim", new { map_id = Shore, task_id = target, type = 0 })).Code;

    private async Task<int> Buy() => (await Wren.Post("retro_buy", new { id = 7 })).Code;

    private async Task<int> Win(string choice) => (await Wren.Post("task_get", new { task_id = Last, is_change = choice })).Code;

    /// <summary>
    /// The list comes with the login reply, so each call logs Wren in again. The order is kept,
    /// because one test compares it.
    /// </summary>
    private async Task<List<(int Id, int Count)>> Prizes() =>
        (await Wren.Login("Wren's device")).Get<PrizeList>("prize_list")!.Prizes.ConvertAll(static it => (it.ResourceId, it.Count));

    private async Task<int> Mills() => (await Prizes()).Where(static it => it.Id == TestMap.Mill).Sum(static it => it.Count);
}
