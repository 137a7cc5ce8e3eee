namespace QuayMeadow.Game;

/// <summary>What stands on the map and takes part in a game.</summary>
internal static class GamePieces
{
    /// <param name="building">the row of the buildings</param>
    public static IEnumerable<T> Of<T>(int building) where T : BuildGameObject =>
        MapManager.Instance.GetBuildingBaseGameDataByResourceId(building).Select(static it => it.mBaseGameObject).OfType<T>();

    /// <summary>Shows something on the map, such as the gate at which a game begins.</summary>
    /// <returns>null when it is gone</returns>
    public static BaseGameObject? PointAt(Func<BaseGameObjectData, bool> sought)
    {
        var found = MapManager.Instance.DictSceneObjData.Values.FirstOrDefault(sought)?.mBaseGameObject;
        if (found != null) GuideArrow.Show(found, move_camera: true, default);
        return found;
    }
}
