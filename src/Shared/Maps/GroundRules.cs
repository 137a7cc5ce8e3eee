namespace QuayMeadow.Shared;

/// <summary>How much ground things take on a map. The rows are those of whoever asks: the game, the server or the content build.</summary>
public sealed class GroundRules(
    Func<int, MapResourceConfig?> resource, Func<int, MapBuildingConfig?> building, Func<int, MapChestModelConfig?> chest)
{
    /// <summary>The cells that a thing covers in both directions, as it is turned. Without a row it covers none.</summary>
    public Cell SizeOf(OBJECT_TYPE type, int row, OBJ_ROTATE rotate = OBJ_ROTATE.LEFT)
    {
        var size = type switch
        {
            OBJECT_TYPE.RESOURCE when resource(row) is { } it => new Cell(it.size_x, it.size_y),
            OBJECT_TYPE.BUILD when building(row) is { } it => new(it.size_x, it.size_y),
            OBJECT_TYPE.CHEST when chest(row) is { } it => new(it.size_x, it.size_y),
            OBJECT_TYPE.ACTOR or OBJECT_TYPE.BalloonGift => new(1, 1),
            _ => default,
        };
        return rotate == OBJ_ROTATE.RIGHT ? new(size.y, size.x) : size;
    }

    /// <summary>Animals walk about: others may be put where they stand.</summary>
    public bool MakesWay(OBJECT_TYPE type, int row) => type == OBJECT_TYPE.BUILD && building(row) is { WalksAbout: true };
}
