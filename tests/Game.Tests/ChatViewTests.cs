/*
 * Runs the player's chat window against the fixture's server, with Robin as a second player who
 * acts by posts alone. The constructor brings the player to level 8 and gives Robin that level's
 * experience; Found then creates a cooperative and has Robin join it or ask to. Answers and chat
 * lines arrive in later steps, so the tests wait for the data or the rows with Headless.Until.
 * Game time is moved on by hand wherever the limit on lines in a short time would get in the way.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The chat's window on the real server. Robin, of the same cooperative, has none and posts.</summary>
public sealed class ChatViewTests : IDisposable
{
    private const int Wheat = 10030;

    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public ChatViewTests()
    {
        game.RiseTo(8);
        game.Give(ItemIds.Gold, 2000);
        GameFixture.EnterInPeace();
        robin = game.Meet();
        // Found creates a cooperative with an open_level of 8, so Robin needs the experience for
        // that level before coop_join.
        GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Exp} {RoleLevelConfig.GetRow(8)!.exp_sum}" }));
    }

    private static CoopDataManager Coop => CoopDataManager.Instance;
    private static ChatDataManager Chat => ChatDataManager.Instance;
    private static ChatView View => GUIManager.Live<ChatView>()!;

    public void Dispose() => game.Dispose();

    private void Found(int open_type = Cooperatives.Open)
    {
        Assert.True(game.Ask("coop_create", new()
        {
            { "name", "Jam Jar" }, { "des", "" }, { "open_type", open_type }, { "open_level", 8 }, { "lang", "en" }, { "badge_and_flag", Cooperatives.DefaultBadge }, { "reserve", 2 }, { "statistics_display", 1 },
        }));
        Assert.Equal(200, GameFixture.Let(robin.Post("coop_join", new { coop_id = Coop.GetMyCoopID() })).Code);
        // Joining and asking to join both leave a row under Robin's id, so this wait serves either
        // open_type. Tests may count on that row once Found returns.
        Headless.Until(() => Chat.GetChatList().Exists(it => it.userId == robin.UserId));
    }

    private static void Open()
    {
        Headless.Tap("btn_chat");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChatView));
        Headless.Step(30);
    }

    /// <summary>
    /// The row items under the list's content at this moment, gathered anew at each call because
    /// scrolling and new lines change them. IsHeard looks in the data instead and does not depend
    /// on what is in sight.
    /// </summary>
    private static List<ChatMsgItem> Rows()
    {
        List<ChatMsgItem> rows = [];
        View.lvChat.Content.InChildren(rows);
        return rows;
    }

    private static void Tap(Node button)
    {
        // The click goes straight to the listener, which need not care whether the button is
        // visible. This check keeps a test from pressing what a player could not.
        Assert.True(button.ActiveInTree, button.Name);
        EventListener.Get(button).Click();
    }

    private static void Say(string words)
    {
        Headless.Type(words);
        Tap(View.btnSend);
    }

    private static bool IsHeard(string words) => Chat.GetChatList().Exists(it => it.chatsContent == words);

    [Fact]
    public void Whoever_is_in_no_cooperative_finds_one_through_the_chat()
    {
        Open();
        Assert.False(View.lvChat.Node.Active);
        Headless.Tap("btnJoinCoop");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CooperativeView));
    }

    [Fact]
    public void A_line_leaves_the_input_when_others_can_hear_it()
    {
        Found();
        Open();
        var input = View.inputField;
        // Without a connection the line cannot be sent, and 60 steps later the words must still be
        // in the input.
        NetworkManager.Instance.DisConnectChat();
        Headless.Type("Soup at six");
        Tap(View.btnSend);
        Headless.Step(60);
        Assert.Equal("Soup at six", input.Text);

        NetworkManager.Instance.ConnectChat();
        // Connecting takes a while, so the button is pressed again in each round until the input
        // is empty. The loop ends there, so the line is not sent again after it was taken.
        Headless.Until(() =>
        {
            Tap(View.btnSend);
            return input.Text == "";
        });
        Headless.Until(static () => Rows().Exists(static it => it.msg.Text == "Soup at six"));
        // nobody reads words that are forbidden, and they do not stay with the player either
        Headless.Type("No shit");
        Tap(View.btnSend);
        Assert.Equal("", input.Text);
        Headless.Until(static () => Rows().Exists(static it => it.msg.Text == "No ****"));

        // who says too much at once keeps the rest
        game.Advance(20);
        for (int i = 0; i < 5; i++) Say($"More {i}");
        // a second may pass meanwhile, and allow one more
        for (int i = 0; i < 5 && input.Text == ""; i++) Say("Too much");
        // A refused line stays in the input, and that is also what ends the loop above.
        Assert.Equal("Too much", input.Text);
        input.Text = "";
        // else the server hears them 20 seconds later
        Headless.Until(static () => IsHeard("More 4"));
        game.Advance(20);

        Tap(View.btnEmoji);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChatEmojiView));
        var picker = GUIManager.Live<ChatEmojiView>()!;
        Tap(picker.lvEmoji.GetItemByIndex(2)!);
        // The pattern looks at the first entry only, so GetChatList must put the newest line
        // first. Index 2 in the picker is the third emoji, hence e3. The texture is part of the
        // condition because a row can be there before its picture.
        Headless.Until(static () => Chat.GetChatList() is [{ type: ChatRow.Emoji, chatsContent: "e3" }, ..] && Rows().Exists(static it => it.emojiMsg is { Node.ActiveInTree: true, Texture: not null }));
    }

    [Fact]
    public void Five_lines_at_once_and_five_more_a_little_later_are_all_heard()
    {
        Found();
        Open();
        for (int line = 0; line < 10; line++)
        {
            if (line % 5 == 0) game.Advance(11);
            Say($"{line}");
            Assert.Equal("", View.inputField.Text);
            if (line % 5 == 4) Headless.Until(() => IsHeard($"{line}"));
        }
    }

    [Fact]
    public void Goods_are_asked_for_and_given()
    {
        Found();
        Open();
        Tap(View.btnRequestHelp);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChatHelpView));
        var choice = GUIManager.Live<ChatHelpView>()!;
        // The button stays unusable until a good has been picked; the first in the list turns out
        // to be wheat.
        Assert.False(choice.btnRequestHelp.Get<PressFeel>()!.Usable);
        Tap(choice.gvSelectItems.GetItemByIndex(0)!);
        Tap(choice.btnRequestHelp);
        Headless.Until(static () => Chat.GetMyHelpInfo()?.ResourceId == Wheat);
        game.Advance(1);
        Headless.Step(70);
        Assert.True(View.btnRequestHelpCD.Active);

        // Just one piece, so that an empty bag afterwards shows it was given away, while the gold
        // shows that giving is paid for.
        game.Give(Wheat, 1);
        Assert.Equal(200, GameFixture.Let(robin.Post("coop_resource_apply", new { resource_id = Wheat })).Code);
        Headless.Until(() => Rows().Exists(it => it.btnHelp.ActiveInTree));
        int gold = PlayerDataManager.Instance.GetGoldNum();
        Tap(Rows().Find(static it => it.btnHelp.ActiveInTree)!.btnHelp);
        Headless.Until(() => PlayerDataManager.Instance.GetGoldNum() > gold);
        Assert.Equal(0, BagDataManager.Instance.GetItemCountById(Wheat));

        // what others have given is told once the request is over
        GameFixture.Let(robin.Post("gm", new { gm = $"give {Wheat} 9" }));
        var mine = new { help_user_id = NetworkManager.Instance.UserID, resource_id = Wheat };
        // Robin gives until the request is gone. On the last gift GetMyHelpInfo returns null,
        // which also differs from the old HelpedNum and so ends the inner wait.
        while (Chat.GetMyHelpInfo() is { } request)
        {
            Assert.Equal(200, GameFixture.Let(robin.Post("coop_resource_help", mine)).Code);
            Headless.Until(() => Chat.GetMyHelpInfo()?.HelpedNum != request.HelpedNum);
        }
        // The log comes up by itself when the chat is opened after the request is over, so the
        // window has to be closed and opened once more.
        View.Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ChatView));
        Open();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ChatHelpLogView));
        var log = GUIManager.Live<ChatHelpLogView>()!;
        Headless.Until(() => log.lvLogs.GetItemByIndex(0) != null);
        Assert.Equal($"x{ItemOrderConfig.GetRow(Wheat)!.coop_help_num}", log.lvLogs.GetItemByIndex(0)!.Get<ChatHelpLogItem>()!.txtNum.Text);
    }

    [Fact]
    public void Whoever_asks_to_join_is_let_in()
    {
        Found(Cooperatives.ByRequest);
        Open();
        Tap(Rows().Find(static it => it.objRequest.ActiveInTree)!.btnRequestOK);
        // Both are needed: the membership comes from the data, the vanished request from the rows
        // on show.
        Headless.Until(() => Coop.IsCoopMember(robin.UserId) && !Rows().Exists(static it => it.objRequest.ActiveInTree));
    }

    [Fact]
    public void Notices_come_once_for_each_occasion()
    {
        Found();
        Headless.Until(static () => CoopActivityDataManager.Instance.GetActivityDate() != null);
        int[] Told() => [.. Chat.GetChatList().Where(static it => it.type == ChatRow.Notice).Select(static it => it.position).Order()];
        Assert.Equal([0, 1, 2], Told());        // safety, week and season
        // Asked a second time because reading the list again must not add the notices twice.
        Assert.Equal([0, 1, 2], Told());
        Chat.ClearSysChatInfos();
        Assert.Empty(Told());
        int before = CoopActivityDataManager.Instance.GetActivityDate()!.ActivityStartDate;
        game.Server.Clock.Advance(Calendar.Week);
        CoopActivityDataManager.Instance.RequestActivityDate();
        Headless.Until(() => CoopActivityDataManager.Instance.GetActivityDate()!.ActivityStartDate > before);
        // Clearing had emptied the list, and a new start date is a new occasion, so the week's
        // notice, at position 1, is back.
        Assert.Contains(1, Told());
    }

    [Fact]
    public void Ten_thousand_lines_hold_still_while_older_ones_are_read_and_scroll_without_garbage()
    {
        Found();
        int now = TimeManager.Instance.GetServerTime();
        var list = new ChatsList();
        for (int i = 0; i < 10_000; i++)
            list.Chats.Add(new() { Id = 100_000 + i, UserId = robin.UserId, Type = 9, CreateTime = now - 10_000 + i, UserName = "Robin", ChatsContent = $"Line {i % 50}", CurrentPosition = 4 });
        // The lines go straight to the handler for incoming messages and not through the server.
        // Their ids and times rise together, the last one at now - 1, so the single line sent
        // later is the newest.
        Chat.RpDualChatMsg(list);
        Open();
        Assert.False(View.objNew.Active);
        var scroll = View.lvChat.Node.Get<ScrollView>()!;
        void Scroll(float by)
        {
            scroll.Content!.Rect!.Anchored += new System.Numerics.Vector2(0, by);
            Headless.Step();
        }
        // These steps run before the measuring, so what is set up by the first scrolling is not
        // counted. The measured part goes 90 steps away and 90 back and ends where it began.
        for (int i = 0; i < 100; i++) Scroll(40);
        long garbage = Headless.Garbage(() =>
        {
            for (int i = 0; i < 90; i++) Scroll(40);
            for (int i = 0; i < 90; i++) Scroll(-40);
        });
        // At most 36,000 for 180 steps, 200 for each. A list that built new rows while scrolling
        // would soon exceed that.
        Assert.InRange(garbage, 0, 180 * 200);

        string top = Rows()[1].msg.Text;
        Chat.RpSingleChatMsg(new() { Id = 200_000, UserId = robin.UserId, Type = 9, CreateTime = now + 5, UserName = "Robin", ChatsContent = "New" });
        Headless.Step(2);
        // The reader is far from the newest line, so the new one is only counted and the row being
        // read keeps its place. Tapping the counter then leads to it.
        Assert.Equal(("1", top), (View.txtNewNum.Text, Rows()[1].msg.Text));
        Tap(View.objNew);
        Headless.Until(static () => !View.objNew.Active && Rows().Exists(static it => it.msg.Text == "New"));
    }
}
