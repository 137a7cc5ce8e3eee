/*
 * Plays the teapot that gathers energy while the player's own is full, and its upgrade, with
 * client and server both running. The constructor brings a new player to level 6 with full energy
 * and builds the pot, so both tests start from an empty pot that is filling. Time moves only on
 * the server's clock, and Pass then asks for the player so that the client hears of it. Claims and
 * upgrades are tried through the client's own buttons and also as bare requests that the server
 * must refuse.
 */
using QuayMeadow.Engine;
using QuayMeadow.Shared;

namespace QuayMeadow.Game.Tests;

/// <summary>The teapot, as the client counts it and the server pays it.</summary>
public sealed class EnergyPotTests : IDisposable
{
    private const int Clay = 10083, Wood = 10081, Brick = 10115;

    private readonly GameFixture game = new GameFixture().Login();
    private readonly BaseGameObjectData teapot;

    public EnergyPotTests()
    {
        game.RiseTo(6);
        game.Give(ItemIds.Gold, 1000);
        GameFixture.Enter();
        GUIManager.Instance.HideLayout(LayoutType.LevelUpView);
        // Filled before the pot is built, because the pot gains only while there is no room for
        // more.
        HaveEnergy(Me.GetCurPowerMax());
        teapot = game.Build(EnergyPotDataManager.ENERGY_POT_BUILD_ID);
    }

    private static EnergyPotDataManager Pot => EnergyPotDataManager.Instance;
    private static PlayerDataManager Me => PlayerDataManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_full_energy_has_no_room_for_waits_for_a_tired_evening()
    {
        int max = Me.GetCurPowerMax();
        // One unit for 300 seconds fits the numbers here: 899 seconds are one short of the third.
        Pass(899);
        Assert.Equal(2, Pot.GetCurrentEnergy());
        HaveEnergy(0);
        // Just long enough for the player's own energy to fill up from nothing. The pot must stand
        // still meanwhile.
        Pass(max * Me.GetEnergyRenewTime());
        Assert.Equal((2, max), (Pot.GetCurrentEnergy(), Me.GetCurPower()));
        Pass(300);
        Assert.Equal(3, Pot.GetCurrentEnergy());
        Assert.False(game.Ask("energy_pot_claim"));         // no room for it

        // Room for one is enough to claim all three, so the player ends above the maximum: max - 1
        // + 3 = max + 2. The second click must not pay again.
        HaveEnergy(max - 1);
        Pot.OnClickClaim(null);
        Pot.OnClickClaim(null);                             // a hasty finger
        Headless.Until(() => Pot.GetCurrentEnergy() == 0);
        Assert.Equal(max + 2, Me.GetCurPower());
        // A week would be worth far more than 20, which is where a pot of level 1 stops.
        Pass(7 * 24 * 3600);
        Assert.Equal(20, Pot.GetCurrentEnergy());
        Assert.True(((BuildGameObject)teapot.mBaseGameObject!).IsWorking());
    }

    [Fact]
    public void Each_level_is_paid_in_steps_and_looks_finer()
    {
        game.Give(Clay, 10);
        game.Give(Wood, 8);
        teapot.mBaseGameObject!.OnClick();
        Tap("spr_level_up");
        Headless.Until(static () => Pot.GetCurrentBuildStage() == 1);
        // The first step is paid already, so asking for it once more from the old status must
        // fail.
        Assert.False(game.Ask("energy_pot_upgrade", new() { { "current_level", 1 }, { "current_status", 0 } }));

        // of the bricks of the second step only the missing ones are bought
        game.Give(ItemIds.Gem, 100);
        // The step needs 4 bricks. With 1 in the bag, delivery buys 3 for gems, and the next tap
        // spends all 4.
        game.Give(Brick, 1);
        foreach (string button in (string[])["spr_level_up", "btn_deliver"]) Tap(button);
        Headless.Until(static () => BagDataManager.Instance.GetItemCountById(Brick) == 4);
        Tap("spr_level_up");
        Headless.Until(static () => Pot.GetCurrentBuildLevel() == 2);
        Assert.Equal((0, 40, "b20800_2"), (BagDataManager.Instance.GetItemCountById(Brick), Pot.GetCurrentMaxEnergy(), BuildGameObject.GetResName(teapot)[0]));
        Assert.Empty(Headless.Errors);
    }

    private static void Tap(string button)
    {
        // The click or tap before may have changed what is on the screen, so the button gets 40
        // frames to be there.
        Headless.Step(40);
        Headless.Tap(button);
    }

    /// <summary>The client learns the time with an answer.</summary>
    private void Pass(int seconds)
    {
        game.Server.Clock.Advance(seconds);
        game.Ask("player");
    }

    /// <summary>
    /// Gives the difference, which is negative when the player has too much: HaveEnergy(0) takes
    /// away all there is.
    /// </summary>
    private void HaveEnergy(int count) => game.Give(ItemIds.Energy, count - Me.GetCurPower());
}
