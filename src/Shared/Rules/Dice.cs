namespace QuayMeadow.Shared;

/// <summary>Chance that can be thrown again: the same question always has the same answer.</summary>
public static class Dice
{
    /// <param name="seed">Those with another one have another luck.</param>
    /// <param name="sides">The answer lies below.</param>
    /// <param name="about">What it is thrown for.</param>
    public static int Throw(int seed, int sides, params ReadOnlySpan<int> about)
    {
        ulong mixed = (uint)seed;
        foreach (int part in about)
        {
            mixed = unchecked((mixed ^ (uint)part) * 0x9E3779B97F4A7C15);
            mixed ^= mixed >> 32;
        }
        return (int)(mixed % (uint)sides);
    }
}
