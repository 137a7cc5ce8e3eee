namespace QuayMeadow.Game;

/// <summary>Points at the building whose next step the player can pay.</summary>
internal sealed class BuildingHints(MapManager map)
{
    private const float Pause = 0.2f, LongPause = 1;

    /// <summary>The lighthouse, the bridge and the ferry: long repairs, which nobody forgets.</summary>
    private static readonly int[] long_repairs = [20151, 20152, 20756];

    /// <summary>What was just gained is still on its way to the bag.</summary>
    [Hears(EventConfig.EVENT_ITEMS_COUNTED)]
    public static void OnItemsCounted() => TimerManager.Instance.DelayCallFunc(static _ =>
    {
        if (MapManager.Instance.Alive()) MapManager.Instance.CheckBuildMaterials();
    }, Pause);

    /// <summary>Who has no list of tasks yet always sees what comes next.</summary>
    [Hears(EventConfig.STORY_END)]
    [Hears(EventConfig.EVENT_MAIN_MENU_SHOW)]
    [Hears(EventConfig.EVENT_ITEMS_COUNTED)]
    public static void OnLeftAlone() => TimerManager.Instance.DelayCallFunc(static _ => PointAtMaterial(), LongPause);

    public void Look()
    {
        if (!map.IsAtHome || Island3dRoot.Instance != null || GuideArrow.Instance is not { Node.Active: false }) return;
        if (map.Search.Nearest(CanGoOn, find_in_fog: false, fog_first: false, out _)?.mBaseGameObject is { } building) GuideArrow.Remind(building);
    }

    private static bool CanGoOn(BaseGameObjectData data) => Missing(data) is [];

    /// <summary>The items of which the player has too few for a building's next step; null for what is no such building.</summary>
    private static List<int>? Missing(BaseGameObjectData data)
    {
        if (data is not { type: OBJECT_TYPE.BUILD, status: not 0, mBaseGameObject.IsBeingPlaced: false } || long_repairs.Contains(data.resource_id)) return null;
        if (MapBuildingConfig.GetRow(data.resource_id) is not { } row || (BuildType)row.type is BuildType.Decorate or BuildType.IslandShip) return null;
        if (row.unlock.FirstOrDefault() > PlayerDataManager.Instance.Player!.Level) return null;
        return MapBuildingCostConfig.GetRow(MapBuildingManager.Instance.StepsOf(row).CostOf(data.status)) is { } cost
            ? [.. cost.cost_ids.Zip(cost.cost_nums).Where(static it => BagDataManager.Instance.GetItemCountById(it.First) < it.Second).Select(static it => it.First)]
            : null;
    }

    /// <summary>What yields something that a begun building lacks, and is cleared most easily.</summary>
    private static void PointAtMaterial()
    {
        var map = MapManager.Instance;
        if (!map.Alive() || !map.IsAtHome || !GuideArrow.IsFree || StoryTaskMenuButton.IsIntroduced || StoryDataManager.Instance.IsFirstMoment) return;
        var missing = map.DictSceneObjData.Values.SelectMany(static it => Missing(it) ?? []).ToHashSet();
        if (missing.Count == 0) return;
        var distance = map.Search.Distances();
        var easiest = map.DictSceneObjData.Values.Where(it => it.type == OBJECT_TYPE.RESOURCE && missing.Any(it.YieldsFirst) && !it.IsInFog() && !it.IsLocked())
            .MinBy(it => (it.GetMineLeftCost(), distance(it)));
        if (easiest?.mBaseGameObject is { } source && easiest.GetMineLeftCost() <= PlayerDataManager.Instance.GetCurPower()) GuideArrow.ShowNearby(source);
    }
}
