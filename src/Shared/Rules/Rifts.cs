using Player;

namespace QuayMeadow.Shared;

/// <summary>The rift below the Tide Gate: the client shows its times and prices, the server goes by them.</summary>
public static class Rifts
{
    public const int Gate = 29000;

    /// <summary>Gems for what is left of a wait. Its last second still costs one.</summary>
    public static int GemsToSkip(int until, int now, int secondsOfAGem) => until > now ? Prices.OfTime(until - now, Math.Max(1, secondsOfAGem)) : 0;

    /// <summary>Until when the reward for being quick can be earned; 0 when it has been, or when there is none.</summary>
    /// <param name="rift">as it is now</param>
    /// <param name="key">the row of the key that opened it</param>
    public static int RewardUntil(this RiftMapData rift, RiftKeyConfig? key) => rift.Status == RIFT_STATUS.OPENED && key != null ? rift.Time + key.limited_time : 0;
}
