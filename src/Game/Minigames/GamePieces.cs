namespace QuayMeadow.Game;

/// <summary>What stands on the map and takes part in a game.</summary>
internal static class GamePieces
{
    /// <param name="building">the row of the buildings</param>
    public static IEnumerable<T> Of<T>(int building) where T : BuildGameObject =>
        MapManager.Instance.GetBuildingBaseGameDataByResourceId(building).Select(static it => it.mBaseGameObject).OfType<T>();

    /// <summary>Shows the chest that a won game has left on the map. Who wins again finds none.</summary>
    /// <param name="chests">their rows</param>
    public static void PointAtChest(int[] chests)
    {
        var chest = MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(it => chests.Contains(it.chest_id));
        if (chest?.mBaseGameObject is { } left) GuideArrow.Show(left, move_camera: true, default);
    }
}
