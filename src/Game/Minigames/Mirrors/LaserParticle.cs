namespace QuayMeadow.Game;

/// <summary>Sparks at a piece where light ends, or the ray that leaves it for nowhere.</summary>
public sealed class LaserParticle : LaserEffect
{
    private const int PARTICLE_SORTING_ORDER_OFFSET = 3;

    public Drawable[] particles;

    /// <summary>It lies along the way of the light.</summary>
    public bool is_ray;

    private BaseGameObjectData node = null!;
    private bool isFront;

    /// <param name="piece">where it sits</param>
    /// <param name="direct">at which of its sides</param>
    public void SetData(LaserGameObject piece, LaserDirect direct)
    {
        node = piece.Data;
        isFront = direct is LaserDirect.Forward or LaserDirect.Right;
        var place = piece.ParticlePos!.GetWorldPos(direct);
        var away = place - piece.ParticlePos.GetWorldPos(direct.Reverse);
        Node.Position = new(place, 0);
        if (is_ray) Node.Angle = MathF.Atan2(away.Y, away.X) * (180 / MathF.PI);
        SetRenderOrder();
    }

    public override void SetRenderOrder()
    {
        int order = node.GetSortingOrder() + (isFront ? PARTICLE_SORTING_ORDER_OFFSET : -PARTICLE_SORTING_ORDER_OFFSET);
        foreach (var part in particles) part.SortingOrder = order;
    }
}
