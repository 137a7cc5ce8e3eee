using System.Text.Json.Serialization;

namespace QuayMeadow.Game;

// What may be done with it, and what shows it.
public partial class BaseGameObjectData
{
    private const int CostOfNothing = 999;

    private int sorting_order;
    private bool is_simple;

    /// <summary>What shows it; null before it is built and after it has gone.</summary>
    [JsonIgnore]
    public BaseGameObject? mBaseGameObject
    {
        get => field.Alive() ? field : null;
        set;
    }

    /// <summary>Something else on the map has to go first.</summary>
    public bool IsLocked() => GetLock() != null;

    /// <summary>What has to go before it can be touched.</summary>
    public BaseGameObjectData? GetLock()
    {
        var others = MapManager.Instance.DictSceneObjData;
        if (lock_gameobject_id > 0 && others.TryGetValue(lock_gameobject_id, out var first)) return first;
        foreach (int other in lock_gameobject_ids ?? [])
            if (other > 0 && others.TryGetValue(other, out first)) return first;
        return null;
    }

    public bool IsLockedBy(int other) => other > 0 && (lock_gameobject_id == other || lock_gameobject_ids?.Contains(other) == true);

    /// <summary>The main task that keeps the player from it; 0 = none. On another's island none of the player's own does.</summary>
    public int LockingTask()
    {
        if (MapManager.Instance.is_current_visit) return 0;
        var tasks = TaskDataManager.Instance;
        if (lock_task_id > 0 && !tasks.IsHaveMainTask(lock_task_id) && !tasks.IsFinished(lock_task_id)) return lock_task_id;
        return lock_own_task_id > 0 && tasks.IsHaveMainTask(lock_own_task_id) ? lock_own_task_id : 0;
    }

    public bool IsInFog() => FogManager.Instance.IsFogOver(logic_pos);
    public FogGridType GetFogGridType() => FogManager.Instance.FogOver(logic_pos);

    /// <summary>One can walk over it: a path, a floor, a stone ring that has sunk.</summary>
    public bool IsWalkable() =>
        type == OBJECT_TYPE.BUILD && (MapBuildingConfig.GetRow(resource_id) is { walkable: true } || SpinningColumnDataManager.IsDown(mBaseGameObject));

    /// <summary>A path or a field: it hides nothing.</summary>
    public bool IsFlat() => IsWalkable() || type == OBJECT_TYPE.BUILD && KindOfBuilding() == BuildType.Plant;

    /// <summary>It hides what lies behind it.</summary>
    public bool IsTall() => type == OBJECT_TYPE.BUILD && !IsFlat() && GetSize() is not { x: < 2, y: < 2 };

    /// <summary>Poultry and livestock, which walk about.</summary>
    public bool IsAnimal() => ground.MakesWay(type, resource_id);

    public bool IsCanMine() => type switch
    {
        OBJECT_TYPE.RESOURCE when MapResourceConfig.GetRow(resource_id) is { mine_type: not 0 } row =>
            !row.GrowsAgain || !MapResourceManager.Instance.IsResCoolingDown(id),
        OBJECT_TYPE.BUILD when KindOfBuilding() == BuildType.PlantMine => CropsDataManager.Instance.IsRipe(id),
        _ => false,
    };

    /// <summary>The row of what is cleared here: its own, or that of what has grown in it.</summary>
    public MapResourceConfig? GetMineConfig() => type switch
    {
        OBJECT_TYPE.RESOURCE => MapResourceConfig.GetRow(resource_id),
        OBJECT_TYPE.BUILD when KindOfBuilding() == BuildType.PlantMine && CropsDataManager.Instance.GetCropsData(id) is { } crop =>
            MapResourceConfig.GetRow(crop.CropId),
        _ => null,
    };

    public int GetMineLeftCost() => type switch
    {
        OBJECT_TYPE.RESOURCE => LeftCost,
        OBJECT_TYPE.BUILD => KindOfBuilding() switch
        {
            BuildType.PlantMine => CropsDataManager.Instance.GetCropsData(id)?.LeftCost ?? CostOfNothing,
            BuildType.Research => ResearchDataManager.Instance.GetResearchInfo()?.LeftCost ?? 0,
            _ => 0,
        },
        _ => 0,
    };

    /// <summary>Whether an item can be got from it: cleared away, made in it, or found in it.</summary>
    public bool Yields(int item_id) => GetYield().Contains(item_id);
    public bool YieldsFirst(int item_id) => GetYield() is [var first, ..] && first == item_id;

    /// <summary>Bundle and asset of its model.</summary>
    public string[] GetResName() => type switch
    {
        OBJECT_TYPE.RESOURCE => ResourceGameObject.GetResName(this),
        OBJECT_TYPE.BUILD => BuildGameObject.GetResName(this),
        OBJECT_TYPE.CHEST => ChestGameObject.GetResName(this),
        OBJECT_TYPE.ACTOR => ActorGameObject.GetResName(this),
        OBJECT_TYPE.BalloonGift => BalloonGiftGameObject.GetResName(this),
        _ => ["", ""],
    };

    /// <returns>how many orders more its parts take</returns>
    public int SetSortingOrder(int order)
    {
        if (order == sorting_order) return mBaseGameObject?.childOrderCount ?? 0;
        sorting_order = order;
        return mBaseGameObject?.SetRenderSortingOrder(order) ?? 0;
    }

    public int GetSortingOrder() => sorting_order;

    public bool IsSimpleShow() => is_simple;

    public void SetSimpleShow(bool simple)
    {
        if (simple == is_simple) return;
        is_simple = simple;
        var fog = GetFogGridType();
        if (fog == FogGridType.Full) return;
        mBaseGameObject?.SetModelName(GetResName(), shown =>
        {
            shown?.SetHideModel(shown.IsHideModel);
            shown?.SetRenderStyle(fog == FogGridType.Half ? OBJ_RENDER_STYLE.TRANSPARENT : OBJ_RENDER_STYLE.NORMAL);
        }, force_load: false);
    }

    /// <param name="now">without its way of leaving</param>
    public void DestoryGameObject(bool now)
    {
        if (mBaseGameObject is not { } shown) return;
        if (!now) shown.StartRoutine(shown.DestoryGameObjectCo());
        else
        {
            shown.Clear();
            shown.Node.DestroyNow();
        }
    }

    private int[] GetYield() => type switch
    {
        OBJECT_TYPE.RESOURCE => MapResourceConfig.GetRow(resource_id)?.output_id,
        OBJECT_TYPE.BUILD => MapBuildingConfig.GetRow(resource_id)?.compose_item_id,
        OBJECT_TYPE.CHEST => MapChestConfig.GetRow(chest_id)?.output_id,
        _ => null,
    } ?? [];

    private BuildType KindOfBuilding() => (BuildType)(MapBuildingConfig.GetRow(resource_id)?.type ?? 0);
}
