using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>The regatta of cooperatives: its board of tasks, the week's end, the season's end, and its shop.</summary>
public class RegattaTests : ServerTest
{
    private const int EarlyOars = 1;

    private TestPlayer robin = null!;

    [Fact]
    public async Task A_task_goes_from_the_board_to_the_points_of_the_cooperative()
    {
        await Begin();
        await Ask(Wren, "coop_join", new { coop_id = EarlyOars });
        await Ask(robin, "coop_join", new { coop_id = EarlyOars });
        var board = await Board(Wren);
        Assert.Equal((12, true), (board.Count, board.TrueForAll(it => it.Status == 1 && it.Time == Monday)));

        // who takes one has another put in its place, which has to cool down
        var taken = Tasks(await Ask(Wren, "coop_task_accept", new { id = board[3].Id }));
        Assert.Equal([(board[3].Id, 3, Wren.UserId, 4), (taken[1].Id, 1, 0, 4)], taken.Select(static it => (it.Id, it.Status, it.UserId, it.Index)));
        Assert.Equal(Server.Clock.Now + 3600, taken[1].Time);
        await Ask(robin, "coop_task_accept", new { id = board[3].Id }, 400);
        await Ask(robin, "coop_task_accept", new { id = taken[1].Id }, 400);
        await Ask(Wren, "coop_task_accept", new { id = board[4].Id }, 400);
        await Ask(Wren, "coop_task_claim", new { id = board[3].Id }, 400);

        await Wren.Gets(Wheat, 3);
        Assert.Equal((3, 3), Assert.Single(Tasks(await Ask(Wren, "gm", new { gm = $"give {Bread} 1" })).DefaultIfEmpty((await Board(Wren)).Find(it => it.Id == board[3].Id))) is { } half ? (half.Status, half.Progress) : default);
        var done = Assert.Single(Tasks(await Ask(Wren, "gm", new { gm = $"give {Wheat} 9" })));
        Assert.Equal((5, 5), (done.Status, done.Progress));
        var paid = await Ask(Wren, "coop_task_claim", new { id = done.Id });
        Assert.Equal((8, 100, 10), (Assert.Single(Tasks(paid)).Status, paid.Get<CooperativeScore>("cooperative_score")!.ActivityScore, Wren.InBag(ItemIds.CoopCoin)));
        await Ask(Wren, "coop_task_claim", new { id = done.Id }, 400);
    }

    private static List<CooperativeActivityTask> Tasks(Reply reply) => reply.Get<CooperativeActivityTaskList>("cooperative_activity_task_list")?.CooperativeActivityTasks ?? [];

    private static async Task<List<CooperativeActivityTask>> Board(TestPlayer who) => Tasks(await Ask(who, "coop_task_list"));

    /// <summary>When the week's regatta began.</summary>
    private int Monday => Calendar.EndOfWeek(Server.Clock.Now) - Calendar.Week;

    /// <summary>Two players on the first Monday of a season, who have yet to find a cooperative.</summary>
    private async Task Begin()
    {
        Replace(ContentFolder, "CoopRankDistribution", new CoopRankDistributionList
        {
            configs = { new() { id = 1, task_num_max = 3, reward_num_max = 2 }, new() { id = 2, task_num_max = 4, reward_num_max = 3 }, new() { id = 3, task_num_max = 5, reward_num_max = 4 } },
        });
        Replace(ContentFolder, "OrderCoop", new OrderCoopList
        {
            configs =
            [
                // they are all the same for players, and differ for the board
                .. Enumerable.Range(1, 16).Select(static id => new OrderCoopConfig { id = id, type = 2, target_id = Wheat, target_num = 5, points = 100, coin = 10, last_time = 60 }),
            ],
        });
        Replace(ContentFolder, "CooperativeActivity", new CooperativeActivityList
        {
            configs =
            [
                .. Enumerable.Range(0, 52).Select(static i => new CooperativeActivityConfig
                {
                    id = i + 1, season_id = i / 4 + 1, week_index = i % 4 + 1, target = { new() { target_point = 100, reward = 901 }, new() { target_point = 200, reward = 902 }, new() { target_point = 300, reward = 902 } },
                    rank_group = { new() { index = 1, reward = 1510, rank_score = 10 } },
                }),
            ],
        });
        Replace(ContentFolder, "Global", new GlobalList
        {
            configs =
            {
                new() { id = "coop_task_cd", value = "60" }, new() { id = "coop_task_speed_gem", value = "10" }, new() { id = "coop_task_buy_gem", value = "30" },
                new() { id = "coop_task_reserve_time", value = "60" }, new() { id = "coop_task_reserve_cd", value = "120" }, new() { id = "coop_activity_rank_global_reward", value = "1" },
            },
        });
        await Restart();
        Server.Clock.Advance(Monday + Calendar.Week - Server.Clock.Now);
        robin = new TestPlayer(Server.ActionUrl);
        await robin.Login("Robin's device");
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await Wren.Gets(ItemIds.Gold, 6800);
    }

    private static async Task<Reply> Ask(TestPlayer who, string action, object? fields = null, int code = 200)
    {
        var reply = await who.Post(action, fields);
        Assert.True(reply.Code == code, $"{action}: {reply.Code} {reply.Reason}");
        return reply;
    }
}
