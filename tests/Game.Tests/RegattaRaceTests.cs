/*
 * Follows a club member through the weekly race and the coin shop, with requests answered by the
 * fixture's server. The constructor raises the player to level 20, joins a club and waits until
 * its task board is full, because DoTask picks from that board. The race test earns points, moves
 * the clock past the end of the week, and watches the replay before collecting. The shop test buys
 * one offer until it is refused. Both compare the coins in the bag with a count taken beforehand.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The race of the week with the real server, from the last leg to the last coin, and the shop that takes the coins.</summary>
public sealed class RegattaRaceTests : IDisposable
{
    private const int EarlyOars = 1, Collect = 2;

    private readonly GameFixture game = new GameFixture().Login();

    public RegattaRaceTests()
    {
        game.RiseTo(20);
        GameFixture.EnterInPeace();
        CoopDataManager.Instance.SendJoinClubApply(EarlyOars, true);
        Headless.Until(static () => Data.normal_task.Count == RegattaTasks.Places);
    }

    private static CoopActivityDataManager Data => CoopActivityDataManager.Instance;
    private static int Coins => BagDataManager.Instance.GetItemCountById(ItemIds.CoopCoin);

    public void Dispose() => game.Dispose();

    private static T Open<T>() where T : LayoutBase
    {
        T? shown = null;
        GUIManager.Instance.ShowLayout<T>(view => shown = view);
        // The view arrives through the callback, perhaps later, so this waits for it to exist and
        // for its opening animation to end.
        Headless.Until(() => shown is { is_open_animate: false });
        return shown!;
    }

    private static void Close(LayoutType view)
    {
        GUIManager.Instance.HideLayout(view);
        Headless.Until(() => !GUIManager.IsShow(view));
    }

    private static CoopCompetitionPage OpenRace()
    {
        var view = Open<CoopActivityView>();
        view.SelectPage(CoopActivityView.Race);
        return view.canvas_competition;
    }

    private void DoTask()
    {
        // Takes the first task on the board whose goal is to collect something. It has to be
        // accepted before the goods are gathered, and can be claimed only after that.
        var task = Data.normal_task.Find(static it => OrderCoopConfig.GetRow(it.ConfigId)!.type == Collect)!;
        var row = OrderCoopConfig.GetRow(task.ConfigId)!;
        Assert.True(game.Ask("coop_task_accept", new() { { "id", task.Id } }));
        game.Collect(row.target_id, row.target_num);
        Assert.True(game.Ask("coop_task_claim", new() { { "id", task.Id } }));
    }

    [Fact]
    public void When_the_week_is_over_it_is_sailed_again_and_its_prizes_come_once()
    {
        DoTask();
        // from Friday morning to Sunday afternoon
        game.Server.Clock.Advance(2 * Calendar.Day + 5 * Calendar.Hour);
        // Counted before the race is opened, so that the prize is the only difference at the end.
        int before = Coins;
        Headless.Until(static () => Data.GetCurWeekCanClaimRewards(), 30);
        // closed in the middle, it begins anew
        for (int i = 0; i < 2; i++)
        {
            var race = OpenRace();
            // In the second round this shows that a replay broken off after 200 steps starts again
            // and does not count as seen.
            Headless.Until(() => race.IsPlayingReplay);
            Headless.Step(200);
            if (i == 0) Close(LayoutType.CoopActivityView);
        }
        var page = OpenRace();
        var reward = Data.GetGroupReward()!;
        // Has to be added up before collecting, since the reward is null afterwards. Coins come
        // both directly and inside chests: 20 direct and two chests of 5 make 30. Other items are
        // left out.
        int won = reward.CoopRankGroupRewards.Concat(reward.CooperativeRankGroupRewardChests.SelectMany(static it => it.CoopRankChestRewards)).Where(static it => it.ItemId == ItemIds.CoopCoin).Sum(static it => it.ItemNum);
        Headless.Until(() => page.reward_panel.Node.Active, 60);
        Headless.Tap("btn_collect");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CoopActivityTargetRewardView), 10);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.CoopActivityTargetRewardView), 20);
        Assert.Null(Data.GetGroupReward());
        // The rank index counts from zero, so the first three groups rise to level 2 and the
        // others stay at level 1.
        Assert.Equal(Data.GetMyGroupRankIndex() < 3 ? 2 : 1, Data.GetCurRankLevel());
        Assert.False(Data.GetCurWeekCanClaimRewards());
        Assert.Equal(before + won, Coins);
        Headless.Until(() => page.btn_replay.Active);
        Assert.False(page.mask.Active);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void The_shop_sells_for_coins_and_an_offer_that_is_refused_costs_nothing()
    {
        var offer = CoopShopItemConfig.GetRow(CoopShopDataManager.GetCurAllShopItemID()[1])!;
        // Pays for one purchase more than the limit allows, so the last refusal cannot come from a
        // lack of coins. At a cost of 10 and a limit of 3 the player gets 40 coins and must keep
        // 10 of them.
        game.Give(ItemIds.CoopCoin, offer.cost_num * (offer.buy_count + 1));
        int before = Coins, owned = BagDataManager.Instance.GetItemCountById(offer.item_id);
        Open<CoopShopView>();
        for (int i = 1; i <= offer.buy_count + 1; i++)
        {
            CoopBuyConfirmView.Show(offer.id);
            Headless.Until(static () => GUIManager.IsShow(LayoutType.CoopBuyConfirmView));
            Headless.Step(30);
            Headless.Tap("btnOK");
            Headless.Until(static () => !GUIManager.IsShow(LayoutType.CoopBuyConfirmView));
            // the last one is more than anybody may have
            int bought = Math.Min(i, offer.buy_count);
            // In the extra round bought stays at the limit, so purchases, coins and goods must all
            // be the same as after the round before.
            Assert.Equal((bought, before - bought * offer.cost_num, owned + bought * offer.item_num),
                (CoopShopDataManager.Instance.GetItemBuyTimes(offer.id), Coins, BagDataManager.Instance.GetItemCountById(offer.item_id)));
        }
        Assert.Empty(Headless.Errors);
    }
}
