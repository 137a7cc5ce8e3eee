namespace QuayMeadow.Game;

/// <summary>What a building would hide from the player, and what would hide it.</summary>
internal static class Sight
{
    /// <summary>So many cells behind something tall the board is not seen.</summary>
    private const int BoardShadow = 3;

    /// <summary>Nobody could take orders any more: the board cannot be moved.</summary>
    public static bool HidesOrders(BaseGameObjectData building) => building.IsTall() && HidesOrders(GroundOf(building));

    /// <summary>The same of something tall that would stand there.</summary>
    public static bool HidesOrders(Footprint place) =>
        place.Size is not { x: < 2, y: < 2 } && OrderBoardBuildGameObject.instance is { } board && board.Alive() && Covered(place, GroundOf(board.Data), BoardShadow) > 0;

    /// <summary>Whether something of that size would stand there without hiding a building, or behind one.</summary>
    public static bool IsClear(Footprint place) => Covered(place) == 0;

    /// <summary>How much it would hide of other buildings there, and they of it. What is close behind something tall is hidden most.</summary>
    public static int Covered(Footprint place)
    {
        bool is_small = place.Size is { x: < 2, y: < 2 };
        int covered = 0;
        foreach (var other in MapManager.Instance.DictSceneObjData.Values)
        {
            if (other.type != OBJECT_TYPE.BUILD || other.IsWalkable() || other.IsAnimal() || other.mBaseGameObject is not { IsBeingPlaced: false }) continue;
            var ground = GroundOf(other);
            if (!is_small) covered += Covered(place, ground, ShadowOf(place));
            if (other.IsTall()) covered += Covered(ground, place, ShadowOf(ground));
        }
        return covered;
    }

    /// <summary>Whether who stands there is behind something tall.</summary>
    public static bool IsHidden(Footprint place) => MapManager.Instance.DictSceneObjData.Values.Any(it =>
        it.type == OBJECT_TYPE.BUILD && it.IsTall() && it.mBaseGameObject is { IsBeingPlaced: false } && GroundOf(it) is var ground && Covered(ground, place, ShadowOf(ground)) > 0);

    private static Footprint GroundOf(BaseGameObjectData building) => new(building.logic_pos, building.GetSize());

    /// <summary>What is wide is tall as well.</summary>
    private static int ShadowOf(Footprint ground) => Math.Max(ground.Size.x, ground.Size.y) + 1;

    private static int Covered(Footprint front, Footprint behind, int shadow)
    {
        for (int steps = 1; steps <= shadow; steps++)
            if (front.Overlaps(behind with { At = behind.At + new Cell(-steps, steps) })) return shadow + 1 - steps;
        return 0;
    }
}
