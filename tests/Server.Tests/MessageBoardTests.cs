/*
 * Tests writing, reading, liking and removing letters, the reward for likes, and the letters of
 * neighbours. Robin exists once Meet has run, so a test that needs the second account calls it
 * first. Write and Read work on one fixed board, and Info asks for Wren's own figures. Reading
 * those figures also clears some of them, so the order of calls within a test matters.
 */
using Player;
using QuayMeadow.Shared;
using static QuayMeadow.Server.Tests.TestContent;

namespace QuayMeadow.Server.Tests;

/// <summary>Two accounts take turns at a message board, and the neighbours whom the game plays read it too.</summary>
public class MessageBoardTests : ServerTest
{
    /// <summary>
    /// Board is the board's id, Sentence and OwnWords are the types a letter is sent with, and
    /// Pause is the wait in seconds between two letters of a player.
    /// </summary>
    private const int Board = 7, Sentence = 1, OwnWords = 2, Pause = 60;

    private TestPlayer robin = null!;

    [Fact]
    public async Task Each_player_has_one_letter_on_a_board_and_it_comes_first_for_them()
    {
        await Meet();
        // the answer is lost, and the client asks again
        foreach (var _ in (int[])[1, 2]) await Write(Wren, OwnWords, "  Hello!\u0007  ", "hello");
        // The blanks and the control character are stripped. Both sends carried the request id
        // "hello", so the second got 200 in spite of the pause.
        Assert.Equal(("Hello!", 1, Wren.UserId), Letter((await Read(Wren)).BoardMessages[0]));
        var seen = (await Read(robin)).BoardMessages.Find(it => it.UserId == Wren.UserId)!;
        Assert.Equal(("Hello!", "Wren", 18000, true), (seen.MessageContent, seen.UserName, seen.Avatar, seen.Index > 1));

        await Write(Wren, OwnWords, "Too soon", code: 400);
        Server.Clock.Advance(Pause);
        await Write(Wren, Sentence, "1|2");
        Assert.Equal(("1|2", 1, Wren.UserId), Letter((await Read(Wren)).BoardMessages[0]));
        Assert.Single((await Read(robin)).BoardMessages, it => it.UserId == Wren.UserId);

        Assert.Equal(400, (await robin.Post("message_board_delete", new { message_id = seen.Id, board_id = -1 })).Code);
        // The id was read before the second letter replaced the first, so this also shows that a
        // player's letter keeps its id. The reply names board 7 although -1 was sent.
        var gone = (await Wren.Post("message_board_delete", new { message_id = seen.Id, board_id = -1 })).Get<BoardMessage>("board_message")!;
        Assert.Equal((seen.Id, Board, -1), (gone.Id, gone.BoardId, gone.Index));
        Assert.DoesNotContain((await Read(robin)).BoardMessages, it => it.UserId == Wren.UserId);
        // whoever takes it down writes no sooner
        await Write(Wren, OwnWords, "Again", code: 400);

        static (string, int, int) Letter(BoardMessage it) => (it.MessageContent, it.Index, it.UserId);
    }

    /// <summary>
    /// The test above sends "1|2" as a sentence and it is accepted, so in the last row it is the
    /// type that is refused.
    /// </summary>
    [Theory]
    [InlineData(OwnWords, " ")]
    [InlineData(OwnWords, "You rascal")]
    [InlineData(Sentence, "1")]
    [InlineData(Sentence, "2|1")]        // the word first
    [InlineData(Sentence, "1|3")]        // a word of another board
    [InlineData(3, "1|2")]
    public async Task What_nobody_should_read_is_refused(int type, string content)
    {
        await Write(Wren, type, content, code: 400);
        await Write(Wren, OwnWords, new string('a', PublicTexts.LongestLetter + 1), code: 400);
        Assert.Equal(400, (await Wren.Post("message_board_refresh", new { board_id = Board + 1 })).Code);
    }

    [Fact]
    public async Task A_board_is_liked_once_a_day_however_often_its_letter_changes()
    {
        await Meet();
        await Write(Wren, OwnWords, "One");
        int id = (await Read(Wren)).BoardMessages[0].Id;
        Assert.Equal(400, (await Wren.Post("message_board_like", new { message_id = id })).Code);
        await Like();
        Server.Clock.Advance(Pause);
        await Write(Wren, OwnWords, "Two");
        await Like();
        // Two likes on one day count as one. Asking for the figures uses up the new ones, so the
        // next call finds 0 and no name while the total stays 1.
        Assert.Equal((1, 1, "Robin,"), await Own());
        Assert.Equal((1, 0, ""), await Own());
        Assert.True((await Read(robin)).BoardMessages.Find(it => it.Id == id)!.IsLike);

        Server.Clock.Advance(Calendar.Day);
        Assert.False((await Read(robin)).BoardMessages.Find(it => it.Id == id)!.IsLike);
        await Like();
        Assert.Equal((2, 1, "Robin,"), await Own());
        // The count on the letter itself outlasts reads of the board info. It goes back to 0 when
        // the list of likers is fetched, which names Robin once for two likes.
        Assert.Equal(2, (await Info()).BoardMessages[0].NewLike);
        Assert.Equal([robin.UserId], (await Wren.Post("message_board_like_user_list", new { message_id = id })).Get<MessageLikeUserList>("message_like_user_list")!.MessageLikeUsers.Select(static it => it.UserId));
        Assert.Equal(0, (await Info()).BoardMessages[0].NewLike);

        // two likes are the first stage, and there is no other
        foreach (var _ in (int[])[1, 2]) Assert.Equal(200, (await Wren.Post("message_board_reward", new { request_id = "reward" })).Code);
        // The repeated request id is answered again but pays once, three bread in total. Without
        // that id the same call is refused.
        Assert.Equal((3, 1), (Wren.InBag(Bread), (await Info()).RewardId));
        Assert.Equal(400, (await Wren.Post("message_board_reward")).Code);

        async Task Like() => Assert.Equal(200, (await robin.Post("message_board_like", new { message_id = id })).Code);

        async Task<(int, int, string)> Own()
        {
            var info = await Info();
            return (info.TotalLikeCount, info.NewLikeCount, info.NewLikeUserName);
        }
    }

    [Fact]
    public async Task Neighbours_write_like_and_answer()
    {
        await Wren.Gets(ItemIds.Exp, 15);
        var letters = (await Read(Wren)).BoardMessages;
        Assert.Equal((5, 5), (letters.Count, letters.Select(static it => it.UserId).Distinct().Count()));
        // No voices are written for this test, so the key of the text comes back as the letter.
        Assert.All(letters, static it => Assert.Equal($"voice.{it.UserId}.board", it.MessageContent));
        // whoever reads a letter finds as many hearts on it
        await Meet();
        for (int look = 0; look < 3; look++) letters = [.. letters, .. (await Read(robin)).BoardMessages, .. (await Read(Wren)).BoardMessages];
        // The rounds of reading gather several copies of a letter, and copies with the same id
        // must agree on the hearts.
        Assert.All(letters.GroupBy(static it => it.Id), static it => Assert.Single(it.Select(static letter => letter.LikeCount).Distinct()));
        Assert.Equal(200, (await Wren.Post("message_board_like", new { message_id = letters[0].Id })).Code);

        await Write(Wren, OwnWords, "Anybody there?");
        var answers = new HashSet<string>();
        int most = 0;
        for (int day = 1; day <= 6; day++)
        {
            Server.Clock.Advance(Calendar.Day);
            // The call before cleared the new likes, so this is what one day brought. A single day
            // may bring none, but the six together may not.
            int likes = (await Info()).NewLikeCount;
            Assert.InRange(likes, 0, 8);
            most = Math.Max(most, likes);
            for (int look = 0; look < 5; look++) answers.UnionWith((await Read(Wren)).BoardMessages.Select(static it => it.MessageContent));
        }
        Assert.True(most > 0);
        Assert.Contains(answers, static it => it.EndsWith(".answer", StringComparison.Ordinal));
    }

    /// <summary>
    /// The rename matters because the names of those who liked a letter are compared with "Robin,".
    /// </summary>
    private async Task Meet()
    {
        robin = new TestPlayer(Server.ActionUrl);
        await robin.Login("Robin's device");
        await robin.Post("rename", new { new_name = "Robin" });
    }

    private async Task<MessageBoardInfo> Info() => (await Wren.Post("message_board_info")).Get<MessageBoardInfo>("message_board_info")!;

    private static async Task<BoardMessageList> Read(TestPlayer player) =>
        (await player.Post("message_board_refresh", new { board_id = Board })).Get<BoardMessageList>("board_message_list")!;

    /// <summary>
    /// A fresh id by default keeps two sends from being taken for one request that is repeated;
    /// pass an id to get just that.
    /// </summary>
    private static async Task Write(TestPlayer player, int type, string content, string? request_id = null, int code = 200) =>
        Assert.Equal(code, (await player.Post("message_board_send", new { board_id = Board, type, content, request_id = request_id ?? Guid.NewGuid().ToString("N") })).Code);
}
