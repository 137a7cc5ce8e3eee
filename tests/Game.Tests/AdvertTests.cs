/*
 * Covers short films that pay a reward, from the offer through the player to the payment. The
 * constructor raises the player to level 16, waits until adverts are open and has the server put
 * up a market offer. Watch starts a film and hands back a list to which the callbacks add "paid"
 * and "over", so a test reads it after the film has ended. Other tests start films from the
 * windows that offer them, and the last two theories move the server's clock to check daily limits
 * and reminders.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Little plays that pay who sees them to the end.</summary>
public sealed class AdvertTests : IDisposable
{
    private const int Market = 0, LongestFilm = 20;

    private readonly GameFixture game = new();

    public AdvertTests()
    {
        game.Login();
        game.RiseTo(16);
        GameFixture.EnterInPeace();
        Headless.Until(static () => AdsHelper.IsAdOpen(AdsHelper.AdsType.MassAds));
        game.Ask("gm", new() { { "gm", $"advert {AdsUIType.BusinessmanMarket} {Market}" } });
    }

    /// <summary>
    /// Looked up anew at each use, so a test sees the offer as it stands after a film, and null if
    /// there is none.
    /// </summary>
    private static AdsItem? Offer => AdsDataManager.Instance.GetAdsByType(AdsUIType.BusinessmanMarket);

    public void Dispose() => game.Dispose();

    [Fact]
    public void All_films_come_in_turn_and_pay_at_their_end()
    {
        var seen = new HashSet<string>();
        for (int i = 0; i < 3; i++)
        {
            // The name is read before Watch starts the film, since it tells which one comes next.
            // Three different names in three rounds prove the turn.
            seen.Add(Films.Next);
            var outcomes = Watch();
            Assert.True(VideoAdPlayer.IsPlaying);
            Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
            Assert.Equal(["paid", "over"], outcomes);
            // The next round has to wait for the following film to be loaded, or Watch could find
            // nothing ready to play.
            Headless.Until(static () => VideoAdPlayer.instance!.preloaded);
        }
        Assert.Equal(3, seen.Count);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Who_leaves_early_gets_nothing_but_the_time()
    {
        // This is a copied number, so the offer read after the film can be compared with it. The
        // end has to move back by 5 to 13, which makes up for the time spent watching without
        // giving a reward.
        int ends = Offer!.expiration;
        var outcomes = Watch();
        Headless.Advance(4);
        // neither the button nor Esc leaves it yet
        Headless.Tap("buttonClose");
        EventManager.Instance.PostEvent(EventConfig.EVENT_ESCAPE);
        Headless.Step(5);
        Assert.True(VideoAdPlayer.IsPlaying);
        Headless.Advance(2);
        game.Advance(6);
        // The button that did nothing after 4 works now, and the outcome is "over" without "paid".
        Headless.Tap("buttonClose");
        Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
        Assert.Equal(["over"], outcomes);
        Assert.InRange(Offer!.expiration - ends, 5, 13);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void After_a_play_the_sea_is_still_the_sea()
    {
        Island3dRoot.Load();
        Headless.Until(static () => Island3dRoot.Instance != null);
        Watch();
        Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
        // With the 3D island loaded the main camera is off, and the film must leave it so. After
        // the unloading it must be on again. A player that simply switched the camera on at the
        // end would fail the first half.
        Assert.False(Camera.Main!.Enabled);

        Island3dRoot.UnLoad();
        Headless.Until(static () => Island3dRoot.Instance == null);
        Watch();
        Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
        Assert.True(Camera.Main!.Enabled);
    }

    [Fact]
    public void The_window_with_workers_stays_open_and_no_longer_offers_the_hour_that_was_earned()
    {
        game.Ask("gm", new() { { "gm", $"advert {AdsUIType.Worker} 0" } });
        int workers = WorkerDataManager.Instance.GetTotalWorkersCount();
        GemChargeView.Show(GemChargeView.GemCostType.worker);
        var window = GameFixture.Opened<GemChargeView>();
        Assert.True(window.free_hour.Active);
        Headless.Tap("btn_free");
        Headless.Until(static () => VideoAdPlayer.IsPlaying);
        Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
        // More workers show that the reward has arrived, and the idle network shows that no answer
        // is pending which could still change the window.
        Headless.Until(() => WorkerDataManager.Instance.GetTotalWorkersCount() > workers && !NetworkManager.Instance.IsPosting());
        Headless.Step(60);
        Assert.Equal((true, false), (GUIManager.IsShow(LayoutType.GemChargeView), window.free_hour.Active));
    }

    [Fact]
    public void A_VIP_is_paid_at_once()
    {
        PlayerDataManager.Instance.Player!.VipEndTime = int.MaxValue;
        // The list is compared without stepping a frame, so the payment has to happen inside the
        // call itself, and "over" must not follow it.
        Assert.Equal(["paid"], Watch());
        Assert.False(VideoAdPlayer.IsPlaying);
    }

    [Fact]
    public void The_gift_of_the_main_menu_is_there_for_who_has_seen_a_play()
    {
        game.Restart();
        game.Login();
        GameFixture.EnterInPeace();
        Headless.Until(static () => Node.FindActive("btn_ads_gift") != null);
        Headless.Tap("btn_ads_gift");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.AdsGiftView));
        Headless.Step(40);
        // The film is started while the gift is still valid, and then the clock is moved one past
        // its remaining time. The claim at the end thus comes late, and still the window has to
        // close and EndTime has to go back to 0.
        Headless.Tap("btnWatch");
        // its time is over before the play is
        game.Advance(AdsInfoDataManager.Instance.GetAdsGiftRemainTime() + 1);
        Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.AdsGiftView));
        Headless.Until(static () => AdsInfoDataManager.Instance.adInfo!.EndTime == 0);
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData(AdvertOffers.WallGems, ItemIds.Gem, 1)]
    [InlineData(AdvertOffers.WallEnergy, ItemIds.Energy, 10)]
    public void Behind_the_offer_wall_is_a_play_a_day(int row, int item, int count)
    {
        int before = Owned();
        Look();
        Headless.Until(static () => !VideoAdPlayer.IsPlaying, LongestFilm);
        Headless.Until(() => Owned() == before + count);
        // A direct request checks that the server itself refuses a second claim on the same day,
        // whatever the window would allow.
        Assert.False(game.Ask("offer_wall_claim", new() { { "id", row } }));
        Look();
        Assert.True(GUIManager.IsShow(LayoutType.ConfirmView) && !VideoAdPlayer.IsPlaying);

        game.Server.Clock.Advance(Calendar.Day);
        // Moving the server's clock does not tell the client. This request brings the new time
        // over, and without it the wall would still count as used today.
        game.Ask("player");
        GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
        Headless.Step(60);
        Look();
        Assert.True(VideoAdPlayer.IsPlaying);

        int Owned() => item == ItemIds.Energy ? PlayerDataManager.Instance.GetCurRealPower() : PlayerDataManager.Instance.GetGemNum();

        void Look()
        {
            if (row == AdvertOffers.WallGems) PlatformManager.Instance.PlatformSDK.TapJoyShowDiamonds();
            else PlatformManager.Instance.PlatformSDK.TapJoyShowEnergy();
            Headless.Step(30);
        }
    }

    [Theory]
    [InlineData(true)]              // who has never been there
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    [InlineData(true, 2)]
    [InlineData(false, 3)]          // is tired of it
    [InlineData(false, 3, 0, 1)]    // and stays so
    public void The_offer_wall_reminds_once_a_day_and_not_for_long(bool reminds, params int[] days)
    {
        // Read before the loop, so the row without days tests a player who has never seen the
        // wall.
        bool is_due = OfferReminder.Gems.IsDue;
        foreach (int day in days)
        {
            // Each number is the gap after a visit, so the visit is noted before the clock moves.
            // In 3, 0, 1 the last gap alone would bring a reminder, as the row with 1 shows, but
            // the earlier gap of 3 has ended them for good.
            OfferReminder.Gems.Note();
            game.Server.Clock.Advance(day * Calendar.Day);
            game.Ask("player");
            is_due = OfferReminder.Gems.IsDue;
        }
        Assert.Equal(reminds, is_due);
    }

    private static List<string> Watch()
    {
        List<string> outcomes = [];
        AdsDataManager.Instance.ShowRewardAd(AdsHelper.AdsType.MassAds, () => outcomes.Add("paid"), () => outcomes.Add("over"));
        // The list is returned while the film may still be running, and the callbacks fill it
        // later.
        return outcomes;
    }
}
