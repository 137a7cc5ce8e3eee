namespace QuayMeadow.Game;

/// <summary>Light that nothing takes. It runs on to a wall, or to the back of a mirror, and glints there.</summary>
public sealed class LaserRay : LaserStretch
{
    public Particles glint;

    private BaseGameObjectData node = null!;
    private LaserDirect side;

    /// <param name="piece">the last one that has taken it</param>
    /// <param name="direct">the way back</param>
    /// <param name="end">the cell of what holds it</param>
    public void SetData(LaserGameObject piece, LaserDirect direct, Cell end)
    {
        (node, side) = (piece.Data, direct);
        var start = piece.ParticlePos!.GetWorldPos(direct);
        // what holds it begins as far before its middle as the light has left the piece beyond that
        var across = start - piece.ParticlePos.GetWorldPos(direct.Reverse);
        var way = MapManager.Instance.Logic2WorldPos(end.x, end.y) - MapManager.Instance.Logic2WorldPos(node.logic_pos.x, node.logic_pos.y) - across;
        Lay(start, way);
        glint.Node.LocalPosition = new(way.Length() / 2, 0, 0);
        SetRenderOrder();
    }

    public override void SetRenderOrder()
    {
        SetRenderOrder(OrderAt(node, side));
        glint.SortingOrder = OrderAt(node, side);
    }
}
