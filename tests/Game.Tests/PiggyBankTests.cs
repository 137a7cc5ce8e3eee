/*
 * Follows the piggy bank through its event: energy spent and orders delivered fill it, a payment
 * empties it into the purse, and the end of the event takes it away. The constructor puts the
 * faulty line in before the login, so that the requests of the session pass over it, and then
 * moves the server clock to the beginning of the event. Spend feeds the bank by way of the server,
 * and Bank shows what the client has learnt of it.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The piggy bank from its first gem until it breaks, and what it refuses.</summary>
public sealed class PiggyBankTests : IDisposable
{
    private const int Product = 341, ForOne = 10;

    private readonly GameFixture game = new();
    private readonly FaultyLine line;

    public PiggyBankTests()
    {
        line = game.OverFaultyLine();
        game.Login();
        game.RiseTo(8);
        game.Server.Clock.Advance(Run.Begins - game.Server.Clock.Now);
        GameFixture.EnterInPeace();
    }

    private static PiggyBankDataManager Bank => PiggyBankDataManager.Instance;
    private static PlayerDataManager Me => PlayerDataManager.Instance;
    /// <summary>
    /// Worked out anew from the server clock at each use, so Begins and Ends belong to the run at
    /// that moment.
    /// </summary>
    private EventRun Run => Calendar.RunOf(TimedEventConfig.config.Values.First(static it => it.piggy_bank_id != 0), game.Server.Clock.Now);

    public void Dispose()
    {
        game.Dispose();
        line.Dispose();
    }

    [Fact]
    public void Energy_and_orders_feed_it_until_it_is_full()
    {
        // Nine energy give nothing yet, but they are not lost: one more makes ten, and a gem.
        Spend(ForOne - 1);
        Assert.Equal(0, Bank.CurProgress());
        Spend(1);
        Assert.Equal(1, Bank.CurProgress());
        var order = OrderBoardDataManager.Instance.GetOrderItemData()[0];
        foreach (var wanted in order.GetCostItemIdsNums()) game.Give(wanted.ItemId, wanted.ItemNum);
        Assert.True(game.Ask("deliver_order_board", new() { { "index", order.OrderId }, { "map_id", 1 } }));
        Assert.Equal(1 + Bank.Row.order_board_step, Bank.CurProgress());
        // Enough for twice the maximum, so that the bank has to stop at its limit.
        Spend(ForOne * 2 * Bank.Row.Max);
        Assert.Equal(Bank.Row.Max, Bank.CurProgress());
    }

    [Fact]
    public void It_opens_from_its_mark_on_gives_all_that_is_in_it_once_and_eats_again()
    {
        // Leaves the bank one gem short of its mark. The button must not open the shop, and the
        // server must refuse a payment sent past it.
        Spend(ForOne * (Bank.Row.Min - 1));
        Headless.Tap("btn_piggy");
        Open(LayoutType.PiggyBankView);
        Headless.Tap("btn_claim");
        Headless.Step(30);
        Assert.Equal((false, false), (GUIManager.IsShow(LayoutType.TestShopView), game.Ask("pay", new() { { "id", Product } })));

        Spend(ForOne);
        Headless.Step(2);
        // as the shop sells 50 gems for 99, and these for 399
        Assert.Equal(UtilsFunc.I18n("Piggybank.off", 19), GUIManager.Live<PiggyBankView>()!.lbl_discount.Text);
        int gems = Me.GetGemNum();
        Headless.Tap("btn_claim");
        Open(LayoutType.TestShopView);
        // Queued just before the purchase, so that it hits the payment. The server has then paid
        // out while the client does not know it, and the gems must still arrive exactly once.
        line.Faults.Enqueue(Fault.AnswerLost);
        Headless.Tap("btn_ok");
        Headless.Until(() => Me.GetGemNum() == gems + Bank.Row.Min, 60);
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PiggyBankView));
        Assert.Equal((0, gems + Bank.Row.Min), (Bank.CurProgress(), Me.Player!.GemNum));
        Spend(ForOne);
        Assert.Equal(1, Bank.CurProgress());
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void It_goes_with_its_event()
    {
        Spend(ForOne * Bank.Row.Max);
        Headless.Tap("btn_piggy");
        Open(LayoutType.PiggyBankView);
        game.Server.Clock.Advance(Run.Ends - game.Server.Clock.Now);
        Assert.True(game.Ask("player"));
        Headless.Until(static () => !GUIManager.IsShow(LayoutType.PiggyBankView));
        Headless.Step(60);
        // The bank was full, yet neither the button nor a payment sent directly may outlive the
        // event.
        Assert.Equal((null, false), (Node.FindActive("btn_piggy"), game.Ask("pay", new() { { "id", Product } })));
    }

    private void Spend(int energy)
    {
        // Hands out first what is then spent, so the player cannot run short and feeding does not
        // depend on the energy at hand.
        game.Give(ItemIds.Energy, energy);
        Assert.True(game.Ask("gm", new() { { "gm", $"spend {ItemIds.Energy} {energy}" } }));
    }

    private static void Open(LayoutType view)
    {
        Headless.Until(() => GUIManager.IsShow(view));
        Headless.Step(30);
    }
}
