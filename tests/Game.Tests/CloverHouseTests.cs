/*
 * Plays one round at the clover house and begins a second that the bag cannot pay for. Clovers are
 * taken by the server's answer to opening an egg, so the test waits for the count to fall and then
 * for the draw button to return before it reads the window.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

public sealed class CloverHouseTests : IDisposable
{
    private readonly GameFixture game = new GameFixture().Login();

    private static CloverHouseView View => GUIManager.Live<CloverHouseView>()!;
    private static int Clovers => BagDataManager.Instance.GetItemCountById(ItemIds.Clover);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Five_clovers_are_one_egg()
    {
        GameFixture.EnterInPeace();
        game.RiseTo(10);
        game.Give(ItemIds.Clover, 9);
        game.Build(BuildingIds.CloverHouse);
        GUIManager.Instance.ShowLayout(LayoutType.CloverHouseView);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.CloverHouseView));
        Headless.Step(30);
        Tap(View.rewards[4].Node);                              // there is no egg yet
        Tap(View.btnDraw);
        Headless.Until(static () => View.rewards[4].IsUp);
        Tap(View.rewards[4].Node);
        // A second egg in the same round, tapped before the first is answered. It must not be paid
        // for.
        Tap(View.rewards[5].Node);
        Headless.Until(static () => Clovers < 9);
        Headless.Until(static () => View.btnDraw.Active);
        // 9 - 5 = 4: neither the tap before the draw nor the one on the second egg has cost
        // anything.
        Assert.Equal((4, "4/30"), (Clovers, View.txtCurNum.Text));
        Assert.True(View.rewards[5].icon.Node.Active);          // what the others held is seen, too
        Assert.False(View.rewards[4].icon.Node.Active);

        Tap(View.btnDraw);
        Headless.Until(static () => GUIManager.IsShow(LayoutType.BuyOrderItemView));
        var offer = GUIManager.Live<BuyOrderItemView>()!;
        // Four of the five clovers are there, so the offer covers the missing one, for 2 gems.
        Assert.Equal(("4/5", "2"), (offer.lbl_cost_num[0].Text, offer.lbl_cost_gem.Text));
    }

    /// <summary>
    /// Calls the handler directly, whether or not the node is visible, and throws if none is set.
    /// </summary>
    private static void Tap(Node node) => EventListener.Get(node).onClick!(node);
}
