/*
 * Checks who gets into which account and what the server does when its database is damaged or
 * gone. Tests log in through TestPlayer with a ticket, then compare user ids, tokens and reply
 * codes. Those about files stop the server first, change server.db or its ".copy" in DataFolder,
 * and start again, expecting either a particular exception or a running server. Server, Wren,
 * Options and DataFolder come from ServerTest, and a test that stops the server assigns Server
 * anew.
 */
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace QuayMeadow.Server.Tests;

public class AccountTests : ServerTest
{
    [Fact]
    public async Task A_ticket_opens_its_account_and_a_new_one_begins_a_game()
    {
        // Wren's ticket leads back to the existing account, so is_register is false. An unknown
        // ticket gets the next user id and the starting values compared below.
        var again = new TestPlayer(Server.ActionUrl);
        var known = await again.Login("Wren's device");
        var other = new TestPlayer(Server.ActionUrl);
        var begun = await other.Login("another device");
        await other.Post("player");

        Assert.Equal((Wren.UserId, false), (again.UserId, known.Data["is_register"]!.GetValue<bool>()));
        Assert.Equal((Wren.UserId + 1, true), (other.UserId, begun.Data["is_register"]!.GetValue<bool>()));
        var record = other.Record;
        Assert.Equal((other.UserId, 1, 300, 20, 60, 1), (record.UserId, record.Level, record.GoldNum, record.GemNum, record.PowerNum, record.CurrentMap));
    }

    [Fact]
    public async Task Only_the_token_of_the_last_login_speaks_for_a_user()
    {
        var other = new TestPlayer(Server.ActionUrl);
        await other.Login("another device");
        var late = new TestPlayer(Server.ActionUrl);
        // This login uses Wren's ticket and so takes the account over: late's token is now valid
        // and the one Wren holds is not.
        await late.Login("Wren's device");

        Assert.Equal(200, (await late.Post("player")).Code);
        Assert.Equal(20011, (await Wren.Post("player")).Code);                  // logged in elsewhere since
        // The token stays Wren's while the user id becomes the other player's, so a valid token
        // must still belong to the id sent with it. Without any login the code is 20010 instead of
        // 20011.
        late.UserId = other.UserId;
        Assert.Equal(20011, (await late.Post("player")).Code);                  // somebody else's record
        Assert.Equal(20010, (await new TestPlayer(Server.ActionUrl).Post("player")).Code);
    }

    [Fact]
    public async Task A_login_that_arrives_twice_is_one()
    {
        // Both posts carry the same request_id and must get the same token. A second token would
        // have made the first one useless, as the test above shows, and the post between the
        // assertions would fail.
        var login = new { channel = "Local", ticket = "Wren's device", request_id = "a1" };
        var (first, second) = (await Wren.Post("login", login), await Wren.Post("login", login));
        Wren.Token = first.Data["token"]!.GetValue<string>();
        Assert.Equal(200, (await Wren.Post("player")).Code);
        Assert.Equal(Wren.Token, second.Data["token"]!.GetValue<string>());
    }

    [Fact]
    public async Task What_a_stranger_says_at_length_is_not_kept()
    {
        string[] said = ["ticket", "request_id", "language", "lang", "device_id", "push_id", "fbName", "version"];
        // Each listed field gets 20,000 characters. The login still has to succeed, so the length
        // is tolerated but not stored.
        string word = new('x', 20_000);
        var login = said.ToDictionary(static it => it, _ => word);
        login["channel"] = "Local";
        Assert.Equal(200, (await new TestPlayer(Server.ActionUrl).Post("login", login)).Code);
        await Server.DisposeAsync();
        // Latin1 turns each byte into one character, which makes a binary file searchable as text.
        // Looking for the first 1000 characters also finds a value that was shortened to that
        // length or more.
        Assert.DoesNotContain(word[..1000], File.ReadAllText(Path.Combine(DataFolder, "server.db"), Encoding.Latin1));
        Server = await Start();
    }

    [Fact]
    public async Task A_database_that_cannot_be_read_is_told_and_left_as_it_is()
    {
        await Server.DisposeAsync();
        string file = Path.Combine(DataFolder, "server.db");
        File.Delete(file + ".copy");    // a slow machine has none yet
        byte[] damaged = [.. File.ReadAllBytes(file)];
        // The first 4096 bytes stay as they were, so this file still begins like a database, while
        // the second case is three bytes with no proper beginning at all. The file must be at
        // least 4096 bytes long, or the count is negative and Fill throws.
        Array.Fill(damaged, (byte)7, 4096, damaged.Length - 4096);
        foreach (var bytes in (byte[][])[damaged, [7, 7, 7]])
        {
            File.WriteAllBytes(file, bytes);
            Assert.Equal(file, (await Assert.ThrowsAsync<UnreadableDatabaseException>(() => Start())).File);
            // A refused start must leave each byte in place, so that the owner can still try to
            // rescue the file.
            Assert.Equal(bytes, File.ReadAllBytes(file));
        }
        // No Restart has come before in this test, and a start without the file is accepted as a
        // new beginning. The next test restarts first and is refused.
        File.Delete(file);
        Server = await Start();
    }

    [Theory]
    [InlineData("missing")]
    [InlineData("empty")]
    [InlineData("damaged")]
    [InlineData("without players")]
    public async Task Nobody_goes_on_without_a_lost_database_unasked(string state)
    {
        await Wren.Gets(TestContent.Wheat, 7);
        await Restart();    // a good start with a player
        await Server.DisposeAsync();
        string file = Path.Combine(DataFolder, "server.db");
        if (state == "missing") File.Delete(file);
        else if (state == "without players")
        {
            // The using declaration closes the database at the end of this block, before the
            // server opens the same file.
            using var database = Database.Open(file);
            database.Run("DELETE FROM account");
        }
        else File.WriteAllBytes(file, state == "empty" ? [] : [7, 7, 7]);

        // The second round shows that a refused start does not clear the way for the next one.
        // Copied is not null because a usable copy exists.
        for (int i = 0; i < 2; i++)
            Assert.NotNull((await Assert.ThrowsAsync<LostPlayersException>(() => Start())).Copied);
        // Going on brings the copy back: the same ticket leads to the same user id and the 7 wheat
        // given before the loss.
        Server = await GameServer.Start(Options with { GoesOnWithout = true });
        var back = new TestPlayer(Server.ActionUrl);
        await back.Login("Wren's device");
        await back.Post("package");
        Assert.Equal((Wren.UserId, 7), (back.UserId, back.InBag(TestContent.Wheat)));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_copy_that_is_damaged_too_is_not_offered(bool isMissing)
    {
        await Restart();    // a good start with a player
        await Server.DisposeAsync();
        string file = Path.Combine(DataFolder, "server.db");
        // The file and its copy get the same damage, so neither can be read.
        foreach (string lost in (string[])[file, file + ".copy"])
        {
            byte[] bytes = File.ReadAllBytes(lost);
            Array.Fill(bytes, (byte)7, 4096, bytes.Length - 4096);
            File.WriteAllBytes(lost, bytes);
        }
        // One case tries the damaged file first and the other goes straight to the missing one.
        // Both must end with the same refusal, with no copy on offer.
        if (!isMissing) await Assert.ThrowsAsync<UnreadableDatabaseException>(() => Start());
        File.Delete(file);
        Assert.Null((await Assert.ThrowsAsync<LostPlayersException>(() => Start())).Copied);
        Server = await GameServer.Start(Options with { GoesOnWithout = true });
        // With nothing to restore, even Wren's ticket counts as new.
        Assert.True((await new TestPlayer(Server.ActionUrl).Login("Wren's device")).Data["is_register"]!.GetValue<bool>());
    }

    [Fact]
    public async Task A_missing_database_is_no_beginning_where_somebody_has_played()
    {
        await Server.DisposeAsync();
        // The copy goes too, so HasPlayers in the options is what tells this start that somebody
        // has played here.
        foreach (string file in Directory.GetFiles(DataFolder)) File.Delete(file);
        Assert.Null((await Assert.ThrowsAsync<LostPlayersException>(() => GameServer.Start(Options with { HasPlayers = true }))).Copied);
        Server = await GameServer.Start(Options with { HasPlayers = true, GoesOnWithout = true });
    }

    [Fact]
    public async Task The_owner_gets_in_with_any_ticket_and_others_only_with_theirs()
    {
        await Wren.Gets(TestContent.Wheat, 7);
        int guest = (await LogIn("a guest's device")).UserId;
        // Each round names a new ticket as the owner's. It must lead to Wren's account while the
        // guest keeps their own.
        foreach (string ticket in (string[])["a new ticket", "a newer ticket"])
        {
            await StartFor(ticket);
            Assert.Equal((Wren.UserId, guest), ((await LogIn(ticket)).UserId, (await LogIn("a guest's device")).UserId));
            // from now on there is more on the guest's island
            var busy = await LogIn("a guest's device");
            // In the second round the guest owns far more than Wren's 7 wheat, so the owner's
            // account cannot be picked by how much is on it.
            foreach (int item in (int[])[TestContent.Wheat, TestContent.Egg, TestContent.Flour]) await busy.Gets(item, 1_000_000);
        }
        // This ticket is not the owner's and opens a new account. Its id is guest + 1, so the
        // owner's logins have created none.
        Assert.Equal(guest + 1, (await LogIn("another ticket")).UserId);
    }

    [Fact]
    public async Task An_owner_who_has_yet_to_begin_does_not_get_a_guests_island()
    {
        // With the folder gone there is no Wren, and the guest is the first to play. The owner
        // must then get a new account, guest + 1, rather than the one that exists.
        await Server.DisposeAsync();
        Directory.Delete(DataFolder, recursive: true);
        await StartFor("the owner's ticket");
        int guest = (await LogIn("a guest's device")).UserId;
        await StartFor("the owner's ticket");
        Assert.Equal((guest, guest + 1), ((await LogIn("a guest's device")).UserId, (await LogIn("the owner's ticket")).UserId));
    }

    [Fact]
    public async Task A_server_keeps_its_ports_unless_somebody_else_has_them()
    {
        (string, int, int) place = Place();
        await Restart();
        Assert.Equal(place, Place());

        await Server.DisposeAsync();
        // The server has been stopped, so its game port is free for this listener to take. A port
        // that is asked for by name then fails the start, while a start without one moves to
        // another and keeps the remaining two.
        using var other = new TcpListener(IPAddress.Loopback, place.Item2);
        other.Start();
        await Assert.ThrowsAnyAsync<IOException>(() => GameServer.Start(Options with { GamePort = place.Item2 }));
        Server = await Start();
        Assert.Equal((place.Item1, place.Item3), (Server.ActionUrl, Server.ChatPort));
        Assert.NotEqual(place.Item2, Server.GamePort);

        (string, int, int) Place() => (Server.ActionUrl, Server.GamePort, Server.ChatPort);
    }

    [Fact]
    public async Task Players_choose_their_names_but_not_every_name()
    {
        await Wren.Post("rename", new { new_name = "Old Hollis" });
        Assert.Equal("Old Hollis", Wren.Record.UserName);
        // The refused names are an empty one, one with a leading space, two particular ones and
        // one of 21 characters.
        foreach (string name in (string[])["", " Hollis", "A rascal", "pip sorrel", new string('o', 21)]) Assert.NotEqual(200, (await Wren.Post("rename", new { new_name = name })).Code);
        // Fetching the player again makes the last assertion compare what the server has stored,
        // not what the client remembered.
        await Wren.Post("player");
        Assert.Equal("Old Hollis", Wren.Record.UserName);
    }

    [Theory]
    [InlineData("Debug", "Wren", 400)]      // a name is no secret
    [InlineData("Local", "", 400)]
    [InlineData("Local", "secret", 200)]
    public async Task A_public_server_wants_a_secret(string channel, string ticket, int code)
    {
        await Server.DisposeAsync();
        Server = await Start(developer: false);
        var player = new TestPlayer(Server.ActionUrl);

        Assert.Equal(code, (await player.Login(ticket, channel)).Code);
        // The gm command is refused in all three cases, also for the player whose login succeeded.
        Assert.NotEqual(200, (await player.Post("gm", new { gm = "give 1 1000" })).Code);
    }

    [Fact]
    public async Task Every_request_after_the_login_is_answered()
    {
        string[] chain =
        [
            "player", "fte_read", "package", "get_sign_data", "worker_list", "rank_info", "rift_map_data", "laboratory_info",
            "activity_calendar", "adventure_info", "input_user_info",
        ];
        foreach (var action in chain)
            Assert.Equal(200, (await Wren.Post(action)).Code);

        // The three steps are posted in order before the map is entered. Map 2 passes each of
        // them, while map 77 gets 400 at the first.
        foreach (var step in new[] { 1, 2, 3 })
            Assert.Equal(200, (await Wren.Post("pre_enter", new { map_id = 2, step })).Code);
        Assert.Equal(2, (await Wren.Post("enter_map", new { map_id = 2 })).Get<Player.MapData>("map_data")!.MapId);
        await Wren.Post("player");
        Assert.Equal(2, Wren.Record.CurrentMap);
        Assert.Equal(400, (await Wren.Post("pre_enter", new { map_id = 77, step = 1 })).Code);
    }

    /// <summary>
    /// Restarts the server with this ticket as the owner's. The ticket is handed over by a
    /// callback, so the check inside runs when the server asks for it: a missing server.db makes
    /// Length throw and an empty one fails the assertion.
    /// </summary>
    private async Task StartFor(string owner)
    {
        await Server.DisposeAsync();
        Server = await GameServer.Start(Options with
        {
            Owner = () =>
            {
                // the next start takes a ticket without a file of players for a loss
                Assert.NotEqual(0, new FileInfo(Path.Combine(DataFolder, "server.db")).Length);
                return ("Local", owner);
            },
        });
    }

    private async Task<TestPlayer> LogIn(string ticket)
    {
        var player = new TestPlayer(Server.ActionUrl);
        await player.Login(ticket);
        return player;
    }
}
