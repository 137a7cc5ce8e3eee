namespace QuayMeadow.Game.Utils;

/// <summary>The same numbers from the same seed, on every machine.</summary>
public static class Random
{
    private const uint gen1 = 1664525, gen2 = 1013904223, seed_max = uint.MaxValue;

    private static uint random_seed;

    public static void Seed(uint seed) => random_seed = seed;

    public static uint R() => random_seed = unchecked(gen1 * random_seed + gen2) % seed_max;

    /// <summary>Both ends included.</summary>
    public static uint Rand(uint min, uint max)
    {
        uint range = unchecked(max - min + 1);
        return unchecked(min + (range == 0 ? R() : R() % range));
    }

    /// <summary>From 1 to <paramref name="max"/>.</summary>
    public static uint Rand(uint max) => unchecked((max == 0 ? R() : R() % max) + 1);

    /// <summary>From 0 to 1.</summary>
    public static float Rand() => (float)R() / seed_max;
}
