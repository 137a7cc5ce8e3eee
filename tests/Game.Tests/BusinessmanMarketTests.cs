/*
 * Plays the market and its trader Silas through the client and, for the refusals, by bare requests
 * to the server. The constructor logs in over a line that can fail on demand, rises to level 16,
 * hands out gold and gems, builds the market and waits until its data has arrived. Tests for
 * buying, refreshing and hiring press their buttons through Tap, which spoils one request and then
 * checks that the purchase still happens once. The static properties read the managers anew at
 * each use, so amounts from before a purchase must be stored first.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Silas sells by the block, and looks for what the player is short of.</summary>
public sealed class BusinessmanMarketTests : IDisposable
{
    private const int Hour = 3600, Day = 24 * Hour, Laboratory = 29009, RefreshBuff = 7, Energy = 117;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;
    private readonly BaseGameObjectData building;

    public BusinessmanMarketTests()
    {
        // The line is put in before the login, so that the session already runs over it when a
        // test asks for a fault.
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(16);
        game.Give(ItemIds.Gold, 50_000);
        game.Give(ItemIds.Gem, 500);
        GameFixture.EnterInPeace();
        game.Ask("gm", new() { { "gm", $"build {BusinessmanMarkets.Building} 16 14" } });
        building = game.Build(BusinessmanMarkets.Building);
        // The market's data comes with an answer from the server, and Market must not be read
        // before it is there.
        Headless.Until(static () => Data.GetBusinessmanMarketInfo() != null);
    }

    private static BusinessmanMarketDataManager Data => BusinessmanMarketDataManager.Instance;
    private static BusinessmanMarket Market => Data.GetBusinessmanMarketInfo()!;
    private static int Now => TimeManager.Instance.GetServerTime();
    private static int Gold => PlayerDataManager.Instance.Player!.GoldNum;
    private static int Gems => PlayerDataManager.Instance.Player!.GemNum;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.AnswerLost)]
    public void A_block_is_paid_once_and_sold_then(Fault fault)
    {
        Open();
        var block = Market.MarketBlocks.Find(static it => it is { Type: MarketBlockType.Goods, Item: not Energy })!;
        // A block holds a config id, which has to be turned into an item id before the bag can be
        // asked. Both amounts are taken now, because the purchase changes them.
        int item = BusinessmanMarketDataManager.GetItemIdByConfigId(block.Item), pays = BusinessmanMarketDataManager.PaidWith(block), money = Held(pays), held = Held(item);
        BusinessmanGoodsView.Show(block);
        Tap("btn_buy", fault, () => Market.MarketBlocks[block.Id].Count == 0);
        // Price and count come from the block as it was found before, while the condition above
        // looks at the current list, where its count has dropped to 0.
        Assert.Equal((money - block.Cost, held + block.Count), (Held(pays), Held(item)));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.BusinessmanGoodsView));
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.AnswerLost)]
    public void Gems_bring_other_goods_at_once_and_time_does_for_nothing(Fault fault)
    {
        game.Server.Clock.Advance(5 * Hour);
        // The server's clock was moved, not the client's; a request lets the client catch up with
        // it.
        game.Ask("player");
        var goods = Goods();
        int gems = Gems;
        Open();
        Headless.Tap("btn_purchase");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BusinessmanPurchaseView));
        Tap("btn_confirm", fault, () => !Goods().SequenceEqual(goods));
        // This refresh cost 4 gems, also when the answer was lost, and the next one is priced at
        // 20.
        Assert.Equal((gems - 4, 20), (Gems, Data.GemsToRefresh));

        goods = Goods();
        game.Server.Clock.Advance(6 * Hour);
        game.Ask("player");
        Headless.Until(() => !Goods().SequenceEqual(goods));
        // The second change of goods came from time alone, so the gems are as they were after the
        // first.
        Assert.Equal(gems - 4, Gems);
    }

    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.AnswerLost)]
    public void Who_hires_Silas_buys_one_of_the_lots_that_are_shown(Fault fault)
    {
        game.Give(BusinessmanMarkets.HireToken, 2);
        Open();
        Headless.Tap("Businessman");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MarketHireBusinessmanView));
        Headless.Step(40);
        Headless.Tap("btn_hire");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BusinessmanPurchaseView));
        Tap("btn_confirm", fault, static () => Market.IsHired(Now));
        // Two tokens were given and one is left: a lost or refused request may not cost a second.
        Assert.Equal(1, Held(BusinessmanMarkets.HireToken));
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BusinessmanSearchView));

        // he is sent twice: only the second lots are for sale
        foreach (int index in (int[])[0, 1])
        {
            Headless.Step(40);
            Headless.Tap($"good_{index}");
            Tap("btn_search", fault, static () => GUIManager.IsShow(LayoutType.BusinessmanSearchResultView));
            // The result is shown with an animation, which has to run out before the buttons are
            // pressed.
            Headless.Step(240);
            if (index == 0) Headless.Tap("btn_again");
        }
        // who closes them is back in the market, and finds them again with him
        var found = GUIManager.Live<BusinessmanSearchResultView>()!;
        EventListener.Get(found.btn_close).Click();
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.BusinessmanSearchResultView) && !GUIManager.IsShow(LayoutType.BusinessmanSearchView));
        Headless.Step(40);
        Headless.Tap("Businessman");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BusinessmanSearchResultView));
        Headless.Step(40);
        var lot = Market.BusinessmanBlocks[0];
        // The stored gold is compared after the purchase, since lots of Silas are paid for in gold
        // here.
        int item = BusinessmanMarketDataManager.GetItemIdByConfigId(lot.Item), gold = Gold, held = Held(item);
        Tap("btn_buy", fault, static () => Market.IsResting(Now));
        Assert.Equal((gold - lot.Cost, held + lot.Count), (Gold, Held(item)));
        // Buying one lot ends the whole offer: he rests, and the lots not bought are gone too.
        Assert.False(Market.HasOffers);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Who_cannot_pay_for_the_goods_of_a_stall_is_shown_where_there_is_more()
    {
        // Giving a negative amount takes everything away, so no stall can be paid for, whatever
        // its currency.
        game.Give(ItemIds.Gold, -Gold);
        game.Give(ItemIds.Gem, -Gems);
        Open();
        Headless.Tap("normal_goods");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.PaymentView));
        Assert.False(GUIManager.IsShow(LayoutType.BusinessmanGoodsView));
    }

    [Fact]
    public void The_player_is_greeted_once_with_an_advert_that_hires_Silas()
    {
        // This flag is static and may still be set from an earlier test; without the reset the
        // first check could fail.
        AdsDataManager.popped = false;
        Assert.True(game.Ask("gm", new() { { "gm", "advert BusinessmanMarket 0" } }));
        Assert.True(AdsDataManager.Instance.CheckMarketPop());
        Assert.False(AdsDataManager.Instance.CheckMarketPop());
        Headless.Until(static () => GUIManager.IsShow(LayoutType.MarketHireBusinessmanView));
        Headless.Step(40);
        Headless.Tap("ads_hire_btn");
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BusinessmanPurchaseView));
        Headless.Step(40);
        Assert.Contains("plate", Headless.Draws);
        // An advert pays for this hire, so the view must draw its plate without the cost.
        Assert.DoesNotContain("tx_cost", Headless.Draws);
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Silas_can_be_sent_for_something_before_any_goods_were_seen()
    {
        // Empties the table first, so that the list has to be found without rows that something
        // else had loaded.
        BusinessmanMarketConfig.Clear();
        Assert.NotEmpty(BusinessmanMarketDataManager.TatalItem);
    }

    [Fact]
    public void A_buff_shortens_the_wait_as_long_as_it_runs()
    {
        game.Build(Laboratory);
        foreach (var cost in LaboratoryConfig.GetRow(RefreshBuff)!.cost) game.Give(cost.item_id, cost.count);
        int left = Market.MarketRefreshTime - Now;
        Assert.True(game.Ask("laboratory_buy", new() { { "buff_config_id", RefreshBuff } }));
        // The factor is one half: a wait of 6 hours becomes 3. Two seconds are allowed for the
        // time the requests take.
        Assert.InRange(Market.MarketRefreshTime - Now, left / 2 - 2, left / 2 + 2);

        game.Server.Clock.Advance(Hour);
        game.Ask("player");
        LaboratoryDataManager.Instance.GetCurActiveBuffs();
        int end = Market.MarketRefreshTime;
        // An hour of the halved wait has passed and the buff is over, so the rest doubles: 6 hours
        // became 3, then 2, and now 4, which is 6 - 2. The doubling also doubles the tolerance to
        // 4 seconds.
        Assert.InRange(end - Now, left - 2 * Hour - 4, left - 2 * Hour + 4);
        // Up to here the client has worked out the end by itself. Now the server is asked, and the
        // two may differ by 3 seconds at most.
        Assert.True(game.Ask("businessman_market_info"));
        Assert.InRange(Market.MarketRefreshTime, end - 3, end + 3);
    }

    [Fact]
    public void The_server_lets_nobody_cheat()
    {
        (string Action, Form Form)[] refused =
        [
            ("businessman_market_buyBlock", new() { { "id", 1 }, { "block_index", 99 }, { "type", "market" } }),
            ("businessman_market_buyBlock", new() { { "id", 1 }, { "block_index", 0 }, { "type", "businessman" } }),
            ("businessman_market_search", new() { { "id", 1 }, { "item", 101 } }),          // nobody has hired him
            ("businessman_market_lease", new() { { "id", 1 }, { "buy_id", 0 } }),           // no token
            ("businessman_market_lease", new() { { "id", 1 }, { "buy_id", 13 } }),          // no advert
            ("businessman_market_lease", new() { { "id", 1 }, { "buy_id", 3 } }),           // energy
            ("businessman_market_refresh", new() { { "id", 2 } }),
        ];
        Assert.All(refused, it => Assert.False(game.Ask(it.Action, it.Form), $"{it.Action} {string.Join(' ', it.Form)}"));

        // one more stall at this level
        int gems = Gems;
        Assert.True(Ask("addBlock"));
        Assert.False(Ask("addBlock"));
        // The second request was refused and cost nothing: there are six stalls, and 6 gems were
        // paid once.
        Assert.Equal((6, gems - 6), (Market.MarketBlocks.Count, Gems));

        // he comes back for less
        Assert.True(Ask("lease", 14));
        // He is already hired, so a second lease is turned down until his time is over.
        Assert.False(Ask("lease", 14));
        Assert.False(Ask("search", Energy));                // nobody looks for that
        game.Server.Clock.Advance(Day + 10);
        Assert.True(Ask("lease", 14));
        // 6 gems went for the stall, 10 for the first lease and 8 for the second, which is the
        // cheaper one.
        Assert.Equal(gems - 6 - 10 - 8, Gems);
    }

    private static int Held(int item) => BagDataManager.Instance.GetItemCountById(item);

    private static int[] Goods() => [.. Market.MarketBlocks.Select(static it => it.Item)];

    /// <summary>
    /// The number travels as "item" for a search and as "buy_id" for everything else, so addBlock
    /// sends a buy_id of 0 along.
    /// </summary>
    private bool Ask(string what, int with = 0) => game.Ask($"businessman_market_{what}", new() { { "id", 1 }, { what == "search" ? "item" : "buy_id", with } });

    private void Open()
    {
        building.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BusinessmanMarketView));
        Headless.Step(40);
    }

    /// <summary>It goes wrong once on its way. What was refused can be tried again.</summary>
    private void Tap(string button, Fault fault, Func<bool> is_done)
    {
        Headless.Step(40);
        // The fault waits in the queue and strikes the next request, so nothing else may be sent
        // before the button is pressed.
        line.Faults.Enqueue(fault);
        Headless.Tap(button);
        // A lost answer means the server has already acted, so the client must reach the goal
        // without a second tap. After a refusal it is enough that the fault was used up.
        Headless.Until(() => line.Faults.Count == 0 && (fault == Fault.Refused || is_done()), 100);
        if (fault != Fault.Refused) return;
        Headless.Step(30);
        // A refused request may not have changed anything, and the same button has to work again.
        Assert.False(is_done());
        Headless.Tap(button);
        Headless.Until(is_done);
    }
}

/// <summary>Developers build it long before its level.</summary>
public static class EarlyMarketTests
{
    [Fact]
    public static void It_has_something_for_gems_then_too()
    {
        using var game = new GameFixture();
        game.Login();
        GameFixture.EnterInPeace();
        Assert.True(game.Ask("gm", new() { { "gm", $"build {BusinessmanMarkets.Building} 16 14" } }));
        game.Build(BusinessmanMarkets.Building);
        // No level was gained here, unlike in the tests above. One and the same block has to be a
        // bargain and cost gems.
        Headless.Until(static () => BusinessmanMarketDataManager.Instance.GetMarketBlocksInfo() is { } blocks && blocks.Exists(static it => BusinessmanMarketDataManager.PaidWith(it) == ItemIds.Gem && it.Type == MarketBlockType.Bargain));
        Assert.Empty(Headless.Errors);
    }
}
