/*
 * Checks that the game's time never runs back and stays sensible when the machine's clock jumps,
 * whether the server is running or closed. Server.Clock.Advance moves the clock of a running
 * server, while StartAt closes the server and opens it on the same data with a new ServerClock.
 * What the game knows of earlier time after StartAt must therefore come from the data folder. The
 * tests compare Server.Clock.Now, the game's time, with the machine time they keep in local
 * variables.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>The machine's clock is put ahead and back. The game's only ever goes on.</summary>
public sealed class ServerClockTests : CrewTest
{
    /// <summary>
    /// Times are in seconds and held in an int, which leaves little room: the tests begin at
    /// 1,800,000,000, and eight years more make 2,052,288,000 of at most 2,147,483,647.
    /// </summary>
    private const int Contest = 8, Target = 11, Group = 12, Minutes = 300, Hour = Calendar.Hour, Day = Calendar.Day, Week = Calendar.Week, Year = 365 * Day;

    [Theory]
    [InlineData(4 * Hour, false)]       // from Sunday evening into the next week
    [InlineData(4 * Hour, true)]
    [InlineData(40 * Week, false)]      // to the next fair but nine
    [InlineData(40 * Week, true)]
    [InlineData(8 * Year, true)]
    public async Task Whoever_played_while_it_was_ahead_is_neither_stuck_nor_paid_twice_nor_short(int ahead, bool isClosedMeanwhile)
    {
        await OpenFair();
        await Wren.Gets(Egg, 25);
        int machine = Server.Clock.Now;
        // Claimed before the clock jumps, so that the second claim below can show whether the
        // reward is paid twice.
        Assert.Equal(200, (await Wren.Post("claim_target_reward", new { target_id = 0 })).Code);
        await Place(TestMap.Hut, 1, 0);
        int early = await StartMill(y: 0);

        // OpenFair stops two hours before the week ends, so even the shortest lead of four hours
        // crosses into the next week and ends the contest.
        Server.Clock.Advance(ahead);
        int crew = await Found(Cooperatives.Open);
        await Ask(Wren, "coop_rank_group");
        await Ask(Wren, "claim_group_reward");
        int late = await StartMill(y: 1);
        await Wren.Gets(ItemIds.Energy, -50);
        int seen = Server.Clock.Now;

        if (isClosedMeanwhile) await StartAt(machine);
        else Server.Clock.Advance(-ahead);
        // The machine has gone back by the whole lead, yet the game's time stands exactly where it
        // was last seen.
        Assert.Equal(seen, Server.Clock.Now);
        await Ask(Wren, "claim_group_reward", code: 400);
        await Ask(Wren, "claim_target_reward", new { target_id = 0 }, 400);
        Assert.Equal(crew, (await Ask(Wren, "coop_self_info")).Get<Cooperative>("cooperative")!.Id);
        await Ask(Wren, "coop_rank_group");

        Server.Clock.Advance(180);
        // One mill was started before the lead and one during it. Both must be done 180 seconds
        // after the clock was put back, or the player would be stuck waiting for the lead to pass.
        foreach (int mill in (int[])[early, late]) await Ask(Wren, "getting_production", new { map_id = 1, item_id = mill });
        await Wren.Gets(ItemIds.Energy, 0);
        Assert.Equal((2, 11), (Wren.InBag(Flour), Wren.Record.PowerNum));
        Server.Clock.Advance(Week);
        await Ask(Wren, "coop_rank_group");
    }

    [Theory]
    [InlineData(4 * Hour, 2 * Hour, 3 * Hour)]                      // things go on at half their pace
    [InlineData(4 * Hour, 8 * Hour, 0)]
    [InlineData(4 * Hour, 9 * Day, 0)]
    [InlineData(2 * Week + 3 * Day, 4 * Day, 2 * Week)]             // Monday is Monday again
    [InlineData(2 * Week + 3 * Day, 10 * Day, 2 * Week)]
    [InlineData(2 * Week + 3 * Day, 90 * Day, 0)]
    [InlineData(0, 8 * Year, -417 * Week)]                          // a year that was mistyped
    public async Task A_lead_shrinks_while_the_game_is_closed(int lead, int closed, int left)
    {
        // The first StartAt puts the machine back and leaves the game ahead by the lead; the
        // second lets the closed time pass. What is left is game time less machine time. With a
        // lead of 4 hours and 2 hours closed, the game moves on 1 hour, so 3 remain. After 8
        // mistyped years, or 2920 days, it moves on 1 day and falls 417 whole weeks behind, which
        // keeps the weekday.
        int machine = Server.Clock.Now;
        Server.Clock.Advance(lead);
        await Wren.Post("player");
        await StartAt(machine);
        await StartAt(machine + closed);
        Assert.Equal(left, Server.Clock.Now - machine - closed);
    }

    [Theory]
    [InlineData(11 * Year, 0, 0, false)]            // an empty battery
    [InlineData(11 * Year, 0, 0, true)]
    [InlineData(11 * Year, 0, 180, false)]          // put right by hand
    [InlineData(11 * Year, 0, 180, true)]
    [InlineData(11 * Year, 40 * Week, 0, false)]    // it had been ahead before
    [InlineData(11 * Year, 40 * Week, 180, true)]
    [InlineData(5 * Day, 0, 0, false)]
    [InlineData(5 * Day, 40 * Week, 180, true)]
    public async Task A_clock_that_falls_behind_and_is_put_right_has_changed_nothing(int behind, int lead, int tooEarly, bool isClosed)
    {
        // Here at is what the machine's clock shows now, machine is the right time, and begin is
        // the game's time at the outset, lead included.
        int machine = Server.Clock.Now, at = machine, begin = machine + lead;
        Server.Clock.Advance(lead);
        await Wren.Post("player");
        await StartAt(machine);

        // Three rounds, so that an error too small to matter once would add up.
        for (int day = 1; day < 4; day++)
        {
            await Put(machine - behind);
            await Put(machine - behind);    // each start finds the battery empty
            await Put(machine - tooEarly);
            await StartAt(at = machine += Day);
            // The few minutes played under the wrong clock must not be added: each round moves the
            // game on by exactly one day.
            Assert.Equal(begin + day * Day, Server.Clock.Now);
        }

        // Sets the machine's clock to the given time, by a restart or while running, and plays for
        // five minutes. Advance takes a difference, so at has to be kept up to date: the second
        // call of a round goes back just the 300 seconds that the first one played.
        async Task Put(int to)
        {
            if (isClosed) await StartAt(to);
            else Server.Clock.Advance(to - at);
            Server.Clock.Advance(Minutes);
            at = to + Minutes;
            Assert.Equal(200, (await Wren.Post("player")).Code);
        }
    }

    [Theory]
    [InlineData(11 * Year, 60 * Day)]
    [InlineData(30 * Day, 12 * Hour)]               // the month, then the afternoon
    public async Task One_that_is_put_right_by_steps_costs_a_week_at_most(int behind, int stillBehind)
    {
        int machine = Server.Clock.Now;
        // The last error is 0, so the clock ends up right. Each correction on the way looks like
        // time that has passed, and together they may put the game ahead by a week at most, and
        // never behind.
        foreach (int error in (int[])[behind, stillBehind, 0]) await StartAt(machine - error);
        Assert.InRange(Server.Clock.Now, machine, machine + Week);
    }

    [Theory]
    [InlineData(53 * Week, 0)]
    [InlineData(8 * Year, 0)]
    [InlineData(8 * Year, 11 * Year)]               // each start finds the battery empty
    public async Task Whoever_was_away_for_years_finds_that_time_has_passed_and_goes_on_as_before(int away, int behind)
    {
        int machine = Server.Clock.Now;
        await StartAt(machine + away);
        int back = Server.Clock.Now;
        // Long absences need not count in full, but at least a day must pass and the game may not
        // overtake the machine.
        Assert.InRange(back, machine + Day, machine + away);
        foreach (int later in (int[])[20 * Hour, 40 * Hour, 2 * Week])
        {
            // The times count from the return, not from the previous round. With behind at 0 both
            // starts are at the same time; otherwise the first shows a clock eleven years slow,
            // which must leave no trace.
            await StartAt(machine + away + later - behind);
            await StartAt(machine + away + later);
            Assert.Equal(back + later, Server.Clock.Now);
        }
    }

    [Theory]
    [InlineData(2037)]
    [InlineData(2015)]
    [InlineData(1970)]
    public async Task A_farm_that_begins_by_a_wrong_clock_goes_on_by_the_right_one(int year)
    {
        int right = Server.Clock.Now, wrong = (int)new DateTimeOffset(year, 7, 4, 9, 0, 0, default).ToUnixTimeSeconds();
        await Server.DisposeAsync();
        // The farm made during set-up began by the right clock, so its data has to go. The server
        // is closed first because it uses the database in there, and Wren needs a new login
        // because her account goes too.
        Directory.Delete(DataFolder, recursive: true);
        Server = await GameServer.Start(Options with { Clock = new ServerClock(wrong) });
        Wren = new TestPlayer(Server.ActionUrl);
        await Wren.Login("Wren's device");
        await StartAt(wrong + 30 * Day);
        int seen = Server.Clock.Now;
        foreach (int day in (int[])[0, 1, 2])
        {
            await StartAt(right + day * Day);
            // The game neither goes back nor passes the right time. For 2037 both can hold only if
            // the game never took over that year, as seen was read while the machine showed it.
            Assert.InRange(Server.Clock.Now, seen, right + day * Day);
            // Equal time to the end of the week means that the game may be whole weeks behind, but
            // has the right weekday and hour.
            Assert.Equal(Calendar.EndOfWeek(right + day * Day) - right - day * Day, Calendar.EndOfWeek(Server.Clock.Now) - Server.Clock.Now);
        }
    }

    [Fact]
    public async Task What_an_older_server_kept_by_a_clock_that_was_ahead_is_not_in_the_future()
    {
        int machine = Server.Clock.Now;
        await Server.DisposeAsync();
        using (var database = Database.Open(Path.Combine(DataFolder, "server.db")))
        {
            // Brings the database into the older form: no clock table, but a time with each
            // message. The latest such time, a week ahead, must become the game's time at the next
            // start.
            database.InTransaction(() =>
            {
                database.Run("DROP TABLE clock");
                database.Run("ALTER TABLE message ADD COLUMN time INTEGER NOT NULL DEFAULT 0");
                return database.Run("UPDATE message SET time = $0 WHERE name = 'player'", machine + Week);
            });
        }
        await StartAt(machine);
        Assert.Equal(machine + Week, Server.Clock.Now);
    }

    /// <summary>
    /// Restarts the server on the same data with the machine's clock at the given time. The old
    /// server is closed before the new one opens the data. Wren keeps her id and token instead of
    /// logging in again, so the request at the end also shows that her session has outlived the
    /// restart.
    /// </summary>
    private async Task StartAt(int machine)
    {
        await Server.DisposeAsync();
        Server = await GameServer.Start(Options with { Clock = new ServerClock(machine) });
        Wren = new TestPlayer(Server.ActionUrl) { UserId = Wren.UserId, Token = Wren.Token };
        Assert.Equal(200, (await Wren.Post("player")).Code);
    }

    /// <summary>It is the last evening of its contest.</summary>
    private async Task OpenFair()
    {
        // The tables refer to each other by id: the event names the contest, and the contest names
        // its two rewards. Wren's 25 eggs are well above the 10 points set for the target and for
        // entering a group.
        Replace(ContentFolder, "TimedEvent", new TimedEventList { configs = { new() { id = 1, weeks = 1, rank_activity_id = Contest } } });
        Replace(ContentFolder, "RankActivity", new RankActivityList
        {
            configs =
            {
                new()
                {
                    id = Contest, type = (int)RankActivityType.Targets, show_shop = 1, shop_cost_item_id = Egg, enter_group_score = 10,
                    target = { new() { target_point = 10, reward = Target } }, rank_group = { new() { index = 50, reward = Group } },
                },
            },
        });
        Replace(ContentFolder, "OrderReward", new OrderRewardList
        {
            configs = { new() { id = Target, item_reward_ids = [ItemIds.Gold], item_reward_nums = [7] }, new() { id = Group, item_reward_ids = [ItemIds.Gem], item_reward_nums = [5] } },
        });
        // Comes after the tables are written, so that the new server starts with them.
        await StartAt(Calendar.EndOfWeek(Server.Clock.Now) + Week - 2 * Hour);
    }

    /// <returns>A workshop that is at work.</returns>
    private async Task<int> StartMill(int y)
    {
        // The caller's y keeps the two mills apart; the hut stands at x = 1.
        int mill = await Place(TestMap.Mill, 2, y);
        await Wren.Gets(Wheat, 3);
        await Ask(Wren, "compose", new { map_id = 1, item_id = mill, product_id = Flour });
        return mill;
    }

    /// <summary>
    /// Expects the build to change exactly one item on the map and returns its id.
    /// </summary>
    private async Task<int> Place(int building, int x, int y) =>
        Assert.Single((await Ask(Wren, "build", new { map_id = 1, x, y, resource_id = building })).Get<MapData>("map_change")!.mapItems).ItemId;
}
