using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Where light touches a piece of the game: for each way that it travels, the side that it comes in by. It leaves by the side of the way back.</summary>
public sealed class LaserParticlePos : Component
{
    public Node pos_f, pos_b, pos_l, pos_r;

    public Vector2 GetWorldPos(LaserDirect direct)
    {
        var place = (direct switch
        {
            LaserDirect.Forward => pos_f,
            LaserDirect.Back => pos_b,
            LaserDirect.Left => pos_l,
            _ => pos_r,
        }).Position;
        return new(place.X, place.Y);
    }
}
