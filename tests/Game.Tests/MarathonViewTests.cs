/*
 * Plays the relay against a game server whose clock the test controls: an order is started, filled
 * with eggs and cashed in for points, and the points open boxes. The constructor moves the clock
 * an hour into a run before login, then provides level, gold and the building for the eggs.
 * FindEggs and Fill send their requests directly through Ask, whereas Open, Side and Close work on
 * the windows. Answers and effects take frames to arrive, so tests wait with Until or Settle
 * before they compare.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The Harvest Relay, from an order's start to its points and a box.</summary>
public sealed class MarathonViewTests : IDisposable
{
    /// <summary>
    /// Eggs is the amount that fills an egg order, and FirstBox the score from which box 0 can be
    /// opened.
    /// </summary>
    private const int Hen = 20013, Egg = 10060, Eggs = 12, FirstBox = 50;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public MarathonViewTests()
    {
        line = game.OverFaultyLine();
        var clock = game.Server.Clock;
        // Advance takes a span, so the present time is subtracted from the target, one hour after
        // the run begins.
        clock.Advance(Calendar.RunOf(TimedEventConfig.GetRow(2)!, clock.Now).Begins + Calendar.Hour - clock.Now);
        game.Login();
        game.RiseTo(9);
        game.Give(ItemIds.Gold, 2000);
        GameFixture.EnterInPeace();
        game.Build(Hen);
        game.Ask("rank_info");
    }

    private static MarathonDataManager Data => MarathonDataManager.Instance;
    private static RankingDataManager Ranking => RankingDataManager.Instance;

    public void Dispose()
    {
        // The line was laid over the game, so it goes first.
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void An_order_runs_fills_and_brings_its_points_once()
    {
        var order = FindEggs();
        Open();
        var page = Side<RankingMarathonSubView>();
        Assert.True(page.empty.Active);
        page.Choose(order);
        // one that is refused leaves the board as it was
        line.Faults.Enqueue(Fault.Refused);
        // One fault is queued, so this start fails and the second goes through.
        Start();
        Assert.Null(Data.CurStartedOrder);
        // A ConfirmView still open would satisfy the wait in Start at once, before the new one is
        // there.
        Close(LayoutType.ConfirmView);
        Start();
        // With an order running, the last but one entry of the list carries index -1.
        Assert.Equal((order.Index, -1), (Data.CurStartedOrder!.Index, Data.GetOrderList()[^2].Index));
        page.Choose(Data.GetOrderList()[0]);
        Assert.True(page.obj_order_info.obj_selected.Active && !page.obj_order_info.btn_start.Active);

        // Eleven eggs are one short; the twelfth fills the order.
        game.Collect(Egg, Eggs - 1);
        Assert.False(Data.IsFull);
        // Noted before the last egg, because a full order is cashed in without further taps.
        int points = MarathonDataManager.RowOf(order)!.points;
        game.Collect(Egg, 1);
        // whatever else is told meanwhile, it is cashed in once
        for (int i = 0; i < 5; i++) EventManager.Instance.PostEvent(EventConfig.MARATHON_INFO_UPDATE);
        Headless.Until(() => Ranking.GetCurScore() == points);
        Headless.Until(static () => Data.CurStartedOrder == null);
        // A second claim would have been answered by the time posting ends, so the score is
        // compared again after it.
        Settle();
        Assert.Equal(points, Ranking.GetCurScore());
        Assert.Empty(Headless.Errors);

        void Start()
        {
            Headless.Step(2);
            Headless.Tap("btn_start");
            Headless.Until(static () => GUIManager.IsShow(LayoutType.ConfirmView));
            Headless.Step(30);
            Headless.Tap("btn_ok");
            Settle();
            Headless.Step(30);
        }
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(1.6f)]      // what was in it is on its way
    [InlineData(20)]        // all has arrived
    public void Boxes_give_what_is_in_them_whenever_the_window_closes(float seconds)
    {
        // How many orders this takes depends on their points; each is claimed before the next is
        // started.
        while (Ranking.GetCurScore() < FirstBox)
        {
            Fill();
            Assert.True(game.Ask("claim_marathon_point", new() { { "index", Data.CurStartedOrder!.Index } }));
        }
        // Icons already on the panel are counted beforehand, so that a leftover of the effect
        // shows as a difference.
        int gold = PlayerDataManager.Instance.GetGoldNum(), icons = Icons();
        Open();
        var page = Side<RankingMarathonRewardSubView>();
        Assert.True(page.Node.Active);
        page.ShowHoldEffect(0, page.Node);
        Assert.True(page.obj_mask.Active);
        // Closing before, during or after the flight must end the same way: box 0 claimed, 100
        // gold more and no icon left hanging.
        Headless.Advance(seconds);
        Close(LayoutType.RankingView);
        Headless.Until(static () => Ranking.IsRewardClaimed(0));
        Assert.Equal((gold + 100, icons), (PlayerDataManager.Instance.GetGoldNum(), Icons()));
        Assert.False(Data.HasBoxes);
        // The box has been claimed by now, so asking again is refused.
        Assert.False(game.Ask("claim_target_reward_marathon"));

        static int Icons()
        {
            List<RawImage> flying = [];
            GUIManager.Instance.HUDController.FrontPanel.InChildren(flying);
            return flying.Count;
        }
    }

    [Fact]
    public void What_is_full_when_the_week_ends_counts_and_its_box_still_opens()
    {
        Fill();
        game.Ask("claim_marathon_point", new() { { "index", Data.CurStartedOrder!.Index } });
        // This second order is full but still unclaimed when the clock passes the end by one
        // second.
        Fill();
        var clock = game.Server.Clock;
        clock.Advance(Ranking.GetRankSingleInfo()!.EndTime - clock.Now + 1);
        game.Ask("rank_info");
        Assert.Empty(Data.GetOrderList());
        Assert.True(Ranking.GetRankSingleInfo() is { Score: >= FirstBox, IsEnd: true });
        Open();
        var boxes = Side<RankingMarathonRewardSubView>();
        boxes.ShowHoldEffect(0, boxes.Node);
        Headless.Until(static () => Ranking.IsRewardClaimed(0));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_letter_leads_to_the_relay_and_first_to_who_tells_of_it()
    {
        int entry = Ranking.Row!.fte_enter;
        // Without this entry the story counts as not yet seen, so the letter starts it instead of
        // opening the window.
        StoryDataManager.Instance.story_server_data.Remove(entry);
        MailDataManager.Instance.MailGoto(MailDataManager.GotoType.Marathon, 0);
        Headless.Until(() => StoryDataManager.Instance.current_story_config?.id == entry);
        StoryDataManager.Instance.ForceTriggerEnd();
        // Set by hand, so that the second letter finds the story seen and goes on to the window.
        StoryDataManager.Instance.story_server_data[entry] = true;
        MailDataManager.Instance.MailGoto(MailDataManager.GotoType.Marathon, 0);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RankingView));
    }

    [Fact]
    public void The_main_menu_tells_of_an_advert_that_brings_the_next_order()
    {
        var advert = GUIManager.Live<MainMenuView>()!.Node.InChildren<RankingMenuButton>()!.img_ads;
        Headless.Step();
        Assert.False(advert.Active);
        AdsDataManager.Instance.RefreshADSInfo(new()
        {
            AdType = (int)AdsUIType.MrathonOrderBoard, GlobalAdStatus = (int)AdsStatusType.Activate, Expiration = game.Server.Clock.Now + 60, BuildingId = 1,
        });
        Headless.Step();
        Assert.True(advert.ActiveInTree);
        // The advert expires after 60 seconds, so 61 puts the clock just past it.
        game.Server.Clock.Advance(61);
        game.Ask("rank_info");
        Headless.Step();
        Assert.False(advert.Active);
    }

    /// <summary>
    /// Looks under the live RankingView, so Open has to come first.
    /// </summary>
    private static T Side<T>() where T : TabPage => GUIManager.Live<RankingView>()!.Node.InChildren<T>()!;

    private static void Open()
    {
        GUIManager.Instance.ShowLayout(LayoutType.RankingView);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.RankingView));
        Headless.Step(30);
    }

    private static void Close(LayoutType view)
    {
        GUIManager.Instance.HideLayout(view);
        Headless.Until(() => !GUIManager.IsShow(view));
        Headless.Step(30);
    }

    private static void Settle()
    {
        // Two frames let a tap turn into a request; otherwise IsPosting could be false simply
        // because nothing has been sent yet.
        Headless.Step(2);
        Headless.Until(static () => !NetworkManager.Instance.IsPosting(), 60);
    }

    private void Fill()
    {
        // Starting through Ask leaves the windows out of it. The order ends up full but unclaimed,
        // and claiming it is up to the caller.
        Assert.True(game.Ask("start_marathon_order", new() { { "index", FindEggs().Index } }));
        game.Collect(Egg, Eggs);
    }

    /// <summary>Throws orders away until somebody asks for eggs.</summary>
    private MarathonOrder FindEggs()
    {
        while (true)
        {
            // The status is checked too, so an egg order that is no longer on offer is not picked.
            if (Data.GetOrderList().Find(static it => it.Status == MarathonOrders.Offered && MarathonDataManager.RowOf(it)!.target_id == Egg) is { } found) return found;
            // Each round throws away the order with index 1, lets half an hour pass and fetches
            // the list again. The loop has no limit, and the time it takes comes off what is left
            // of the run.
            game.Ask("delete_marathon_order", new() { { "index", 1 } });
            game.Server.Clock.Advance(1800);
            game.Ask("rank_info");
        }
    }
}
