namespace QuayMeadow.Engine;

/// <summary>The main thread's chance. A test that wants the same throws again sets a seed.</summary>
public static class Rng
{
    private static Random random = new();

    public static void Seed(int seed) => random = new(seed);

    /// <summary>A whole number from <paramref name="from"/> up to, not including, <paramref name="end"/>. An empty range gives its start.</summary>
    public static int Range(int from, int end) => end > from ? random.Next(from, end) : from;

    public static float Range(float from, float to) => from + (to - from) * random.NextSingle();
}
