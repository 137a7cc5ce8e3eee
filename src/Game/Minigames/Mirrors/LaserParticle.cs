namespace QuayMeadow.Game;

/// <summary>Sparks at a piece where light ends.</summary>
public sealed class LaserParticle : LaserEffect
{
    public Drawable[] particles;

    private BaseGameObjectData node = null!;
    private LaserDirect side;

    /// <param name="piece">where it sits</param>
    /// <param name="direct">at which of its sides</param>
    public void SetData(LaserGameObject piece, LaserDirect direct)
    {
        (node, side) = (piece.Data, direct);
        Node.Position = new(piece.ParticlePos!.GetWorldPos(direct), 0);
        SetRenderOrder();
    }

    public override void SetRenderOrder()
    {
        foreach (var part in particles) part.SortingOrder = OrderAt(node, side);
    }
}
