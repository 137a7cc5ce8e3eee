namespace QuayMeadow.Shared;

/// <summary>How energy comes back.</summary>
/// <param name="Renew">seconds for a point</param>
/// <param name="Max">up to where</param>
public readonly record struct EnergyPace(int Renew, int Max);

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

    /// <summary>The same for who is, or was, a VIP until then. What has come back by that time stays, also above the usual maximum.</summary>
    public static (int count, int counted_at) CountUp(int now, int count, int counted_at, int vip_ends, EnergyPace vip, EnergyPace usual)
    {
        if (counted_at < vip_ends) (count, counted_at) = CountUp(Math.Min(now, vip_ends), count, counted_at, vip.Renew, vip.Max);
        return now <= vip_ends ? (count, counted_at) : CountUp(now, count, counted_at, usual.Renew, usual.Max);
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
