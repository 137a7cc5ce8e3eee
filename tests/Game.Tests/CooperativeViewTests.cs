/*
 * Drives the cooperatives' window as a player would, by taps and typing, against the test server,
 * while robin acts as the other player by posts. The constructor gives both the level and the gold
 * to found a cooperative and leaves the window open, so tests begin on the page for founding one.
 * Found and RobinFounds set up the cooperative that a test is about. Get, Row and Tap wait for
 * windows and rows and refuse hidden buttons, and the results are read from CoopDataManager, from
 * the window itself or from the texts that were drawn.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The cooperatives' window on the real server. Robin, who has no window, posts.</summary>
public sealed class CooperativeViewTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public CooperativeViewTests()
    {
        game.RiseTo(8);
        game.Give(ItemIds.Gold, 2000);
        GameFixture.EnterInPeace();
        robin = game.Meet();
        GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Exp} {RoleLevelConfig.GetRow(8)!.exp_sum}" }));
        // Robin founds a cooperative in some tests and needs gold for it just as the client does.
        GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Gold} 2000" }));
        CooperativeView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CooperativeView));
        Headless.Step(40);
    }

    private static CoopDataManager Data => CoopDataManager.Instance;
    /// <summary>
    /// Goes through Get, so each read waits until the window is shown. After Hide it must not be
    /// read until something has opened the window again.
    /// </summary>
    private static CooperativeView View => Get<CooperativeView>();

    public void Dispose() => game.Dispose();

    private static T Get<T>() where T : LayoutBase
    {
        Headless.Until(static () => GUIManager.Live<T>() is { isShow: true });
        return GUIManager.Live<T>()!;
    }

    /// <summary>
    /// The click goes straight to the node's listener and would work on a hidden button too. The
    /// assertion keeps a test from pressing what a player could not see, and names the button when
    /// it fails.
    /// </summary>
    private static void Tap(Node button)
    {
        Assert.True(button.ActiveInTree, button.Name);
        EventListener.Get(button).Click();
    }

    /// <summary>
    /// Finds only a text that was drawn whole and without values filled in. Messages with a number
    /// in them are looked for by their beginning instead.
    /// </summary>
    private static bool Told(string key) => Headless.Draws.Contains(UtilsFunc.I18n(key));

    /// <summary>
    /// Rows are made some time after the list gets its data, so the row is awaited before its
    /// component is taken.
    /// </summary>
    private static T Row<T>(ListView list, int index) where T : Component
    {
        Headless.Until(() => list.GetItemByIndex(index) != null);
        return list.GetItemByIndex(index)!.Get<T>()!;
    }

    /// <summary>
    /// Needs the page for founding to be open and the client to be in no cooperative. It returns
    /// once the client's own data knows of the new one, not merely when the button is pressed.
    /// </summary>
    private static void Found(string name)
    {
        Headless.Step();
        Headless.Tap("club_name");
        Headless.Type(name);
        Headless.Tap("btn_confirm");
        Headless.Until(Data.IsHaveCoop);
    }

    private int RobinFounds(int open_type)
    {
        var answer = GameFixture.Let(robin.Post("coop_create", new
        {
            name = "Robin's Nest", des = "", open_type, open_level = 8, lang = "en", badge_and_flag = Cooperatives.DefaultBadge, reserve = 2, statistics_display = 1,
        }));
        return answer.Get<Cooperative>("cooperative")!.Id;
    }

    [Fact]
    public void Whoever_joins_has_done_what_June_asked_for()
    {
        const int Table = 40136, Chair = 40137;
        // Finishing Table puts Chair on the list of main tasks. IsDone relies on that, since it
        // passes on what Find returns without looking.
        Assert.True(game.Ask("gm", new() { { "gm", $"done {Table}" } }));
        // Shows that the task is still open beforehand, so that joining is what completes it.
        Assert.False(IsDone());
        Assert.True(game.Ask("coop_join", new() { { "coop_id", 1 } }));
        Headless.Until(IsDone);

        static bool IsDone() => TaskDataManager.Instance.GetSubTaskByMainTaskID(TaskDataManager.Instance.GetMainTaskList(false).Find(static it => it.ConfigId == Chair)!).TrueForAll(static it => it.IsFinish);
    }

    [Fact]
    public void A_cooperative_is_founded_with_a_badge_and_settings_that_can_be_changed_later()
    {
        // The gold is noted before anything is paid, so that the cost can be checked at the end.
        var (form, gold) = (View.create_part, PlayerDataManager.Instance.GetGoldNum());
        // No name has been typed yet, so confirming may only bring a message. The form has to stay
        // open for the steps that follow.
        Tap(form.btn_confirm.Node);
        Headless.Until(static () => Told("Community_word_137"));

        Tap(form.btn_change_flag);
        var (emblem, ok) = (View.badge_edit.choiceItems[1], View.badge_edit.btn_confirm.Node.Parent!);
        Tap(emblem.left);                                       // the last one, which is still to be earned
        Assert.False(emblem.IsEarned);
        // The refused badge must leave the editor open: the next taps would fail in Tap if its
        // buttons were gone.
        Tap(ok);
        Headless.Until(static () => Told("co-op_activities.147"));
        // The choice goes round in a circle. One tap to the left led from the first emblem to the
        // last, so the first tap to the right leads back and the second one to the next emblem.
        Tap(emblem.right);
        Tap(emblem.right);
        Tap(View.badge_edit.color_type[2].Node);
        Tap(ok);
        Tap(form.type.btn_right.Node);
        // The level starts at its lowest, so there is no way down. One step up makes the 9 that is
        // expected below.
        Assert.False(form.level.btn_left.Usable);
        Tap(form.level.btn_right.Node);
        Found("Jam Jar");
        Assert.Equal(("Jam Jar", "1|10|25|0|0|3", Cooperatives.ByRequest, 9, gold - CooperativeConfig.instance!.cost), (Own.Name, Own.BadgeAndFlag, Own.OpenType, Own.OpenLevel, PlayerDataManager.Instance.GetGoldNum()));

        // Editing opens the same form that founded the cooperative, which is why form can be used
        // again here.
        Tap(View.coop_part.btn_edit);
        form.club_desc.Text = "Jam, toast, no hurry";
        Tap(form.btn_language);
        Tap(Get<CoopLanguageView>().la_items[9].Node);
        // The language is chosen in a window of its own. Confirming before the form shows it could
        // send the old one.
        Headless.Until(() => form.tx_lang.Text == UtilsFunc.I18n("Community_word_127"));
        Tap(form.btn_confirm.Node);
        Headless.Until(static () => View.coop_part.Node.Active);
        Assert.Equal(("Jam, toast, no hurry", "zh", "Jam Jar"), (Own.Description, Own.Lang, Own.Name));
    }

    /// <summary>
    /// Read anew at each use, because the client's data changes with news from the server. It may
    /// only be used while the client is in a cooperative.
    /// </summary>
    private static Cooperative Own => Data.GetClubInfo()!;

    [Fact]
    public void One_is_found_joined_and_left()
    {
        int id = RobinFounds(Cooperatives.Open);
        View.SelectPage(CooperativeView.Search);
        View.search_part.search_input.Text = $"#{id}";
        // The pattern wants exactly one result, so a search by number that also finds others would
        // never get past this.
        Headless.Until(static () => Data.GetSearchList() is [{ Name: "Robin's Nest" }]);
        Tap(Row<CooperativeItem>(View.search_part.club_list, 0).Node);
        Headless.Until(static () => View.coop_part.Node.Active);
        // The page is the same for members and for those who only look. A visitor must not be
        // offered the way out.
        Assert.False(View.coop_part.btn_exit.Active);
        Tap(View.coop_part.btn_join);
        // The data and the page change at different moments, and the next steps need both.
        Headless.Until(static () => Data.IsHaveCoop() && View.coop_part.btn_exit.Active);

        // a new member has a say over nobody
        Tap(Row<CoopMemberItem>(View.coop_part.member_list, Own.CooperativeMembers.FindIndex(it => it.UserId == robin.UserId)).Node);
        Assert.Equal((true, false, false, false), (View.tipsItem.go_home.Active, View.tipsItem.go_change.Active, View.tipsItem.kick.Active, View.coop_part.btn_edit.Active));

        Tap(View.coop_part.btn_exit);
        Tap(Get<CoopExitView>().btn_confirm);
        Headless.Until(static () => !Data.IsHaveCoop() && View.create_part.Node.Active);
        View.LookAt(id);
        Headless.Until(static () => View.coop_part.Node.Active);
        Tap(View.coop_part.btn_join);
        // The message ends in a value that the test does not know. Filling in nothing and cutting
        // the full stop leaves the part before it: a text like "Wait {0}." would become "Wait ",
        // which any such message begins with.
        Headless.Until(static () => Headless.Draws.Any(static it => it.StartsWith(UtilsFunc.I18n("Community_word_150", "").TrimEnd('.'), StringComparison.Ordinal)));
        Assert.False(Data.IsHaveCoop());
    }

    [Fact]
    public void The_hall_has_the_badge_and_leads_to_the_cooperative()
    {
        Found("Jam Jar");
        View.Hide();
        // The window has to be really gone first, or the last wait would be met by the one that
        // the constructor opened.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CooperativeView));
        Assert.True(game.Ask("gm", new() { { "gm", $"build {Cooperatives.Hall} 16 14" } }));
        var hall = game.Build(Cooperatives.Hall).mBaseGameObject!;
        // The badge gets its picture some time after the hall is built, so the texture is awaited
        // and not just the component.
        Headless.Until(() => hall.Node.InChildren<CoopBadgeItem>() is { medal.Texture: not null });
        ((BuildGameObject)hall).OnBeforeClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CooperativeView));
    }

    [Fact]
    public void Whatever_may_be_written_to_members_can_be_read()
    {
        Found("Jam Jar");
        var rules = CooperativeConfig.instance!;
        // The longest text allowed, in a character of full width, takes about the most room that a
        // description can need.
        Assert.True(game.Ask("coop_edit", new() { { "f", "description" }, { "v", new string('船', rules.max_desc) } }));
        Fits(View.coop_part.club_desc, rules.max_desc);
        Assert.True(game.Ask("coop_send_all", new() { { "msg", new string('船', rules.max_message) } }));
        View.SelectPage(CooperativeView.Messages);
        Fits(Row<CoopMessageItem>(View.message_part.message_list, 0).tx_desc, rules.max_message);

        // First waits for the full length, so a text that was cut short fails. Then the letters
        // are shrunk to 0.7 of their size and the height must stay within the label's box. The
        // lower bound of 1 rules out a label that measures nothing.
        static void Fits(Label label, int letters)
        {
            Headless.Until(() => label.Text.Length == letters);
            // it is written as small as that where it has to be
            label.Font *= 0.7f;
            Assert.InRange(label.PreferredHeight, 1, label.Node.Rect!.Height);
        }
    }

    [Fact]
    public void An_invitation_leads_into_a_cooperative()
    {
        // The cooperative is closed, so the invitation has to be what lets the client in.
        RobinFounds(Cooperatives.Closed);
        GameFixture.Let(robin.Post("coop_invite", new { invite_user_id = NetworkManager.Instance.UserID }));
        Headless.Until(static () => View.page_go[CooperativeView.Messages].NewFlag.Active);
        View.SelectPage(CooperativeView.Messages);
        Headless.Until(static () => View.message_part.message_list.Node.Active);
        // The mark for news came with the invitation and must go once the messages have been
        // opened.
        Assert.False(View.page_go[CooperativeView.Messages].NewFlag.Active);
        Tap(Row<CoopMessageItem>(View.message_part.message_list, 0).btn_accept);
        Headless.Until(static () => Data.IsHaveCoop() && View.coop_part.Node.Active);
        Assert.Equal("Robin's Nest", View.coop_part.club_name.Text);

        // The founder changes a setting by post, and the member's client has to take it in without
        // any tap on its side.
        GameFixture.Let(robin.Post("coop_edit", new { f = "reserve", v = "4" }));
        Headless.Until(static () => CoopActivityDataManager.IsCanReserveTask());
    }

    [Fact]
    public void A_guest_invites_whose_island_it_is_once()
    {
        Found("Jam Jar");
        View.Hide();
        GameFixture.Visit(robin.UserId);
        var island = Get<BackHomeView>();
        // Name, level and button come in separately. The test goes on only when all three are
        // there, as the invitation is about this very player.
        Headless.Until(() => island.tx_name.Text != "" && FriendDataManager.Instance.GetPraiseInfo()?.Level == 8 && island.btn_coop.ActiveInTree);
        Tap(island.btn_coop);
        Tap(Get<CoopInviteView>().btn_invite);
        // The client has to remember the invitation before the second tap, which then brings a
        // message in place of the window.
        Headless.Until(() => Data.IsInvitByOther(robin.UserId));
        Tap(island.btn_coop);
        Headless.Until(static () => Told("ui.coop.invited"));
        var heard = GameFixture.Let(robin.Post("coop_msg_info")).Get<CooperativeMessageList>("cooperative_message_list")!;
        // Single fails on two messages as well as on none, so this also proves that the second tap
        // sent nothing.
        Assert.Equal("Jam Jar", Assert.Single(heard.CooperativeMessages).CoopName);
    }

    [Fact]
    public void The_founder_writes_to_all_gives_posts_and_sends_away()
    {
        Found("Jam Jar");
        GameFixture.Let(robin.Post("coop_join", new { coop_id = Own.Id }));
        Headless.Until(() => Data.IsCoopMember(robin.UserId));

        Tap(View.coop_part.btn_message);
        Get<CoopSendMessView>().tx_message.Text = "Hello, <b>all";
        Tap(Get<CoopSendMessView>().btn_send);
        // A sent message starts the waiting time and closes the window by itself.
        Headless.Until(static () => Data.SendAllMessageCool() > 0 && !GUIManager.IsShow(LayoutType.CoopSendMessView));
        // somebody else was quicker: the words stay, and the player hears why
        GUIManager.Instance.ShowLayout(LayoutType.CoopSendMessView);
        Get<CoopSendMessView>().tx_message.Text = "Me too";
        Tap(Get<CoopSendMessView>().btn_send);
        Headless.Until(static () => Headless.Draws.Any(static it => it.StartsWith(UtilsFunc.I18n("Community_word_93", "").TrimEnd('.'), StringComparison.Ordinal)));
        Assert.Equal("Me too", Get<CoopSendMessView>().tx_message.Text);
        Get<CoopSendMessView>().Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CoopSendMessView));
        View.SelectPage(CooperativeView.Messages);
        // The drawn text may have word joiners (U+2060) between its characters. They are taken out
        // before comparing, and the tag must be there as plain letters.
        Headless.Until(static () => Headless.Draws.Any(static it => it.Replace("\u2060", "", StringComparison.Ordinal) == "Hello, <b>all"));
        View.SelectPage(CooperativeView.Own);

        // the members come anew with each piece of news
        Node? RobinsRow() => View.coop_part.member_list.GetItemByIndex(Own.CooperativeMembers.FindIndex(it => it.UserId == robin.UserId));
        // Looks for the row afresh at each call, as both the row and its place in the list may
        // have changed since the last one.
        void OpenCard()
        {
            Headless.Until(() => RobinsRow() != null);
            Tap(RobinsRow()!.Get<CoopMemberItem>()!.Node);
        }
        OpenCard();
        // The card needs a few frames to open before its button can be tapped by name.
        Headless.Step(20);
        Headless.Tap("go_change");
        var posts = Get<CoopPurviewView>();
        // Nothing is chosen yet, so there is nothing to confirm.
        Assert.False(posts.btn_confirm.Usable);
        // The posts are listed from 0 and numbered from 1: purviews[1] gives Purview 2, and
        // purviews[0], used further down, is the founder's own post.
        Tap(posts.purviews[1].Node);
        Tap(posts.btn_confirm.Node);
        Headless.Until(() => Data.GetMemberInfoByID(robin.UserId)!.Purview == 2);

        // nobody gives their cooperative away by a tap
        OpenCard();
        Headless.Step(20);
        Headless.Tap("go_change");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CoopPurviewView));
        Tap(Get<CoopPurviewView>().purviews[0].Node);
        Tap(Get<CoopPurviewView>().btn_confirm.Node);
        Tap(Get<ConfirmView>().btn_cancel);
        // Also waits until no request is under way. Otherwise a post sent in spite of the
        // cancelling might change the founder only after the check.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ConfirmView) && !NetworkManager.Instance.IsPosting());
        Assert.Equal(Cooperatives.Founder, Data.GetMyselfPurview());
        Get<CoopPurviewView>().Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CoopPurviewView));

        OpenCard();
        Headless.Step(20);
        Headless.Tap("kick");
        Tap(Get<CoopKickView>().btn_confirm);
        Headless.Until(() => !Data.IsCoopMember(robin.UserId));
        Assert.Single(Own.CooperativeMembers);
    }
}
