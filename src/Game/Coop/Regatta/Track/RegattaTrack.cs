namespace QuayMeadow.Game;

/// <summary>Where a cooperative is on the track with its points.</summary>
public static class RegattaTrack
{
    /// <summary>Canvas units of a whole length of water; places and offsets count in these.</summary>
    public const float Length = 1400;

    /// <summary>From one target to the next it is equally far, however many points lie between.</summary>
    public const float Leg = 0.6f;

    /// <summary>How far behind the sail the view may go.</summary>
    public const float Start = -0.2f;

    /// <summary>Beyond the last target each leg takes ten times as long as the one before.</summary>
    /// <param name="score">points, also between two of them while a ship moves</param>
    /// <param name="targets">those of the week, in order</param>
    public static float PositionOf(float score, IReadOnlyList<int> targets)
    {
        int reached = 0;
        while (reached < targets.Count && targets[reached] <= score) reached++;
        float lower = reached == 0 ? 0 : targets[reached - 1], upper = reached < targets.Count ? targets[reached] : 10 * lower;
        float way = upper > lower ? (score - lower) / (upper - lower) : 0;
        return (reached + (way > 1 ? 1 + MathF.Log10(way) : way)) * Leg;
    }

    /// <summary>How far the view may go: a little beyond the leader, and at least to the fourth target.</summary>
    public static float EndFor(float best, IReadOnlyList<int> targets)
    {
        int reached = 4;
        while (reached < targets.Count && targets[reached] <= best) reached++;
        return (reached + 2) * Leg - 1;
    }
}
