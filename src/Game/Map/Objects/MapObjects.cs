namespace QuayMeadow.Game;

/// <summary>All objects of the map that is shown: they come, are found and go here.</summary>
internal sealed class MapObjects(MapManager map)
{
    // what the server has removed from this map
    private readonly HashSet<int> removed = [];
    // filled anew by each question: the answer is to be used before the next one
    private readonly List<BaseGameObjectData> shown_buildings = [], growing_fields = [];

    /// <summary>By their ids. Who is met first counts where several fit.</summary>
    public Dictionary<int, BaseGameObjectData> All { get; } = [];

    /// <summary>The smallest id that no object of the map has or had: nothing made here may be taken for something that the server removed.</summary>
    public int NewId()
    {
        int id = 1;
        while (All.ContainsKey(id) || removed.Contains(id)) id++;
        return id;
    }

    public void NeverUseAgain(int id) => removed.Add(id);

    /// <summary>Builds what shows a record.</summary>
    /// <param name="data">joins the map's objects if it is new</param>
    /// <param name="call_back">gets the object when its model can be seen, null when there is none</param>
    public void Create(BaseGameObjectData data, Action<BaseGameObject?>? call_back)
    {
        All.TryAdd(data.id, data);
        if (Add(new Node(data.id.ToString(), map.m_map_root_obj), data) is not { } created)
        {
            Logger.LogError($"地图物件 {data.id} 类型不存在: {data.type}");
            call_back?.Invoke(null);
            return;
        }
        created.Init(data);
        data.mBaseGameObject = created;
        created.SetModelName(data.GetResName(), call_back, force_load: false);
    }

    /// <summary>What it kept the player from is free.</summary>
    public void Destroy(int id, bool now)
    {
        Remove(id, now);
        foreach (var other in All.Values)
            if (other.IsLockedBy(id)) FogManager.Instance.GetFogGridData(other.logic_pos.x, other.logic_pos.y)?.Show(other, need_fade: false);
    }

    public void Clear()
    {
        foreach (int id in All.Keys.ToArray()) Remove(id, now: true);
        removed.Clear();
    }

    public BaseGameObjectData? FindActor(int npc_id)
    {
        foreach (var data in All.Values)
            if (data.type == OBJECT_TYPE.ACTOR && data.resource_id == npc_id) return data;
        return null;
    }

    /// <summary>Buildings of a kind that are shown. The list is the same each time.</summary>
    public List<BaseGameObjectData> ShownBuildings(int resource_id)
    {
        shown_buildings.Clear();
        foreach (var data in All.Values)
            if (data.type == OBJECT_TYPE.BUILD && data.resource_id == resource_id && data.mBaseGameObject != null) shown_buildings.Add(data);
        return shown_buildings;
    }

    /// <summary>Fields of a kind on which something grows. The list is the same each time.</summary>
    public List<BaseGameObjectData> GrowingFields(int resource_id)
    {
        var crops = CropsDataManager.Instance;
        growing_fields.Clear();
        foreach (var data in ShownBuildings(resource_id))
            if (data.mBaseGameObject is BuildGameObject building && building.GetBuildType() == (int)BuildType.Plant
                && crops.GetCropsData(data.id) is { } crop && crops.GetRemainTime(crop) > 0) growing_fields.Add(data);
        return growing_fields;
    }

    private void Remove(int id, bool now)
    {
        if (!All.TryGetValue(id, out var data)) return;
        if (now) MapGridDataManager.Instance.UnRegisterObject(data);
        data.DestoryGameObject(now);
        All.Remove(id);
    }

    private static BaseGameObject? Add(Node node, BaseGameObjectData data) => data.type switch
    {
        OBJECT_TYPE.RESOURCE => node.Add<ResourceGameObject>(),
        OBJECT_TYPE.BUILD => BuildGameObject.AddBuilding(data.resource_id, node),
        OBJECT_TYPE.CHEST => node.Add<ChestGameObject>(),
        OBJECT_TYPE.ACTOR => node.Add<ActorGameObject>(),
        OBJECT_TYPE.BalloonGift => node.Add<BalloonGiftGameObject>(),
        _ => null,
    };
}
