/*
 * Plays through the order board: delivering, being paid, waiting for the next note, the reminder
 * arrow, and the windows that a delivery opens. The constructor logs in over a line that can spoil
 * single requests and enters the map, so each test starts on the island. Helpers hand out the
 * goods an order asks for and open the board, while taps and frames go through the headless
 * driver. Much of what is checked needs time to pass, so the waits between the steps are part of
 * the tests.
 */
using System.Numerics;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Neighbours ask, and the player carries things to the board by the jetty.</summary>
public sealed class OrderBoardTests : IDisposable
{
    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public OrderBoardTests()
    {
        // Comes before the login, so the whole session runs over this line.
        line = game.OverFaultyLine();
        game.Login();
        GameFixture.Enter();
        Headless.Step(60);
    }

    /// <summary>
    /// Asks the manager again at each use, so a test that waits on Orders[0] sees the order that is
    /// there now.
    /// </summary>
    private static List<OrderBoardItemData> Orders => OrderBoardDataManager.Instance.GetOrderItemData();
    private static OrderBoardBuildGameObject Board => OrderBoardBuildGameObject.instance!;
    private static PlayerDataManager Me => PlayerDataManager.Instance;
    /// <summary>
    /// The middle of the board in screen pixels. The interface area counts from the middle of the
    /// canvas, so it is scaled to a height of 1, moved by half a screen and scaled up. With a
    /// canvas 1000 high and a screen of 1600 by 800, a centre of (100, -50) gives (0.1, -0.05) +
    /// (1, 0.5), times 800, which is (880, 360).
    /// </summary>
    private static Vector2 Middle => (Board.GetUIArea().Centre / GUIManager.Instance.canvasScaler.height + new Vector2(Camera.Main!.Aspect, 1) / 2) * Host.ScreenSize.Y;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_delivered_is_paid_and_makes_room_for_the_next_order(bool subscribes)
    {
        const int TrialWeek = 200;
        if (subscribes) Assert.True(game.Ask("pay", new() { { "id", TrialWeek } }));
        Assert.False(Board.IsWorking());
        GiveGoodsFor(Orders[0]);
        // The board does not notice new goods at once, so time has to pass before IsWorking is
        // asked.
        Headless.Advance(1.1f);
        Assert.True(Board.IsWorking());                     // one sees it from afar

        // Read before the delivery, because afterwards this place in the list belongs to a waiting
        // order. Only a subscriber has an extra part in the pay.
        int gold = Me.GetGoldNum(), pay = Orders[0].GetGoldReward(out _, out _, out _, out int extra);
        Assert.Equal(subscribes, extra > 0);
        Open();
        Headless.Tap("rect_commit_bg");
        Headless.Until(static () => Orders[0].end_time > 0 && OrderBoardView.instance == null);
        // The gold that is shown may arrive after the window has closed, so it is waited for, and
        // the player's record is compared after it.
        Headless.Until(() => Me.GetGoldNum() == gold + pay);
        Assert.Equal(gold + pay, Me.Player!.GoldNum);

        // it opens on a note that can be filled; the open window asks for the next one when its time has come
        Open();
        // An end_time of 0 marks a note that can be filled; the delivered one now carries the time
        // of its successor.
        Assert.Equal(0, OrderBoardItem.current_select!.item_data!.end_time);
        Headless.Tap("Item0");
        Assert.Equal(5, Orders[0].GetSpeedupCostGem());
        // Only the server's clock is moved, so a request follows for the client to learn the time
        // from.
        game.Server.Clock.Advance(300);
        game.Ask("player");
        Headless.Until(static () => Orders[0].end_time == 0);
        Assert.Empty(Headless.Errors);
    }

    /// <summary>A delivery can bring its pay, a new level, a new level of the pass and a gift, and somebody is still felling a tree.</summary>
    [Fact]
    public void What_opens_by_itself_opens_in_turn_and_nothing_flies_across_it()
    {
        const int Wood = 10010, SomeFrames = 3000;
        LayoutType[] windows = [LayoutType.ClaimRewardsView, LayoutType.LevelUpView, LayoutType.PassStageAwardView, LayoutType.OrderBoardItemRewardAnimView];
        game.RiseTo(8);
        GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
        Headless.Step(60);
        // Leaves the player one point short of the next level, so the delivery's experience tips
        // it over: with 500 needed and 120 owned, 379 are given.
        game.Ask("gm", new() { { "gm", $"give {ItemIds.Exp} {Me.GetNextLevelExp() - Me.Player!.Exp - 1}" } });
        GiveGoodsFor(Orders[0]);
        Open();
        ArrivalOffers.Instance.IsQuiet = false;
        Headless.Tap("rect_commit_bg");
        Headless.Until(static () => OrderBoardView.instance == null);
        Assert.True(game.Ask("battle_pass_buy_level", new() { { "level", 1 } }));
        InTurn.Instance.Show(LayoutType.OrderBoardItemRewardAnimView);
        HashSet<LayoutType> seen = [];
        for (int frame = 0; frame < SomeFrames && seen.Count < windows.Length; frame++)
        {
            Headless.Step();
            // Starts a flight every 60 frames, so there is something that could cross an open
            // window.
            if (frame % 60 == 0) UIItemAnimationManager.Instance.PlayMineItemAnim([Wood], Board.GetBaseWorldPos(), false);
            // The pattern needs at least one open window; further ones land in others, which has
            // to be empty.
            if (windows.Where(GUIManager.IsShow).ToArray() is not [var open, .. var others]) continue;
            Assert.Empty(others);
            seen.Add(open);
            // The rewards window may have items flying, and it is not closed here.
            if (open == LayoutType.ClaimRewardsView) continue;
            Assert.Null(Node.FindActive(UIItemAnimationManager.claim_item_ani_name));
            // Closing only at frames 99, 199 and so on lets flights begin under an open window:
            // one open since frame 100 meets those of 120 and 180.
            if (frame % 100 == 99) GUIManager.Instance.HideLayout(open);
        }
        // Falls short if a window never came within the 3000 frames.
        Assert.Equal(windows.Length, seen.Count);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void New_players_are_reminded_of_the_board_once_they_have_what_it_asks_for()
    {
        // Without the goods the arrow must stay away however long the player waits.
        Headless.Advance(70);
        Assert.False(GuideArrow.Instance!.Node.Active);
        GiveGoodsFor(Orders[0]);
        Headless.Advance(1.1f);
        Assert.Same(Board, GuideArrow.Instance.GetFollowObj);
    }

    /// <summary>Whoever taps what the arrow shows would open the letters.</summary>
    [Fact]
    public void The_view_brings_the_board_out_from_under_a_button_once_and_not_under_a_finger()
    {
        PutUnderLetters();
        GuideArrow.Show(Board, false, default);
        // A finger resting on the screen has to keep the view still, though the arrow's target is
        // covered.
        Headless.Touch(Host.ScreenSize / 2);
        Headless.Advance(3);
        Assert.True(IsUnderButton());
        Headless.Release();
        Headless.Advance(2);
        Assert.False(IsUnderButton());
        // The same point now reaches the board, so a tap there would open it.
        Assert.Same(Board, MapManager.Instance.GetObjectByScreenPos(Middle));

        PutUnderLetters();                                  // the player looks elsewhere
        Headless.Advance(3);
        // The view has helped once for this arrow; moving the board back under the button must not
        // set it off again.
        Assert.True(IsUnderButton());

        static bool IsUnderButton() => InputManager.Instance.IsInputHandledByUI(Middle);

        static void PutUnderLetters()
        {
            // Moving the camera by the distance between board and button shifts the picture the
            // other way. With the board at (900, 400) and the button at (100, 700), the camera
            // goes by (800, -300) and the board appears under the button.
            var way = Middle - Headless.PointOf("btn_mail");
            CameraController.Instance!.MoveCameraDelta(way.X, way.Y);
            Assert.True(IsUnderButton());
        }
    }

    [Theory]
    [InlineData(11, 6)]
    [InlineData(12, 9)]
    public void The_board_has_more_room_from_level_12_on(int level, int places)
    {
        game.RiseTo(level);
        // The list is asked for after the rise, as the number of places depends on the level at
        // that time.
        game.Ask("order_board_list");
        Assert.Equal(places, Orders.Count);
    }

    [Fact]
    public void A_refused_delivery_takes_nothing_and_can_be_tried_again()
    {
        GiveGoodsFor(Orders[0]);
        Open();
        int gold = Me.GetGoldNum();
        line.Faults.Enqueue(Fault.Refused);
        Headless.Tap("rect_commit_bg");
        // An empty queue means that the request has gone out and met its fault; the frames after
        // it let the client deal with the refusal.
        Headless.Until(() => line.Faults.Count == 0);
        Headless.Step(30);
        Assert.Equal((true, true, gold), (Orders[0].IsFinish(), OrderBoardView.instance != null, Me.GetGoldNum()));

        Headless.Tap("rect_commit_bg");                     // too early
        Headless.Step(30);
        // The repeated tap must go nowhere until some seconds have passed, though the order is
        // still filled.
        Assert.Equal(0, Orders[0].end_time);
        Headless.Advance(10);
        Headless.Tap("rect_commit_bg");
        Headless.Until(static () => Orders[0].end_time > 0);
    }

    [Fact]
    public void The_board_opens_on_the_note_that_was_read_last()
    {
        Open();
        Headless.Tap("Item2");
        Headless.Tap("btn_close");
        Headless.Until(static () => OrderBoardView.instance == null);
        // Makes another note ready to deliver, to show that the one read last wins over it.
        GiveGoodsFor(Orders[0]);
        Open();
        Assert.Equal(Orders[2], OrderBoardItem.current_select!.item_data);
    }

    [Fact]
    public void Who_could_be_paid_more_as_a_VIP_finds_the_way_there()
    {
        Open();
        Assert.Null(Node.FindActive("vipMoreGold"));        // not offered yet
        Headless.Tap("btn_close");
        Headless.Until(static () => OrderBoardView.instance == null);

        // The offer depends on the level, so the same window is opened once before and once after
        // the rise.
        game.RiseTo(7);
        Open();
        Headless.Tap("vipMoreGold");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.SubscriptionView) && OrderBoardView.instance == null);
    }

    [Fact]
    public void Nobody_is_led_to_build_something_large_in_front_of_the_board()
    {
        var (board, house) = (Board.Data.logic_pos, new Cell(3, 3));
        foreach (int steps in (int[])[1, 2, 3])
        {
            var before = board + new Cell(-steps, steps);
            // Asks for room for a house of 3 by 3 whose middle would be the cell in front. With
            // the board at (10, 10) and two steps, that cell is (8, 12) and the wish is (7, 11),
            // so the answer has to be moved aside.
            Footprint room = new(MapManager.Instance.GetCanPutPosition(before - new Cell(1, 1), 0, house), house);
            Assert.DoesNotContain(before, room.Cells);
        }
    }

    private static void Open()
    {
        // Calls the click directly, so it works wherever the camera stands.
        Board.OnClick();
        GameFixture.WaitUntilOpen(LayoutType.OrderBoardView);
    }

    private void GiveGoodsFor(OrderBoardItemData order)
    {
        foreach (var line in order.GetCostItemIdsNums()) game.Give(line.ItemId, line.ItemNum);
    }
}
