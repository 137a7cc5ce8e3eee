/*
 * Buys an offer of three packs, where each pack unlocks the next and the third unlocks a last
 * reward, a picture that lands among the prizes. Begin must run first in a test: it logs in and
 * moves the clock to a fresh run of the event. One test then goes through the views, while others
 * send requests with Pay, TakeFree and TakeLast, which tell whether the server agreed. The old
 * news test hands messages straight to the data manager.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Three packs, one after the other, and the last reward, which is never lost.</summary>
public sealed class TripleGiftTests : IDisposable
{
    private const int First = 331, Free = 332, Third = 333, Arch = 20225;

    private readonly GameFixture game = new();

    private static TripleGiftDataManager Data => TripleGiftDataManager.Instance;
    private static IEnumerable<TripleGiftItemState> States => Enumerable.Range(0, 3).Select(Data.GetState);
    /// <summary>
    /// Counts the picture among the prizes, not in the bag, and adds up the entries in case there
    /// are several.
    /// </summary>
    private static int Arches => BagDataManager.Instance.GetPrizes().Where(static it => it.ResourceId == Arch).Sum(static it => it.Count);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_pack_opens_the_next_and_the_last_one_the_picture()
    {
        using var line = game.OverFaultyLine();
        Begin();
        // Neither the third nor the free pack may be had before the first is paid.
        Assert.Equal((false, false), (Pay(Third), TakeFree()));
        Headless.Tap("btn_gift");
        Open(LayoutType.TripleGiftView);
        Buy();
        Assert.Equal([TripleGiftItemState.SoldOut, TripleGiftItemState.Availiable, TripleGiftItemState.Lock], States);
        int gems = PlayerDataManager.Instance.GetGemNum();
        // The second pack is free, so the same button takes it without the shop. Its answer is
        // lost, and the gems must still rise by 140; asking for the pack again is then refused.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btn_buy");
        Headless.Until(() => PlayerDataManager.Instance.GetGemNum() == gems + 140, 60);
        WaitForTurn();
        Assert.False(TakeFree());
        Buy();
        Headless.Until(static () => Node.FindActive("btn_take") != null, 30);
        Headless.Step(60);
        Headless.Tap("btn_take");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.TripleGiftView));
        Headless.Step(300);
        // One picture has arrived, the button of the offer is gone, and the last reward cannot be
        // taken a second time.
        Assert.Equal((1, null, false), (Arches, Node.FindActive("btn_gift"), TakeLast()));
        Assert.Empty(Headless.Errors);

        void Buy()
        {
            Headless.Tap("btn_buy");    // those before it have turned over
            Open(LayoutType.TestShopView);
            Headless.Tap("btn_ok");
            Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimRewardsView));
            WaitForTurn();
        }

        // The next tap must wait until the node named block has gone from the view.
        static void WaitForTurn() => Headless.Until(static () => Node.FindActive("block") == null, 30);
    }

    [Theory]
    [InlineData(false)]    // at the next login
    [InlineData(true)]     // when the event is over by then
    public void A_last_reward_that_nobody_took_waits_among_the_prizes(bool late)
    {
        Begin();
        Assert.Equal([true, true, true], [Pay(First), TakeFree(), Pay(Third)]);
        // All three packs are bought but nobody took the reward, so it must not be there yet; the
        // next login brings it.
        Assert.Equal(0, Arches);
        if (late) game.Server.Clock.Advance(Calendar.Week);
        // The first restart delivers the picture, and the second shows that another login does not
        // deliver it again.
        foreach (int _ in (int[])[1, 2])
        {
            game.Restart();
            game.Login();
            Assert.Equal((1, false), (Arches, TakeLast()));
        }
    }

    [Fact]
    public void Old_news_undo_no_purchase_and_the_next_offer_begins_anew()
    {
        Begin();
        var offer = Data.GetData()!;
        // The client now counts two purchases. A message with the same end time and a count of 1
        // is older and must not lower that, so the third pack stays available.
        Data.SetBuyCount(2);
        Tell(offer.EndTime, 1);
        Assert.Equal([TripleGiftItemState.SoldOut, TripleGiftItemState.SoldOut, TripleGiftItemState.Availiable], States);
        // A later end time marks a new offer, so here the count of 0 is accepted and only the
        // first pack is open.
        Tell(offer.EndTime + Calendar.Week, 0);
        Assert.Equal([TripleGiftItemState.Availiable, TripleGiftItemState.Lock, TripleGiftItemState.Lock], States);

        void Tell(int ends, int count) => Data.RpTripleGiftInfo(new GiftContinue { Id = offer.Id, GiftIds = offer.GiftIds, EndTime = ends, Count = count });
    }

    [Fact]
    public void The_calendar_tells_of_them_while_there_is_one_to_be_had()
    {
        Begin();
        Assert.True(IsTold());
        Assert.Equal([true, true, true], [Pay(First), TakeFree(), Pay(Third)]);
        Assert.False(IsTold());

        // Single demands exactly one calendar entry with a triple gift. It counts as told once its
        // show time is not later than the server's time.
        static bool IsTold() => CalenderDataManager.Instance.GetCalendarInfo().Single(static it => TimedEventConfig.GetRow(it.Id)!.triple_gift_id != 0).ShowTime <= TimeManager.Instance.GetServerTime();
    }

    private void Begin()
    {
        game.Login();
        game.RiseTo(8);
        // The end of the current run is used to look up the following one, and the clock moves
        // forward to where that begins.
        var timed = TimedEventConfig.config.Values.First(static it => it.triple_gift_id != 0);
        // not the one that runs: until the next the purse fills up
        game.Server.Clock.Advance(Calendar.RunOf(timed, Calendar.RunOf(timed, game.Server.Clock.Now).Ends).Begins - game.Server.Clock.Now);
        // first the season is new, then it ends soon
        foreach (int map in (int[])[MapIds.Home, 2, MapIds.Home, 2]) GameFixture.Enter(map);
        GameFixture.EnterInPeace();
    }

    private bool Pay(int id) => game.Ask("pay", new() { { "id", id } });
    private bool TakeFree() => game.Ask("free_direct", new() { { "gift_id", Free } });
    private bool TakeLast() => game.Ask("direct_last_reward", new() { { "id", 1 } });

    private static void Open(LayoutType view)
    {
        Headless.Until(() => GUIManager.IsShow(view));
        Headless.Step(30);
    }
}
