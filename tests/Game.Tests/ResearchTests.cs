/*
 * Follows a plant in the potting shed from its purchase to its harvest, and checks the client's
 * state after each answer of the server. The constructor raises the player, gives gold and builds
 * the shed, which both tests then click as a player would. Some requests go straight through
 * game.Ask instead, to see that the server itself refuses them. Research is the shared point of
 * view: it is null while nothing grows, and is read anew each time.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>What grows nowhere else is grown in the potting shed, with the real server.</summary>
public sealed class ResearchTests : IDisposable
{
    private const int PottingShed = 20027, TeaShrub = 30061, RoseBush = 30062, Bamboo = 30064, TeaLeaf = 10200, IceBucket = 10003;

    private readonly GameFixture game = new();
    private readonly BuildResearchGameObject shed;

    public ResearchTests()
    {
        game.Login().RiseTo(18);
        game.Give(ItemIds.Gold, 20000);
        GameFixture.EnterInPeace();
        shed = (BuildResearchGameObject)game.Build(PottingShed).mBaseGameObject!;
    }

    private static Player.GraduateInfo? Research => ResearchDataManager.Instance.GetResearchInfo();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_plant_is_paid_for_grows_and_is_cleared_with_the_energy_that_there_is()
    {
        int gold = PlayerDataManager.Instance.GetGoldNum();
        shed.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ResearchView));
        Headless.Step(30);
        // The button is tapped by its node's name, which nameof ties to the field; where several
        // items have such a button, the first one is hit.
        Headless.Tap(nameof(ResearchUIItem.btn_research));      // the first is tea
        Headless.Until(static () => Research != null);
        Assert.Equal((TeaShrub, gold - 300, true), (Research!.ResourceId, PlayerDataManager.Instance.GetGoldNum(), shed.IsWorking()));
        // One plant at a time, and no harvest before it is grown: the server has to refuse both.
        Assert.False(game.Ask("graduate", new() { { "product_id", RoseBush } }));
        Assert.False(game.Ask("graduate_mine"));

        Headless.Step(60);
        Assert.Equal(1, shed.Node.InChildren<BuildResearchNode>()!.Node.ChildCount);

        game.Advance(3601);
        // three points short of what it takes
        Assert.True(game.Ask("gm", new() { { "gm", $"give {ItemIds.Energy} {17 - PlayerDataManager.Instance.GetCurPower()}" } }));
        TapTwice();
        Headless.Until(static () => Research?.LeftCost == 3);
        Assert.Equal((0, 0), (PlayerDataManager.Instance.GetCurPower(), BagDataManager.Instance.GetItemCountById(TeaLeaf)));
        game.Give(ItemIds.Energy, 50);
        TapTwice();
        Headless.Until(static () => Research == null);
        Assert.Equal((47, 24), (PlayerDataManager.Instance.GetCurPower(), BagDataManager.Instance.GetItemCountById(TeaLeaf)));
        Assert.Empty(Headless.Errors);
    }

    [Fact]
    public void Ice_ends_the_waiting_and_the_plant_is_still_there_after_a_new_start()
    {
        Assert.False(game.Ask("graduate", new() { { "product_id", Bamboo } }));     // grows on another ground
        Assert.True(game.Ask("graduate", new() { { "product_id", RoseBush } }));
        int ice = BagDataManager.Instance.GetItemCountById(IceBucket);
        shed.OnClick();
        Headless.Until(static () => GUIManager.IsShow(LayoutType.ResearchSpeedUpView));
        Headless.Step(30);
        Headless.Tap(nameof(ResearchSpeedUpView.btn_speed_up));
        Headless.Until(() => BagDataManager.Instance.GetItemCountById(IceBucket) == ice - 1);

        // With the waiting over, a click selects the shed instead of opening the speed-up window,
        // and a click on the empty scene lets go of it again.
        shed.OnClick();
        Assert.True(shed.IsSelectObj);
        MapManager.Instance.OnClickScene(null, default, show_nearby: true, ignore_story: false);
        Assert.False(shed.IsSelectObj);

        game.Restart();
        game.Login();
        // Only the server can know this after the restart, so the plant has been stored and sent
        // again at login.
        Assert.Equal(RoseBush, Research?.ResourceId);
    }

    /// <summary>
    /// The first click on a shed with a grown plant selects it; the steps let that settle before
    /// the second.
    /// </summary>
    private void TapTwice()
    {
        shed.OnClick();
        Headless.Step(20);
        shed.OnClick();
    }
}
