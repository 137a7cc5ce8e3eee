using Player;

namespace QuayMeadow.Game;

/// <summary>
/// The animals and wells of the map that is shown. The server tells how far they are; between its answers they get on by the same
/// rules here, so that an egg comes when it is due.
/// </summary>
public sealed class AnimalDataManager : SessionSingleton<AnimalDataManager>, IFarm
{
    private readonly Dictionary<int, AnimalData> animal_datas = [];

    [Reply("livestock_data_list", order: 6)]
    public void RpLiveStockData(LivestockDataList data)
    {
        foreach (var entry in data.LivestockDatas) UpdateAnimalData(entry.ItemId, entry);
    }

    /// <summary>Other maps have other objects under the same ids.</summary>
    [Hears(EventConfig.CLEARMAP)]
    public void Forget() => animal_datas.Clear();

    public void UpdateAnimalData(int id, LivestockData data)
    {
        if (!animal_datas.TryGetValue(id, out var record)) animal_datas[id] = record = new();
        record.Take(data);
        record.UpdateRetainNum();
        var shown = MapManager.Instance.GetGameObjectData(id)?.mBaseGameObject;
        if (shown is LivestockBuildGameObject animal) animal.SetAnimalData(record);
        else if (shown is AutoOutputBuilding well) well.SetAnimalData(record);
    }

    /// <summary>Null when the server has not spoken of it.</summary>
    public AnimalData? GetAnimalData(int id) => animal_datas.GetValueOrDefault(id);

    /// <summary>Whether there is nowhere to lay an egg; also where there is no yard.</summary>
    public bool IsPoultryYardFull() => YardWithRoom() == null;

    /// <summary>Puts an egg into the yard that is filled first.</summary>
    /// <param name="res_id">the building that has laid it</param>
    public void AddPoultryYard(int res_id)
    {
        if (YardWithRoom() is not { } yard) return;
        yard.Data.out_put.Add(res_id);
        yard.UpdateEggsInfo();
    }

    /// <summary>The one that will lay next.</summary>
    public AnimalData? GetRecentlyPoultryData()
    {
        AnimalData? next = null;
        foreach (var (id, data) in animal_datas)
            if (data.IsPoultry() && data.GetRemainTime() > 0 && data.GetRemainTime() < (next?.GetRemainTime() ?? int.MaxValue)
                && MapManager.Instance.GetGameObjectData(id) != null) next = data;
        return next;
    }

    /// <summary>Nobody walks about while something is being placed.</summary>
    public void SetAIStop(bool stop)
    {
        foreach (var data in MapManager.Instance.DictSceneObjData.Values)
            if (data.mBaseGameObject is LivestockBuildGameObject animal) animal.SetStopAI(stop);
    }

    /// <summary>Collects what waits. It is gone at once; a refusal puts it back.</summary>
    /// <param name="data">has something to give</param>
    /// <param name="tell">shows how much there is</param>
    public void RequestProducts(AnimalData data, Action tell)
    {
        Form form = new() { { "item_id", data.id }, { "map_id", MapManager.Instance.GetSceneID() }, { "claim_count", data.retain_num } };
        NetworkManager.Instance.Request("get_livestock_product", form, pending: data.Collect(tell));
    }

    /// <summary>Ends the running cycle now.</summary>
    /// <param name="data">has one</param>
    /// <param name="building">nobody touches it while it turns into a chest</param>
    /// <param name="cost_type">the item that pays</param>
    /// <param name="spent">of it</param>
    public void RequestSpeedUp(AnimalData data, BuildGameObject building, int cost_type, PendingChange spent)
    {
        if (data.GetRemainDurability() <= 1) building.SetRenderStyle(OBJ_RENDER_STYLE.TRANSPARENT);
        NetworkManager.Instance.Request("livestock_speed",
            new() { { "item_id", data.id }, { "cost_type", cost_type }, { "map_id", MapManager.Instance.GetSceneID() } }, ShowNormal, ShowNormal, pending: spent);

        void ShowNormal() => building.SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
    }

    /// <summary>Null when none is left. What is only being placed feeds nobody.</summary>
    internal static BaseGameObjectData? FindFeed(int feed)
    {
        BaseGameObjectData? first = null;
        foreach (var data in MapManager.Instance.DictSceneObjData.Values)
            if (data is { type: OBJECT_TYPE.BUILD, status: 0 } && data.resource_id == feed && data.id < (first?.id ?? int.MaxValue)) first = data;
        return first;
    }

    bool IFarm.Eat(int feed)
    {
        if (FindFeed(feed) is not { } trough) return false;
        if (--trough.LeftCost < 1) MapManager.Instance.DestroyGameObject(trough.id, now: true);
        return true;
    }

    bool IFarm.Lay(int hen)
    {
        if (IsPoultryYardFull()) return false;
        AddPoultryYard(hen);
        return true;
    }

    private static PoultryYardBuildGameObject? YardWithRoom()
    {
        PoultryYardBuildGameObject? first = null;
        foreach (var data in MapManager.Instance.DictSceneObjData.Values)
            if (data is { status: 0, mBaseGameObject: PoultryYardBuildGameObject yard } && data.out_put.Count < Producer.YardRoom && data.id < (first?.GetID() ?? int.MaxValue))
                first = yard;
        return first;
    }
}
