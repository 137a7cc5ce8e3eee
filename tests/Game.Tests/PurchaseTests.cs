/*
 * Buys things through the test shop window and checks gold, purse and offers afterwards. The
 * constructor puts a faulty line between game and server and logs in over it, so that a test can
 * queue a fault for the next request. Ask starts a purchase and returns with the shop window open;
 * the test then answers it by a tap or closes it. Other tests feed the gift list or move the
 * server's clock and read what PaymentDataManager offers.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class PurchaseTests : IDisposable
{
    private const int Cheap = 3, Dear = 4;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;
    /// <summary>
    /// Set by the callback in Ask and not reset there. xUnit makes a new object for each case, so
    /// it starts out false.
    /// </summary>
    private bool paid;

    public PurchaseTests()
    {
        line = game.OverFaultyLine();
        game.Login();
    }

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static PaymentDataManager Shop => PaymentDataManager.Instance;

    public void Dispose()
    {
        game.Dispose();
        line.Dispose();
    }

    [Theory]
    [InlineData(Cheap, "btn_ok", true, 5600)]
    [InlineData(Dear, "btn_ok", false, 0)]         // more than the purse holds
    [InlineData(Cheap, "btn_cancel", false, 0)]
    [InlineData(Cheap, null, false, 0)]            // something else closes all windows
    public void Each_purchase_gets_its_answer_and_the_next_one_can_begin(int id, string? answer, bool is_paid, int gold)
    {
        int before = Me.GetGoldNum();
        Ask(id);
        if (answer != null) Headless.Tap(answer);
        else GUIManager.Instance.HideLayouts([]);
        // Both must be over: the window can be closed while the request is still under way.
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TestShopView) && !NetworkManager.Instance.IsPosting());
        Headless.Until(() => Me.GetGoldNum() == before + gold);
        Headless.Step();
        Assert.Equal(is_paid, paid);
        // Ask returns once the window is open again, so this shows that the last purchase, paid or
        // not, blocks nothing.
        Ask(id);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_is_paid_comes_once_though_the_answer_was_lost(bool restart)
    {
        int before = Me.GetGoldNum();
        Ask(Cheap);
        // Queued after the window has opened, so that the fault meets the payment itself. The
        // empty queue below tells that it was used up.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btn_ok");
        Headless.Until(() => line.Faults.Count == 0);
        if (restart)
        {
            game.Restart();
            game.Login();
        }
        Headless.Until(() => Me.GetGoldNum() == before + 5600);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // The purse holds 500 cents when nothing was charged, as in the trial test, so one cent
        // left means that 499 were taken once. The gold likewise grew by 5600 once.
        Assert.Equal((before + 5600, 1), (Me.Player!.GoldNum, Shop.PurseCents));
        Ask(Cheap);
    }

    [Fact]
    public void The_daily_gift_waits_from_level_7_on_until_it_is_taken()
    {
        Assert.False(Shop.FreeGiftAvailable());
        game.RiseTo(FreeGiftConfig.Level);
        GUIManager.Instance.HideLayouts([]);
        PaymentView.Show(PaymentView.GemPage);
        GameFixture.WaitUntilOpen(LayoutType.PaymentView);
        // Two ids share a row, and -1 stands beside an id that has the row to itself. Taking the
        // gift removes -2, so 7 moves up beside -3 and 9 appears at the end.
        Assert.Equal([(199, -1), (311, -1), (-3, -2), (7, 8)], Shop.GetPaymentSimpleOfferIDs(PaymentView.GemPage, out _));
        var place = Headless.PointOf("btn_free_gift");
        Headless.Tap("btn_free_gift");
        GameFixture.WaitUntilOpen(LayoutType.ClaimRewardsView);
        // The offers have already closed up in the data, but the page under the reward window must
        // keep the button in place.
        Assert.Equal(place, Headless.PointOf("btn_free_gift"));             // no price under the finger
        Assert.False(Shop.FreeGiftAvailable());
        Assert.Equal([(199, -1), (311, -1), (-3, 7), (8, 9)], Shop.GetPaymentSimpleOfferIDs(PaymentView.GemPage, out _));
        game.Server.Clock.Advance(24 * 3600);
        game.Ask("player");
        Assert.True(Shop.FreeGiftAvailable());
    }

    [Fact]
    public void The_trial_week_is_free_and_ends_by_itself()
    {
        game.RiseTo(7);
        int max = Me.GetCurPowerMax();
        GUIManager.Instance.HideLayouts([]);
        GUIManager.Instance.ShowLayout(LayoutType.SubscriptionView);
        GameFixture.WaitUntilOpen(LayoutType.SubscriptionView);
        Headless.Tap("btnSubscribe");
        GameFixture.WaitUntilOpen(LayoutType.TestShopView);
        Headless.Tap("btn_ok");
        GameFixture.WaitUntilOpen(LayoutType.SubscribeSuccessView);
        // The trial makes the player a VIP with 30 more power at most, and the purse still holds
        // its 500 cents.
        Assert.Equal((true, false, max + 30, 500), (Me.IsVIP(), Shop.ShouldShowVipBuy(), Me.GetCurPowerMax(), Shop.PurseCents));

        // One second past seven days. The request brings the new state to the client, and the
        // trial is not offered twice.
        game.Server.Clock.Advance(7 * 24 * 3600 + 1);
        Assert.True(game.Ask("player"));
        Assert.Equal((false, true, false, max), (Me.IsVIP(), Shop.ShouldShowVipBuy(), Shop.IsVipCanTrial(), Me.GetCurPowerMax()));
    }

    [Fact]
    public void A_page_that_offers_little_shows_all_of_it()
    {
        // Of these two packs 301 is on the gold page, so everything fits. With four packs two find
        // room, lowest id first, and is_all turns false. From level 8 on 217 takes a row, which
        // pushes out 302.
        Stand(301, 311);
        Assert.Equal([(301, -1), (1, 2), (3, 4), (5, 6)], Shop.GetPaymentSimpleOfferIDs(PaymentView.GoldPage, out bool is_all));
        Assert.True(is_all);
        Stand(304, 303, 302, 301);
        Assert.Equal([(301, -1), (302, -1), (1, 2), (3, 4)], Shop.GetPaymentSimpleOfferIDs(PaymentView.GoldPage, out is_all));
        Assert.False(is_all);
        game.RiseTo(8);
        Assert.Equal([(217, -1), (301, -1), (1, 2), (3, 4)], Shop.GetPaymentSimpleOfferIDs(PaymentView.GoldPage, out is_all));
        Assert.False(is_all);
    }

    [Theory]
    [InlineData(false, 301, 311)]
    [InlineData(true, 301, 303, 311)]
    public void Only_packs_that_have_come_since_are_new(bool is_new, params int[] ids)
    {
        // The first list is the one already known, so its mark is cleared by hand. Losing 312 is
        // no news, but 303 was not there before.
        Stand(301, 311, 312);
        Shop.newGifts = false;
        Stand(ids);
        Assert.Equal(is_new, Shop.newGifts);
    }

    /// <summary>
    /// Hands the list straight to the handler of the server's answer, so no request is needed.
    /// </summary>
    private static void Stand(params int[] ids) => Shop.RpResidentGiftList(new ResidentGiftList { ResidentGiftIds = ids });

    private void Ask(int id)
    {
        Me.Recharge(PaymentConfig.GetRow(id)!, () => paid = true, PaymentDataManager.PaymentTypeInApp);
        GameFixture.WaitUntilOpen(LayoutType.TestShopView);
    }
}
