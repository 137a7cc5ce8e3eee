/*
 * Runs the cooperative's chat with two players on one test server: the client from GameFixture,
 * and robin, who acts through posts and a raw chat socket. The constructor brings both to level 8
 * and lets the client found a cooperative, so a test starts with the client in charge and robin
 * outside; LetRobinIn brings robin in where that is needed. What one side does reaches the other
 * later, so the tests wait with Headless.Until before they assert. The client's state is read
 * through the manager singletons, and Dispose leaves the clearing up to the fixture.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Two players of one cooperative: one has the client, the other one posts.</summary>
public sealed class CoopChatTests : IDisposable
{
    private const int Wheat = 10030;

    /// <summary>
    /// xUnit makes a new instance for each test, and field initialisers run before the constructor
    /// body, so the login is done when the constructor starts to use the game.
    /// </summary>
    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public CoopChatTests()
    {
        game.RiseTo(8);
        game.Give(ItemIds.Gold, 2000);
        robin = game.Meet();
        // Robin has no client to level up with, so the exp_sum of level 8 is given by post. It
        // matches the open_level of the cooperative founded next.
        GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Exp} {RoleLevelConfig.GetRow(8)!.exp_sum}" }));
        Assert.True(game.Ask("coop_create", new()
        {
            { "name", "Jam Jar" }, { "des", "" }, { "open_type", 1 }, { "open_level", 8 }, { "lang", "en" }, { "badge_and_flag", Cooperatives.DefaultBadge }, { "reserve", 2 }, { "statistics_display", 1 },
        }));
        Assert.True(Coop.IsHaveCoop());
    }

    private static CoopDataManager Coop => CoopDataManager.Instance;
    private static ChatDataManager Chat => ChatDataManager.Instance;
    private static int Now => TimeManager.Instance.GetServerTime();
    /// <summary>
    /// The query is lazy: whoever holds it reads the chat list anew each time, which the waiting
    /// lambdas depend on. The order is that of the list, newest first.
    /// </summary>
    private static IEnumerable<string> Said => Chat.GetChatList().Where(static it => it.type == ChatRow.Text).Select(static it => it.chatsContent);

    public void Dispose() => game.Dispose();

    private void LetRobinIn()
    {
        // The answer 200 only says that the server has let robin in. The wait makes sure that the
        // client knows it too.
        Assert.Equal(200, GameFixture.Let(robin.Post("coop_join", new { coop_id = Coop.GetMyCoopID() })).Code);
        Headless.Until(() => Coop.IsCoopMember(robin.UserId));
    }

    /// <summary>
    /// Opens a chat line for robin and reads the first answer away, so that a later Hears starts
    /// with what is said from then on. The caller has to dispose of the socket.
    /// </summary>
    private TestSocket RobinsChat()
    {
        var socket = new TestSocket(game.Server.ChatPort);
        socket.Send(SOCKET_REQUEST_ID.LOGIN, new LoginProToBuf { UserId = robin.UserId, Token = robin.Token }).Wait();
        // what was said before comes with the answer
        socket.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test).Wait();
        return socket;
    }

    /// <summary>
    /// Waits until the line is sent, not until anybody has it. The server sends lines back to the
    /// speaker as well, so Hears on the same socket proves that a line has gone through.
    /// </summary>
    private static void Says(TestSocket who, string text) => who.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = (int)SOCKET_REQUEST_ID.CHAT, ChatsContent = text }).Wait();

    private static string Hears(TestSocket who) => who.Receive<Chats>(SOCKET_REQUEST_ID.CHAT).Result.ChatsContent;

    [Fact]
    public void What_is_said_while_the_line_is_down_comes_with_the_next_one_and_nothing_comes_twice()
    {
        LetRobinIn();
        // Robin's joining leaves this text in the chat. It is awaited first so that it cannot push
        // in later, and it is left out of the check for doubles at the end.
        Headless.Until(static () => Said.Contains(UtilsFunc.I18n("Community_word_87")));
        using var robins = RobinsChat();
        Assert.True(Chat.RequestSendChat("Hello <b>"));
        Assert.Equal("Hello <b>", Hears(robins));

        // Robin hears both lines back while the client is cut off, so the server has surely dealt
        // with them before the client connects again. Without that, they could arrive as ordinary
        // new lines and prove nothing about catching up.
        NetworkManager.Instance.DisConnectChat();
        foreach (string text in (string[])["One", "Two"]) Says(robins, text);
        Assert.Equal("One", Hears(robins));
        Assert.Equal("Two", Hears(robins));
        Assert.DoesNotContain("One", Said);
        NetworkManager.Instance.ConnectChat();
        Headless.Until(static () => Said.Contains("Two"));
        // A double might come a little after the first copy. The extra steps give it time to show
        // up before the lines are compared.
        Headless.Step(60);
        Assert.Equal(["Two", "One"], Said.Take(2));
        Assert.Distinct(Said.Where(static it => it != UtilsFunc.I18n("Community_word_87")));
    }

    [Fact]
    public void A_members_card_tells_who_they_are()
    {
        LetRobinIn();
        PlayerInfoView.Show(robin.UserId);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PlayerInfoView));
        var card = GUIManager.Live<PlayerInfoView>()!;
        Assert.Equal(("Wren", "8"), (card.tx_name.Text, card.tx_lv.Text));
    }

    [Fact]
    public void What_is_said_the_moment_the_line_is_there_is_heard()
    {
        // RequestSendChat returns false as long as the line is not ready. Trying again every 5 ms
        // gets the words out at almost the first moment they are accepted.
        NetworkManager.Instance.ConnectChat();
        while (!Chat.RequestSendChat("First!")) Thread.Sleep(5);
        Headless.Until(static () => Said.Contains("First!"));
    }

    [Fact]
    public void A_line_that_comes_again_by_another_road_is_the_same_line()
    {
        Chats line = new() { UserId = robin.UserId, Type = 9, CreateTime = Now, ChatsContent = "Ahoy" };
        // The same line comes once in a list and once alone. Only the second has its Id set, so
        // the client must know it again by the rest: speaker, time and words.
        Chat.RpDualChatMsg(new() { Chats = { line } });
        Chat.RpSingleChatMsg(new() { Id = 7, UserId = line.UserId, Type = 9, CreateTime = line.CreateTime, ChatsContent = line.ChatsContent });
        Assert.Single(Said, "Ahoy");
    }

    /// <summary>
    /// The buff doubles the speed of the wait. With a wait of 100 s and a buff of 20 s, the first
    /// 20 s use up 40, the other 60 take their full time, and the wait ends at 80, which is whole
    /// minus runs. While the buff is on, the client reckons with whole / 2, here 50.
    /// </summary>
    [Fact]
    public void When_a_buff_is_over_the_rest_of_the_wait_for_goods_takes_its_full_time_again()
    {
        const int laboratory = 29009, buff = 5;
        int whole = GlobalConfig.Number("cooperative_request_time"), runs = LaboratoryConfig.GetRow(buff)!.duration;
        game.RiseTo(13);
        game.Give(ItemIds.Gold, 5000);
        GameFixture.EnterInPeace();
        game.Build(laboratory);
        foreach (var cost in LaboratoryConfig.GetRow(buff)!.cost) game.Give(cost.item_id, cost.count);
        Form wheat = new() { { "resource_id", Wheat } };
        Assert.True(game.Ask("coop_resource_apply", wheat));
        Headless.Until(static () => Chat.GetMyHelpInfo() != null);
        int asked = Chat.GetMyHelpInfo()!.CreateTime;
        Assert.True(game.Ask("laboratory_buy", new() { { "buff_config_id", buff } }));
        Assert.InRange(Chat.GetHelpRefreshTime(), asked + whole / 2, asked + whole / 2 + 3);

        Pass(runs);
        // The result is dropped: the call is made for its effect on the client, before the refresh
        // time is read again.
        LaboratoryDataManager.Instance.GetCurActiveBuffs();
        Assert.InRange(Chat.GetHelpRefreshTime(), asked + whole - runs - 3, asked + whole - runs + 3);
        // Stops 10 seconds short of the end, so that the refusal and the consent that follows it
        // pin down the moment from both sides.
        Pass(Chat.GetHelpRefreshTime() - Now - 10);
        Assert.False(game.Ask("coop_resource_apply", wheat));
        Pass(10);
        Assert.True(game.Ask("coop_resource_apply", wheat));

        // Moves the server's clock and then makes a request, so that the client hears from the
        // server at the new time. Now and the refresh time are read on the client's side.
        void Pass(int seconds)
        {
            game.Server.Clock.Advance(seconds);
            game.Ask("player");
        }
    }

    [Fact]
    public void Members_load_what_somebody_asks_for_in_the_chat()
    {
        LetRobinIn();
        game.RiseTo(10);
        Assert.True(game.Ask("gm", new() { { "gm", "fog 4 14" } }));
        GameFixture.EnterInPeace();
        game.Build(MerchantShips.Harbour);
        Assert.True(game.Ask("send_help_ship", new() { { "index", 0 } }));
        Headless.Until(static () => Chat.GetChatList().Exists(static it => it.type == ChatRow.Help));
        GameFixture.Let(robin.Post("gm", new { gm = "give 10000 2" }));
        // Robin names the client in help_user_id, so the goods go to the client's ship.
        foreach (int index in (int[])[0, 1])
            Assert.Equal(200, GameFixture.Let(robin.Post("deliver_item_ship", new { index, use_voucher = 1, help_user_id = NetworkManager.Instance.UserID })).Code);
        Headless.Until(static () => !Chat.GetChatList().Exists(static it => it.type == ChatRow.Help));
    }

    [Fact]
    public void Whoever_is_in_a_cooperative_has_an_island_that_guests_can_see()
    {
        GameFixture.EnterInPeace();
        // The expected cooperative follows from the host's id by whole division: 10 gives 1, 25
        // gives 2 and 39 gives 3.
        foreach (int host in (int[])[10, 25, 39])
        {
            var map = GameFixture.Visit(host);
            Headless.Until(static () => Coop.GetVisitCoop() != null);
            Assert.NotEmpty(map.GetGameObjectByResoureId(MerchantShips.Harbour));
            Assert.Equal(host / 10, Coop.GetVisitCoop()!.Id);
        }
        // The visited cooperative is kept apart from the player's own, which must have outlived
        // all three visits.
        Assert.True(Coop.IsHaveCoop());
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Goods_are_asked_for_and_given_and_whoever_is_sent_away_hears_no_more()
    {
        LetRobinIn();
        Chat.RequestResHelp(Wheat);
        Headless.Until(static () => Chat.GetMyHelpInfo() != null);
        // Counted after the request and before the gift, so that the one more can only be robin's.
        int before = BagDataManager.Instance.GetItemCountById(Wheat);
        GameFixture.Let(robin.Post("gm", new { gm = $"give {Wheat} 1" }));
        Assert.Equal(200, GameFixture.Let(robin.Post("coop_resource_help", new { help_user_id = NetworkManager.Instance.UserID, resource_id = Wheat })).Code);
        Headless.Until(static () => Chat.GetMyHelpInfo()!.HelpedNum == 1);
        Headless.Until(() => BagDataManager.Instance.GetItemCountById(Wheat) == before + 1);
        // The var pattern matches whatever Find returns and merely gives the row a name, so that
        // three of its fields can be compared at once.
        Assert.Equal((ChatRow.Goods, Wheat, 1), Chat.GetChatList().Find(static it => it.type == ChatRow.Goods) is var row ? (row.type, row.helpResID, row.helpResNum) : default);

        // Robin gets the lead, and uses it
        int club = Coop.GetMyCoopID();
        // Handing over post 1 drops the client to post 2. From then on robin can send the founder
        // away.
        Coop.ChangeMemberPost(robin.UserId, 1);
        Headless.Until(static () => Coop.GetMyselfPurview() == 2);
        Assert.Equal(200, GameFixture.Let(robin.Post("coop_exit", new { exit_user_id = NetworkManager.Instance.UserID })).Code);
        Headless.Until(static () => !Coop.IsHaveCoop());
        Assert.DoesNotContain(Chat.GetChatList(), static it => it.type != ChatRow.Notice);
        Headless.Until(() => Coop.JoinCoopCoolById(club) > 0);
        // The wait counts down from kicked_interval. The 120 seconds allow for the time that has
        // passed since the exit.
        Assert.InRange(Coop.JoinCoopCoolById(club), CooperativeConfig.instance!.kicked_interval - 120, CooperativeConfig.instance!.kicked_interval);
    }
}
