namespace QuayMeadow.Shared;

/// <summary>Energy comes back point by point up to the player's maximum. What lies above it stays, but does not grow.</summary>
public static class Energy
{
    /// <summary>Brings a count up to now. A point that is on its way stays on its way.</summary>
    /// <param name="counted_at">When <paramref name="count"/> was right; 0 = energy does not come back.</param>
    /// <param name="renew">Seconds for a point; without any, energy does not come back.</param>
    public static (int count, int counted_at) CountUp(int now, int count, int counted_at, int renew, int max)
    {
        if (counted_at == 0 || renew <= 0)
            return (count, counted_at);
        if (count >= max)
            return (count, now);

        var gained = Math.Max(0, now - counted_at) / renew;
        return gained >= max - count ? (max, now) : (count + gained, counted_at + gained * renew);
    }

    /// <summary>When a count will be, or was, at the maximum; 0 when it is there already or energy does not come back.</summary>
    public static int FullAt(int count, int counted_at, int renew, int max) =>
        count >= max || counted_at == 0 || renew <= 0 ? 0 : counted_at + renew * (max - count);

    /// <summary>What the energy pot has caught since the player's own energy is full.</summary>
    /// <param name="now">The time.</param>
    /// <param name="full_at">See <see cref="FullAt"/>; 0 = it catches nothing.</param>
    /// <param name="renew">Seconds for a point; without any, nothing comes.</param>
    public static int Caught(int now, int full_at, int renew) => full_at < 1 || now <= full_at || renew <= 0 ? 0 : (now - full_at) / renew;
}
