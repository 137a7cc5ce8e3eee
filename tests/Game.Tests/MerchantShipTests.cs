/*
 * Takes the merchant ship through her round: she lies in the harbour, is loaded with goods,
 * vouchers or a friend's help, sails, pays and returns. The constructor lays a FaultyLine before
 * the login and then calls Settle, which builds the harbour and waits for the first ship. Tests
 * either use the window through Open and TapPlace, or ask the server directly when only its rules
 * matter. Ship reads the state that the data manager holds now, so amounts needed for a later
 * comparison are taken before the delivery. Restarting the game makes the old harbour object
 * useless, so it is fetched again.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The Patience comes, is loaded, leaves and pays.</summary>
public sealed class MerchantShipTests : IDisposable
{
    private const int Wind = 10002, Hour = 3600;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;
    /// <summary>
    /// Not readonly, because the object belongs to the map that is loaded and must be replaced
    /// after a restart.
    /// </summary>
    private BaseGameObjectData harbour;

    public MerchantShipTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        harbour = Settle();
    }

    private static OrderMerchantShipDataManager Data => OrderMerchantShipDataManager.Instance;
    /// <summary>
    /// Fails while no ship is known, which is so until the harbour has been built.
    /// </summary>
    private static OrderShipInfo Ship => Data.CurInfo!;
    private static MerchantShipView? View => GUIManager.Live<MerchantShipView>();
    private static bool IsOpen => GUIManager.IsShow(LayoutType.MerchantShipView);
    private static PlayerDataManager Me => PlayerDataManager.Instance;

    /// <summary>
    /// Looks for a sprite below the ship's node, so it tells what can be seen on the map and not
    /// what the data says.
    /// </summary>
    private bool IsSeen => harbour.mBaseGameObject!.Node.InChildren<BuildShipNode>()!.Node.InChildren<SpriteRenderer>() != null;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    /// <summary>
    /// The hold is filled while the earlier task is still open. Ending 40131 must then find 40132
    /// finished at once, with no further delivery to set it off.
    /// </summary>
    [Fact]
    public void A_hold_that_is_full_already_counts_for_a_task_that_begins()
    {
        game.Give(BagDataManager.VOUCHER_ID, Ship.OrderHelps.Count);
        for (int i = 0; i < Ship.OrderHelps.Count; i++) Assert.True(game.Ask("deliver_item_ship", new() { { "index", i }, { "use_voucher", 1 } }));
        Assert.True(game.Ask("gm", new() { { "gm", "done 40131" } }));
        Assert.Contains(40132, TaskDataManager.Instance.GetFinishedTaskConfigIDs());
    }

    [Fact]
    public void A_full_hold_pays_when_she_has_left_and_she_comes_again()
    {
        Assert.True(IsSeen);
        Open();
        var first = Ship.OrderHelps[0];
        var worth = ItemOrderConfig.GetRow(first.ItemId)!;
        // Worked out before the delivery, since a loaded place has an ItemNum of 0 and the pay
        // depends on the amount wanted.
        int gold = Me.GetGoldNum(), pay = worth.gold_num * first.ItemNum;
        game.Give(first.ItemId, first.ItemNum);
        TapPlace(0);
        Headless.Tap("btn_deal");
        Headless.Until(static () => Ship.OrderHelps[0].ItemNum == 0);
        Headless.Until(() => Me.GetGoldNum() == gold + pay);

        // One voucher for each place that is left, so none may remain after the loop.
        game.Give(BagDataManager.VOUCHER_ID, Ship.OrderHelps.Count - 1);
        for (int i = 1; i < Ship.OrderHelps.Count; i++)
        {
            TapPlace(i);
            Headless.Tap("btn_free");
            Headless.Until(() => Ship.OrderHelps[i].ItemNum == 0);
        }
        Assert.Equal(0, BagDataManager.Instance.GetItemCountById(BagDataManager.VOUCHER_ID));
        // Kept before she leaves, to be compared with what she has paid in the end.
        var promised = Ship.RewardIds;

        // with a full hold she only waits for a word
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
        Headless.Step(40);
        Headless.Tap("btn_ok");
        // Her leaving shows in two ways: the window closes and the promised rewards move to
        // LastRewardIds.
        Headless.Until(static () => !IsOpen && Ship.LastRewardIds.Count > 0);
        Headless.Until(() => !IsSeen, 10);                  // she sails away
        Assert.Equal(promised.Select(static it => it.ItemId), Ship.LastRewardIds.Select(static it => it.ItemId));

        // a tap hands over what she has paid, the next one opens the window
        harbour.mBaseGameObject!.OnClick();
        Headless.Until(static () => Ship.LastRewardIds.Count == 0);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
        GUIManager.Instance.HideLayout(LayoutType.ClaimRewardsView);
        Open();
        // Read while she is still away; the item used below brings the waiting time to 0.
        Assert.Equal(24, MerchantShips.GemsToSkip(Data.GetNextShipTime()));
        game.Give(Wind, 1);
        Headless.Tap("btn_skip_item");
        Headless.Until(static () => Data.GetNextShipTime() == 0 && View!.ShipCurInfo.Active);
        Headless.Advance(1.1f);
        Assert.True(IsSeen);
        Assert.Empty(Headless.Errors);
    }

    /// <summary>
    /// The second round shows that having looked once silences the bubble only for that call.
    /// </summary>
    [Fact]
    public void The_harbour_calls_until_somebody_has_looked_at_her_each_time_that_she_comes()
    {
        game.LiftFog();
        MainMenuView.Show(is_hide_tips: true);
        for (int call = 0; call < 2; call++)
        {
            Headless.Until(static () => Node.FindActive(nameof(ship_bubble)) != null);
            EventListener.Get(Node.FindActive(nameof(ship_bubble))!).Click();
            Headless.Until(static () => IsOpen);
            View!.Hide();
            Headless.Advance(2);
            Assert.Null(Node.FindActive(nameof(ship_bubble)));
            // Sends her off at once, so that the next round can begin with a new arrival.
            Assert.True(game.Ask("deliver_ship"));
            game.Server.Clock.Advance(Data.GetNextShipTime());
            // The server's clock jumps by the whole waiting time, and the game's own time must be
            // set to match, or it would go on waiting.
            TimeManager.Instance.SetServerTime(game.Server.Clock.Now);
        }
    }

    /// <summary>
    /// A refusal changes neither hold nor gold and needs a second try. A lost answer must be
    /// settled without one, and in both cases the gold is paid once.
    /// </summary>
    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.AnswerLost)]
    public void What_goes_wrong_on_the_way_is_paid_once_or_not_at_all(Fault fault)
    {
        Open();
        var wanted = Ship.OrderHelps[0];
        // One more than wanted, so that exactly 1 left shows that the goods were taken a single
        // time.
        game.Give(wanted.ItemId, wanted.ItemNum + 1);
        int gold = Me.GetGoldNum();
        line.Faults.Enqueue(fault);
        TapPlace(0);
        Headless.Tap("btn_deal");
        // Waits for the fault to be used up and for the lock on requests to be released, since the
        // state in between says nothing yet.
        Headless.Until(() => line.Faults.Count == 0 && !Data.RequestLock, 100);
        if (fault == Fault.Refused)
        {
            Assert.Equal((wanted.ItemNum, gold), (Ship.OrderHelps[0].ItemNum, Me.GetGoldNum()));
            TapPlace(0);
            Headless.Tap("btn_deal");
            Headless.Until(static () => Ship.OrderHelps[0].ItemNum == 0);
        }
        int pay = ItemOrderConfig.GetRow(wanted.ItemId)!.gold_num * wanted.ItemNum;
        Assert.Equal((gold + pay, 1), (Me.GetGoldNum(), BagDataManager.Instance.GetItemCountById(wanted.ItemId)));
    }

    /// <param name="hours">how long nobody looks</param>
    /// <param name="wait">then she comes in so many hours</param>
    /// <param name="stay">and leaves again in so many</param>
    [Theory]
    [InlineData(23, 0, 1)]
    [InlineData(25, 3, 27)]
    [InlineData(29, 0, 23)]
    [InlineData(30 * 24, 0, 24)]                // all her time lies before who was away for long
    public void She_leaves_by_herself_and_pays_for_full_rows_alone(int hours, int wait, int stay)
    {
        game.Give(BagDataManager.VOUCHER_ID, Ship.RowLength + 1);
        // Loads one place more than a row holds. The started second row must bring nothing, so
        // there is one reward and not two.
        for (int i = 0; i <= Ship.RowLength; i++) Assert.True(game.Ask("deliver_item_ship", new() { { "index", i }, { "use_voucher", 1 } }));
        game.Server.Clock.Advance(hours * Hour);
        Assert.True(game.Ask("ship"));
        Assert.Equal(hours < 24 ? 0 : 1, Ship.LastRewardIds.Count);
        Assert.Equal((wait * Hour, stay * Hour), (Data.GetNextShipTime(), OrderMerchantShipDataManager.GetStayLeft(Ship)));
    }

    /// <summary>
    /// The place that was filled must be empty of demand and carry a helper's id, which a delivery
    /// of the player's own wouldn't show.
    /// </summary>
    [Fact]
    public void A_neighbour_comes_within_the_hour_when_help_is_asked_for()
    {
        Assert.True(game.Ask("send_help_ship", new() { { "index", 1 } }));
        game.Server.Clock.Advance(Hour);
        Assert.True(game.Ask("ship"));
        Assert.True(game.Ask("ship"));
        Assert.Contains(Ship.OrderHelps[..Ship.RowLength], static it => it is { ItemNum: 0, HelpUserId: not 0 });
    }

    [Fact]
    public void Guests_see_where_help_is_wanted()
    {
        // The player visits their own island as a guest, so the same harbour is seen through the
        // eyes of a visitor without a second account.
        var theirs = GameFixture.Visit(NetworkManager.Instance.UserID).GetGameObjectByResoureId(MerchantShips.Harbour)[0];
        Assert.Equal((theirs.id, true), (BuildMerchantShipGameObject.build_id, OrderMerchantShipDataManager.IsInPort(Ship)));
        // Three places that ask for no help: a guest's tap must open nothing, and no bubble may
        // hang there.
        var ship = new OrderShipInfo { StartTime = TimeManager.Instance.GetServerTime(), OrderHelps = { new() { ItemId = 10030, ItemNum = 2 }, new() { ItemId = 10031, ItemNum = 2 }, new() { ItemId = 10032, ItemNum = 2 } } };
        Data.UpdateDataFromServer(ship);
        Headless.Advance(1.1f);
        theirs.mBaseGameObject!.OnClickOthers();
        Headless.Step(20);
        Assert.Equal((false, null), (IsOpen, Node.FindActive(nameof(ask_help_bubble))));

        // A single place that asks is enough to bring the bubble, and through it the window,
        // though without the button for dealing.
        ship.OrderHelps[0].SendHelp = true;
        Data.UpdateDataFromServer(ship);
        Headless.Advance(1.1f);
        EventListener.Get(Node.FindActive(nameof(ask_help_bubble))!).Click();
        Headless.Until(static () => IsOpen);
        Assert.False(View!.btn_deal.Active);

        // a window that a guest closes does not bring them the owner's menu
        MainMenuView.Show(is_hide_tips: false);
        Headless.Step(2);
        Assert.False(MainMenuView.IsOpen);
    }

    /// <summary>
    /// Robin has no game running and only posts to the server. The host's open window must learn of
    /// the delivery by itself.
    /// </summary>
    [Fact]
    public void The_open_window_shows_what_friends_load()
    {
        var robin = game.Meet();
        game.Befriend(robin);
        GameFixture.Let(robin.Post("gm", new { gm = $"give {BagDataManager.VOUCHER_ID} 1" }));
        Open();
        TapPlace(1);
        Headless.Tap("btn_help");
        Headless.Until(static () => Ship.OrderHelps[1].SendHelp);
        // The voucher is Robin's, while help_user_id names the owner of the ship that is loaded.
        Assert.Equal(200, GameFixture.Let(robin.Post("deliver_item_ship", new { index = 1, use_voucher = 1, help_user_id = NetworkManager.Instance.UserID })).Code);
        Headless.Until(() => Ship.OrderHelps[1].HelpUserId == robin.UserId, 20);
    }

    /// <summary>
    /// Both sides are played in turn by restarting and logging in as another device. The host asks,
    /// the friend loads, and the host returns to find who helped.
    /// </summary>
    [Fact]
    public void Friends_fill_a_row_that_they_are_asked_for_and_are_thanked()
    {
        int host = NetworkManager.Instance.UserID;
        Open();
        TapPlace(1);
        Headless.Tap("btn_help");
        Headless.Until(static () => Ship.OrderHelps[1].SendHelp);
        // Asking at place 1 marks the whole row, places 0 and 1. That is why place 0 can't ask
        // again, while place 2 in the next row can.
        Assert.Equal([true, true, false, false, false, false], Ship.OrderHelps.Select(static it => it.SendHelp));
        Assert.Equal((false, true), (Data.CanIndexSendHelp(0), Data.CanIndexSendHelp(2)));

        game.Befriend(game.Meet());
        game.Restart();
        game.Login("Robin's device");
        // The friend is a player of their own, who has to reach the level and build a harbour too.
        harbour = Settle();
        int friend = NetworkManager.Instance.UserID, gold = Me.GetGoldNum();
        // Two vouchers are given and one must be left at the end, so the refused delivery below
        // may not have taken any.
        game.Give(BagDataManager.VOUCHER_ID, 2);
        GameFixture.Visit(host);
        Headless.Until(static () => Node.FindActive(nameof(ask_help_bubble)) != null);
        EventListener.Get(Node.FindActive(nameof(ask_help_bubble))!).Click();
        Headless.Until(static () => IsOpen);
        Headless.Step(40);
        TapPlace(2);
        // Place 2 didn't ask for help: the window offers no deal for it, and the server refuses as
        // well when it is asked past the window.
        Assert.False(View!.deal_info_item.Node.Active);
        Assert.False(game.Ask("deliver_item_ship", new() { { "index", 2 }, { "use_voucher", 1 }, { "help_user_id", host } }));
        int pay = ItemOrderConfig.GetRow(Ship.OrderHelps[0].ItemId)!.gold_num * Ship.OrderHelps[0].ItemNum;
        TapPlace(0);
        Headless.Tap("btn_free");
        Headless.Until(static () => Ship.OrderHelps[0].ItemNum == 0);
        Headless.Until(() => Me.GetGoldNum() == gold + pay);
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(BagDataManager.VOUCHER_ID));

        game.Restart();
        game.Login();
        GameFixture.EnterInPeace();
        // The host's harbour stands already, so it is only looked up. Settle would fail here, as
        // it expects that there is no ship yet.
        harbour = MapManager.Instance.GetGameObjectByResoureId(MerchantShips.Harbour)[0];
        Assert.Equal((0, friend), (Ship.OrderHelps[0].ItemNum, Ship.OrderHelps[0].HelpUserId));
        Open();
        TapPlace(0);
        // Tapping a place that a friend has filled sends the thanks.
        Headless.Until(static () => Ship.OrderHelps[0].SendNote);
    }

    /// <summary>
    /// Each request breaks a rule while the first ship lies in port with nothing loaded. Places run
    /// from 0 to 5, so 6, 99 and -1 are all outside.
    /// </summary>
    [Fact]
    public void The_server_lets_nobody_cheat()
    {
        (string Action, Form Form)[] refused =
        [
            ("claim_ship_reward", []), ("speed_ship", new() { { "status", 0 } }), ("send_help_ship", new() { { "index", 6 } }), ("send_note_ship", new() { { "index", 0 } }),
            ("deliver_item_ship", new() { { "index", 0 } }), ("deliver_item_ship", new() { { "index", 99 }, { "use_voucher", 1 } }), ("gem_deliver_item_ship", new() { { "index", -1 } }),
            ("gem_deliver_item_ship", new() { { "index", 0 }, { "help_user_id", 5 } }),
        ];
        // The action is passed as the message, so a failure names the request that got through.
        Assert.All(refused, it => Assert.False(game.Ask(it.Action, it.Form), it.Action));
        Assert.True(game.Ask("deliver_ship"));
        // She has left by now and can't be sent off twice. With nothing loaded she also owes
        // nothing.
        Assert.False(game.Ask("deliver_ship"));
        Assert.Empty(Ship.LastRewardIds);
    }

    /// <summary>The player has come as far as the harbour, and the first ship is in.</summary>
    private BaseGameObjectData Settle()
    {
        game.RiseTo(10);
        Assert.True(game.Ask("gm", new() { { "gm", "fog 4 14" } }));
        GameFixture.EnterInPeace();
        // No ship may be known before the harbour stands, so this can be called only once for each
        // player.
        Assert.Null(Data.CurInfo);
        var built = game.Build(MerchantShips.Harbour);
        Headless.Until(static () => Data.CurInfo != null);
        Headless.Advance(1.1f);
        return built;
    }

    /// <summary>
    /// Opens the window only if no reward is waiting, since a tap on the harbour hands that over
    /// first.
    /// </summary>
    private void Open()
    {
        harbour.mBaseGameObject!.OnClick();
        GameFixture.WaitUntilOpen(LayoutType.MerchantShipView);
    }

    /// <summary>
    /// Splits the index into a row and a place within it. With two places to a row, index 3 is row
    /// 1, place 1.
    /// </summary>
    private static void TapPlace(int index)
    {
        EventListener.Get(View!.targetUIItems[index / Ship.RowLength].dealUIItems[index % Ship.RowLength].Node).Click();
        Headless.Step(20);
    }
}
