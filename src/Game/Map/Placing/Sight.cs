namespace QuayMeadow.Game;

/// <summary>What a building would hide from the player, and what would hide it.</summary>
internal static class Sight
{
    /// <summary>So many cells behind something tall the board is not seen.</summary>
    private const int BoardShadow = 3;

    private const int LongestShadow = 6;

    /// <summary>One building behind another is so much worse than a plant before or behind it: plants are cleared one day.</summary>
    private const int BehindBuilding = 3;

    // filled and read within one call
    private static readonly HashSet<BaseGameObjectData> counted = [];

    /// <summary>Nobody could take orders any more: the board cannot be moved.</summary>
    public static bool HidesOrders(BaseGameObjectData building) => building.IsTall() && HidesOrders(GroundOf(building));

    /// <summary>The same of something tall that would stand there.</summary>
    public static bool HidesOrders(Footprint place) =>
        place.Size is not { x: < 2, y: < 2 } && OrderBoardBuildGameObject.instance is { } board && board.Alive() && Covered(place, GroundOf(board.Data), BoardShadow) > 0;

    /// <summary>How much it would hide of what stands behind it, and what stands before it would hide of it. What is close behind something tall is hidden most.</summary>
    public static int Covered(Footprint place)
    {
        bool is_small = place.Size is { x: < 2, y: < 2 };
        int own = is_small ? 0 : ShadowOf(place), covered = 0;
        counted.Clear();
        for (int steps = 1; steps <= LongestShadow; steps++)
            foreach (var cell in place.Cells)
            {
                if (steps <= own && StandsAt(cell + new Cell(steps, -steps)) is { } behind && counted.Add(behind))
                    covered += Weight(behind) * (own + 1 - steps);
                if (StandsAt(cell + new Cell(-steps, steps)) is { } front && ShadowOf(front) is var shadow && steps <= shadow && counted.Add(front))
                    covered += Weight(front) * (shadow + 1 - steps);
            }
        return covered;
    }

    /// <summary>Whether who stands there is behind something tall.</summary>
    public static bool IsHidden(Footprint place) => MapManager.Instance.DictSceneObjData.Values.Any(it =>
        it.type == OBJECT_TYPE.BUILD && it.IsTall() && it.mBaseGameObject is { IsBeingPlaced: false } && GroundOf(it) is var ground && Covered(ground, place, ShadowOf(ground)) > 0);

    /// <summary>Whether something stands before a small thing, if only a lamp post.</summary>
    public static bool IsBehindAnything(BaseGameObjectData small) => Covered(GroundOf(small)) > 0;

    private static Footprint GroundOf(BaseGameObjectData building) => new(building.logic_pos, building.GetSize());

    /// <summary>What is wide is tall as well.</summary>
    private static int ShadowOf(Footprint ground) => Math.Max(ground.Size.x, ground.Size.y) + 1;

    /// <summary>A thing is as tall as its signs hang high.</summary>
    private static int ShadowOf(BaseGameObjectData thing)
    {
        int by_size = thing.IsTall() ? ShadowOf(GroundOf(thing)) : 0;
        if (thing.mBaseGameObject is not { } shown) return by_size;
        return Math.Max(by_size, (int)((shown.GetHUDWorldPosition().Y - shown.GetBaseWorldPos().Y) / -MapManager.Instance.Logic2WorldPos(-1, 1).Y));
    }

    private static int Weight(BaseGameObjectData other) => other.type == OBJECT_TYPE.BUILD ? BehindBuilding : 1;

    private static BaseGameObjectData? StandsAt(Cell cell) =>
        MapGridDataManager.Instance.GetRegistObj(cell.x, cell.y) is { type: OBJECT_TYPE.BUILD or OBJECT_TYPE.RESOURCE } thing && !thing.IsWalkable() && !thing.IsAnimal() ? thing : null;

    private static int Covered(Footprint front, Footprint behind, int shadow)
    {
        for (int steps = 1; steps <= shadow; steps++)
            if (front.Overlaps(behind with { At = behind.At + new Cell(-steps, steps) })) return shadow + 1 - steps;
        return 0;
    }
}
