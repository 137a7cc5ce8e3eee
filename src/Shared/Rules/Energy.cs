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
}
