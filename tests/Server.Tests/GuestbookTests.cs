/*
 * Writes, reads, likes and deletes lines in guestbooks over HTTP, between accounts and with the
 * neighbours. Write, Ask and Read wrap the actions: the first two give the reply code, the last
 * one a page of lines. Tests with a second account call Meet first, which sets robin. Neighbours'
 * lines turn up when somebody reads after the clock was advanced, so those tests move the time and
 * then ask.
 */
using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server.Tests;

/// <summary>Two players write in each other's guestbooks, and so do the neighbours whom the game plays.</summary>
public class GuestbookTests : ServerTest
{
    private const int Ada = 2;

    private TestPlayer robin = null!;

    [Fact]
    public async Task A_guest_has_one_line_and_takes_their_time_for_the_next()
    {
        await Meet();
        // the answer is lost, and the client asks again
        foreach (var _ in (int[])[1, 2]) Assert.Equal(200, await Write(Wren, robin.UserId, " Ahoy <b>there</b>! ", "ahoy"));
        // Just one line, though the request came twice: the shared request_id made the second a
        // repetition. The text is trimmed at both ends, and its markup is kept as it was written.
        var line = Assert.Single(await Read(robin, robin.UserId));
        Assert.Equal((Wren.UserId, "Wren", "Ahoy <b>there</b>!", 18000), (line.FromUserId, line.UserName, line.Message, line.Avatar));
        // Refused while Wren's first line stands; the next is refused because nobody writes in
        // their own book.
        Assert.Equal(400, await Write(Wren, robin.UserId, "Me again"));
        Assert.Equal(400, await Write(robin, robin.UserId, "Dear diary"));

        Assert.Equal(200, await Ask(Wren, "social_del_messages", line.Id));
        // Deleting the line does not shorten the wait, which runs from the time of writing. One
        // second before its end is too early, the very end is not.
        Server.Clock.Advance(Guestbook.Wait - 1);
        Assert.Equal(400, await Write(Wren, robin.UserId, "Me again"));
        Server.Clock.Advance(1);
        Assert.Equal(200, await Write(Wren, robin.UserId, "Me again"));
    }

    /// <summary>
    /// A Chinese sign takes the room of one and a half letters: 106 of them make 159 of 160, and
    /// one more would make 160.5. For the introduction 86 make 129 of 130.
    /// </summary>
    [Theory]
    [InlineData("a", 160, 130)]
    [InlineData("岛", 106, 86)]
    public async Task Nobody_writes_more_than_fits(string sign, int line, int introduction)
    {
        await Meet();
        string Text(int length) => string.Concat(Enumerable.Repeat(sign, length));
        // The three are sent from left to right, so the last also shows that a refused line uses
        // up neither the guest's one line nor their wait.
        Assert.Equal((400, 400, 200), (await Write(Wren, robin.UserId, Text(line + 1)), await Write(Wren, robin.UserId, "  "), await Write(Wren, robin.UserId, Text(line))));
        Assert.Equal(400, (await Wren.Post("social_edit_introduction", new { introduction = Text(introduction + 1) })).Code);
        var own = await Wren.Post("social_edit_introduction", new { introduction = Text(introduction) });
        Assert.Equal(Text(introduction), own.Get<SocialLike>("social_like")!.Introduction);
    }

    [Fact]
    public async Task Lines_are_liked_and_deleted_by_those_who_may()
    {
        await Meet();
        await Write(Wren, robin.UserId, "Ahoy!");
        int line = (await Read(robin, robin.UserId))[0].Id;
        Assert.Equal(200, await Ask(robin, "social_like_messages", line));
        Assert.Equal((1, true), await Likes());
        Assert.Equal(robin.UserId, Assert.Single((await Wren.Post("social_messages_user_list", new { message_id = line })).Get<MessageLikeUserList>("message_like_user_list")!.MessageLikeUsers).UserId);
        // The same action a second time takes the like back.
        await Ask(robin, "social_like_messages", line);
        Assert.Equal((0, false), await Likes());

        var nell = new TestPlayer(Server.ActionUrl);
        await nell.Login("Nell's device");
        // Nell neither wrote the line nor owns the book. Robin, who owns it, may delete what Wren
        // wrote.
        Assert.Equal(400, await Ask(nell, "social_del_messages", line));
        Assert.Equal(200, await Ask(robin, "social_del_messages", line));
        Assert.Equal(400, await Ask(robin, "social_like_messages", line));
        // An empty book is answered without a list, which Read turns into an empty one.
        Assert.Null((await Wren.Post("social_get_messages", new { to_user_id = robin.UserId, count = 0 })).Get<SocialLikeMessageList>("social_like_message_list"));

        async Task<(int, bool)> Likes() => (await Read(robin, robin.UserId))[0] is var it ? (it.LikeCount, it.IsLike) : default;
    }

    [Fact]
    public async Task Neighbours_write_each_day_about_yesterday_and_thank_for_what_is_in_their_own_book()
    {
        // there are no texts here: a neighbour's line shows what it is about
        await Wren.Gets(ItemIds.Exp, 15);
        await Write(Wren, Ada, "Lovely bees!");
        Assert.Equal("Lovely bees!", (await Read(Wren, Ada))[0].Message);
        Server.Clock.Advance(2 * Calendar.Day);
        // The flag stays up until Wren reads her own book; reading Ada's in between would not show
        // that, so it is checked again after both.
        Assert.True((await Wren.Post("social_like_info")).Get<SocialLike>("social_like")!.IsNewMessage);
        var lines = await Read(Wren, Wren.UserId);
        // The 2 is Ada's id: she thanks for the line Wren left in her book, and she has liked it
        // too.
        Assert.Contains(lines, static it => it.Message == "voice.2.thanks");
        Assert.Contains(lines, static it => it.Message.EndsWith(".level", StringComparison.Ordinal));
        Assert.Equal(1, (await Read(Wren, Ada))[0].LikeCount);
        Assert.False((await Wren.Post("social_like_info")).Get<SocialLike>("social_like")!.IsNewMessage);

        Server.Clock.Advance(200 * Calendar.Day);
        Assert.True((await Read(Wren, Ada)).Count >= 10);
        // page after page, and none twice
        HashSet<int> read = [];
        // Each page starts after as many lines as were read. The loop ends with the first page
        // that adds no new id; starting at -1 lets it run once with nothing read.
        for (int before = -1; read.Count > before;)
        {
            before = read.Count;
            read.UnionWith((await Read(Wren, Wren.UserId, read.Count)).Select(static it => it.Id));
        }
        Assert.InRange(read.Count, 9, Guestbook.MostLines);
    }

    [Fact]
    public async Task No_line_is_older_than_the_farm()
    {
        List<SocialLikeMessage> lines = [];
        // What the neighbours write differs from player to player, so eight newcomers are tried. A
        // book may be empty, and Assert.All passes on nothing; the last assertion sees to it that
        // some line was checked.
        for (int i = 0; i < 8; i++)
        {
            await Meet($"Newcomer {i}");
            int began = Server.Clock.Now;
            Server.Clock.Advance(Calendar.Hour);
            await robin.Gets(ItemIds.Exp, 15);
            var found = await Read(robin, robin.UserId);
            Assert.All(found, it => Assert.InRange(it.CreatedTime, began, Server.Clock.Now));
            lines.AddRange(found);
        }
        Assert.NotEmpty(lines);
    }

    /// <summary>
    /// A fresh request_id for each call unless the test names one, so that two equal messages are
    /// two requests. The parameters' names become the names of the posted fields.
    /// </summary>
    private static async Task<int> Write(TestPlayer guest, int to_user_id, string message, string? request_id = null) =>
        (await guest.Post("social_send_messages", new { to_user_id, message, request_id = request_id ?? Guid.NewGuid().ToString("N") })).Code;

    private static async Task<int> Ask(TestPlayer player, string action, int message_id) => (await player.Post(action, new { message_id })).Code;

    /// <summary>
    /// The count is how many lines the reader has already, and so where the page begins.
    /// </summary>
    private static async Task<List<SocialLikeMessage>> Read(TestPlayer reader, int to_user_id, int count = 0) =>
        (await reader.Post("social_get_messages", new { to_user_id, count })).Get<SocialLikeMessageList>("social_like_message_list")?.SocialLikeMessages ?? [];

    /// <summary>
    /// Each ticket stands for an account of its own. A second call replaces robin.
    /// </summary>
    private async Task Meet(string ticket = "Robin's device")
    {
        robin = new TestPlayer(Server.ActionUrl);
        await robin.Login(ticket);
    }
}
