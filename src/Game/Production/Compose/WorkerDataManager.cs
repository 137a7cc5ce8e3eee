using Player;

namespace QuayMeadow.Game;

/// <summary>Who works on the home island: those who live in its huts, and those hired for a time.</summary>
public sealed class WorkerDataManager : SessionSingleton<WorkerDataManager>
{
    // workshops that have their workers, as counted last
    private readonly HashSet<int> m_using_building = [];
    private UserWorkerList? worker_list_;
    private int total_worker, total_using_worker;

    /// <summary>Those who live on the island.</summary>
    public int TotalWorker
    {
        get
        {
            UpdateUsingList();
            return total_worker;
        }
    }

    public void UpdataTemporaryWorkerNum(UserWorkerList workerList)
    {
        worker_list_ = workerList;
        EventManager.Instance.PostEvent(EventConfig.WORKER_INFO_UPDATE);
    }

    /// <summary>Counts who lives here and who is busy. Away from home it stays as it was counted last.</summary>
    [Hears(EventConfig.MAP_INFO_UPDATE)]
    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    public void UpdateUsingList()
    {
        if (MapManager.Instance is not { IsAtHome: true } map) return;
        (total_worker, total_using_worker) = (0, 0);
        m_using_building.Clear();
        int now = TimeManager.Instance.GetServerTime();
        foreach (var data in map.DictSceneObjData.Values)
        {
            if (data is not { type: OBJECT_TYPE.BUILD, status: 0 } || MapBuildingConfig.GetRow(data.resource_id) is not { } row) continue;
            if (row.type == (int)BuildType.Worker) total_worker += row.worker_num;
            if (row.type != (int)BuildType.Compose || ComposeDataManager.Instance.GetComposeListByBuilding(data.id) is not [.., var last] || last.EndTime <= now) continue;
            total_using_worker += row.worker_num;
            m_using_building.Add(data.id);
        }
        foreach (var ship in IslandDataManager.Instance.GetShipsInfo() ?? []) total_using_worker += IslandDataManager.Instance.GetShipUsingWorkersCount(ship);
    }

    public int GetTotalWorkersCount()
    {
        int now = TimeManager.Instance.GetServerTime();
        return TotalWorker + (worker_list_?.UserWorkers.Where(it => it.Timestamp > now).Sum(static it => it.WorkerNum) ?? 0);
    }

    /// <summary>Those who have nothing to do.</summary>
    public int GetUsableWorksCount() => Math.Max(0, GetTotalWorkersCount() - total_using_worker);

    /// <param name="building_id">a workshop</param>
    /// <param name="is_using">whether it has its workers already</param>
    public int GetUsableWorksCountByBuildingId(int building_id, out bool is_using)
    {
        int usable = GetUsableWorksCount();
        is_using = m_using_building.Contains(building_id);
        return usable;
    }

    /// <summary>How many of the workers that a workshop takes it has, or could have.</summary>
    public int GetWorkersFor(BaseGameObjectData workshop)
    {
        int needed = MapBuildingConfig.GetRow(workshop.resource_id)?.worker_num ?? 0;
        int usable = GetUsableWorksCountByBuildingId(workshop.id, out bool is_using);
        return is_using ? needed : Math.Min(usable, needed);
    }

    public bool IsStaffed(BaseGameObjectData workshop) => GetWorkersFor(workshop) >= (MapBuildingConfig.GetRow(workshop.resource_id)?.worker_num ?? 0);
}
