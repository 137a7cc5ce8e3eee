/*
 * Plays through the main menu: energy and gem counters, the offers behind them, the shop, and
 * travel between islands. The constructor shows the menu for a logged-in player, so each test
 * begins with it in view. Tests set amounts by giving the difference to what the player has, then
 * tap, or call the managers where timing matters, and let frames pass before reading the result.
 * Menu and Tips look the live view up each time, since tests hide and show it.
 */
using System.Numerics;
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The counters over the map, what they sell, and the way to the other islands.</summary>
public sealed class MainMenuTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();

    public MainMenuTests()
    {
        MainMenuView.Show(true);
        Headless.Step(30);
    }

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static MainMenuView Menu => GUIManager.Live<MainMenuView>()!;
    private static MainMenuPowerTips Tips => Menu.btn_power.obj_power_tips;

    public void Dispose() => game.Dispose();

    private void HaveEnergy(int count)
    {
        // Gives the difference, which is negative when the player has more than count: from 60 to
        // 4 it gives -56. The steps let the menu catch up with the new amount.
        game.Give(ItemIds.Energy, count - Me.GetCurPower());
        Headless.Step(60);
    }

    private static MapManager EnterHome()
    {
        var map = MapManager.Instance;
        MapFileUpdateManager.Instance.LoadMap(MapIds.Home, () => map.LoadMap(MapIds.Home, 0));
        // The player's object alone is not enough, as the map may still be loading around it.
        Headless.Until(() => map.CurPlayerGameobject != null && !map.is_loading, 600);
        return map;
    }

    private static void WaitFor(LayoutType view)
    {
        Headless.Until(() => GUIManager.IsShow(view));
        Headless.Step(30);
    }

    /// <summary>As many buttons as there will ever be at once.</summary>
    [Theory]
    [InlineData(MenuPlace.Left, 8, 2)]
    [InlineData(MenuPlace.Right, 9, 2)]
    [InlineData(MenuPlace.People, 5, 5)]
    public void Also_with_everything_on_the_island_is_seen(MenuPlace side, int count, int columns)
    {
        // Only the missing buttons are built, since the place may already hold some. After a step
        // for the layout, the number of different X positions is the number of columns: 8 buttons
        // on the left must stand in 2.
        var place = Menu.buttons.places[(int)side];
        while (place.ChildCount < count) Assets.FindTemplate(nameof(MenuButton))!.Build(place);
        var cells = Enumerable.Range(0, count).Select(place.Child).ToList();
        foreach (var cell in cells) cell.Active = true;
        Headless.Step();
        Assert.Equal(columns, cells.Select(static it => it.Rect!.Anchored.X).Distinct().Count());
    }

    /// <summary>
    /// The rows sit on the borders: 4 is still little and 5 no longer is. From 60 on, the limit is
    /// left out of the text and the bar stays at 1, even with 85.
    /// </summary>
    [Theory]
    [InlineData(4, "4/60", "#ff8f76", 4 / 60f)]
    [InlineData(5, "5/60", "#ffffff", 5 / 60f)]
    [InlineData(60, "60", "#c0f07a", 1)]
    [InlineData(85, "85", "#c0f07a", 1)]
    public void The_energy_bar_tells_little_and_full(int energy, string text, string colour, float share)
    {
        HaveEnergy(energy);
        Assert.True(Colour.TryParse(colour, out var expected));
        Assert.Equal((text, expected), (Menu.btn_power.lbl_power.Text, Menu.btn_power.lbl_power.Colour));
        Assert.Equal(share, Menu.btn_power.bar_power.Value, 0.001f);
    }

    [Fact]
    public void A_name_is_drawn_as_it_was_typed()
    {
        var name = Menu.btn_exp.tx_name;
        float height = name.PreferredHeight;
        // If the size tag took effect, the label would need more height, so an equal
        // PreferredHeight shows that it is plain text.
        Me.Player!.UserName = "<size=99>BIG";
        Menu.Refresh();
        Assert.Contains("BIG", name.Text, StringComparison.Ordinal);
        Assert.Equal(height, name.PreferredHeight);
    }

    [Fact]
    public void A_gain_waits_for_its_icon_also_while_the_menu_is_away()
    {
        HaveEnergy(10);
        // The entry tells of a change from 9 to 10. While it waits in the queue the label shows 9,
        // although the player already has 10.
        Me.power_change_queue.Enqueue((9, 10, true));
        Menu.btn_power.Refresh();
        Assert.Equal("9/60", Menu.btn_power.lbl_power.Text);

        Menu.Hide();
        Headless.Step(60);
        // three packs, bought in one window
        foreach (int _ in (int[])[1, 2]) Me.power_change_queue.Enqueue((9, 10, true));
        EventManager.Instance.PostEvent(EventConfig.PLAYER_POWER_CHANGE);
        // Together with the entry from above, three gains were queued around the time the menu was
        // hidden. None may hold the label back once it returns, so it must read the true 10.
        MainMenuView.Show(true);
        Headless.Step(30);
        Assert.Equal("10/60", Menu.btn_power.lbl_power.Text);
    }

    [Fact]
    public void Energy_for_an_advert_is_told_of_once_also_when_it_came_behind_a_window()
    {
        HaveEnergy(4);
        Menu.Hide();
        Headless.Step(60);
        game.Ask("gm", new() { { "gm", $"advert {AdsUIType.Power} 0" } });
        // The first return to the menu shows the free energy. The second must not, although
        // nothing but closing the tips and hiding the menu lies between.
        foreach (bool is_news in (bool[])[true, false])
        {
            MainMenuView.Show(true);
            Headless.Step(30);
            Assert.Equal(is_news, Tips.free_energy.ActiveInTree);
            Tips.Node.Active = false;
            Menu.Hide();
            Headless.Step(60);
        }
    }

    [Fact]
    public void While_an_advert_brings_energy_that_is_lacking_the_offer_stays_in_sight()
    {
        HaveEnergy(4);
        game.Ask("gm", new() { { "gm", $"advert {AdsUIType.Power} 0" } });
        Headless.Step(30);
        // The same tap beside the offer is made twice: with 4 energy the offer survives it, and
        // with 15 it closes.
        Touch();
        Assert.True(Tips.free_energy.ActiveInTree);
        HaveEnergy(15);
        Touch();
        Assert.False(Tips.Node.ActiveInTree);

        static void Touch()
        {
            Headless.Tap(new System.Numerics.Vector2(900, 500));
            Headless.Step(30);
        }
    }

    [Fact]
    public void The_last_energy_opens_the_offer_and_gems_buy_more()
    {
        // Reaching 0 opens the offer by itself, without a tap. One pack then costs 8 gems, brings
        // 20 energy and closes the offer.
        HaveEnergy(0);
        Assert.True(Tips.Node.ActiveInTree);
        Assert.False(Tips.btn_add_power_2.Active);
        int gems = Me.GetGemNum();
        Headless.Tap("pack");
        Headless.Until(static () => Me.GetCurPower() == 20);
        Assert.Equal((gems - 8, false), (Me.GetGemNum(), Tips.Node.ActiveInTree));
    }

    [Fact]
    public void Hasty_taps_buy_once_and_an_empty_purse_leads_to_the_shop()
    {
        game.Give(ItemIds.Gem, 20 - Me.GetGemNum());
        HaveEnergy(0);
        GemChargeView.Show(GemChargeView.GemCostType.power);
        WaitFor(LayoutType.GemChargeView);
        // the server knows of fewer gems than the client; after its refusal one can buy as before
        var imagined = Me.SetGemCache(100);
        GemBuying.Instance.Buy(5);
        imagined.Cancel();
        Headless.Until(static () => !NetworkManager.Instance.IsPosting());
        // a finger would need as long to read the other price
        Headless.Step(30);
        // before the server can have answered
        GemBuying.Instance.Buy(3);
        // Comes while the first purchase is still under way and must be dropped. Buying 3 costs 15
        // of the 20 gems and brings 40 energy, which is what the final 5 and 40 confirm.
        GemBuying.Instance.Buy(3);
        Headless.Until(static () => Me.GetCurPower() == 40);
        Headless.Step(60);
        Assert.Equal((5, 40, false), (Me.GetGemNum(), Me.GetCurPower(), GUIManager.IsShow(LayoutType.PaymentView)));
        // Takes the X of one node and the Y of the button, which points at the button in that
        // column. With 5 gems left, the tap leads to the payment view.
        Headless.Tap(Headless.PointOf("c") with { Y = Headless.PointOf("btn_request_add").Y });
        WaitFor(LayoutType.PaymentView);
    }

    /// <summary>
    /// The price is 5: cancelling keeps 20, agreeing leaves 15, and a purse of exactly 5 is enough
    /// and ends at 0.
    /// </summary>
    [Theory]
    [InlineData("btn_cancel", 20, 20)]
    [InlineData("btn_ok", 20, 15)]
    [InlineData("btn_ok", 5, 0)]
    public void Careful_players_are_asked_before_gems_go(string answer, int before, int gems)
    {
        SettingManager.Instance.CurGemCostTips = true;
        game.Give(ItemIds.Gem, before - Me.GetGemNum());
        GemChargeView.Show(GemChargeView.GemCostType.bomb);
        WaitFor(LayoutType.GemChargeView);
        Headless.Tap("btn_request_add");
        WaitFor(LayoutType.CostGemConfirmView);
        var button = Node.FindActive(answer)!;
        // Both clicks go to the node found beforehand, so the second reaches the closing window.
        // If it counted, 20 gems would end at 10 instead of 15.
        EventListener.Get(button).Click();
        EventListener.Get(button).Click();                  // it is still there, on its way out
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CostGemConfirmView) && !NetworkManager.Instance.IsPosting());
        Assert.Equal(gems, Me.GetGemNum());
    }

    [Fact]
    public void The_test_shop_asks_and_its_gold_is_shown_before_it_counts()
    {
        int gold = Me.GetGoldNum();
        PaymentView.Show(PaymentView.GoldPage);
        WaitFor(LayoutType.PaymentView);
        Headless.Tap("btn_pay");
        WaitFor(LayoutType.TestShopView);
        Assert.Equal(gold, Me.GetGoldNum());
        Headless.Tap("btn_ok");
        WaitFor(LayoutType.ClaimRewardsView);
        // The gold is compared three times: when the shop asks, when the reward window appears,
        // and at last when the 1000 have been added. Only then may the counter move.
        Assert.Equal(gold, Me.GetGoldNum());
        Headless.Until(() => Me.GetGoldNum() == gold + 1000);
    }

    /// <summary>
    /// Cancelling must leave the energy unspent. Opening the bag must not stop the walk, so there
    /// the work gets done and the energy changes.
    /// </summary>
    [Theory]
    [InlineData("btn_cancel")]
    [InlineData("btn_bag")]
    public void The_way_to_work_can_be_broken_off(string tapped)
    {
        var map = EnterHome();
        int energy = Me.GetCurPower();
        var actor = map.CurPlayerGameobject!;
        // the farthest to which she walks
        var work = map.DictSceneObjData.Values.Where(static it => it.type == OBJECT_TYPE.RESOURCE && it.IsCanMine() && !it.IsInFog())
            .Where(it => Vector2.Distance(actor.FloatActorPos, it.GetCenterPos()) < 13).MaxBy(it => Vector2.Distance(actor.FloatActorPos, it.GetCenterPos()))!;
        // The target is the farthest workable resource nearer than 13, so that the actor is still
        // on her way after 40 steps and the cancel button is there to tap.
        map.NoticeActorMine(work);
        Headless.Step(40);
        Assert.True(Menu.btn_cancel.Active);
        Headless.Tap(tapped);
        Headless.Step(600);
        MainMenuView.Show(true);
        Headless.Step(30);
        Assert.Equal((false, tapped == "btn_cancel"), (Menu.btn_cancel.Active, Me.GetCurPower() == energy));
    }

    [Fact]
    public void From_the_home_island_to_the_next_shore_and_back()
    {
        EnterHome();
        // The map button is absent at the starting level and can be used once the player has risen
        // to 3.
        Assert.Null(Node.FindActive("btn_map"));
        game.RiseTo(3);
        WaitFor(LayoutType.LevelUpView);
        Headless.Step(60);      // it does not hear taps that were meant for what was there before
        Headless.Tap("btnClose");
        WaitFor(LayoutType.MainMenuView);
        Sail("map_2", to: 2);
        Sail("btn_home", to: MapIds.Home);
        Assert.Empty(Headless.Errors);

        // One crossing: open the chapters from the menu, tap the entry, and wait for arrival on
        // the given map. The way back uses a different entry but the same steps.
        void Sail(string entry, int to)
        {
            // nobody leaves while the server has yet to answer
            Headless.Until(static () => !NetworkManager.Instance.IsPosting());
            Headless.Tap("btn_map");
            WaitFor(LayoutType.ChapterView);
            Headless.Tap(entry);
            GameFixture.Arrive(to);
            Headless.Step(30);
        }
    }
}
