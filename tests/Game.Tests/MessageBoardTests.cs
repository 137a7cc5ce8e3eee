/*
 * Plays the letter board through the client's views and compares what MessageBoardDataManager
 * holds with what the views show. xUnit builds the class anew for each test case, so each one
 * starts from its own logged-in GameFixture. The larger tests enter the home map, click the board
 * object and then tap nodes. Answers and animations need frames, so taps are followed by
 * Headless.Until or Headless.Step before their result is read. The static shortcuts look up the
 * current singletons at each use and hold no state of their own.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The player reads, likes and writes letters on the board of the home island.</summary>
public sealed class MessageBoardTests : IDisposable
{
    /// <summary>
    /// Matched against message_board_id on the map and sent as board_id in requests; map ids come
    /// from MapIds instead.
    /// </summary>
    private const int Home = 1;

    private readonly GameFixture game = new GameFixture().Login();

    private static MessageBoardDataManager Data => MessageBoardDataManager.Instance;
    private static MessageBoardView Board => View<MessageBoardView>();
    /// <summary>
    /// Single throws unless exactly one object on the loaded map carries this board, so the home
    /// map has to be entered first. It is searched again at each use, which lets the move test find
    /// it after the restart.
    /// </summary>
    private static BaseGameObjectData AtHome => MapManager.Instance.DictSceneObjData.Values.Single(static it => it.message_board_id == Home);
    /// <summary>
    /// Slots 0 to 4 as the data manager hands them out now. A slot may be null, hence the null
    /// checks where a letter is not certain to be there.
    /// </summary>
    private static BoardMessage?[] Letters => [.. Enumerable.Range(0, 5).Select(static it => Data.GetCurrentBoardMessageByIndex(Home, it))];

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_way_to_the_players_letters_is_there_where_a_board_is()
    {
        GameFixture.EnterInPeace();
        Headless.Until(static () => Node.FindActive("btn_message_board") != null);
        game.RiseTo(10);
        GameFixture.Enter(MapIds.FernHollow);
        // The settings button tells that the new map has its buttons. Without this wait, the
        // missing board button could simply not have been made yet.
        Headless.Until(static () => Node.FindActive("btn_setting") != null);
        Assert.Null(Node.FindActive("btn_message_board"));
    }

    /// <summary>Where something has been built in front of it, say.</summary>
    [Fact]
    public void The_board_at_home_can_be_moved_and_stays_what_it_is()
    {
        game.RiseTo(3);
        GameFixture.EnterInPeace();
        Cell there = new(9, 15);
        Assert.True(game.Ask("move", new() { { "map_id", MapIds.Home }, { "item_id", AtHome.id }, { "x", there.x }, { "y", there.y }, { "rotate", 0 } }));
        // Restart and login make the client load the position again, so the check below does not
        // just see what the move left in memory.
        game.Restart();
        game.Login();
        GameFixture.EnterInPeace();
        // The data of the board is there before its game object, and OnClick needs the object.
        Headless.Until(static () => AtHome.mBaseGameObject != null);
        Assert.Equal(there, AtHome.logic_pos);
        AtHome.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MessageBoardView) && Data.IsHaveCurrentBoardInfo(Home));
    }

    [Fact]
    public void Pip_has_written_first_and_makes_room_for_whatever_the_player_writes()
    {
        game.RiseTo(3);
        GameFixture.EnterInPeace();
        AtHome.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MessageBoardView) && Data.IsHaveCurrentBoardInfo(Home));
        Assert.Equal((1, 0), (Letters[0]!.UserId, Letters[0]!.LikeCount));
        // Nobody in this test likes Pip's letter. The likes come with time alone, and the range 4
        // to 6 leaves room for how they are spread.
        game.Advance(10);
        Headless.Step(30);
        Assert.InRange(Letters[0]!.LikeCount, 4, 6);

        Tap(Board.letters_arr[1].sheet.heart_grey);
        Assert.Equal((true, true), (Letters[1]!.IsLike, Board.letters_arr[1].sheet.heart_red.Active));

        Tap(Board.btn_free);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MessageEditView));
        Headless.Step(30);
        var editor = View<MessageEditView>();
        Tap(editor.obj_ensure_btn);                                     // an empty page goes nowhere
        Headless.Step(30);
        Assert.True(GUIManager.IsShow(LayoutType.MessageEditView));
        editor.inputField.Text = "<b>Hello</b>";
        Tap(editor.obj_ensure_btn);
        // The pattern passes over a slot that is null for the moment and waits until the player's
        // own letter stands first.
        Headless.Until(static () => Letters[0] is { } first && MessageBoardDataManager.IsOwn(first));
        Assert.DoesNotContain(Letters, static it => it?.UserId == 1);
        Assert.Equal(UtilsFunc.I18n("messageboard.ui.title6"), Board.tx_free.Text);

        Tap(Board.btn_refresh);
        Headless.Until(static () => Board.letters_arr[1].previous_page.Node.Active);
        Headless.Step(60);
        // After 60 frames slot 0 shows no previous page, yet the refresh button is still hidden.
        // It comes back only when no slot shows a previous page any more.
        Assert.Equal((false, false), (Board.letters_arr[0].previous_page.Node.Active, Board.btn_refresh.Active));
        Headless.Until(static () => !Board.letters_arr.Any(static it => it.previous_page.Node.Active) && Board.btn_refresh.Active, 15);

        // the ink is wet; afterwards the old letter is asked for first
        int sent = 0;
        // Both calls count into the same variable. The first comes while the player's letter is
        // still fresh and must not call back; the second may do so only after btn_ok. So 0 before
        // the confirmation and 1 after it shows that exactly one letter was sent.
        Data.SendMessage(Home, MessageBoardDataManager.TemplateMessage, "1|101", () => sent++);
        game.Advance(60);
        Data.SendMessage(Home, MessageBoardDataManager.TemplateMessage, "1|101", () => sent++);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MessageConfirmView));
        Headless.Step(30);
        Assert.Equal(0, sent);
        Tap(View<MessageConfirmView>().btn_ok);
        Headless.Until(static () => Letters[0]!.MessageType == MessageBoardDataManager.TemplateMessage);
        Assert.Equal((1, "Has anybody seen warm bread?"), (sent, MessageBoardDataManager.GetMessageText(Letters[0]!)));
    }

    [Fact]
    public void Likes_are_told_counted_and_rewarded_and_a_refused_reward_waits_on()
    {
        Assert.True(game.Ask("message_board_send", new() { { "board_id", Home }, { "type", 2 }, { "content", "Hello" } }));
        foreach (string ticket in (string[])["Robin", "Nell", "Tam"])
        {
            var reader = game.Meet(ticket);
            // The letter is looked up in the reader's own list by the id of the player who is
            // logged in to the client. Each of the three readers likes it once, which gives the +3
            // and 3/3 below.
            var letter = GameFixture.Let(reader.Post("message_board_refresh", new { board_id = Home })).Get<BoardMessageList>("board_message_list")!.BoardMessages
                .Find(static it => it.UserId == NetworkManager.Instance.UserID)!;
            Assert.Equal(200, GameFixture.Let(reader.Post("message_board_like", new { message_id = letter.Id })).Code);
        }
        MessageStatisticsView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MessagePraiseShowView));
        var view = View<MessageStatisticsView>();
        Assert.Equal("+3", View<MessagePraiseShowView>().tx_praise_num.Text);
        Headless.Step(60);
        Assert.Equal(("3/3", true), (view.tx_progress.Text, view.btn_claim.Active));
        GUIManager.Instance.HideLayout(LayoutType.MessagePraiseShowView);
        Headless.Step(30);

        Tap(view.message_list.GetItemByIndex(0)!.Get<MessageSelfItem>()!.rect_bg);
        // The list of likers is null until it has been fetched, which tapping the letter sets off.
        // Only then does the row grow to max_size.
        Headless.Until(static () => Data.GetPraiseUserList(Data.GetBoardMessageList()![0].Id)?.MessageLikeUsers.Count == 3);
        Headless.Step(30);
        Assert.Equal(MessageStatisticsView.max_size, view.SizeOf(0));

        int gold = PlayerDataManager.Instance.Player!.GoldNum;
        Tap(view.btn_claim);
        // There is no wait before this line: the client moves on to stage 2 as soon as the button
        // is tapped, while the gold follows with the server's answer.
        Assert.Equal(2, Data.CurrentStageTarget(out _)!.id);
        Headless.Until(() => PlayerDataManager.Instance.Player!.GoldNum == gold + 300);
        // the client believes in a reward that the server does not give
        Data.RequestClaimReward();
        // The target jumps to 3 at once and falls back to 2 when the refusal arrives, so stage 2
        // can still be claimed later.
        Assert.Equal(3, Data.CurrentStageTarget(out _)!.id);
        Headless.Until(static () => Data.CurrentStageTarget(out _)!.id == 2);
    }

    /// <summary>
    /// Room is measured in width, and the dots are not counted. "雾雾" has two characters but does
    /// not fit into 3, so a wide one takes more than one place. The farmer is a single text element
    /// made of several code points; as it does not fit into 4 beside the "a", it is dropped whole.
    /// </summary>
    [Theory]
    [InlineData("abcdef", 3, "abc...")]
    [InlineData("abc", 3, "abc")]
    [InlineData("雾雾", 3, "雾...")]
    [InlineData("a👩‍🌾b", 4, "a...")]        // no half of a farmer
    public void Texts_are_cut_by_whole_characters(string text, int room, string shown) => Assert.Equal(shown, MessageBoardDataManager.GetOmitString(text, room));

    /// <summary>
    /// The unit is chosen before rounding to two decimals: 1234 gives 1.234 and so 1.23K, while
    /// 999,999 stays in thousands and 999.999 rounds up to 1000K instead of turning into 1M.
    /// </summary>
    [Theory]
    [InlineData(999, "999")]
    [InlineData(1000, "1K")]
    [InlineData(1234, "1.23K")]
    [InlineData(999_999, "1000K")]
    [InlineData(2_500_000, "2.5M")]
    public void Many_likes_are_told_briefly(int likes, string shown) => Assert.Equal(shown, MessageBoardDataManager.PraiseNumFormat(likes));

    [Fact]
    public void Who_likes_a_letter_is_named_as_long_as_there_is_room()
    {
        Assert.Equal(("", "预设范本ID错误"), (Data.NewPraiseMemberName(), MessageBoardDataManager.GetFastMessageString("1|x")));
        Assert.Equal("Ada liked what you wrote.", Told("Ada,"));
        Assert.Equal("Ada, Bo liked what you wrote.", Told("Ada,Bo,"));
        // The first name alone has 20 characters. The second no longer fits, so dots and "and
        // others" stand for it and the verb changes from "liked" to "like".
        Assert.Equal("Twenty letters long!... and others like what you wrote.", Told("Twenty letters long!,Twenty letters more!!,"));

        // Hands the data manager the totals as if they had just arrived. Each name ends with a
        // comma, the last one too, so "Ada," is one name and not two.
        static string Told(string names)
        {
            Data.RpMessageTotalInfo(new() { NewLikeUserName = names });
            return Data.NewPraiseMemberName();
        }
    }

    /// <summary>
    /// The view must be showing already; wait for IsShow before asking for it, or the null surfaces
    /// at the first use.
    /// </summary>
    private static T View<T>() where T : LayoutBase => GUIManager.Live<T>()!;

    private static void Tap(Node node) => EventListener.Get(node).Click();
}
