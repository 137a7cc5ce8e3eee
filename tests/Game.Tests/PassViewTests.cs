/*
 * Plays through a season pass on a running server: its announcement, its stars and bought levels,
 * the rewards, the top pass and the reminders near its end. The constructor raises the player to
 * level 8, moves the server clock on by a week and fills the purse. Tests act by taps where the
 * views matter and by game.Ask where only the server's answer does. Wait and Open bring a view up
 * and let it settle before the next tap, and Until moves the server clock towards the season's end
 * and then asks for the player, so that the client learns of it.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The season pass on the real server, by taps.</summary>
public sealed class PassViewTests : IDisposable
{
    private const int LevelPrice = 15;

    private readonly GameFixture game = new GameFixture().Login();

    public PassViewTests()
    {
        game.RiseTo(8);
        GameFixture.EnterInPeace();
        // a season has just begun, and the purse of the test shop holds enough
        game.Server.Clock.Advance(Calendar.Week);
        game.Give(ItemIds.Gem, 3000);
    }

    private static PassDataManager Data => PassDataManager.Instance;
    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static PassBattleView View => GUIManager.Live<PassBattleView>()!;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Both buttons must lead on to the help, so closing the announcement does not skip the
    /// explanation.
    /// </summary>
    [Theory]
    [InlineData("btn_confirm")]
    [InlineData("btn_close")]
    public void A_season_is_announced_then_explained_then_simply_there(string button)
    {
        Assert.True(Data.IsPassSeasonBegin());
        Wait(LayoutType.PassAdvanceShowView);
        Headless.Tap(button);
        Wait(LayoutType.HelpView);
        // Clears the help away, so that the tap on the pass starts afresh; this time the help must
        // not come up again.
        GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
        Headless.Step(60);
        Headless.Tap("btn_pass_battle");
        Wait(LayoutType.PassBattleView);
        Assert.False(GUIManager.IsShow(LayoutType.HelpView));

        // a letter leads there, too
        GUIManager.Instance.HideLayouts([LayoutType.MainMenuView]);
        Headless.Step(60);
        MailDataManager.Instance.MailGoto(MailDataManager.GotoType.PassBattle, 0);
        Wait(LayoutType.PassBattleView);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void It_comes_with_a_level_and_is_announced_to_nobody_who_knows_it()
    {
        var robin = game.Meet();
        Assert.Null(Give(7));
        // A missing pass becomes the default (0, 0) and fails the comparison, instead of throwing.
        // Level 7 brings none, level 8 one that starts at level 1 without stars.
        Assert.Equal((1, 0), Give(8) is { } pass ? (pass.PassLevel, pass.PassExp) : default);

        // from another device
        Assert.True(game.Ask("battle_pass_reward", new() { { "config_id", 0 } }));
        Assert.False(Data.IsPassSeasonBegin());

        // Gives just what is missing up to the threshold of the level: with an exp_sum of 500 and
        // 120 already earned it gives 380. The pass is read from the answer to that very request
        // and is null if none came with it.
        BattlePass? Give(int level) => GameFixture.Let(robin.Post("gm", new { gm = $"give {ItemIds.Exp} {RoleLevelConfig.GetRow(level)!.exp_sum - robin.Record.Exp}" })).Get<BattlePass>("battle_pass");
    }

    [Fact]
    public void An_order_brings_stars_and_a_bought_level_its_reward()
    {
        int stars = Data.GetPassInfo()!.PassExp;
        var order = OrderBoardDataManager.Instance.GetOrderItemData()[0];
        foreach (var wanted in order.GetCostItemIdsNums()) game.Give(wanted.ItemId, wanted.ItemNum);
        Assert.True(game.Ask("deliver_order_board", new() { { "index", order.OrderId }, { "map_id", 1 } }));
        Assert.Equal(stars + 10, Data.GetPassInfo()!.PassExp);

        Open();
        // The goal counts from the start of the season: 120 at level 1 here, and 360 at level 3
        // after the purchase below.
        Assert.Equal(UtilsFunc.I18n("passbattle.title.32", $"{stars + 10}/120"), View.tx_exp.Text);
        // The first 300 steps let the work of opening the view run out; the 300 measured after
        // them must allocate nothing.
        Headless.Step(300);
        Assert.Equal(0, Headless.Garbage(300));
        BuyLevels(2);
        Assert.Equal((3, true), (Data.GetPassInfo()!.PassLevel, View.lv_show.Node.Active));
        Assert.Equal(UtilsFunc.I18n("passbattle.title.32", $"{Data.GetPassInfo()!.PassExp}/360"), View.tx_exp.Text);
        Headless.Tap("lv_show_mask");
        Headless.Step(20);

        // the first of the three: 60 gold
        int gold = Me.GetGoldNum();
        Headless.Tap("btn_toget");
        Headless.Until(() => Data.IsReceiveByLv(Data.Season!.IdOf(1), false));
        Headless.Step(2);
        // CheckIsCanReceiveReward gives a position and not a count: 1 is the second level, the
        // first that still waits though two do. Once nothing is left it gives -1.
        Assert.Equal((gold + 60, 1), (Me.GetGoldNum(), Data.CheckIsCanReceiveReward()));

        // and what is left
        Headless.Tap("btn_all_get");
        Wait(LayoutType.PassUnlockView);
        Headless.Tap("btn_claim");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PassUnlockView));
        Assert.Equal((-1, false), (Data.CheckIsCanReceiveReward(), View.btn_all_get.Active));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_top_pass_leads_beyond_the_track()
    {
        Open();
        Headless.Tap("btn_buy");
        Wait(LayoutType.PassBuyView);
        // whoever closes it on its way in finds it in its place again
        Headless.Tap("btn_close");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PassBuyView));
        Headless.Step(30);
        Headless.Tap("btn_buy");
        Wait(LayoutType.PassBuyView);
        Headless.Step(20);
        Headless.Tap("btn_gold_buy");
        Wait(LayoutType.TestShopView);
        Headless.Tap("btn_ok");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PassBuyView));
        int building = Data.Season!.BuildingOf(PaymentConfig.GetRow(PassSeason.TopPass)!);
        // The top pass brings ten levels, 1 + 10 = 11, and its building is the last of the prizes.
        Assert.Equal((PassSeason.Top, 11, building), (Data.GetPassInfo()!.IsPay, Data.GetPassInfo()!.PassLevel, BagDataManager.Instance.GetPrizes()[^1].ResourceId));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.ClaimRewardsView));
        Assert.False(View.btn_buy.Active);

        // 103 levels: the first one opens at what waits, the next page has those that come round
        Assert.True(game.Ask("battle_pass_buy_level", new() { { "level", 92 } }));
        // buildings that are won one after the other are all celebrated
        foreach (int level in (int[])[50, 100]) Assert.True(game.Ask("battle_pass_reward", new() { { "config_id", Data.Season.IdOf(level) } }));
        Wait(LayoutType.SpecialItemGetView);
        // Three buildings have been won: the one of the top pass and those of levels 50 and 100.
        // The view must still be there before each tap and gone after the third.
        for (int left = 3; left > 0; left--)
        {
            Assert.True(GUIManager.IsShow(LayoutType.SpecialItemGetView));
            Headless.Tap("btnOK");
            Headless.Step(30);
        }
        Assert.False(GUIManager.IsShow(LayoutType.SpecialItemGetView));

        // A config_id of 0 names no single level but claims what still waits, so the list then
        // opens beyond level 103.
        Assert.True(game.Ask("battle_pass_reward", new() { { "config_id", 0 } }));
        GUIManager.Instance.HideLayouts([]);
        Headless.Step(60);
        Open();
        // Ten rows that begin at level 101, so the one at index 3 shows 104, the first level not
        // yet reached. The tap on btn_over_page then brings the 100 rows of the track itself.
        Assert.Equal((10, "104"), (View.RewardList.getItemCountHandler(), View.RewardList.GetItemByIndex(3)!.Get<PassRewardItem>()!.tx_lv.Text));
        Headless.Tap("btn_over_page");
        Headless.Step(2);
        Assert.Equal((100, true, false), (View.RewardList.getItemCountHandler(), View.btn_next_page.Active, View.btn_over_page.Active));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void A_level_that_is_reached_in_a_story_is_told_after_it()
    {
        var story = StoryDataManager.Instance;
        // Lets the arrival offers speak, so that the story alone holds the view back.
        ArrivalOffers.Instance.IsQuiet = false;
        story.is_story_playing = true;
        Assert.True(game.Ask("battle_pass_buy_level", new() { { "level", 1 } }));
        Headless.Step(60);
        Assert.False(GUIManager.IsShow(LayoutType.PassStageAwardView));
        story.is_story_playing = false;
        Wait(LayoutType.PassStageAwardView);
        // The second level is bought while the view is open, which has to take it in: 1 + 1 + 1 =
        // 3.
        Assert.True(game.Ask("battle_pass_buy_level", new() { { "level", 1 } }));
        Headless.Step(30);
        Assert.Contains("3", GUIManager.Live<PassStageAwardView>()!.tx_lv.Text, StringComparison.Ordinal);
    }

    [Fact]
    public void The_last_week_and_the_last_day_are_told_once_each_season()
    {
        Data.NoteOpened();
        // IsPassSeasonBegin changes what it reports by being asked: the second question at one day
        // left gets false. The sequence therefore has to be run through once and in this order.
        // Day 8 is silent because the opening was noted, day 7 tells of the last week, and day 6
        // has nothing new.
        Assert.Equal([false, true, false, true, false], ((int[])[8, 7, 6, 1, 1]).Select(days =>
        {
            Until(days * Calendar.Day);
            return Data.IsPassSeasonBegin();
        }));
        Until(0);
        Assert.True(Data.IsPassSeasonBegin());
        Data.NoteOpened();
        // Jumps over the week's mark straight to the last day; the reminders given last season
        // must not silence this one.
        Until(Calendar.Day);
        Assert.True(Data.IsPassSeasonBegin());
    }

    /// <summary>Goes on to so many seconds before the season ends, or to the next one.</summary>
    private void Until(int left)
    {
        // Time only goes forward: with ten days left and eight wanted it advances two, and with
        // less left than wanted it stays. That is how the same day can be asked for twice.
        game.Server.Clock.Advance(Math.Max(0, Data.GetPassTimeLeft() - left));
        game.Ask("player");
    }

    private static void Open()
    {
        // Noted first, so that the announcement of the season does not come between.
        Data.NoteOpened();
        PassBattleView.Show();
        Wait(LayoutType.PassBattleView);
    }

    private static void BuyLevels(int count)
    {
        Headless.Tap("btn_buy_lv");
        Wait(LayoutType.PassBuyLevelView);
        // The window starts at one level, so count - 1 taps are needed: two levels take one tap
        // and cost 2 * 15 = 30 gems.
        for (int i = 1; i < count; i++) Headless.Tap("btn_more");
        int gems = Me.GetGemNum();
        Headless.Tap("btn_confirm");
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PassBuyLevelView) && !NetworkManager.Instance.IsPosting());
        Assert.Equal(gems - count * LevelPrice, Me.GetGemNum());
    }

    private static void Wait(LayoutType view)
    {
        Headless.Until(() => GUIManager.IsShow(view));
        // A view counts as shown while it is still on its way in; the steps let it arrive before
        // it is tapped.
        Headless.Step(30);
    }
}
