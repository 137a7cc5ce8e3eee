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

    private static bool IsPlayed(StructChatInfo line) => line.userId < 100;

    private void Join()
    {
        Assert.True(game.Ask("coop_join", new() { { "coop_id", EarlyOars } }));
        Coop.RequestSelfCoopInfo();
        Headless.Until(static () => Coop.IsHaveCoop() && Chat.GetChatList().Exists(static it => it.userId == NetworkManager.Instance.UserID));
    }

    /// <summary>What somebody says next whom the game plays.</summary>
    private string Answer(string said)
    {
        game.Advance(20);
        // what they have had to say before
        NetworkManager.Instance.SendChatProto(SOCKET_REQUEST_ID.TICK, new Tick());
        Headless.Step(40);
        int before = Chat.GetChatList().Count(IsPlayed);
        Chat.RequestSendChat(said);
        Headless.Until(static () => Chat.Unheard == "");
        game.Advance(15);
        NetworkManager.Instance.SendChatProto(SOCKET_REQUEST_ID.TICK, new Tick());
        Headless.Until(() => Chat.GetChatList().Count(IsPlayed) > before);
        return Chat.GetChatList().Find(IsPlayed).chatsContent;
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
        Assert.Contains(Chat.GetChatList(), it => it.type == ChatRow.Goods && help.Contains(it.userName, StringComparison.Ordinal) && help.Contains(UtilsFunc.I18n($"item.name.{it.helpResID}"), StringComparison.Ordinal));
        string answer = Answer("How are you all?");
        Assert.DoesNotContain("voice.", answer, StringComparison.Ordinal);
        Assert.DoesNotContain("{", answer, StringComparison.Ordinal);
    }
}
