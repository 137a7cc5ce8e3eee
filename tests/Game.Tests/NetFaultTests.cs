/*
 * Checks the network layer over a line that loses, spoils or refuses requests on command. Faults
 * are queued before a request goes out, and the tests then compare the bag and gold the client
 * shows with what the server must have done. A change made ahead of the answer is handed over with
 * its request, is taken back on failure, and is followed by fresh data once the line works again.
 * Tests that lose everything must clear the queue before they wait for that. The last one puts a
 * plain listener in the server's place to look at the socket itself.
 */
using System.Net;
using System.Net.Sockets;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Whatever happens on the way to the server, nothing is lost and nothing is done twice.</summary>
public sealed class NetFaultTests : IDisposable
{
    /// <summary>
    /// Gold for one tomato, so a sale of two brings 4.
    /// </summary>
    private const int Tomato = 10032, Price = 2;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    /// <summary>
    /// Five tomatoes are enough for two sales of two, which the tests need to tell a repeated
    /// request from a new one.
    /// </summary>
    public NetFaultTests()
    {
        line = game.OverFaultyLine();
        game.Login().Give(Tomato, 5);
    }

    /// <summary>
    /// What the client shows, which may differ from what the server has for as long as answers are
    /// missing.
    /// </summary>
    private static (int Tomatoes, int Gold) Held => (BagDataManager.Instance.GetItemCountById(Tomato), PlayerDataManager.Instance.GetGoldNum());
    private static Form TwoTomatoes => new() { { "item_id", Tomato }, { "count", 2 } };
    /// <summary>
    /// Far more than the bag holds, so a working server has to say no. It shows that a plain
    /// refusal gives false without a dialog.
    /// </summary>
    private static Form TooMany => new() { { "item_id", Tomato }, { "count", 99 } };
    /// <summary>
    /// Null as long as the player has not been told of a failure.
    /// </summary>
    private static string? Told => RestartDialog.Instance.Text;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// There are just two faults in the queue, so a later try gets through. Where the answer was
    /// lost the server has already sold, and the repeat must not sell again.
    /// </summary>
    [Theory]
    [InlineData(Fault.Lost, Fault.Lost)]
    [InlineData(Fault.AnswerLost, Fault.AnswerLost)]
    [InlineData(Fault.AnswerLost, Fault.Busy)]
    public void What_goes_wrong_for_a_while_is_done_once(params Fault[] faults)
    {
        var (tomatoes, gold) = Held;
        foreach (var fault in faults) line.Faults.Enqueue(fault);
        // The bag goes down by two at once, before the answer. The request carries that change
        // along so that it can be undone if the sale fails.
        Assert.True(game.Ask("sell_item", TwoTomatoes, BagDataManager.Instance.UpdateBagCache(Tomato, -2)));
        // One sale, whatever the number of tries: 3 tomatoes left and 4 gold more. Sold twice, it
        // would be 1 tomato and 8 gold.
        Assert.Equal((tomatoes - 2, gold + 2 * Price), Held);
        Assert.Null(Told);
    }

    [Theory]
    [InlineData(Fault.Empty)]
    [InlineData(Fault.Rubbish)]
    [InlineData(Fault.Refused)]
    public void What_the_server_has_not_done_is_given_back_and_the_next_action_goes_out(Fault fault)
    {
        var (tomatoes, gold) = Held;
        line.Faults.Enqueue(fault);
        // These faults end the request with a failure, and the two tomatoes come back. The same
        // sale right after must work, so nothing of the failed one may block it.
        Assert.False(game.Ask("sell_item", TwoTomatoes, BagDataManager.Instance.UpdateBagCache(Tomato, -2)));
        Assert.Equal((tomatoes, gold), Held);
        Assert.True(game.Ask("sell_item", TwoTomatoes));
        Assert.Equal((tomatoes - 2, gold + 2 * Price), Held);
        Assert.False(game.Ask("sell_item", TooMany));
        Assert.Null(Told);
    }

    /// <summary>
    /// If the answers get lost, the server has sold two: after the failure the client shows 5
    /// tomatoes, then 3 once the line is back, and 1 after the second sale. If the requests get
    /// lost, it goes 5, 5, 3.
    /// </summary>
    [Theory]
    [InlineData(Fault.AnswerLost, 2)]
    [InlineData(Fault.Lost, 0)]
    public void What_is_not_answered_for_a_minute_is_over_the_truth_is_seen_and_who_asks_for_the_same_then_means_something_else(Fault fault, int sold)
    {
        var (tomatoes, gold) = Held;
        LoseAll(fault);
        Assert.False(game.Ask("sell_item", TwoTomatoes, BagDataManager.Instance.UpdateBagCache(Tomato, -2)));
        Assert.Equal((tomatoes, gold), Held);
        // With the faults gone, the questions that the client asks on its own can get through, and
        // waiting for them to end makes the truth visible.
        line.Faults.Clear();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Equal((tomatoes - sold, gold + sold * Price), Held);

        Assert.True(game.Ask("sell_item", TwoTomatoes, BagDataManager.Instance.UpdateBagCache(Tomato, -2)));
        Assert.Equal((tomatoes - sold - 2, gold + (sold + 2) * Price), Held);
        Assert.False(game.Ask("sell_item", TooMany));
        Assert.Null(Told);
    }

    [Fact]
    public void The_truth_is_seen_too_when_nothing_that_waits_behind_a_clearing_can_be_done()
    {
        LoseAll(Fault.Lost);
        bool failed = false;
        // Both requests have an empty form, so the server has nothing it could do for them. The
        // second waits behind the first, and its failure marks the point where both are over.
        NetworkManager.Instance.Request("mine", [], null, static () => { });
        NetworkManager.Instance.Request("mine", [], null, () => failed = true);
        Headless.Until(() => failed, 100);
        line.Faults.Clear();
        // Forgets the tries so far, so that the list holds what goes out once the line is back:
        // one question for the player and one for the bag.
        line.Posted.Clear();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Equal(["player", "package"], line.Posted);
    }

    [Fact]
    public void Who_looks_again_at_an_island_begins_nothing_anew_there()
    {
        const int Fair = 100, Wheel = 24001, MoleGate = 24040, Ticket = 13000;
        game.RiseTo(9);
        GameFixture.EnterInPeace();
        game.WaitForEvent(Fair);
        GameFixture.Enter(Fair);
        game.LiftFog();
        game.Give(Ticket, 3);
        Assert.True(game.Ask("draw", At(Wheel)));
        // Kept to compare after the island has been entered again: a new round would bring other
        // prizes.
        int[] prizes = Prizes();
        game.Advance(60);    // enough for a game with the moles

        LoseAll(Fault.Lost);
        Assert.False(game.Ask("sell_item", TwoTomatoes));
        line.Faults.Clear();
        line.Posted.Clear();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Contains("enter_map", line.Posted);
        // Loading the island again must neither draw new prizes nor start the time of the mole
        // game afresh, or the server would refuse its end as too early.
        Assert.Equal(prizes, Prizes());
        Assert.True(game.Ask("finish_mouse", At(MoleGate)));

        static int[] Prizes() => [.. LotteryDataManager.Instance.GetCurTurnInfo(IdOf(Wheel))!.DrawInfoes.Select(static it => it.ItemId)];
        static int IdOf(int building) => MapManager.Instance.GetBuildingBaseGameDataByResourceId(building)[0].id;
        static Form At(int building) => new() { { "map_id", Fair }, { "item_id", IdOf(building) } };
    }

    [Fact]
    public void What_was_done_to_the_island_unheard_is_seen_there()
    {
        GameFixture.Enter();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        LoseAll(Fault.AnswerLost);
        // The server has lifted the fog, but the client believes the request failed and still
        // shows some. A value other than 0 is a tile in fog.
        Assert.False(game.Ask("gm", new() { { "gm", "fog" } }));
        Assert.Contains(FogManager.Instance.GetFogData()!, static it => it != 0);
        line.Faults.Clear();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.DoesNotContain(FogManager.Instance.GetFogData()!, static it => it != 0);
    }

    private void LoseAll(Fault fault)
    {
        // Enough to outlast the repeats of a request until it is given up. What is left over stays
        // in the queue until the test clears it.
        for (int i = 0; i < 30; i++) line.Faults.Enqueue(fault);
    }

    [Fact]
    public void Where_nobody_would_hear_it_a_new_start_shows_the_truth()
    {
        var (tomatoes, gold) = Held;
        LoseAll(Fault.AnswerLost);
        // Nobody is named to hear of a failure, so the client cannot just report it. It gives the
        // tomatoes back and asks the player to start again.
        NetworkManager.Instance.Request("sell_item", TwoTomatoes, pending: BagDataManager.Instance.UpdateBagCache(Tomato, -2));
        Headless.Until(static () => Told != null, 100);
        Assert.Equal((tomatoes, gold), Held);
        Assert.Equal(UtilsFunc.I18n("tips.need.restart.client"), Told);

        // The line has to work before the button is tapped, since the new start logs in over it.
        // Then the sale shows that the server had made all along.
        line.Faults.Clear();
        Headless.Step(30);
        Headless.Tap("btn_ok");
        GameFixture.WaitForLoginView();
        game.Login();
        Assert.Equal((tomatoes - 2, gold + 2 * Price), Held);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]    // it only has no socket
    public void A_server_that_has_gone_is_missed_by_who_asks_for_nothing(bool gone)
    {
        if (gone) line.Cut();
        // The test has nothing listening on this port, so the socket stays away in both cases, and
        // whether the line is cut makes the difference.
        NetworkManager.Instance.Connect("http://127.0.0.1/api", 9);
        // Seventy seconds, to be past the minute after which a missing server is reported.
        Wait(70);
        Assert.Equal(gone ? UtilsFunc.I18n("network.failure.tips") : null, Told);
    }

    [Fact]
    public void Whoever_has_their_line_back_within_a_minute_notices_nothing()
    {
        var (tomatoes, gold) = Held;
        line.Cut();
        NetworkManager.Instance.Connect("http://127.0.0.1/api", 9);
        NetworkManager.Instance.Request("sell_item", TwoTomatoes);
        // Stays two seconds below the minute. After that the waiting sale must go out once, and
        // thirty seconds more show that no late message comes.
        Wait(58);
        line.Open();
        Wait(30);
        Assert.Equal((tomatoes - 2, gold + 2 * Price), Held);
        Assert.Null(Told);
    }

    private static void Wait(int seconds)
    {
        // Counts in game time. The limit is one second longer than the wait, so it does not strike
        // first.
        double end = Time.Now + seconds;
        Headless.Until(() => Time.Now >= end, seconds + 1);
    }

    [Theory]
    [InlineData(6 * 3600, 1)]      // or the machine has slept
    [InlineData(-6 * 3600, 1)]
    [InlineData(40, 0)]
    public void When_somebody_has_set_the_machines_clock_the_server_is_asked_once_what_time_it_is(int seconds, int questions)
    {
        line.Posted.Clear();
        // Machine and server clock jump by the same amount while game time stands still. Six hours
        // either way make the client ask, forty seconds do not.
        Headless.MoveClock(seconds);
        game.Server.Clock.Advance(seconds);
        Headless.Step();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // Without a question the client goes on counting as before, so after the small jump its
        // time must still differ from the server's.
        Assert.Equal(questions == 1, TimeManager.Instance.GetServerTime() == game.Server.Clock.Now);
        Headless.Advance(100);
        // A hundred seconds later the count is unchanged: one jump leads to one question, not to
        // one at each look at the clock.
        Assert.Equal(questions, line.Posted.Count);
    }

    [Fact]
    public void A_socket_that_is_cut_comes_back_and_says_again_who_is_there()
    {
        // Port 0 lets the system choose a free one, which is then read back from the listener.
        using var server = new TcpListener(IPAddress.Loopback, 0);
        server.Start();
        NetworkManager.Instance.Connect("http://127.0.0.1/api", ((IPEndPoint)server.LocalEndpoint).Port);
        // The socket is closed at the end of each round, which is the cut that the client has to
        // recover from in the next. Gold differs from round to round, so a value left from the
        // round before cannot pass.
        for (int gold = 1; gold < 4; gold++)
        {
            Headless.Until(server.Pending, 60);
            using var socket = server.AcceptTcpClient();
            // Two messages are expected and may arrive in pieces, so it waits for both headers and
            // a good part of the login before reading.
            Headless.Until(() => socket.Available > 2 * BytesWrapper.HEADER_LEN + 70);    // the token is long
            byte[] bytes = new byte[socket.Available];
            socket.GetStream().ReadExactly(bytes);
            int begin = 0;
            // Unwrap moves begin past the message it has read, so the second call finds the tick
            // that follows the login.
            var hello = MessageModel.Instance.Deserialize<LoginProToBuf>(BytesWrapper.Unwrap(bytes, ref begin, bytes.Length)!.data.AsMemory());
            Assert.Equal((NetworkManager.Instance.UserID, NetworkManager.Instance.token), (hello.UserId, hello.Token));
            Assert.Equal((short)SOCKET_REQUEST_ID.TICK, BytesWrapper.Unwrap(bytes, ref begin, bytes.Length)!.handleId);

            // Sends a message the other way, which shows that the new socket is also being read.
            socket.GetStream().Write(BytesWrapper.ToFrame(SOCKET_REQUEST_ID.PLAYER, new Player.Player { Level = 1, GoldNum = gold }));
            Headless.Until(() => PlayerDataManager.Instance.GetGoldNum() == gold);
        }
    }
}
