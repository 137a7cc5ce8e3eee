/*
 * Talks in the chat of a cooperative whose members the game itself plays, and checks that their
 * answers fit the question and contain no raw text keys. Join enters the cooperative and waits
 * until the chat has a row of the player's own. Answer then says something, moves the clock on and
 * picks out the reply. One test feeds rows straight into ChatDataManager to check their order.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What the real lines of those whom the game plays sound like in the player's chat.</summary>
public sealed class CrewTalkTests : IDisposable
{
    private const int EarlyOars = 1, Wheat = 10030;

    private readonly GameFixture game = new GameFixture().Login();

    public CrewTalkTests()
    {
        game.RiseTo(8);
        GameFixture.EnterInPeace();
    }

    private static CoopDataManager Coop => CoopDataManager.Instance;
    private static ChatDataManager Chat => ChatDataManager.Instance;

    public void Dispose() => game.Dispose();

    private void Join()
    {
        Assert.True(game.Ask("coop_join", new() { { "coop_id", EarlyOars } }));
        Coop.RequestSelfCoopInfo();
        Headless.Until(static () => Coop.IsHaveCoop() && Chat.GetChatList().Exists(static it => it.userId == NetworkManager.Instance.UserID));
    }

    /// <summary>What somebody says to it whom the game plays.</summary>
    private string Answer(string said)
    {
        // else it would be one after the other
        game.Advance(20);
        Chat.RequestSendChat(said);
        Headless.Until(() => Chat.GetChatList().Exists(it => it.userId == NetworkManager.Instance.UserID && it.chatsContent == said));
        // The list has the newest row first, so Find gives the line just said and not an older one
        // of the player's.
        int asked = Chat.GetChatList().Find(static it => it.userId == NetworkManager.Instance.UserID).createTime;
        // Ids below 100 belong to those whom the game plays. The later time keeps out what they
        // said before the question.
        bool IsAnswer(StructChatInfo line) => line is { type: ChatRow.Text or ChatRow.Emoji, userId: < 100 } && line.createTime > asked;
        game.Advance(15);
        // The clock alone sends nothing to the client. The tick gives the server a message to act
        // on at the new time.
        NetworkManager.Instance.SendChatProto(SOCKET_REQUEST_ID.TICK, new Tick());
        Headless.Until(() => Chat.GetChatList().Exists(IsAnswer));
        return Chat.GetChatList().Find(IsAnswer).chatsContent;
    }

    [Fact]
    public void Whoever_gets_something_keeps_their_place_in_the_chat()
    {
        Join();
        // One second ahead, so that the rows made here can be told by their time from those
        // already in the chat.
        int now = TimeManager.Instance.GetServerTime() + 1;
        foreach (int given in (int[])[0, 1])
        {
            // The first round asks for all three members, the second brings news of 12 alone. Its
            // count goes from 0 to 1 while the order stays 13, 12, 11.
            foreach (int member in given == 0 ? (int[])[11, 12, 13] : [12])
                Chat.RpResHelpMsg(new() { ResourceHelps = { new() { UserId = member, ResourceId = Wheat, HelpedNum = given, CreateTime = now } } });
            Assert.Equal([(13, 0), (12, given), (11, 0)], Chat.GetChatList().Where(it => it.type == ChatRow.Goods && it.createTime == now).Select(static it => (it.userId, it.helpResNum)));
        }
    }

    [Fact]
    public void They_answer_what_they_are_asked()
    {
        Join();
        string wheat = UtilsFunc.I18n($"item.name.{Wheat}");
        foreach (var (said, part) in ((string, string)[])
        [
            ($"Hello! Where do I find {wheat}?", wheat), ("What is the task?", UtilsFunc.I18n("task.desc.50100")), ("where can I get an omelette", UtilsFunc.I18n("building.name.20029")),
        ])
            Assert.Contains(part, Answer(said), StringComparison.Ordinal);
        string help = Answer("who needs help");
        // The answer has to name somebody who really asks for goods in the chat, together with the
        // item they want.
        Assert.Contains(Chat.GetChatList(), it => it.type == ChatRow.Goods && help.Contains(it.userName, StringComparison.Ordinal) && help.Contains(UtilsFunc.I18n($"item.name.{it.helpResID}"), StringComparison.Ordinal));
        string answer = Answer("How are you all?");
        // Neither the key of a line nor a place left unfilled may reach the player.
        Assert.DoesNotContain("voice.", answer, StringComparison.Ordinal);
        Assert.DoesNotContain("{", answer, StringComparison.Ordinal);
    }
}
