/*
 * Spans a beam from the side where light leaves one piece to the side where it enters the next.
 */
namespace QuayMeadow.Game;

/// <summary>Light from one piece to the next.</summary>
public sealed class LaserLine : LaserStretch
{
    private BaseGameObjectData pre_node = null!, next_node = null!;

    public void SetData(LaserGameObject from, LaserGameObject to, LaserDirect travel)
    {
        (pre_node, next_node) = (from.Data, to.Data);
        var start = from.ParticlePos!.GetWorldPos(travel.Reverse);
        Lay(start, to.ParticlePos!.GetWorldPos(travel) - start);
    }

    /// <summary>
    /// Orders 10 and 14 give 13: behind the front piece, before the other.
    /// </summary>
    public override void SetRenderOrder() => SetRenderOrder(Math.Max(pre_node.GetSortingOrder(), next_node.GetSortingOrder()) - 1);
}
