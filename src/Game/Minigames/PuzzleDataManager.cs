namespace QuayMeadow.Game;

/// <summary>The picture that is put together from pieces found on the map.</summary>
public static class PuzzleDataManager
{
    /// <summary>A piece, as an item.</summary>
    public const int puzzle_item_id = 11123;
}
