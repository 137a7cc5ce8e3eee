/*
 * Checks the guestbook window and the data behind it, with the client as one player and robin as
 * another who talks to the server directly. Tests that need the window go through Open, and Write
 * and Click then work on the live view. Data and View are looked up at each use, so they follow
 * whatever window is open at the time. The ordering and scrolling tests fill the data themselves
 * instead of posting lines.
 */
using System.Numerics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Two players and their guestbooks: one has the window, the other one posts.</summary>
public sealed class GuestbookViewTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public GuestbookViewTests()
    {
        GameFixture.EnterInPeace();
        // Robin is met only after the client has logged in and entered the map, so each test
        // starts with both players known to the server.
        robin = game.Meet();
    }

    private static HomeMessageBoardDataManager Data => HomeMessageBoardDataManager.Instance;
    private static HomeMessageBoardView View => GUIManager.Live<HomeMessageBoardView>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_guest_writes_a_line_and_takes_it_back()
    {
        GameFixture.Visit(robin.UserId);
        Open();
        Assert.True(View.no_praise.Active);
        Write("<b>Ahoy</b>, neighbour! I have brought back your rake, your ladder and one of your geese.");
        Headless.Until(static () => Data.GetMessageNum() == 1);
        Headless.Step(2);
        var line = Line(0);
        // as it was typed, and not bold
        Assert.Equal("\u2060b>Ahoy", line.center_txt.Text[1..8]);
        Assert.EndsWith("...", line.center_min_txt.Text);

        Click(line.Node);
        Headless.Step(2);
        Assert.True(line.no_praise.Active);
        Click(line.like_Image);
        Click(line.like_Image);        // once is enough
        // Two clicks went out, yet the count is 1: the second adds nothing and does not take the
        // first back.
        Assert.Equal(("1", true), (line.like_nume_txt.Text, line.on_like_sprite.Active));
        Headless.Until(() => line.praise_member_list.GetItemByIndex(0) != null);

        Click(View.write_note_btn);
        Headless.Step(30);
        // The player already has a line in this book, so the button opens no editor. The thirty
        // steps before this give one the time to appear.
        Assert.False(GUIManager.IsShow(LayoutType.HomeMessageEditView));

        View.ShowTips(NetworkManager.Instance.UserID, line.Node, Data.GetMessagesInIndex(0));
        // On a line of the player's own there is nobody to visit, so the way to the writer's home
        // is hidden.
        Assert.False(View.home_to_jump_btn.Active);
        Click(View.delete_btn);
        // The line leaves the client's list at the click, before any step is made; the server is
        // asked only at the end of the test.
        Assert.Equal(0, Data.GetMessageNum());
        // Taking the line back does not end the wait before the next one: some of it is still
        // left.
        Assert.InRange(Data.GetIntervalTime(), 1, Guestbook.Wait);
        Headless.Step(10);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        Assert.Null(GameFixture.Let(robin.Post("social_get_messages", new { to_user_id = robin.UserId, count = 0 })).Get<SocialLikeMessageList>("social_like_message_list"));
    }

    [Theory]
    [InlineData("Come in. ", 130)]
    [InlineData("请进来坐坐", 86)]
    public void As_long_as_an_introduction_may_be_there_is_room_for_it(string words, int letters)
    {
        // Repeats the words more than often enough and cuts at the exact length: 130 letters are
        // fourteen times the nine of the first phrase, and four more.
        string introduction = string.Concat(Enumerable.Repeat(words, letters))[..letters];
        Assert.True(game.Ask("social_edit_introduction", new() { { "introduction", introduction } }));
        Open();
        Assert.Equal(introduction.Trim(), View.signature_txt.Text);
        // it is written as small as that where it has to be
        View.signature_txt.Font *= 0.7f;
        // The height that the text asks for at 0.7 of its font size has to fit the height of its
        // own box.
        Assert.InRange(View.signature_txt.PreferredHeight, 1, View.signature_txt.Node.Rect!.Height);
    }

    [Fact]
    public void The_owner_is_told_of_a_new_line_and_what_is_refused_shows_as_it_is()
    {
        int owner = NetworkManager.Instance.UserID;
        Assert.Equal(200, GameFixture.Let(robin.Post("social_send_messages", new { to_user_id = owner, message = "Lovely goat!" })).Code);
        FriendDataManager.Instance.GetPariseInfoFormSever(0);
        Headless.Until(static () => BuildPraiseGameObject.News == PraiseNews.Message);
        Open();
        Headless.Until(static () => Data.GetMessageNum() == 1);
        // Opening the book counts as reading it, so the sign for news is gone without a further
        // poll.
        Assert.Equal(PraiseNews.None, BuildPraiseGameObject.News);

        // it is gone by the time the heart arrives
        GameFixture.Let(robin.Post("social_del_messages", new { message_id = Data.GetMessagesInIndex(0)!.Id }));
        Headless.Step(2);
        // The client still shows the line that the server has dropped. The refused like makes it
        // go, which leaves the book empty.
        Click(Line(0).like_Image);
        Headless.Until(static () => View.no_praise.Active);

        // In the player's own book the same editor changes the introduction instead of adding a
        // line.
        Write("Wipe your feet.");
        Headless.Until(static () => View.signature_txt.Text == "Wipe your feet.");
    }

    [Fact]
    public void Neighbours_who_write_again_say_something_else()
    {
        var lines = GameFixture.Let(robin.Post("social_get_messages", new { to_user_id = MapManager.NeighbourId, count = 0 })).Get<SocialLikeMessageList>("social_like_message_list")!.SocialLikeMessages;
        // Enough lines have to be there first, since an empty or very short list would be distinct
        // anyway.
        Assert.True(lines.Count > 8);
        Assert.Distinct(lines.Select(static it => it.Message));
    }

    /// <summary>The own line, those that are liked most, and then the newest.</summary>
    [Theory]
    [InlineData(true, "0 2 4 1 6 5 3")]
    [InlineData(false, "2 4 1 6 5 3")]
    public void Lines_are_in_order(bool has_own, string expected)
    {
        int[] likes = [0, 5, 9, 2, 9, 0, 1];
        Data.RefreshAddMessages(Lines([.. likes.Index().Skip(has_own ? 0 : 1).Select(static it =>
            new SocialLikeMessage { Id = it.Index, FromUserId = it.Index == 0 ? NetworkManager.Instance.UserID : 77, LikeCount = it.Item, CreatedTime = it.Index })]));
        Assert.Equal(expected, string.Join(' ', Enumerable.Range(0, Data.GetMessageNum()).Select(static it => Data.GetMessagesInIndex(it)!.Id)));
    }

    [Fact]
    public void A_hundred_lines_scroll_without_garbage()
    {
        Open();
        Data.RefreshAddMessages(Lines([.. Enumerable.Range(1, Guestbook.MostLines).Select(static it =>
            new SocialLikeMessage { Id = it, FromUserId = it % 9 + 1, UserName = "Ada", Message = string.Concat(Enumerable.Repeat("Lovely! ", 9)), CreatedTime = it })]));
        Headless.Step(2);
        Assert.Equal(0, Headless.Garbage(() =>
        {
            // within a line, as it mostly is
            for (int step = 0; step < 20; step++)
            {
                // Moves by one unit at a time from 1500 to 1519, so that the rows in sight stay
                // the same and only the scrolling itself is measured.
                View.lvItems.Content.Rect!.Anchored = new Vector2(0, 1500 + step);
                View.lvItems.Refresh(true);
            }
        }));
    }

    private static SocialLikeMessageList Lines(SocialLikeMessage[] lines)
    {
        var list = new SocialLikeMessageList();
        list.SocialLikeMessages.AddRange(lines);
        return list;
    }

    /// <summary>
    /// Needs the row to exist in the list view at that moment; for one that is not there the lookup
    /// fails.
    /// </summary>
    private static HomeLetterItem Line(int index) => View.lvItems.GetItemByIndex(index)!.Get<HomeLetterItem>()!;

    private static void Click(Node button)
    {
        // A click sent straight to the listener would also reach a hidden button, so the button
        // has to be visible first; its name tells which one was not.
        Assert.True(button.ActiveInTree, button.Name);
        EventListener.Get(button).Click();
    }

    private static void Open()
    {
        GUIManager.Instance.ShowLayout(LayoutType.HomeMessageBoardView);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.HomeMessageBoardView));
        Headless.Step(40);
    }

    /// <summary>
    /// Expects the guestbook to be open. It returns once the editor is confirmed, so callers wait
    /// for the outcome themselves.
    /// </summary>
    private static void Write(string text)
    {
        Click(View.write_note_btn);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.HomeMessageEditView));
        var editor = GUIManager.Live<HomeMessageEditView>()!;
        editor.inputField.Text = text;
        Click(editor.obj_ensure_btn);
    }
}
