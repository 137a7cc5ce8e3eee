using Player;

namespace QuayMeadow.Game;

/// <summary>How far a boat has come on its way.</summary>
/// <param name="At">0 = at the pier, 1 = at the island</param>
/// <param name="IsLeaving">on its way out, else on its way home</param>
public readonly record struct SeaLeg(float At, bool IsLeaving)
{
    /// <summary>Half of the time a boat sails out, the other half home.</summary>
    public static SeaLeg Of(PierShip ship, int now)
    {
        int half = (ship.FinishTime - ship.StartTime) / 2;
        bool leaves = now < ship.FinishTime - half;
        int sailed = leaves ? now - ship.StartTime : ship.FinishTime - now;
        return new(half <= 0 ? 0 : Math.Clamp((float)sailed / half, 0, 1), leaves);
    }
}
