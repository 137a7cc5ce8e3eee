using Player;

namespace QuayMeadow.Game;

/// <summary>How far the player's buildings have come.</summary>
public sealed class MapBuildingManager : SessionSingleton<MapBuildingManager>
{
    // of the map that the player is on
    private readonly List<GloballyResource> globalResList = [];
    private readonly List<CandyData> candyDatas = [];

    /// <summary>The player's levels at which buildings begin to take the next row of their steps.</summary>
    public int[] Cost_level => field ??= GlobalConfig.Numbers(GlobalConfig.GetRow("upgrade_cost_by_level"));

    /// <summary>Whether the steps of a building depend on the level at which the player came to its map.</summary>
    public bool CanSeparateLevelBuild(MapBuildingConfig? targetConfig) => targetConfig is { level_stage_cost.Count: > 0 };

    /// <summary>Which row of such steps holds on this map.</summary>
    public int GetBuildingLevel(MapBuildingConfig targetConfig) =>
        BuildingSteps.Level(targetConfig, MapChapterDataManager.Instance.GetEnterLevel(MapManager.Instance.CurMapId), Cost_level);

    /// <summary>The steps that a building of this kind takes on this map now.</summary>
    public BuildingSteps StepsOf(MapBuildingConfig targetConfig) =>
        BuildingSteps.Of(targetConfig, MapManager.Instance.GetBuildingFinishCountByResourceId(targetConfig.id), GetBuildingLevel(targetConfig));

    // ---- Buildings to which everybody brings something

    [Reply("globally_resource_list", order: 1)]
    public void RpSnowManData(GloballyResourceList data)
    {
        // an answer to something else leaves out what the player has claimed
        foreach (var state in data.GloballyResources)
            if (state.ClaimedIndexs is not { Length: > 0 } && GetGlobalResourceInfo(state.ItemId) is { } known && known.MapId == state.MapId) state.ClaimedIndexs = known.ClaimedIndexs;
        Renew(globalResList, data.GloballyResources, static it => it.MapId, static it => it.ItemId);
    }

    /// <param name="id">of the building, on the map</param>
    public GloballyResource? GetGlobalResourceInfo(int id) => globalResList.Find(it => it.ItemId == id);

    /// <summary>How many steps such a building has reached.</summary>
    public int GetGlobalResourceStatus(int id) =>
        GetGlobalResourceInfo(id) is { } state && state.MapId == MapManager.Instance.CurMapId && MapManager.Instance.GetGameObjectData(id) is { } building
            ? GloballySharedResourceConfig.GetRow(building.resource_id)?.StageAt(state.Progress) ?? 0 : 0;

    public void RequestRefreshSnowmanInfo() => NetworkManager.Instance.Request("globally_polling", OnThisMap());

    /// <summary>Brings a handful of what it takes.</summary>
    /// <param name="done">runs when it has taken something</param>
    public void RequestMakeSnowman(int item_id, Action done) => NetworkManager.Instance.Request("globally_upgrade", OnThisMap(("item_id", item_id)), done);

    /// <param name="item_id">the building, on the map</param>
    /// <param name="index">the step, from 0, whose reward is taken</param>
    public void RequestClaimSnowman(int item_id, int index, Action refused) =>
        NetworkManager.Instance.Request("globally_claim", OnThisMap(("item_id", item_id), ("index", index)), onFailed: refused);

    // ---- Houses of sweets

    [Reply("candy_data_list", order: 1)]
    public void RpCandyDatas(CandyDataList data) => Renew(candyDatas, data.CandyDatas, static it => it.MapId, static it => it.ItemId);

    /// <param name="id">of the house, on the map</param>
    public CandyData? GetCandyData(int id) => candyDatas.Find(it => it.ItemId == id);

    private static Form OnThisMap(params ReadOnlySpan<(string Name, int Value)> fields)
    {
        var form = new Form { { "map_id", MapManager.Instance.CurMapId } };
        foreach (var (name, value) in fields) form.Add(name, value);
        return form;
    }

    /// <summary>Takes over what is told of one map. Nothing at all means that nothing is there.</summary>
    private static void Renew<T>(List<T> known, List<T> told, Func<T, int> map, Func<T, int> building)
    {
        if (told.Count == 0 || known.Count > 0 && map(known[0]) != map(told[0])) known.Clear();
        if (told.Count == 0) return;
        foreach (var state in told)
        {
            int place = known.FindIndex(it => building(it) == building(state));
            if (place < 0) known.Add(state);
            else known[place] = state;
        }
        EventManager.Instance.PostEvent(EventConfig.MAP_INFO_UPDATE);
    }
}
