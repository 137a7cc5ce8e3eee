namespace QuayMeadow.Game;

/// <summary>What stands on the map and takes part in a game.</summary>
internal static class GamePieces
{
    /// <param name="building">the row of the buildings</param>
    public static IEnumerable<T> Of<T>(int building) where T : BuildGameObject =>
        MapManager.Instance.GetBuildingBaseGameDataByResourceId(building).Select(static it => it.mBaseGameObject).OfType<T>();
}
