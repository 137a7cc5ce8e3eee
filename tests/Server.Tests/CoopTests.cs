/*
 * Runs the life of cooperatives through server actions and two kinds of socket, one on the game
 * port for member lists and one on the chat port for lines and notices. Most tests begin with
 * Found or Meet, then let Wren and Robin act in turn through Ask, which also checks the expected
 * code. Time moves only when a test advances the server's clock, so waits and the talk of crews
 * are stepped through exactly. Heard empties a socket up to a known answer, and later reads rely
 * on nothing older being left in it. User ids below 20 belong to characters that the game plays:
 * they can be invited, they give goods, talk and move between crews.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>Two accounts and one cooperative: the ways in and out, who may do what, the chat, and goods that members give each other.</summary>
public class CoopTests : CrewTest
{
    /// <summary>
    /// EarlyOars is a cooperative that exists from the start, and Maud is a user who already
    /// belongs to one. The four numbers above 6000 are reply codes for refusals that are told apart
    /// from the plain 400.
    /// </summary>
    private const int EarlyOars = 1, Maud = 10, HasOneAlready = 7001, Gone = 7002, NotNeeded = 6005, EnoughForToday = 6006;

    [Fact]
    public async Task A_founder_lets_somebody_in_promotes_them_and_leaves_them_the_cooperative()
    {
        // With open type 2 a join only files an application, while type 1, used in other tests,
        // lets the player in at once.
        int crew = await Found(openType: 2);
        using var wrens = await Connect(Wren, Server.GamePort);
        using var robins = await Connect(robin, Server.GamePort);
        using var chat = await Connect(Wren, Server.ChatPort);
        // Reading up to the answer to a tick makes sure that the logins are done before anything
        // happens that the sockets should be told of.
        foreach (var socket in (TestSocket[])[wrens, robins, chat]) await Heard(socket);
        Assert.Equal(7000, Wren.Record.GoldNum);

        await Ask(robin, "coop_join", new { coop_id = crew });
        var application = await chat.Receive<Chats>(SOCKET_REQUEST_ID.COOP_APPLY);
        Assert.Equal(robin.UserId, application.UserId);
        await Ask(robin, "coop_join", new { coop_id = crew }, 400);
        // The second join was refused, and Assert.Single shows that it left no second application
        // behind.
        Assert.Equal(application.Id, Assert.Single((await Ask(Wren, "coop_self_info")).Get<CoopMsgList>("coop_msg_list")!.Chats).Id);
        await Ask(robin, "coop_agree", new { agree_user_id = robin.UserId, type = 1 }, 400);
        await Ask(Wren, "coop_agree", new { agree_user_id = robin.UserId, type = 1 });
        Assert.Equal(application.Id, (await chat.Receive<CoopMsgDelete>(SOCKET_REQUEST_ID.COOP_DELETE_APPLY_INFO)).Id);
        // Both sockets get the new list, that of the newcomer included. Post 1 leads, and whoever
        // comes in starts at 4, the lowest.
        foreach (var one in (TestSocket[])[wrens, robins])
            Assert.Equal([(Wren.UserId, 1), (robin.UserId, 4)], (await one.Receive<CooperativeMemberList>(SOCKET_REQUEST_ID.COOP_MEMBER_LIST)).CooperativeMembers.Select(static it => (it.UserId, it.Purview)));
        Assert.Equal([4], (await Letters(robin)).Select(static it => it.MsgType));

        // Nobody changes the post of somebody above them, and even the leader cannot give out post
        // 5.
        await Ask(robin, "coop_appoint", new { appoint_user_id = Wren.UserId, job_id = 4 }, 400);
        await Ask(Wren, "coop_appoint", new { appoint_user_id = robin.UserId, job_id = 5 }, 400);
        await Ask(Wren, "coop_appoint", new { appoint_user_id = robin.UserId, job_id = 2 });
        var notice = await chat.Receive<Chats>(SOCKET_REQUEST_ID.COOP_PROMOTION);
        Assert.Equal((robin.UserId, 2), (notice.UserId, notice.Position));

        var left = await Ask(Wren, "coop_exit", new { exit_user_id = Wren.UserId });
        // Whoever leaves gets a cooperative with id 0 and a time before which no other can be
        // joined, here 300 seconds ahead.
        Assert.Equal((0, Server.Clock.Now + 300), (left.Get<Cooperative>("cooperative")!.Id, left.Get<CooperativeAttributes>("cooperative_attributes")!.NextJoinTime));
        // The pattern with var matches whatever it gets. It only gives the single member a name
        // inside the expression.
        Assert.Equal((robin.UserId, 1), Assert.Single((await Own(robin)).CooperativeMembers) is var heir ? (heir.UserId, heir.Purview) : default);
        // The wait holds for every cooperative, not just for the one that was left.
        await Ask(Wren, "coop_join", new { coop_id = EarlyOars }, 400);

        await Ask(robin, "coop_dissolve");
        await Ask(Wren, "coop_coop_info", new { coop_id = crew }, Gone);
    }

    [Fact]
    public async Task An_invitation_is_accepted_and_whoever_is_sent_away_does_not_come_back_at_once()
    {
        int crew = await Found(openType: 1);
        await Ask(Wren, "coop_invite", new { invite_user_id = robin.UserId });
        // A second invitation is refused while the first is still open.
        await Ask(Wren, "coop_invite", new { invite_user_id = robin.UserId }, 400);
        await Ask(Wren, "coop_invite", new { invite_user_id = Maud }, HasOneAlready);
        Assert.Equal([robin.UserId], (await Own(Wren)).InvitedUserIds!);
        var letter = Assert.Single(await Letters(robin));
        Assert.Equal((2, "Jam Jar", "Wren"), (letter.MsgType, letter.CoopName, letter.UserName));
        // The letter belongs to Robin, so for Wren it does not exist and the answer is Gone.
        await Ask(Wren, "coop_accept", new { msg_id = letter.Id, type = 1 }, Gone);
        Assert.Equal(crew, (await Ask(robin, "coop_accept", new { msg_id = letter.Id, type = 1 })).Get<Cooperative>("cooperative")!.Id);

        using var socket = await Connect(robin, Server.GamePort);
        await Heard(socket);
        await Ask(robin, "coop_exit", new { exit_user_id = Wren.UserId }, 400);
        await Ask(Wren, "coop_exit", new { exit_user_id = robin.UserId });
        Assert.DoesNotContain((await socket.Receive<CooperativeMemberList>(SOCKET_REQUEST_ID.COOP_MEMBER_LIST)).CooperativeMembers, it => it.UserId == robin.UserId);
        Assert.Equal(0, (await Own(robin)).Id);
        // Only the letter about the dismissal is left, since the accepted invitation has gone from
        // the list.
        Assert.Equal([5], (await Letters(robin)).Select(static it => it.MsgType));
        // The dismissal bars Robin from this cooperative for now. After 7200 seconds the same call
        // succeeds.
        await Ask(robin, "coop_join", new { coop_id = crew }, 400);
        Server.Clock.Advance(7200);
        await Ask(robin, "coop_join", new { coop_id = crew });
        Assert.Equal(crew, (await Own(robin)).Id);
    }

    [Fact]
    public async Task Settings_change_by_the_rights_of_a_post_and_all_hear_of_a_message()
    {
        int crew = await Found(openType: 1);
        await Ask(robin, "coop_join", new { coop_id = crew });
        // Field names and values are matched across two comma lists, though a description may hold
        // commas itself. Three names meet five pieces here, so the last two are the level and the
        // language, and the first three stay together as the description.
        await Ask(Wren, "coop_edit", new { f = "description,open_level,lang", v = "Jam, bread, tea,9,zh" });
        var own = await Own(robin);
        Assert.Equal(("Jam, bread, tea", 9, "zh"), (own.Description, own.OpenLevel, own.Lang));
        // Each pair is refused even for the leader: among them a new name, a level of 100, two
        // values for one field, an unknown language and a description of 31 characters.
        foreach (var (f, v) in ((string, string)[])[("name", "Mine"), ("open_level", "100"), ("open_level", "9,9"), ("badge_and_flag", "2|9|25|0|0|1"), ("lang", "xx"), ("description", new('a', 31))])
            await Ask(Wren, "coop_edit", new { f, v }, 400);
        await Ask(robin, "coop_edit", new { f = "description", v = "Mine" }, 400);
        await Ask(Wren, "coop_appoint", new { appoint_user_id = robin.UserId, job_id = 2 });
        // Post 2 is enough to change the description, also to an empty one, but not the open type
        // that the next call tries.
        await Ask(robin, "coop_edit", new { f = "description", v = "" });
        await Ask(robin, "coop_edit", new { f = "open_type", v = "0" }, 400);

        await Ask(robin, "coop_send_all", new { msg = "Hello" }, 400);
        await Ask(Wren, "coop_send_all", new { msg = "Race on Sunday" });
        // No time has passed since the first message, so the second is refused. The single letter
        // read next shows that neither refused message reached Robin.
        await Ask(Wren, "coop_send_all", new { msg = "Bring soup" }, 400);
        Assert.Equal("Race on Sunday", Assert.Single(await Letters(robin)).Message);

        // somebody hands the cooperative over, and is not without a post
        await Ask(Wren, "coop_appoint", new { appoint_user_id = robin.UserId, job_id = 1 });
        // False sorts before true, so Robin comes first: the new leader has post 1 and Wren has
        // stepped down to 2.
        Assert.Equal([1, 2], (await Own(Wren)).CooperativeMembers.OrderBy(it => it.UserId == Wren.UserId).Select(static it => it.Purview));
    }

    [Fact]
    public async Task Nobody_reads_forbidden_words_that_a_client_sends_as_they_were_typed()
    {
        int crew = await Found(openType: 1);
        await Ask(robin, "coop_join", new { coop_id = crew });
        using var chat = await Connect(robin, Server.ChatPort);
        await Heard(chat);
        // The escape \a is one control character in the middle of the word. It has to be dropped
        // before the search, or the word would slip through. Six stars for six letters show that
        // it is not counted either.
        const string Typed = "ras\acal, you rascal!", Read = "******, you ******!";
        await Ask(Wren, "coop_edit", new { f = "description", v = Typed });
        await Ask(Wren, "coop_send_all", new { msg = Typed });
        await chat.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = 9, ChatsContent = "My rascal" });
        // The text takes three ways to its readers: the description, a letter and the chat. One
        // answer to the chat line is still unread, which is the one that Heard expects before that
        // to its own tick.
        Assert.Equal((Read, Read, "My ******"), ((await Own(robin)).Description, (await Letters(robin))[0].Message, (await Heard(chat)).Find(static it => it.Type == 9)!.ChatsContent));
    }

    [Fact]
    public async Task Neighbours_come_when_they_are_invited_and_help_out()
    {
        await Found(openType: 1);
        // User 1 cannot be invited. User 2 joins at once without a letter to accept, so the same
        // invitation a moment later finds somebody who has a cooperative.
        foreach (var (who, code) in ((int, int)[])[(1, 400), (2, 200), (2, HasOneAlready)]) await Ask(Wren, "coop_invite", new { invite_user_id = who }, code);
        Assert.Equal(["Wren", "Ada"], (await Own(Wren)).CooperativeMembers.Select(static it => it.UserName));
        await Ask(Wren, "coop_resource_apply", new { resource_id = Wheat });
        Server.Clock.Advance(1200);
        // Nobody sent a gift: within 1200 seconds the neighbour has given two pieces of wheat
        // unasked by the test.
        Assert.Equal((2, 2), Assert.Single((await Ask(Wren, "coop_resource_help_record")).Get<ResourceHelpRecordList>("resource_help_record_list")!.ResourceHelpRecords) is var given
            ? (given.UserId, given.ItemNum) : default);
    }

    [Fact]
    public async Task Players_inherit_before_neighbours_who_follow_them_to_their_next_cooperative()
    {
        int first = await Found(openType: 1);
        await Ask(Wren, "coop_invite", new { invite_user_id = 2 });
        await Ask(robin, "coop_join", new { coop_id = first });
        await Ask(Wren, "coop_exit", new { exit_user_id = Wren.UserId });
        // The neighbour joined before Robin, yet Robin leads now, so the length of membership does
        // not decide between a player and a neighbour.
        Assert.Equal([(robin.UserId, 1), (2, 4)], (await Own(robin)).CooperativeMembers.Select(static it => (it.UserId, it.Purview)));

        await Ask(robin, "coop_exit", new { exit_user_id = robin.UserId });
        // The clock has not moved since Wren left, so the wait stops joining but not founding.
        await Ask(Wren, "coop_create", new { name = "Toast", des = "", open_type = 1, open_level = 1, lang = "en", badge_and_flag = Cooperatives.DefaultBadge, reserve = 2, statistics_display = 1 });
        // With the last player gone the first cooperative has ended, which sets the neighbour free
        // to be invited again.
        await Ask(Wren, "coop_invite", new { invite_user_id = 2 });
        Assert.Equal(["Wren", "Ada"], (await Own(Wren)).CooperativeMembers.Select(static it => it.UserName));
        await Ask(Wren, "coop_coop_info", new { coop_id = first }, Gone);

        // who leaves again so soon waits longer
        var left = await Ask(Wren, "coop_exit", new { exit_user_id = Wren.UserId });
        Assert.Equal(Server.Clock.Now + 1800, left.Get<CooperativeAttributes>("cooperative_attributes")!.NextJoinTime);
    }

    [Fact]
    public async Task Twenty_pieces_are_help_enough_for_a_day_and_the_next_one_begins_anew()
    {
        int crew = await Found(openType: 1);
        await Ask(robin, "coop_join", new { coop_id = crew });
        await Wren.Gets(Wheat, 30);
        var gift = new { help_user_id = robin.UserId, resource_id = Wheat };
        for (int given = 0; given < 20; given++)
        {
            // A request takes three pieces, so a new one is needed before every third gift. The
            // seven requests move the clock by 14 hours, and the count only reaches twenty if all
            // of that falls within one day.
            if (given % 3 == 0) await Request();
            await Ask(Wren, "coop_resource_help", gift);
        }
        // The last request came before the nineteenth gift and still wants one piece. The refusal
        // therefore comes from the giver's limit for the day and not from a request that is full.
        await Ask(Wren, "coop_resource_help", gift, EnoughForToday);
        // Moves to the next multiple of a day, where the count of gifts starts again, and not
        // simply 24 hours ahead.
        Server.Clock.Advance(Calendar.Day - Server.Clock.Now % Calendar.Day);
        await Request();
        await Ask(Wren, "coop_resource_help", gift);

        async Task Request()
        {
            Server.Clock.Advance(7200);
            await Ask(robin, "coop_resource_apply", new { resource_id = Wheat });
        }
    }

    [Theory]
    [InlineData(0, 86399, 600)]
    [InlineData(0, 86400, 0)]               // a day is long enough
    [InlineData(2, 0, 3600)]
    [InlineData(4, 0, 3600 + 2 * 1800)]     // more often than the table knows
    public void Who_leaves_soon_waits_longer_each_time(int exits, int stayed, int wait)
    {
        var rules = new CooperativeConfig { join_intervals = { new() { num = 1, time = 600 }, new() { num = 2, time = 1800 }, new() { num = 3, time = 3600 } } };
        // The argument exits counts earlier departures, so 0 reads the entry for num 1. With 4
        // this is the fifth, two beyond the table, and each adds 1800 to the last entry: 3600 +
        // 3600 = 7200. A stay of 86400 seconds costs no wait at all.
        Assert.Equal(wait, Cooperatives.WaitAfterLeaving(rules, exits, joined: 1000, now: 1000 + stayed));
    }

    [Fact]
    public async Task Three_crews_wait_for_a_player_who_joins_one_and_hears_them_talk()
    {
        string[] hours = ["night", "morning", "noon", "evening"], days = ["monday", "tuesday", "wednesday", "thursday", "friday", "saturday", "sunday"];
        // Four numbered lines for each time of day and each weekday give the crew enough to say
        // without repeats. The entries with "hears" list the words it reacts to, separated by
        // commas, and the others hold the answers with places for names.
        WriteVoices(ContentFolder, [.. from occasion in hours.Concat(days) from i in (int[])[1, 2, 3, 4] select new i18nConfig { id = $"voice.crew.{occasion}.{i}", en = $"{occasion} {i}" },
            new() { id = "voice.crew.welcome.1", en = "Welcome, {0}" }, new() { id = "voice.crew.noon.1.1", en = "Lunch?" },
            new() { id = "voice.crew.hears.hello", en = "hello, hi" }, new() { id = "voice.crew.hello.1", en = "Hello, {0}" },
            new() { id = "voice.crew.hears.where", en = "where is" }, new() { id = "voice.crew.where.1", en = "Who knows" },
            new() { id = "voice.crew.made.1", en = "{1} comes from the {2}" }, new() { id = $"item.name.{Wheat}", en = "Wheat" }]);
        // The texts are written before the restart so that the new server reads them. Meet has to
        // follow, because it creates the players with the address of the running server.
        await Restart();
        await Meet();
        var found = (await Ask(Wren, "coop_search", new { condition = "" })).Get<CooperativeSearchList>("cooperative_search_list")!.Cooperatives;
        Assert.Equal(["Early Oars", "Jam Tomorrow", "Slow Tide"], found.Select(static it => it.Name).Order());
        Assert.All(found, static it => Assert.Equal((10, true), (it.MemberCount, it.AverageLevel is > 8 and < 20)));
        // The search ignores case: "slow" finds Slow Tide.
        Assert.Equal(3, Assert.Single((await Ask(Wren, "coop_search", new { condition = "slow" })).Get<CooperativeSearchList>("cooperative_search_list")!.Cooperatives).Id);

        await Ask(Wren, "coop_join", new { coop_id = EarlyOars });
        // The crew needs a few seconds to welcome somebody. The socket is opened after that, so
        // these lines come from the history sent on connecting.
        Server.Clock.Advance(20);
        using var chat = await Connect(Wren, Server.ChatPort);
        var lines = await Heard(chat);
        Assert.Contains(lines, static it => it.ChatsContent == "Welcome, Wren" && it.UserId is >= Maud and < 20);
        Assert.Contains(lines, it => it.Type == (int)SOCKET_REQUEST_ID.COOP_JOIN && it.UserId == Wren.UserId);

        // a day goes by, and nobody says the same twice
        for (int i = 0; i < 27; i++)
        {
            Server.Clock.Advance(3600);
            await chat.Send(SOCKET_REQUEST_ID.TICK, new Tick());
        }
        // Each of the 27 ticks has an answer waiting, and Heard reads past all of them to the one
        // for its own tick.
        var talk = await Heard(chat, answers: 27);
        Assert.InRange(talk.Count, 17, 21);
        // The crew's day follows local time, so the offset is added before dividing. Grouped by
        // UTC days, a line rightly said again after local midnight could look like a repeat.
        int zone = (int)TimeZoneInfo.Local.GetUtcOffset(DateTimeOffset.FromUnixTimeSeconds(Server.Clock.Now)).TotalSeconds;
        foreach (var day in talk.GroupBy(it => (it.CreateTime + zone) / Calendar.Day)) Assert.Distinct(day.Select(static it => it.ChatsContent));
        // Only the weekday lines, such as "monday 1", hold "day " with a space behind it.
        Assert.Contains(talk, static it => it.ChatsContent.Contains("day ", StringComparison.Ordinal));

        // they understand what they are asked, and say each answer once a day
        foreach (var (said, answer) in ((string, string)[])[("Hello, everybody!", "Hello, Wren"), ("Hi. Where is wheat?", "Wheat comes from the "), ("hello", "e"), ("Othello rows", "")])
        {
            await chat.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = 9, ChatsContent = said });
            // Takes the answer to the chat line first, so the line is in before the clock moves,
            // and Heard has only its own tick to wait for.
            await chat.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
            Server.Clock.Advance(15);
            // Leaves out what players wrote, as only the crew has ids below 20.
            var heard = (await Heard(chat, answers: 0)).FindAll(static it => it.UserId < 20);
            Assert.True(answer == "" ? heard.Count == 0 : heard.Exists(it => it.ChatsContent.StartsWith(answer, StringComparison.Ordinal)), $"{said}: {string.Join(", ", heard.Select(static it => it.ChatsContent))}");
        }
    }

    [Fact]
    public async Task A_crew_understands_the_language_of_its_player()
    {
        WriteVoices(ContentFolder, new i18nConfig { id = "voice.crew.hears.hello", en = "hello", de = "moin" }, new() { id = "voice.crew.hello.1", en = "Hello, {0}", de = "Moin, {0}" });
        await Restart();
        // The language given at login decides which column is used, both for the words the crew
        // listens for and for its reply.
        await Wren.Login("Wren's device", language: "de");
        await Ask(Wren, "coop_join", new { coop_id = EarlyOars });
        using var chat = await Connect(Wren, Server.ChatPort);
        await Heard(chat);
        await chat.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = 9, ChatsContent = "Moin!" });
        await chat.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
        Server.Clock.Advance(15);
        Assert.Contains(await Heard(chat, answers: 0), static it => it.ChatsContent == "Moin, Wren");
    }

    [Fact]
    public async Task Neighbours_look_for_company_and_whoever_helps_rises()
    {
        await Found(openType: 2);
        using var chat = await Connect(Wren, Server.ChatPort);
        await Heard(chat);
        // A neighbour needs time to apply, and the tick lets the server notice that it has passed.
        Server.Clock.Advance(100);
        await chat.Send(SOCKET_REQUEST_ID.TICK, new Tick());
        var visitor = await chat.Receive<Chats>(SOCKET_REQUEST_ID.COOP_APPLY);
        Assert.InRange(visitor.UserId, 2, 9);
        await Ask(Wren, "coop_agree", new { agree_user_id = visitor.UserId, type = 1 });
        Assert.Contains((await Own(Wren)).CooperativeMembers, it => it.UserId == visitor.UserId);

        await Ask(robin, "coop_join", new { coop_id = EarlyOars });
        await robin.Gets(Wheat, 10);
        for (int given = 0; given < 10; given++)
        {
            // Checked before every gift, so the rise from post 4 to 3 must come with the tenth
            // piece and not earlier.
            Assert.Equal(4, (await Own(robin)).CooperativeMembers.Find(it => it.UserId == robin.UserId)!.Purview);
            var requests = (await Ask(robin, "coop_self_info")).Get<ResourceHelpList>("resource_help_list")!.ResourceHelps;
            // Without an open request a day goes by until somebody asks. The list has to be
            // fetched again, as the first one is still empty.
            if (requests.Count == 0) Server.Clock.Advance(Calendar.Day);
            requests = (await Ask(robin, "coop_self_info")).Get<ResourceHelpList>("resource_help_list")!.ResourceHelps;
            await Ask(robin, "coop_resource_help", new { help_user_id = requests[0].UserId, resource_id = requests[0].ResourceId });
        }
        Assert.Equal(3, (await Own(robin)).CooperativeMembers.Find(it => it.UserId == robin.UserId)!.Purview);

        // now and then somebody of the lowest post moves on to another crew
        using var robins = await Connect(robin, Server.ChatPort);
        await Heard(robins);
        Server.Clock.Advance(2 * Calendar.Week);
        // The socket was emptied before the two weeks went by, so the departure found here belongs
        // to them. If nobody had left, the lookup would give null and the test would fail.
        int gone = (await Heard(robins, answers: 0)).Find(static it => it.Type == (int)SOCKET_REQUEST_ID.COOP_EXIT)!.UserId;
        Assert.DoesNotContain((await Own(robin)).CooperativeMembers, it => it.UserId == gone);
        // Robin's crew is back to ten after the departure. A crew of eleven shows that the one who
        // left has joined another.
        Assert.Equal(11, (await Ask(robin, "coop_search", new { condition = "" })).Get<CooperativeSearchList>("cooperative_search_list")!.Cooperatives.Max(static it => it.MemberCount));
    }

    [Fact]
    public async Task No_line_of_the_chat_is_lost_and_nobody_floods_it()
    {
        int crew = await Found(openType: 1);
        await Ask(robin, "coop_join", new { coop_id = crew });
        using var wrens = await Connect(Wren, Server.ChatPort);
        await Heard(wrens);
        // The socket is closed at the end of the block, so Wren's next lines are written while
        // Robin is away.
        using (var robins = await Connect(robin, Server.ChatPort))
        {
            await Heard(robins);
            await robins.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = 9, ChatsContent = " Hello <b> ", UserId = Wren.UserId });
            var line = await wrens.Receive<Chats>(SOCKET_REQUEST_ID.CHAT);
            // The sender comes from the login and not from the message, which claims to be Wren's.
            // Spaces around the text are cut, the tag stays as typed, and the position is the
            // sender's post.
            Assert.Equal((robin.UserId, "Hello <b>", 4), (line.UserId, line.ChatsContent, line.CurrentPosition));
            await robins.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test);
        }
        // Five accepted lines are the limit for a short while: e2 and 1 to 4 fill it, and 5 is
        // turned away. The three refused before them did not count, or 4 would have failed
        // already.
        foreach (var (type, text, code) in ((int, string, int)[])[(17, "e2", 200), (17, "e3", 400), (9, "", 400), (9, new('a', 21), 400), (9, "1", 200), (9, "2", 200), (9, "3", 200), (9, "4", 200), (9, "5", 400)])
        {
            await wrens.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = type, ChatsContent = text });
            Assert.Equal(code, (await wrens.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test)).Code);
        }

        // Eleven seconds later the earlier lines no longer count, and five more are accepted in a
        // row.
        Server.Clock.Advance(11);
        foreach (string text in (string[])["5", "6", "7", "8", "9"])
        {
            await wrens.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = 9, ChatsContent = text });
            Assert.Equal(200, (await wrens.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test)).Code);
        }

        using var again = await Connect(robin, Server.ChatPort);
        // Reads the history in order: what was said in Robin's absence is complete, and no refused
        // line is in it.
        Assert.Equal(["Hello <b>", "e2", "1", "2", "3", "4", "5", "6", "7", "8", "9"], (await Heard(again)).Where(static it => it.Type is 9 or 17).Select(static it => it.ChatsContent));
        await Ask(robin, "coop_exit", new { exit_user_id = robin.UserId });
        // The socket is still open and logged in, so membership must be checked for each line and
        // not just on connecting.
        await again.Send(SOCKET_REQUEST_ID.CHAT, new Chats { Type = 9, ChatsContent = "Still here" });
        Assert.Equal(400, (await again.Receive<SocketResponse>(SOCKET_REQUEST_ID.Test)).Code);
    }

    [Fact]
    public async Task Members_give_each_other_what_they_ask_for()
    {
        int crew = await Found(openType: 1);
        await Ask(robin, "coop_join", new { coop_id = crew });
        // Bread cannot be asked for, while wheat can, though not a second time before the wait is
        // over.
        await Ask(Wren, "coop_resource_apply", new { resource_id = Bread }, 400);
        await Ask(Wren, "coop_resource_apply", new { resource_id = Wheat });
        await Ask(Wren, "coop_resource_apply", new { resource_id = Wheat }, 400);
        var request = Assert.Single((await Ask(robin, "coop_self_info")).Get<ResourceHelpList>("resource_help_list")!.ResourceHelps);
        Assert.Equal((Wren.UserId, Wheat, Server.Clock.Now + 7200), (request.UserId, request.ResourceId, request.CdTime));

        var gift = new { help_user_id = Wren.UserId, resource_id = Wheat };
        // Robin has no wheat yet, so there is nothing to give.
        await Ask(robin, "coop_resource_help", gift, 400);
        await robin.Gets(Wheat, 5);
        for (int i = 0; i < 3; i++) await Ask(robin, "coop_resource_help", gift);
        await Ask(robin, "coop_resource_help", gift, NotNeeded);
        // The gifts came through Robin's calls. Wren's bag is fetched before it is compared.
        await Ask(Wren, "package");
        Assert.Equal((3, 2), (Wren.InBag(Wheat), robin.InBag(Wheat)));
        var record = Assert.Single((await Ask(Wren, "coop_resource_help_record")).Get<ResourceHelpRecordList>("resource_help_record_list")!.ResourceHelpRecords);
        Assert.Equal((robin.UserId, 3), (record.UserId, record.ItemNum));
        // Reading the record uses it up, so the second call has nothing to report.
        Assert.Null((await Ask(Wren, "coop_resource_help_record")).Get<ResourceHelpRecordList>("resource_help_record_list"));
        Assert.Equal(3, (await Own(Wren)).CooperativeMembers.Find(it => it.UserId == robin.UserId)!.HelpCount);

        // who goes to another cooperative does not get round the wait
        await Ask(robin, "coop_resource_apply", new { resource_id = Wheat });
        await Ask(robin, "coop_exit", new { exit_user_id = robin.UserId });
        Server.Clock.Advance(300);
        await Ask(robin, "coop_join", new { coop_id = EarlyOars });
        // Only 300 of the 7200 seconds since Robin's last request have gone by. The wait belongs
        // to the player and goes along to the new cooperative. A further 6900 seconds complete it.
        await Ask(robin, "coop_resource_apply", new { resource_id = Wheat }, 400);
        Server.Clock.Advance(6900);
        await Ask(robin, "coop_resource_apply", new { resource_id = Wheat });
        // whom the game plays gives as well, also while the player is away
        Server.Clock.Advance(Calendar.Day);
        await Ask(robin, "coop_self_info");
        await Ask(robin, "package");
        // Robin had two pieces left, and the crew has filled the request with three.
        Assert.Equal(5, robin.InBag(Wheat));
    }

    [Fact]
    public async Task The_laboratory_shortens_the_wait_for_the_next_request_as_long_as_it_works()
    {
        await Found(openType: 1);
        await Ask(Wren, "build", new { map_id = 1, x = 2, y = 1, resource_id = TestMap.Laboratory });
        await Wren.Gets(Wheat, 2);
        await Ask(Wren, "coop_resource_apply", new { resource_id = Wheat });
        Server.Clock.Advance(1200);
        async Task<int> Wait(string action, object fields) => Assert.Single((await Ask(Wren, action, fields)).Get<ResourceHelpList>("resource_help_list")!.ResourceHelps).CdTime - Server.Clock.Now;
        // Of 7200 seconds 1200 are over, and the mixture halves the 6000 that remain to 3000.
        Assert.Equal(3000, await Wait("laboratory_buy", new { buff_config_id = 1 }));
        Server.Clock.Advance(1000);
        // After 1000 seconds 2000 remain at double speed. Without the mixture they become 4000
        // again.
        Assert.Equal(4000, await Wait("laboratory_del", new { buff_id = 1 }));
    }

    private static async Task<Cooperative> Own(TestPlayer who) => (await Ask(who, "coop_self_info")).Get<Cooperative>("cooperative")!;

    private static async Task<List<CooperativeMessage>> Letters(TestPlayer who) =>
        (await Ask(who, "coop_msg_info")).Get<CooperativeMessageList>("cooperative_message_list")!.CooperativeMessages;

    /// <summary>The lines that come until the server has answered so often, and a sign of life after it.</summary>
    private static async Task<List<Chats>> Heard(TestSocket chat, int answers = 1)
    {
        await chat.Send(SOCKET_REQUEST_ID.TICK, new Tick());
        var lines = new List<Chats>();
        // Counts one answer more than asked for, the last being that to the tick sent above. The
        // default of 1 fits a fresh socket, whose login is still unanswered. Too high a number
        // would wait for a frame that never comes.
        for (int answer = 0; answer <= answers;)
        {
            var frame = await chat.Receive();
            // A closed connection yields null, and the test stops here instead of failing on the
            // frame below.
            Assert.NotNull(frame);
            if (frame.handleId == (short)SOCKET_REQUEST_ID.Test) answer++;
            else if ((SOCKET_REQUEST_ID)frame.handleId is >= SOCKET_REQUEST_ID.CHAT and <= SOCKET_REQUEST_ID.COOP_DEMOTION or SOCKET_REQUEST_ID.COOP_CHAT_EMOJI)
                lines.Add(MessageModel.Instance.Deserialize<Chats>(frame.data.AsMemory()));
        }
        // A line can reach a socket more than once, so its id decides what counts as one.
        return [.. lines.DistinctBy(static it => it.Id)];
    }
}
