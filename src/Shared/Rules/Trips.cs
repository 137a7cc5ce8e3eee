using Player;

namespace QuayMeadow.Shared;

/// <summary>What boats from the pier do on the sea: the client shows it, the server goes by it.</summary>
public static class Trips
{
    public const int Pier = 27000;

    /// <summary>Holds what a boat brings beyond the rewards of its island.</summary>
    public const int CaptainsBox = 10548;

    /// <summary>So many rewards has an island; what comes behind them is in the Captain's Box.</summary>
    public const int Rewards = 3;

    extension(PierShip boat)
    {
        public bool IsIdle => boat.IslandConfigId == 0;
        public bool IsAway(int now) => !boat.IsIdle && now < boat.FinishTime;

        /// <summary>It waits at the pier with what it has brought.</summary>
        public bool IsBack(int now) => !boat.IsIdle && now >= boat.FinishTime;

        /// <summary>Gems for the rest of the trip; at least one, as long as there is a rest.</summary>
        public int GemsToSkip(IslandConfig island, int now) =>
            boat.IsAway(now) ? Prices.OfShare(boat.FinishTime - now, Math.Max(1, boat.FinishTime - boat.StartTime), island.skip_gem_cost) : 0;
    }

    /// <summary>Seconds there and back.</summary>
    /// <param name="island">where to</param>
    /// <param name="academy">what the academy makes of the time</param>
    public static int TimeTo(IslandConfig island, float academy) => (int)MathF.Floor(academy * island.trip_time);

    /// <summary>Percent for each reward of an island, and at last for the Captain's Box.</summary>
    /// <param name="island">where to</param>
    /// <param name="academy">percent that the academy adds</param>
    /// <param name="help">what the boat takes along; null for nothing</param>
    /// <param name="laboratory">what the laboratory makes of that</param>
    public static int[] OddsAt(IslandConfig island, int academy, ItemExProbabilityUpConfig? help, float laboratory)
    {
        int[] odds = help?.RatesFor(island.id) ?? new int[Rewards + 1];
        for (int i = 0; i < odds.Length; i++)
            odds[i] = (island.reward.ElementAtOrDefault(i)?.probability ?? 0) + (i < Rewards ? academy : 0) + (int)MathF.Floor(laboratory * odds[i]);
        return odds;
    }

    /// <summary>Whether a chest drifts by, to be taken.</summary>
    public static bool Drifts(this PierChest chest, IslandChestConfig row, int now) =>
        now - chest.ClaimTime > row.interval && chest.TakenToday(now) < row.max;

    public static int TakenToday(this PierChest chest, int now) => Calendar.DayOf(chest.ClaimTime) == Calendar.DayOf(now) ? chest.Count : 0;
}
