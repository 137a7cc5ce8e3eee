namespace QuayMeadow.Game;

/// <summary>What stands on the map and takes part in a game.</summary>
internal static class GamePieces
{
    /// <param name="building">the row of the buildings</param>
    public static IEnumerable<T> Of<T>(int building) where T : BuildGameObject =>
        MapManager.Instance.GetBuildingBaseGameDataByResourceId(building).Select(static it => it.mBaseGameObject).OfType<T>();

    /// <summary>Shows the chest that a won game has left on the map. Who wins again finds none.</summary>
    /// <param name="chests">their rows</param>
    public static void PointAtChest(int[] chests) => PointAt(it => chests.Contains(it.chest_id));

    /// <summary>Shows something on the map, such as the gate at which a game begins; nothing when it is gone.</summary>
    public static void PointAt(Func<BaseGameObjectData, bool> sought)
    {
        if (MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(sought)?.mBaseGameObject is { } found) GuideArrow.Show(found, move_camera: true, default);
    }
}
