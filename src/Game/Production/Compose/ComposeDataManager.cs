using Player;

namespace QuayMeadow.Game;

/// <summary>
/// What the workshops of the map that is shown are making, one piece after the other: what the server knows, and above it what
/// it has been asked for and has not answered yet.
/// </summary>
public sealed class ComposeDataManager : SessionSingleton<ComposeDataManager>
{
    private static readonly List<ComposeItem> nothing = [];

    private readonly Dictionary<int, ComposeItem> compose_list = [];
    // by workshop, in the order in which they are ready
    private readonly Dictionary<int, List<ComposeItem>> dict_compose_list = [];
    // products that were asked for, by workshop
    private readonly Dictionary<int, Queue<int>> ComposeListBuffer = [];
    // pieces that were paid to be ready, by workshop
    private readonly PendingCounts ComposeListSpeedUpBuffer = new(Tell);
    // workshops that are being emptied
    private readonly HashSet<int> request_ids = [];
    // each place costs more than the one before: a second tap must not buy the next one unseen
    private readonly RequestGate place_gate = new();
    // when a workshop was lent a place in its queue
    private readonly Dictionary<int, int> ad_queue_time_dic = [];
    private readonly Dictionary<int, List<DynamicComposeItem>> dynamic_comp_info = [];
    private int curbuilding_id;

    /// <summary>Which of its products was looked at last, by workshop.</summary>
    public Dictionary<int, int> compose_index_cache { get; } = [];

    private static int Now => TimeManager.Instance.GetServerTime();

    [Hears(EventConfig.EVENT_ENTER_MAP)]
    public static void AskForMap(int map_id) => NetworkManager.Instance.Request("get_compose_list", new() { { "map_id", map_id } });

    /// <summary>What is asked and not answered yet belongs to the map that is left.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void ClearOnSwitchScene()
    {
        request_ids.Clear();
        ComposeListBuffer.Clear();
        ComposeListSpeedUpBuffer.Clear();
        compose_index_cache.Clear();
        compose_list.Clear();
        GenerateComposeIDList();
    }

    /// <summary>Entries that the message does not mention stay as they are.</summary>
    public void UpdateComposeList(ComposeList list)
    {
        // late answers may have told of another map
        if (NetworkManager.Instance.GetCurRequestAction(out string? action) && action == "get_compose_list") compose_list.Clear();
        foreach (var item in list.ComposeItems)
        {
            if (item.ProductionStatus == Composing.Collected) compose_list.Remove(item.Id);
            else if (compose_list.TryGetValue(item.Id, out var known)) known.EndTime = item.EndTime;
            else compose_list.Add(item.Id, item);
        }
        GenerateComposeIDList();
        WorkerDataManager.Instance.UpdateUsingList();
    }

    /// <summary>A list that somebody holds stays the workshop's own.</summary>
    public void GenerateComposeIDList()
    {
        foreach (var queue in dict_compose_list.Values) queue.Clear();
        foreach (var item in compose_list.Values)
        {
            if (!dict_compose_list.TryGetValue(item.ItemId, out var queue)) dict_compose_list[item.ItemId] = queue = [];
            queue.Add(item);
        }
        foreach (var queue in dict_compose_list.Values) queue.Sort(static (a, b) => a.EndTime.CompareTo(b.EndTime));
    }

    public void DeleteComposeObj(int id)
    {
        if (!compose_list.Remove(id)) return;
        GenerateComposeIDList();
        Tell();
    }

    public List<ComposeItem> GetAllComposeList() => [.. compose_list.Values];

    /// <summary>Those that are ready first. To be read alone.</summary>
    public List<ComposeItem> GetComposeListByBuilding(int building_id) => dict_compose_list.GetValueOrDefault(building_id, nothing);

    /// <summary>Whether something is not ready yet in a workshop of this kind.</summary>
    public bool IsMaking(int resource_id) => MapManager.Instance.GetGameObjectByResoureId(resource_id)
        .Exists(it => GetComposeBuffer(it.id).Count > 0 || GetComposeListByBuilding(it.id).Exists(static piece => piece.EndTime > Now));

    /// <summary>All places that were lent. The message does not leave any out.</summary>
    [Reply("ad_queue_time_list", order: 1)]
    public void RpComposeItemHandler(AdQueueTimeList data)
    {
        ad_queue_time_dic.Clear();
        foreach (var place in data.AdQueueTimes)
            if (place.Status == 1) ad_queue_time_dic[place.ItemId] = place.StartTime;
        EventManager.Instance.PostEvent(EventConfig.COMPOSE_QUEUE);
    }

    /// <param name="building_id">a workshop of this map</param>
    /// <param name="time_temporary">seconds that it keeps the place; below 1 it stays only as long as something lies in it</param>
    /// <returns>whether it was lent a place</returns>
    public bool GetStartTimeByBuildId(int building_id, out int time_temporary)
    {
        bool lent = ad_queue_time_dic.TryGetValue(building_id, out int start);
        time_temporary = lent ? GlobalConfig.Number("compose_temporary_time") + start - Now : 0;
        return lent;
    }

    public void RemoveQueueTime(int building_id) => ad_queue_time_dic.Remove(building_id);

    [Reply("dynamic_compose_list", order: 1)]
    public void RpDynamicUnlockInfo(DynamicComposeList data)
    {
        int map_id = MapManager.Instance.CurMapId;
        if (!dynamic_comp_info.TryGetValue(map_id, out var known)) dynamic_comp_info[map_id] = known = [];
        known.RemoveAll(it => data.DynamicComposeItems.Exists(renewed => renewed.ResourceId == it.ResourceId));
        known.AddRange(data.DynamicComposeItems);
        Tell();
    }

    /// <summary>What the server lets a kind of workshop make here.</summary>
    public List<int> GetDynamicComposeItems(int resource_id) =>
        [.. dynamic_comp_info.GetValueOrDefault(MapManager.Instance.CurMapId)?.Find(it => it.ResourceId == resource_id)?.ItemIds ?? []];

    /// <summary>What a kind of workshop can make, up to the first that the player's level does not allow yet.</summary>
    public List<int> GetComposeIds(int resource_id)
    {
        IReadOnlyList<int> all = DynamicUnlockBuildingConfig.GetRow(resource_id) != null ? GetDynamicComposeItems(resource_id) : MapBuildingConfig.GetRow(resource_id)?.compose_item_id ?? [];
        int level = PlayerDataManager.Instance.Player!.Level, known = 0;
        while (known < all.Count && new BagItemData(all[known]).unlock <= level) known++;
        return [.. all.Take(known + 1)];
    }

    /// <summary>Opens a workshop at one of its products the next time.</summary>
    public void Choose(BaseGameObjectData workshop, int product)
    {
        if (GetComposeIds(workshop.resource_id).IndexOf(product) is >= 0 and var index) compose_index_cache[workshop.id] = index;
    }

    public bool IsChosen(BaseGameObjectData workshop, int product) => GetComposeIds(workshop.resource_id).IndexOf(product) == compose_index_cache.GetValueOrDefault(workshop.id);

    /// <summary>Places in its queue.</summary>
    public int GetCapacity(BaseGameObjectData building) => building.queue_num + (ad_queue_time_dic.ContainsKey(building.id) ? 1 : 0)
        + AcademyDataManager.Instance.getBuildingUpgradeTypeLv(building.resource_id, (int)AcademyUpgrade.Queue);

    /// <summary>Places that are taken, by what is ready and not collected too.</summary>
    public int GetOccupied(int building_id) =>
        GetComposeListByBuilding(building_id).Count + GetComposeBuffer(building_id).Count - GetComposeSpeedUpBuffer(building_id);

    /// <summary>What it was asked for and the server has not answered.</summary>
    public Queue<int> GetComposeBuffer(int building_id) =>
        ComposeListBuffer.TryGetValue(building_id, out var asked) ? asked : ComposeListBuffer[building_id] = [];

    /// <summary>Shows a product in the queue until the request that brings it is answered.</summary>
    public PendingChange SetComposeBufferEnqueue(int building_id, int new_id)
    {
        var asked = GetComposeBuffer(building_id);
        asked.Enqueue(new_id);
        // they are answered in the order in which they were asked; after a change of the map it is another queue
        return new PendingChange(() => asked.TryDequeue(out _), Tell);
    }

    /// <summary>How many of the first pieces are paid for, and count as gone until the server has answered.</summary>
    public int GetComposeSpeedUpBuffer(int building_id) => ComposeListSpeedUpBuffer[building_id];

    /// <summary>All that is being made or waits on this map.</summary>
    public int GetConcurrentComposeNum() => compose_list.Count + ComposeListBuffer.Values.Sum(static it => it.Count) - ComposeListSpeedUpBuffer.Total;

    /// <param name="building_id">the workshop</param>
    /// <param name="recipe_id">what it is to make</param>
    /// <param name="spent">the ingredients</param>
    public void RequestCompose(int building_id, int recipe_id, IEnumerable<PendingChange> spent)
    {
        var queued = SetComposeBufferEnqueue(building_id, recipe_id);
        var form = FormOf(building_id);
        form.Add("product_id", recipe_id);
        if (MapManager.Instance.CurMapId == MapIds.Home) form.Add("compose_count_meanwhile", GetConcurrentComposeNum() + 1);
        NetworkManager.Instance.Request("compose", form, StoryDataManager.Instance.EndAwaitedDrag, pending: [queued, .. spent]);
    }

    /// <summary>Collects what is ready.</summary>
    public void RequestGetProduction(int building_id)
    {
        if (!request_ids.Add(building_id)) return;
        NetworkManager.Instance.Request("getting_production", FormOf(building_id), OnAnswer, OnAnswer);
        ForgetLentPlace(building_id);

        void OnAnswer()
        {
            request_ids.Remove(building_id);
            Tell();
        }
    }

    /// <summary>Gems finish the piece that is being made. Who calls has asked the player.</summary>
    public void RequestSpeedProduction(int building_id)
    {
        SpeedUp(building_id, AdsDataManager.Instance.GetAdsFutureByType(AdsUIType.ComposeSpeed)?.id ?? 0, watched: false);
        ForgetLentPlace(building_id);
    }

    /// <summary>The same for an advert that the player has watched.</summary>
    public void RequestAdsSpeedProduction(int building_id, int ad_id) => SpeedUp(building_id, ad_id, watched: true);

    /// <summary>Buys a place in the queue, or is lent one for an advert.</summary>
    /// <param name="building_id">the workshop</param>
    /// <param name="ad_id">0 = for gems</param>
    public void RequestAddQueue(int building_id, int ad_id)
    {
        var form = FormOf(building_id);
        form.Add("ad_id", ad_id);
        place_gate.Request("add_queue_num", form);
    }

    /// <summary>The time of a lent place is over, and nothing lies in it.</summary>
    public void RequestDeleteQueue(int building_id)
    {
        RemoveQueueTime(building_id);
        NetworkManager.Instance.Request("delete_tmp_queue", FormOf(building_id));
    }

    /// <summary>Another workshop may be asked about again.</summary>
    public void RequestCurBuildingId(int building_id)
    {
        if (building_id != curbuilding_id) curbuilding_id = 0;
    }

    /// <summary>A workshop lacks workers: perhaps there is an advert for some.</summary>
    public void RequestAdsWork(int building_id)
    {
        var adverts = AdsDataManager.Instance;
        if (adverts.GetIsHave() || !adverts.WatchCountIsNotZero(AdsUIType.Worker) || building_id == curbuilding_id) return;
        curbuilding_id = building_id;
        NetworkManager.Instance.Request("worker_ad_check", FormOf(building_id));
    }

    private static void Tell() => EventManager.Instance.PostEvent(EventConfig.COMPOSE_INFO_UPDATE);

    private static Form FormOf(int building_id) => new() { { "map_id", MapManager.Instance.CurMapId }, { "item_id", building_id } };

    private void SpeedUp(int building_id, int ad_id, bool watched)
    {
        var form = FormOf(building_id);
        form.Add("ad_id", ad_id);
        form.Add("status", watched ? 1 : 0);
        NetworkManager.Instance.Request("speed_production", form, pending: ComposeListSpeedUpBuffer.Add(building_id, 1));
    }

    private void ForgetLentPlace(int building_id)
    {
        if (GetStartTimeByBuildId(building_id, out int left) && left < 1) RemoveQueueTime(building_id);
    }
}
