/*
 * Sells goods to one trader by clicking through the live view against a test server, and checks
 * the client's deals, gold, gems and bag afterwards. The constructor logs in, enters the trader's
 * map and opens the view, so a test begins with it on screen. Sell clicks a deal's button, while
 * Post and game.Ask send a request past the view to see whether the server agrees. Answers arrive
 * some frames after a click, so the tests wait for the changed data before they compare.
 */
using Player;
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>Ottoline of Pebble Cove buys what the player has.</summary>
public sealed class TraderTests : IDisposable
{
    /// <summary>
    /// The trader's number finds both the object on the map and the row of wishes. Day is in
    /// seconds, the unit in which the server clock is advanced here.
    /// </summary>
    private const int Cove = 2, Ottoline = 301, Day = 86400;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;
    private readonly BaseGameObjectData person;
    private readonly OrderBusinessmanConfig wishes;

    public TraderTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(5);
        GameFixture.Enter(Cove);
        person = MapManager.Instance.GetActorObjectData(Ottoline)!;
        wishes = OrderBusinessmanConfig.GetRow(Ottoline)!;
        Open();
    }

    private static PlayerDataManager Me => PlayerDataManager.Instance;
    private static TraderView View => GUIManager.Live<TraderView>()!;

    /// <summary>
    /// Looked up anew at each use, so a waiting loop sees the state after the latest answer.
    /// </summary>
    private BusinessmanInfo Trader => MapTraderDataManager.Instance.GetTraderInfoByID(person.id)!;

    public void Dispose()
    {
        line.Dispose();
        game.Dispose();
    }

    [Fact]
    public void Who_sells_everything_gets_a_present_and_is_asked_again_another_day()
    {
        int gold = Me.GetGoldNum(), gems = Me.GetGemNum();
        // a part of it first
        game.Give(wishes.normal_ids[0], 1);
        // The label shows the price of the whole deal, count times price, though the bag holds
        // only one piece.
        Assert.Equal($"{wishes.normal_nums[0] * wishes.normal_price[0]}", View.simple_deals[0].lbl_price.Text);
        Sell(0);
        Headless.Until(() => Trader.SaleInfoes![0] == wishes.normal_nums[0] - 1);
        Headless.Step(5);
        // who has nothing to give has no button
        Assert.False(View.simple_deals[0].btn_deal.Active || View.btn_claim_all.Active);

        // One piece is sold already, so giving the full count leaves exactly one over, which the
        // bag check below expects.
        game.Give(wishes.normal_ids[0], wishes.normal_nums[0]);
        for (int i = 1; i < wishes.normal_ids.Length; i++) game.Give(wishes.normal_ids[i], wishes.normal_nums[i]);
        for (int i = 0; i < wishes.normal_ids.Length; i++)
        {
            Sell(i);
            Headless.Until(() => Trader.SaleInfoes![i] == 0);
        }
        Assert.Equal(1, BagDataManager.Instance.GetItemCountById(wishes.normal_ids[0]));
        Assert.Equal(gold + wishes.normal_nums.Zip(wishes.normal_price, static (count, price) => count * price).Sum(), Me.GetGoldNum());

        game.Give(wishes.special_id, wishes.special_num);
        Sell(Traders.Special);
        // The special deal pays in items instead of gold. The wait compares with the exact gift
        // count, so it relies on a bag that held none of them before.
        Headless.Until(() => BagDataManager.Instance.GetItemCountById(wishes.special_gift_ids[0]) == wishes.special_gift_counts[0]);
        CloseRewards();
        // the trader comes back with the present for everything
        Headless.Until(static () => GUIManager.IsShow(LayoutType.TraderView));
        Headless.Step(40);
        Headless.Tap("btn_claim_all");
        Headless.Until(() => Trader.Status == RewardStatus.Claimed);
        CloseRewards();
        Assert.Equal(gems + wishes.complete_gift_nums[0], Me.Player!.GemNum);
        Assert.False(Post("get_businessman_award"));

        // After three days the wishes are whole again: SaleInfoes lists the normal deals first and
        // the special one last.
        game.Server.Clock.Advance(3 * Day);
        game.Ask("player");
        Open();
        Assert.Equal([.. wishes.normal_nums, wishes.special_num], Trader.SaleInfoes!);
        Assert.Empty(Headless.Errors);
    }

    [Theory]
    [InlineData(Fault.Refused)]
    [InlineData(Fault.AnswerLost)]
    public void What_goes_wrong_on_the_way_is_sold_once_or_not_at_all(Fault fault)
    {
        // The extra piece keeps the bag from running empty, so a repeated sale would not fail
        // merely for want of goods.
        game.Give(wishes.normal_ids[1], wishes.normal_nums[1] + 1);
        int gold = Me.GetGoldNum();
        line.Faults.Enqueue(fault);
        Sell(1);
        // Waits for the fault to be used up and for the request on deal 1 to be settled; comparing
        // earlier could catch a state in between.
        Headless.Until(() => line.Faults.Count == 0 && !MapTraderDataManager.Instance.GetTraderRequestCache(person.id, 1), 100);
        // With a lost answer the server has already sold, so the deal must count once; a refused
        // request must leave wishes and gold as they were.
        bool sold = fault == Fault.AnswerLost;
        Assert.Equal((sold ? 0 : wishes.normal_nums[1], sold ? gold + wishes.normal_nums[1] * wishes.normal_price[1] : gold), (Trader.SaleInfoes![1], Me.GetGoldNum()));
    }

    [Fact]
    public void The_special_deal_ends()
    {
        // The goods are in the bag from the start, so the refusal after three days comes from the
        // time and not from missing items.
        game.Give(wishes.special_id, wishes.special_num);
        Assert.False(Post("get_businessman_award"));
        Assert.False(game.Ask("businessman_sell", new() { { "map_id", Cove }, { "id", person.id }, { "index", 5 } }));
        game.Server.Clock.Advance(3 * Day);
        Assert.False(game.Ask("businessman_sell", new() { { "map_id", Cove }, { "id", person.id }, { "index", Traders.Special } }));
        Assert.True(Post("businessman_appear"));
        Headless.Step(5);
        Assert.False(View.limited_deal.obj_open.Active);
    }

    private bool Post(string action) => game.Ask(action, new() { { "map_id", Cove }, { "id", person.id }, { "map_trader_id", person.id } });

    private void Open()
    {
        person.mBaseGameObject!.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.TraderView));
        Headless.Step(40);
    }

    /// <summary>
    /// Needs the trader's view to be open, because the button is taken from the live view.
    /// Traders.Special picks the limited deal, and other numbers index the simple deals.
    /// </summary>
    private static void Sell(int deal)
    {
        EventListener.Get((deal == Traders.Special ? View.limited_deal : View.simple_deals[deal]).btn_deal).Click();
        Headless.Step(5);
    }

    private static void CloseRewards()
    {
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ClaimChestRewardsView));
        Assert.False(GUIManager.IsShow(LayoutType.TraderView));
        EventListener.Get(GUIManager.Live<ClaimChestRewardsView>()!.btnClaim).Click();
        Headless.Step(60);
    }
}
