/*
 * Tests the mailbox from the manager's list to the views and the rewards. Each test starts with a
 * player already logged in. Letters come either from the server or through Deliver, which hands a
 * made-up list straight to MailDataManager; MailView is then opened and read through View.
 * Thank-you notes are kept apart in FriendDataManager but are shown and collected in the same
 * view.
 */
using Player;
using QuayMeadow.Engine;

namespace QuayMeadow.Game.Tests;

/// <summary>The mailbox: what it shows, and what comes out of it.</summary>
public sealed class MailTests : IDisposable
{
    private const int Clover = 11001, Gold = 2, Voucher = 10000, Pip = 1;

    private readonly GameFixture game = new GameFixture().Login();

    private static MailDataManager Mailbox => MailDataManager.Instance;
    /// <summary>
    /// Looked up anew on each use and asserted not to be null, so it may be used only while the
    /// mail view is live.
    /// </summary>
    private static MailView View => GUIManager.Live<MailView>()!;
    private static int Now => TimeManager.Instance.GetServerTime();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// reward serves as both item and count, so Gold (2) means two of item 2 and 0 means no gift.
    /// Sort follows the id, which puts the higher id first among letters of the same rank.
    /// </summary>
    private static Player.Mail Letter(int id, int reward = 0, int lasts = 1000, int level = 0) => new()
    {
        Id = id, Title = $"letter {id}", Outline = "letter.outline", Content = "ui.ok", OutlineIcon = "npcicon|201_round", DescImg = "npcicon|201_round",
        RewardId = reward, RewardNum = reward, StartTime = Now, LastTime = lasts, Level = level, Sort = id, Layout = 1,
    };

    private static void Deliver(params Player.Mail[] letters)
    {
        var list = new MailList();
        list.Mails.AddRange(letters);
        Mailbox.RpMailList(list);
    }

    private static void Open(LayoutType view)
    {
        Headless.Until(() => GUIManager.IsShow(view));
        Headless.Step(30);
    }

    [Fact]
    public void The_first_letter_is_read_and_emptied()
    {
        GameFixture.EnterInPeace();
        Headless.Until(static () => Mailbox.UnclaimedOrUnreadExist());
        int energy = PlayerDataManager.Instance.GetCurPower();
        MailView.Show(MailView.TglType.Auto);
        Open(LayoutType.MailView);
        Assert.True(View.obj_mail_root.Active);
        Headless.Tap("letter_0");
        Open(LayoutType.MailDetailsView);
        Assert.False(GUIManager.IsShow(LayoutType.MailView));
        // Opening a letter marks it as read but leaves its gift unclaimed, and IsGet turns 1 only
        // after the claim.
        Assert.True(Mailbox.GetMails()[0] is { IsGet: 0 } first && first.IsRead());
        Headless.Tap("btn_claim_reward");
        // the second half of a double click, which the answer overtakes
        Headless.Touch(Headless.PointOf("btn_claim_reward"));
        // The finger is already down when the answer arrives and lifts after it. That late click
        // must neither bring up a tip nor claim again, so the energy grows by 15 just once.
        Headless.Until(static () => Mailbox.GetMails()[0].IsGet == 1);
        Headless.Step();
        Headless.Release();
        Headless.Step();
        Assert.Null(GUIManager.Instance.HUDController.FrontPanel.InChildren<hud_tips_info>());
        Assert.False(Mailbox.UnclaimedOrUnreadExist());
        Assert.Equal(energy + 15, PlayerDataManager.Instance.GetCurPower());
        Headless.Tap("btn_back");
        Open(LayoutType.MailView);
    }

    [Fact]
    public void Letters_are_there_wherever_the_game_begins()
    {
        GameFixture.EnterInPeace();
        game.Restart();
        game.Login();
        GameFixture.Enter(2);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MainMenuView));
        Assert.True(Mailbox.UnclaimedOrUnreadExist());
        Assert.NotNull(Node.FindActive("btn_mail"));
    }

    [Fact]
    public void Gifts_come_first_then_what_is_new_and_what_has_run_out_goes()
    {
        // Letter 5 asks for level 30 and stays hidden. Of the gifts, unread 3 stands before read
        // 4; then come the unread 2 and 1, and last the read 6.
        Deliver(Letter(1), Letter(2, lasts: 5), Letter(3, reward: Gold), Letter(4, reward: Gold), Letter(5, level: 30), Letter(6));
        Mailbox.GetMail(6)!.Read();
        Mailbox.GetMail(4)!.Read();
        Assert.Equal([3, 4, 2, 1, 6], Mailbox.GetMails().Select(static it => it.Id));
        // The same id replaces the letter and leaves the others alone. Without its gift, 3 falls
        // behind 4 but still leads the unread ones.
        Deliver(Letter(3));
        Assert.Equal([4, 3, 2, 1, 6], Mailbox.GetMails().Select(static it => it.Id));
        MailView.Show(MailView.TglType.Auto);
        Open(LayoutType.MailView);
        // Letter 2 lasts 5, so it runs out while the view is open; both the manager and the
        // visible list must drop it.
        game.Advance(5);
        Headless.Step(90);
        Assert.Equal([4, 3, 1, 6], Mailbox.GetMails().Select(static it => it.Id));
        Assert.Equal(4, View.lv_mail.getItemCountHandler());
    }

    [Fact]
    public void Two_hundred_letters_scroll_without_garbage()
    {
        Deliver([.. Enumerable.Range(1, 200).Select(static it => Letter(it))]);
        MailView.Show(MailView.TglType.Auto);
        Open(LayoutType.MailView);
        var list = View.lv_mail;
        // Scroll visits 1001 positions, 30 apart, and refreshes the list at each. Any allocation
        // on that path makes the count differ from 0.
        Assert.Equal(0, Headless.Garbage(Scroll));

        void Scroll()
        {
            for (int way = 0; way <= 30_000; way += 30)
            {
                list.Content.Rect!.Anchored = new(0, way);
                list.Refresh(true);
            }
        }
    }

    [Fact]
    public void Help_is_thanked_with_a_clover()
    {
        game.Give(Voucher, 1);
        Assert.True(game.Ask("social_like_info", new() { { "like_user_id", Pip } }));
        // The test does not fix which order accepts help: it offers the voucher to indexes 0 to 8
        // and needs at least one success.
        Assert.Contains(true, Enumerable.Range(0, 9).Select(index => game.Ask("deliver_item_ship", new() { { "index", index }, { "use_voucher", 1 }, { "help_user_id", Pip } })));
        // helping has brought a level
        Open(LayoutType.LevelUpView);
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        MailView.Show(MailView.TglType.Auto);
        Open(LayoutType.MailView);
        Assert.Equal((UtilsFunc.I18n("friend.letter.title2", UtilsFunc.I18n("npc.name.214")), "0/30"), (View.txtDesc.Text, View.txtCloverNum.Text));
        Headless.Tap("btnCollect");
        Headless.Until(static () => View.no_letters.Active);
        // Collecting the only note raises the count from 0/30 to 1/30 and leaves the view with its
        // sign for no letters.
        Assert.Equal(("1/30", false, false, false), (View.txtCloverNum.Text, View.btnCollect.Active, View.lettersTrans.Active, View.txtLetterNum.Node.Active));
    }

    [Fact]
    public void Thanks_wait_until_there_is_room()
    {
        // The counter ends at 30, so with 30 clovers there is no room: collecting must keep the
        // note and show a tip.
        game.Give(Clover, 30);
        FriendDataManager.Instance.RpThanksLetter(new() { Notes = { new Note { Id = 1, UserId = 2, UserName = "<b>Ada", Avatar = 18011 } } });
        MailView.Show(MailView.TglType.Auto);
        Open(LayoutType.MailView);
        Assert.True(View.obj_clover_get_root.Active);
        // A word joiner after the bracket keeps the name from being read as a tag. The comparison
        // is ordinal because a cultural one may ignore that invisible character.
        Assert.Contains("<\u2060b>Ada", View.txtDesc.Text, StringComparison.Ordinal);
        Headless.Tap("btnCollect");
        Assert.Single(FriendDataManager.Instance.GetNotes());
        Assert.NotNull(Node.FindActive("hud_tips_info"));
    }

    [Theory]
    [InlineData(MailDataManager.GotoType.Friend, "key:等级不够")]
    [InlineData(MailDataManager.GotoType.Marathon, "key:马拉松未开放")]
    [InlineData(MailDataManager.GotoType.PiggyBank, "key:存钱罐未开放")]
    public void What_is_closed_says_so(MailDataManager.GotoType to, string why)
    {
        Mailbox.MailGoto(to, 0);
        Headless.Step();
        var texts = new List<Label>();
        // The tip is found by its text among all labels under the front panel, after one step in
        // which it can appear.
        GUIManager.Instance.HUDController.FrontPanel.InChildren(texts);
        Assert.Contains(UtilsFunc.I18n(why), texts.Select(static it => it.Text));
    }
}
