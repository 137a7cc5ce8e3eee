/*
 * Runs actions that touch more than one player against a running server and checks what each of
 * them then holds, hears over sockets and can look up. Tests that need a second player call Meet
 * first, which logs in Robin beside the inherited Wren. The nested Presents class is registered as
 * a feature, so its actions are reached by name through Post or by message id over a socket. They
 * reach another player through call.Of and common property through call.Shared. Connect opens a
 * logged-in socket on which pushes and answers are awaited.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>An action that concerns others as well: what they get, what belongs to all of them, and who hears of it.</summary>
public class ManyPlayersTests : ServerTest
{
    /// <summary>
    /// A player without a login, who exists only once "meet" has kept a Profile row under this id.
    /// </summary>
    private const int Nell = 45;

    /// <summary>
    /// Null until Meet has run, so a test has to await Meet before using it.
    /// </summary>
    private TestPlayer robin = null!;

    protected override IEnumerable<Type> Features => [.. base.Features, typeof(Presents)];

    /// <summary>
    /// The same request goes out twice under one request_id. In the first row the gold still moves
    /// once, 300 + 5 + 7 = 312, with 2 wheat and shared notes of 1 + 5 = 6: the repeat is answered
    /// with 200 but not carried out again. In the second row the refusal leaves the 300 and no
    /// notes.
    /// </summary>
    [Theory]
    [InlineData(0, 312, 2, 6)]
    [InlineData(1, 300, 0, 0)]      // the last step fails
    public async Task What_an_action_changes_arrives_with_everybody_or_with_nobody(int fails, int gold, int wheat, int given)
    {
        await Meet();
        var present = new { to = robin.UserId, fails, request_id = "a1" };
        foreach (int code in (int[])[fails == 0 ? 200 : 400, fails == 0 ? 200 : 400]) Assert.Equal(code, (await Wren.Post("present", present)).Code);

        await robin.Post("player");
        await robin.Post("package");
        Assert.Equal((gold, wheat), (robin.Record.GoldNum, robin.InBag(Wheat)));
        await Wren.Post("player");
        // The two purses hold 600 together before and after, so Wren has 288 once the gift is kept
        // and 300 when it fails.
        Assert.Equal(600 - gold, Wren.Record.GoldNum);
        var presents = (await robin.Post("presents")).Get<Package>("presents")!.PackageItemLists;
        Assert.Equal(given, presents.Sum(static it => it.Count));
        // One note took its id through Wren's call and the other through Robin's, and the two must
        // not collide in the common list.
        Assert.Distinct(presents.Select(static it => it.ItemId));
    }

    [Fact]
    public async Task Friends_hear_what_they_got_once_it_is_kept_and_nobody_else_does()
    {
        await Meet();
        using var game = await Connect(robin, Server.GamePort);
        using var chat = await Connect(robin, Server.ChatPort);
        // The refused gift goes first, so anything it pushed would already be waiting in the
        // sockets ahead of the real messages.
        Assert.Equal(400, (await Wren.Post("present", new { to = robin.UserId, fails = 1 })).Code);
        var answer = await Wren.Post("present", new { to = robin.UserId });
        Assert.Equal((288, 0), (answer.Get<Player.Player>("player")!.GoldNum, Wren.InBag(Wheat)));

        var record = await game.Receive<Player.Player>(SOCKET_REQUEST_ID.PLAYER);
        // the client would hold back what an action of its own has brought
        Assert.Equal((312, "", 0), (record.GoldNum, record.Action, record.ChangePlayers.Count));
        Assert.Equal(2, Assert.Single((await game.Receive<Package>(SOCKET_REQUEST_ID.PACKAGE)).PackageItemLists).Count);
        Assert.Equal(Wren.UserId, (await chat.Receive<Tick>(SOCKET_REQUEST_ID.CHAT)).tick);
    }

    [Fact]
    public async Task What_comes_over_a_socket_is_an_action_like_any_other()
    {
        await Meet();
        using var game = await Connect(robin, Server.GamePort);
        using var chat = await Connect(Wren, Server.ChatPort);
        // COOP_APPLY leads to Presents.Send, where tick holds the recipient's id. Wren's own new
        // record comes back over the socket that sent the message, beside the plain answer under
        // Test.
        await chat.Send(SOCKET_REQUEST_ID.COOP_APPLY, new Tick { tick = robin.UserId });
        Assert.Equal(288, (await chat.Receive<Player.Player>(SOCKET_REQUEST_ID.PLAYER)).GoldNum);
        Assert.Equal(200, (await chat.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test)).Code);
        Assert.Equal(312, (await game.Receive<Player.Player>(SOCKET_REQUEST_ID.PLAYER)).GoldNum);

        await chat.Send(SOCKET_REQUEST_ID.COOP_APPLY, new Tick { tick = 77 });
        // "is var" matches whatever comes, so it only names the answer and lets code and text be
        // compared in one tuple.
        Assert.Equal((400, "There is no user 77"), await chat.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test) is var refused ? (refused.Code, refused.Msg) : default);
        await chat.Send(SOCKET_REQUEST_ID.COOP_HELP, new Tick());       // nobody takes it
        Assert.Equal(200, (await chat.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test)).Code);
    }

    [Fact]
    public async Task Players_are_found_by_their_ids_and_names()
    {
        await Meet();
        await Wren.Post("rename", new { new_name = "Old Hollis" });
        await robin.Post("rename", new { new_name = "old_%" });
        // Whoever was seen last comes first, and Meet logged Robin in after Wren.
        Assert.Equal([robin.UserId, Wren.UserId], await Find("OLD"));
        Assert.Equal([Wren.UserId], await Find("old h"));
        // A name has to begin with the text, whatever the case, and _ and % stand for themselves.
        // As a wildcard, _ would match the space in "Old Hollis" too. A lone % finds nobody, not
        // even "old_%", where it is not at the start.
        Assert.Equal([robin.UserId], await Find("Old_"));
        Assert.Equal([Wren.UserId], await Find($"{Wren.UserId}"));
        Assert.Empty(await Find("%"));

        // a sign of life counts like a login
        Server.Clock.Advance(60);
        using var socket = await Connect(Wren, Server.GamePort);
        await socket.Send(SOCKET_REQUEST_ID.TICK, new Tick());
        // Waiting for the answer makes sure that the server has handled the tick before the
        // search.
        await socket.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
        Assert.Equal([Wren.UserId, robin.UserId], await Find("OLD"));

        async Task<int[]> Find(string text) => (await Wren.Post("find", new { text })).Get<Package>("found")!.PackageItemLists.Select(static it => it.ItemId).ToArray();
    }

    [Fact]
    public async Task Whoever_the_game_plays_exists_once_something_is_kept_of_them()
    {
        Assert.Equal(400, (await Wren.Post("present", new { to = Nell })).Code);
        await Wren.Post("meet");
        Assert.Equal(200, (await Wren.Post("present", new { to = Nell })).Code);
        Assert.Equal(400, (await Wren.Post("present", new { to = 0 })).Code);       // what belongs to many is nobody's
    }

    [Fact]
    public void Tables_of_an_older_server_grow()
    {
        string file = Path.Combine(DataFolder, "older.db");
        using (var older = Database.Open(file))
        {
            // Leaves Profile with two columns and one row. The block closes the database before
            // the file is opened again, and that second Open has to add Level, Avatar and
            // LastSeen, which then read 0 for the old row.
            older.Run("DROP TABLE Profile");
            older.Run("CREATE TABLE Profile (UserId INTEGER PRIMARY KEY, Name TEXT)");
            older.Run("INSERT INTO Profile VALUES (7, 'Hollis')");
        }
        using var database = Database.Open(file);
        Assert.Equal(new Profile(7, "Hollis", 0, 0, 0), new Rows<Profile>(database).Find($"UserId = {7}"));
    }

    private async Task Meet()
    {
        // Sets Robin's login a second apart from what came before, which the order of found
        // players rests on.
        Server.Clock.Advance(1);
        robin = new TestPlayer(Server.ActionUrl);
        await robin.Login("Robin's device");
    }

    private static async Task<TestSocket> Connect(TestPlayer player, int port)
    {
        var socket = new TestSocket(port);
        await socket.Send(SOCKET_REQUEST_ID.LOGIN, new LoginProToBuf { UserId = player.UserId, Token = player.Token });
        // Takes the login's answer off the socket, so that the next Receive under Test gets the
        // answer to the test's own message.
        await socket.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
        return socket;
    }

    /// <summary>Wren gives a friend something in several steps, as features do that know nothing of each other.</summary>
    private static class Presents
    {
        /// <summary>
        /// Require comes last, so a refusal meets a call that already holds changes to both
        /// players, a push and the shared notes. The gold goes in two parts, the second through a
        /// chain of Of that ends at the same player, and both must land in one record.
        /// </summary>
        [ServerAction("present")]
        public static void Give(Call call, int to, int fails = 0)
        {
            call.Take(ItemIds.Gold, 12);
            call.Of(to).Give(ItemIds.Gold, 5);
            call.Of(to).Of(call.UserId).Of(to).Give(ItemIds.Gold, 7);
            call.Of(to).Give(Wheat, 2);
            call.Of(to).Pushes.Add(new(SOCKET_REQUEST_ID.CHAT, new Tick { tick = call.UserId }, Line.Chat));
            Note(call, 1);
            Note(call.Of(to), 5);
            call.Require(fails == 0, "It falls into the sea");
        }

        [ServerAction("meet")]
        public static void Meet(Call call) => call.Rows<Profile>().Keep(new(Nell, "Nell", Level: 12, Avatar: 18002, LastSeen: 0));

        [ServerAction("presents")]
        public static void Show(Call call) => call.Reply("presents", call.Shared<Package>("presents"));

        /// <summary>
        /// Package only carries the result: each found id travels as an ItemId, in the order that
        /// FindPlayers gives.
        /// </summary>
        [ServerAction("find")]
        public static void Find(Call call, string text) =>
            call.Reply<Package>("found").PackageItemLists.AddRange(call.FindPlayers(text, 10).Select(static it => new PackageItem { ItemId = it.UserId }));

        [SocketAction(SOCKET_REQUEST_ID.COOP_APPLY)]
        public static void Send(Call call, Tick to) => Give(call, to.tick);

        /// <summary>
        /// Shared gives one list whichever player's call asks for it. NewId&lt;Profile&gt; is used
        /// here just for a number of its own, and no profile is kept under it.
        /// </summary>
        private static void Note(Call call, int count) => call.Shared<Package>("presents").PackageItemLists.Add(new PackageItem { ItemId = call.NewId<Profile>(), Count = count });
    }
}
