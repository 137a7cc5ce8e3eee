namespace QuayMeadow.Game;

/// <summary>Points at the building whose next step the player can pay.</summary>
internal sealed class BuildingHints(MapManager map)
{
    private const float Pause = 0.2f;

    /// <summary>The lighthouse, the bridge and the ferry: long repairs, which nobody forgets.</summary>
    private static readonly int[] long_repairs = [20151, 20152, 20756];

    /// <summary>What was just gained is still on its way to the bag.</summary>
    [Hears(EventConfig.EVENT_ITEMS_COUNTED)]
    public static void OnItemsCounted() => TimerManager.Instance.DelayCallFunc(static _ =>
    {
        if (MapManager.Instance.Alive()) MapManager.Instance.CheckBuildMaterials();
    }, Pause);

    public void Look()
    {
        if (!map.IsAtHome || Island3dRoot.Instance != null || GuideArrow.Instance is not { Node.Active: false }) return;
        if (map.Search.Nearest(CanGoOn, find_in_fog: false, fog_first: false, out _)?.mBaseGameObject is { } building) GuideArrow.Show(building, false, default);
    }

    private static bool CanGoOn(BaseGameObjectData data)
    {
        if (data is not { type: OBJECT_TYPE.BUILD, status: not 0, mBaseGameObject.IsBeingPlaced: false } || long_repairs.Contains(data.resource_id)) return false;
        if (MapBuildingConfig.GetRow(data.resource_id) is not { } row || (BuildType)row.type is BuildType.Decorate or BuildType.IslandShip) return false;
        return row.unlock.FirstOrDefault() <= PlayerDataManager.Instance.Player!.Level
            && MapBuildingCostConfig.GetRow(MapBuildingManager.Instance.StepsOf(row).CostOf(data.status)) is { } cost
            && cost.cost_ids.Zip(cost.cost_nums).All(static it => BagDataManager.Instance.GetItemCountById(it.First) >= it.Second);
    }
}
