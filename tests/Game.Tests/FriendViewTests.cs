/*
 * Plays the friends' features of the client against the server: applications, gifts, balloons on
 * the map, and visits to other islands. The constructor brings the player home, logs in robin and
 * waits for the friend data, so each test starts with both players known to the server. Robin acts
 * by posting; the player acts by taps, by requests, or by records given directly to
 * FriendDataManager where another server's answer is imitated. Answers take frames to arrive, so
 * tests wait with Headless.Until before they assert.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Server.Tests;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Two players on one server: one has the friends' window, the other one posts.</summary>
public sealed class FriendViewTests : IDisposable
{
    /// <summary>
    /// The initializer runs before the constructor body, so the player is logged in by then. xUnit
    /// creates the class anew for each test, which gives each one its own server and accounts.
    /// </summary>
    private readonly GameFixture game = new GameFixture().Login();
    private readonly TestPlayer robin;

    public FriendViewTests()
    {
        GameFixture.EnterInPeace();
        robin = game.Meet();
        // The tests use GetInfo() without a null check, so the first answer has to be here.
        Headless.Until(static () => Data.GetInfo() != null);
    }

    private static FriendDataManager Data => FriendDataManager.Instance;
    private static FriendView View => GUIManager.Live<FriendView>()!;

    public void Dispose() => game.Dispose();

    private static void Open()
    {
        FriendView.Show();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.FriendView));
        Headless.Step(40);
    }

    /// <summary>
    /// Counts rows of the page that is selected now. An index without a row ends in a
    /// NullReferenceException.
    /// </summary>
    private static FriendItem Row(int index) => View.friend_list.GetItemByIndex(index)!.Get<FriendItem>()!;

    /// <summary>
    /// Calls the listener directly instead of touching the screen, so a window on top would not
    /// stop it. The assertion at least makes sure that the button is active.
    /// </summary>
    private static void Tap(Node button)
    {
        Assert.True(button.ActiveInTree, button.Name);
        EventListener.Get(button).Click();
    }

    /// <summary>
    /// Robin has to apply first, since the player can agree only to an application that exists.
    /// GameFixture.Befriend goes the other way round.
    /// </summary>
    private void Befriend()
    {
        GameFixture.Let(robin.Post("social_apply", new { apply_user_id = NetworkManager.Instance.UserID }));
        Assert.True(game.Ask("social_agree", new() { { "agree_user_id", robin.UserId } }));
    }

    [Fact]
    public void Somebody_asks_becomes_a_friend_gets_a_gift_and_is_left()
    {
        Open();
        GameFixture.Let(robin.Post("social_apply", new { apply_user_id = NetworkManager.Instance.UserID }));
        Headless.Until(static () => Data.NewApplications == 1, 20);        // the open window looks again
        Assert.Equal("1", View.friend_message.Text);
        View.SelectPage(0);
        // Looking at the page is enough to clear the count; the application itself is still in row
        // 0 and is accepted next.
        Assert.Equal(0, Data.NewApplications);
        Tap(Row(0).btn_accept);
        Headless.Until(() => Data.IsFriend(robin.UserId));
        Assert.True(View.tx_no_friend.Node.Active);

        View.SelectPage(1);
        // Row 0 belongs to the neighbour, who cannot be deleted, so Robin is in row 1.
        Assert.Equal((false, UtilsFunc.I18n("npc.name.214")), (Row(0).btn_delete.Active, Row(0).tx_name.Text));
        Tap(Row(1).btn_send);
        Headless.Until(() => Data.IsSendGiftToday(robin.UserId));
        Assert.Equal(("9", true, false), (View.gift_num.Text, Row(1).send_success.Active, Row(1).btn_send.Active));
        // Asks as Robin, which shows that the gift has reached the server and not just the
        // player's window.
        Assert.Single(GameFixture.Let(robin.Post("social_info")).Get<Social>("social")!.SocialGiftLists);

        Tap(Row(1).btn_delete);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.FriendDeleteView));
        Tap(GUIManager.Live<FriendDeleteView>()!.btn_delete);
        // Waits for both, because the friend disappears with the answer and the window closes in
        // its own time.
        Headless.Until(() => !Data.IsFriend(robin.UserId) && !GUIManager.IsShow(LayoutType.FriendDeleteView));
    }

    [Fact]
    public void Who_gets_a_gift_stays_under_the_finger_until_the_window_opens_again()
    {
        Befriend();
        // Puts a second between the two friendships. The neighbour is in row 0, Robin in row 1 and
        // the late friend in row 2.
        game.Advance(1);
        var late = game.Meet("Late's device");
        GameFixture.Let(late.Post("social_apply", new { apply_user_id = NetworkManager.Instance.UserID }));
        Assert.True(game.Ask("social_agree", new() { { "agree_user_id", late.UserId } }));
        Open();
        Tap(Row(2).btn_send);
        Headless.Until(() => Data.IsSendGiftToday(late.UserId));
        // Still row 2: sending must not sort the list, or the next tap would hit somebody else.
        Assert.True(Row(2).send_success.Active);
        View.Hide();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.FriendView));
        Open();
        // Opening sorts again, and the friend who got the gift has moved from row 2 to row 1.
        Assert.True(Row(1).send_success.Active);
    }

    [Theory]
    [InlineData("abc", "friend.input.tips.2")]
    [InlineData("77", "friend.input.tips.2")]           // the server knows nobody of that number
    [InlineData("1", "friend.input.tips.4")]
    [InlineData("own", "friend.input.tips.7")]
    [InlineData("robin", "friend.input.tips.6")]
    public void Who_is_invited_by_number_must_exist(string typed, string told)
    {
        GUIManager.Instance.ShowLayout(LayoutType.FriendInviteView);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.FriendInviteView));
        Headless.Step(40);
        var view = GUIManager.Live<FriendInviteView>()!;
        // InlineData takes constants, but these ids are known only at run time; the two words
        // stand for them.
        view.name_input.Text = typed switch { "own" => $"{NetworkManager.Instance.UserID}", "robin" => $"{robin.UserId}", _ => typed };
        Headless.Tap("btn_confirm");
        Headless.Until(() => Headless.Draws.Contains(UtilsFunc.I18n(told)));
        // Robin's number is the one that may leave an application behind; the other inputs must be
        // turned down without a trace.
        Assert.Equal(typed == "robin", Data.IsAddFriend(robin.UserId));
        if (typed == "robin") Headless.Until(static () => !GUIManager.IsShow(LayoutType.FriendInviteView));
    }

    [Fact]
    public void A_gift_floats_near_the_cottage_until_it_is_claimed()
    {
        Befriend();
        GameFixture.Let(robin.Post("social_give_gift", new { gift_user_id = NetworkManager.Instance.UserID }));
        // The client learns of the gift from this answer, and the balloon is made from it.
        Assert.True(game.Ask("social_info"));
        // The data of a balloon can exist before its object in the scene, and the clicks below
        // need the object.
        Headless.Until(static () => Balloon is { mBaseGameObject: not null });
        var place = Balloon!.logic_pos;
        Assert.False(Balloon.IsInFog());
        Assert.InRange(place.DistanceTo(new(12, 12)), 0, 200);

        // it is still there after a trip
        GameFixture.Enter(2);
        // Leaving the map removes the balloon from the scene data, so the one found later has been
        // placed anew and must get the same spot.
        Assert.Null(Balloon);
        GameFixture.EnterInPeace();
        Headless.Until(static () => Balloon is { mBaseGameObject: not null });
        Assert.Equal(place, Balloon!.logic_pos);

        // Two clicks without a frame between them; the count at the end must still be 1.
        Balloon.mBaseGameObject!.OnClick();
        Balloon.mBaseGameObject!.OnClick();
        Headless.Until(static () => Balloon == null);
        // who it is from does not hide what it is
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Headless.Step(30);
        var onlooker = new Onlooker();
        onlooker.Look("a gift");
        onlooker.Report();
        Assert.Equal(1, Data.ClaimGiftNumToday());
    }

    [Fact]
    public void Every_gift_can_be_seen_beside_the_others()
    {
        var info = Data.GetInfo()!;
        // Twelve gifts from users 2 to 13, put into the client's own data without asking the
        // server.
        info.SocialGiftLists.AddRange(Enumerable.Range(2, 12).Select(static it => new SocialGiftList { UserId = it, UserName = $"{it}" }));
        Data.RpFriendInfo(info);
        Headless.Step(60);
        // Measures the node with the hit shape, which is what a finger meets, and not the logical
        // position of the data.
        var balloons = MapManager.Instance.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.BalloonGift)
            .Select(static it => it.mBaseGameObject!.Node.InChildren<HitShape>()!.Node.Position).ToList();
        Assert.Equal(12, balloons.Count);
        // any two are farther apart than a balloon is wide, or high
        foreach (var (i, one) in balloons.Index())
            Assert.All(balloons.Skip(i + 1), other => Assert.True(Math.Abs(one.X - other.X) > 1.3f || Math.Abs(one.Y - other.Y) > 2.2f, $"{one} {other}"));
    }

    /// <summary>
    /// Searches again at each use, so it follows the map as it changes. Null means that no gift
    /// floats here; with several it gives just one.
    /// </summary>
    private static BaseGameObjectData? Balloon => MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(static it => it.type == OBJECT_TYPE.BalloonGift);

    [Fact]
    public void A_visit_shows_whose_island_it_is_and_ends_where_it_began()
    {
        // Starts away from home and with a moved camera, so that a return to the default map or
        // view would be noticed.
        GameFixture.Enter(2);
        CameraController.Instance!.MoveCameraDelta(400, 150);
        var view = CameraController.Instance.Node.Position;
        GameFixture.Visit(robin.UserId);
        var hud = GUIManager.Live<BackHomeView>()!;
        Headless.Until(() => hud.owner.Active);
        // Robin's account bears the name Wren here, as nobody has renamed it.
        Assert.Equal(("Wren", false), (hud.tx_name.Text, GUIManager.IsShow(LayoutType.MainMenuView)));
        Tap(hud.btn_praise);
        Headless.Until(() => hud.liked.Active);
        Assert.Equal((UtilsFunc.I18n("friend.praise.tips3", 1), false), (hud.tx_praise.Text, hud.btn_praise.Active));
        Tap(hud.btn_friend);
        Headless.Until(() => Data.IsAddFriend(robin.UserId));

        Tap(hud.avatar.Node);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PlayerInfoView));
        GUIManager.Instance.HideLayout(LayoutType.PlayerInfoView);

        // from one island to the next, and back to where the player was at first
        GameFixture.Visit(MapManager.NeighbourId);
        // The same window serves both visits, so the changed name is the sign that the second
        // owner's data has arrived.
        Headless.Until(() => hud.tx_name.Text == UtilsFunc.I18n("npc.name.214"));
        Assert.Equal(("99", MapIds.SorrelRock), (hud.tx_lv.Text, MapManager.Instance.CurMapId));
        Tap(hud.btn_back_home);
        // Back on map 2: the second visit must not have replaced the map that was remembered at
        // the first.
        Headless.Until(static () => MapManager.Instance is { CurMapId: 2, is_current_visit: false, is_loading: false } && GUIManager.IsShow(LayoutType.MainMenuView), 20);
        Assert.Equal((false, MapIds.Home), (GUIManager.IsShow(LayoutType.BackHomeView), MapManager.Instance.visit_before_map_id));
        Assert.Equal(view, CameraController.Instance.Node.Position);
    }

    [Fact]
    public void Other_servers_need_not_say_whose_likes_they_tell_or_forget_old_applications()
    {
        // Id 0 asks for the player's own likes.
        int own = Data.GetPraiseInfo(0)!.LikeCount;
        GameFixture.Visit(robin.UserId);
        // The record names no user, so it has to count for the island that is being visited and
        // leave the player's own likes alone.
        Data.RpFriendPraiseInfo(new() { LikeCount = 77 });
        Assert.Equal((77, own), (Data.GetPraiseInfo(robin.UserId)!.LikeCount, Data.GetPraiseInfo(0)!.LikeCount));

        // The oldest time that still counts. User 201 applied five seconds before it and is
        // dropped; user 202 has 60 seconds left, enough for the clock to move on during the test.
        int oldest = TimeManager.Instance.GetServerTime() - FriendConfig.Instance!.apply_aging;
        Data.RpFriendInfo(new() { ApplyFroms = { new() { UserId = 201, AddTime = oldest - 5 }, new() { UserId = 202, AddTime = oldest + 60 } } });
        Assert.Equal([202], Data.GetFriendList(0).Select(static it => it.UserId));
    }

    [Fact]
    public void Lists_call_people_as_their_islands_did()
    {
        Befriend();
        Assert.Equal("Wren", Data.GetFriendInfoByID(robin.UserId)!.UserName);
        GameFixture.Let(robin.Post("rename", new { new_name = "Robin" }));
        // A rename is not announced to the client; asking for the island's likes brings the new
        // name along.
        Data.GetPariseInfoFormSever(robin.UserId);
        Headless.Until(() => Data.GetPraiseInfo(robin.UserId) is { UserName: "Robin" });
        // a list that another server has kept for long
        Data.RpFriendInfo(new() { FriendLists = { new() { UserId = robin.UserId, UserName = "Wren" } } });
        // The list said Wren again, but the name learned from the island wins.
        Assert.Equal("Robin", Data.GetFriendInfoByID(robin.UserId)!.UserName);
    }

    [Fact]
    public void Who_finds_nobody_or_whose_island_has_closed_meanwhile_comes_home()
    {
        MapManager.Instance.VisitMap(77);
        IsHome();
        GameFixture.Visit(robin.UserId);
        // as if the visit had begun on an island that is open no more
        MapManager.Instance.visit_before_map_id = 4500;
        MapManager.Instance.BackHome();
        IsHome();

        // Waits in two steps. The player may still stand at home when this is called, and then the
        // second condition alone would hold before the trip has begun.
        static void IsHome()
        {
            Headless.Until(static () => MapManager.Instance.CurMapId != MapIds.Home || MapManager.Instance.is_current_visit, 20);
            Headless.Until(static () => MapManager.Instance is { IsAtHome: true, is_loading: false } && GUIManager.IsShow(LayoutType.MainMenuView), 20);
            Assert.False(GUIManager.IsShow(LayoutType.ConfirmView));
        }
    }
}
