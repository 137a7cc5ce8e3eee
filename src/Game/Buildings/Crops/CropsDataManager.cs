using Player;

namespace QuayMeadow.Game;

/// <summary>What grows on the fields of the map that is shown. Nothing ticks here: whoever wants to know asks the record and the clock.</summary>
public sealed partial class CropsDataManager : SessionSingleton<CropsDataManager>
{
    public const int SPEED_UP_ITEM_ID = Growth.Tonic;

    private readonly PendingRecords<CropData> m_cropsdata = new();

    private static int Now => TimeManager.Instance.GetServerTime();

    [Reply("crop_data", order: 5)]
    public void RpCropsData(CropData data)
    {
        UpdateCropsData(data);
        EventManager.Instance.PostEvent(PlantMineBuildGameObject.UPDATE_PLANT_MINE_BUILD_MODEL);
    }

    [Reply("crop_list", order: 5)]
    public void UpdateCropsDataList(CropList data)
    {
        // the answer to a drag on the map before may have come after that map had gone
        if (MapUpdates.AnswersEntering) m_cropsdata.Clear();
        data.CropDatas.ForEach(UpdateCropsData);
        EventManager.Instance.PostEvent(PlantMineBuildGameObject.UPDATE_PLANT_MINE_BUILD_MODEL);
    }

    public void UpdateCropsData(CropData data) => m_cropsdata.Put(data.ItemId, data);
    public void RemoveCropsData(int item_id) => m_cropsdata.Remove(item_id);

    [Hears(EventConfig.CLEARMAP)]
    public void ClearCropsData()
    {
        m_cropsdata.Clear();
        ForgetDrag();
    }

    /// <summary>The crop of a field, by the field's id on the map.</summary>
    public CropData? GetCropsData(int item_id) => m_cropsdata[item_id];

    /// <summary>Whether the field is empty.</summary>
    public bool CanCropsPlant(int item_id) => GetCropsData(item_id) is not { IsPlanted: true };

    /// <summary>Whether what grows on the field can be harvested.</summary>
    public bool IsRipe(int item_id) => GetCropsData(item_id)?.IsRipe(Now) == true;

    /// <summary>Seconds until it is ripe.</summary>
    public int GetRemainTime(CropData data) => data.SecondsLeft(Now);

    /// <summary>Seconds that it grows in all.</summary>
    public int GetTotalTime(CropData data) => data.TotalTime >= 1 ? data.TotalTime : ItemComposeConfig.GetRow(data.CropId)?.cost_time ?? 0;

    /// <summary>Seconds until the last of them is ripe.</summary>
    public int GetLongestRemineTime() => m_cropsdata.All.Select(GetRemainTime).DefaultIfEmpty().Max();

    /// <summary>The model for how far it has grown; false when there is none.</summary>
    public bool GetModelName(CropData data, out string bundle, out string asset)
    {
        bundle = "";
        asset = "";
        if (MapCropsModelConfig.GetRow(data.CropId)?.res_name is not { Count: > 0 } stages) return false;
        if (stages[Growth.StageOf(stages.Count, GetRemainTime(data), GetTotalTime(data))].Items is not { Count: 2 } model) return false;
        bundle = model[0];
        asset = model[1];
        return true;
    }

    /// <summary>Pieces that a field gives of it.</summary>
    public int GetCropsOutputCount(CropData data, int building_id) => MapBuildingConfig.GetRow(building_id)?.CountOf(data.CropId) is > 0 and var count ? count : 1;

    /// <summary>The same without what special fields give beyond the usual.</summary>
    public int GetCropsBaseOutputCount(CropData data, int building_id) => Growth.TonicsToFinish(GetCropsOutputCount(data, building_id));

    /// <summary>Gems that make it ripe now.</summary>
    public int GetSpeedUpCostGem(CropData data, int building_id) => Growth.GemsToFinish(
        GetRemainTime(data), GetTotalTime(data), ItemComposeConfig.GetRow(data.CropId)?.speedup_cost_gem ?? 1, GetCropsOutputCount(data, building_id));

    /// <summary>Makes a crop ripe now.</summary>
    /// <param name="crop">as it is shown</param>
    /// <param name="cost_type">the item that pays for it: gems or tonics</param>
    /// <param name="spent">what the player has paid</param>
    public void RequestSpeedUp(CropData crop, int cost_type, PendingChange spent)
    {
        CropData ripe = new() { ItemId = crop.ItemId, CropId = crop.CropId, EndTime = Now, TotalTime = crop.TotalTime, Times = crop.Times, LeftCost = crop.LeftCost };
        NetworkManager.Instance.Request(
            "cultivate_speed", new() { { "item_id", crop.ItemId }, { "cost_type", cost_type }, { "map_id", MapManager.Instance.GetSceneID() } },
            pending: [m_cropsdata.Show(crop.ItemId, ripe), spent]);
    }

    // what grows in a plant mine are resources, on fields they are items

    public string[] GetCropsIcon(int crop_id, bool is_plant_mine) =>
        [.. (is_plant_mine ? MapResourceConfig.GetRow(crop_id)?.icon : ItemConfig.GetRow(crop_id)?.icon) ?? []];

    public string GetCropsName(int crop_id, bool is_plant_mine) =>
        (is_plant_mine ? MapResourceConfig.GetRow(crop_id)?.name : ItemConfig.GetRow(crop_id)?.name) ?? "";

    /// <summary>The player level that it takes.</summary>
    public int GetCropsUnlockLevel(int crop_id, bool is_plant_mine) => is_plant_mine ? 0 : ItemConfig.GetRow(crop_id)?.unlock ?? 0;

    /// <summary>In gold, for one field.</summary>
    public int GetCropsSeedPrice(int crop_id) => ItemComposeConfig.GetRow(crop_id)?.cost_num.FirstOrDefault() ?? 0;
}
