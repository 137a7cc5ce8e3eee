using Player;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>
/// The energy pot catches what the player's full energy has no room for. It is worked out whenever the energy changes: between
/// two changes it fills by itself, and the client counts along.
/// </summary>
internal static class EnergyPots
{

    [ServerAction("energy_pot_claim")]
    public static void Claim(Call call)
    {
        var pot = Open(call);
        int caught = Stored(call, pot);
        call.Require(caught > 0, "The pot is empty");
        call.Require(call.Count(ItemIds.Energy) < call.EnergyMax, "The player's energy is full");

        (pot.EnergyPotPower, pot.EnergyPotTime) = (0, 0);
        call.Reply("energy_pot", pot);
        call.Drop(DropOutType.ClaimRewards, [new StructIDNum { ItemId = ItemIds.Energy, ItemNum = caught }]);
    }

    /// <param name="current_level">With <paramref name="current_status"/> the step that the player pays: one that is done already is not paid twice.</param>
    [ServerAction("energy_pot_upgrade")]
    public static void Improve(Call call, int current_level, int current_status)
    {
        var pot = Open(call);
        call.Require(pot.EnergyPotLevel == current_level && pot.EnergyPotStatus == current_status, $"Step {current_status} of level {current_level} is not the next");
        int[] steps = call.Tables.Find<EnergyPotLevelConfig>(current_level + 1)?.levelup_cost ?? [];
        call.Require(current_status < steps.Length, $"Nothing comes after level {current_level}");
        call.Pay(steps[current_status]);

        // what has come until now came at the old pace
        Settle(call, pot, call.Count(ItemIds.Energy));
        pot.EnergyPotStatus++;
        if (pot.EnergyPotStatus == steps.Length)
            (pot.EnergyPotLevel, pot.EnergyPotStatus) = (current_level + 1, 0);
        call.Reply("energy_pot", pot);
    }

    [Hears]
    public static void Begin(Call call, Built built)
    {
        var pot = call.Get<EnergyPot>("energy_pot");
        if (built.Building is not { ResourceId: BuildingIds.EnergyPot, Status: 0 } || pot.EnergyPotLevel > 0)
            return;
        pot.EnergyPotLevel = 1;
        pot.EnergyPotTime = call.Count(ItemIds.Energy) < call.EnergyMax ? 0 : call.Now;
        call.Reply("energy_pot", pot);
    }

    [Hears]
    public static void Show(Call call, Entered _)
    {
        if (call.Get<EnergyPot>("energy_pot") is { EnergyPotLevel: > 0 } pot)
            call.Reply("energy_pot", pot);
    }

    [Hears]
    public static void Follow(Call call, EnergyChanges energy)
    {
        var pot = call.Get<EnergyPot>("energy_pot");
        if (pot.EnergyPotLevel > 0 && Settle(call, pot, energy.To))
            call.Reply("energy_pot", pot);
    }

    /// <summary>The player's own energy has more room now.</summary>
    [Hears]
    public static void Follow(Call call, LevelReached _) => Follow(call, new EnergyChanges(call.Count(ItemIds.Energy)));

    /// <summary>Energy that it holds by now.</summary>
    public static int StoredIn(Call call) => call.Get<EnergyPot>("energy_pot") is { EnergyPotLevel: > 0 } pot ? Stored(call, pot) : 0;

    private static EnergyPot Open(Call call)
    {
        var pot = call.Get<EnergyPot>("energy_pot");
        call.Require(pot.EnergyPotLevel > 0, "The player has no energy pot");
        return pot;
    }

    private static EnergyPotLevelConfig RowOf(Call call, EnergyPot pot) => call.Tables.Find<EnergyPotLevelConfig>(pot.EnergyPotLevel)!;

    private static int FillsSince(Call call, EnergyPot pot) => pot.EnergyPotTime != 0 ? pot.EnergyPotTime : call.EnergyFullAt;

    private static int Stored(Call call, EnergyPot pot) =>
        Math.Min(RowOf(call, pot).max_energy, pot.EnergyPotPower + Energy.Caught(call.Now, FillsSince(call, pot), RowOf(call, pot).renew_time));

    /// <summary>Keeps what it holds, and fills on only while the player's energy is full. A point that is on its way stays on its way.</summary>
    /// <returns>whether the client would count wrong without knowing</returns>
    private static bool Settle(Call call, EnergyPot pot, int energy)
    {
        int since = FillsSince(call, pot), renew = RowOf(call, pot).renew_time;
        int fillsOn = energy < call.EnergyMax ? 0
            : since > 0 && since <= call.Now ? since + Energy.Caught(call.Now, since, renew) * renew
            : call.Now;
        var before = (pot.EnergyPotPower, pot.EnergyPotTime);
        (pot.EnergyPotPower, pot.EnergyPotTime) = (Stored(call, pot), fillsOn);
        return before != (pot.EnergyPotPower, pot.EnergyPotTime);
    }
}
