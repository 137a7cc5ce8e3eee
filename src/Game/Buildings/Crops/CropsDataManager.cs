using Player;

namespace QuayMeadow.Game;

/// <summary>What grows on the fields of the map that is shown.</summary>
public sealed class CropsDataManager : SessionSingleton<CropsDataManager>
{
    private readonly List<CropData> m_cropsdata = [];

    [Reply("crop_data", order: 5)]
    public void RpCropsData(CropData data) => UpdateCropsData(data);

    [Reply("crop_list", order: 5)]
    public void UpdateCropsDataList(CropList data) => data.CropDatas.ForEach(UpdateCropsData);

    /// <summary>The newest word on a field stands last.</summary>
    public void UpdateCropsData(CropData data)
    {
        RemoveCropsData(data.ItemId);
        m_cropsdata.Add(data);
    }

    public void RemoveCropsData(int item_id) => m_cropsdata.RemoveAll(it => it.ItemId == item_id);

    [Hears(EventConfig.CLEARMAP)]
    public void ClearCropsData() => m_cropsdata.Clear();

    /// <summary>The crop of a field, by the field's id on the map.</summary>
    public CropData? GetCropsData(int item_id) => m_cropsdata.Find(it => it.ItemId == item_id);

    /// <summary>Whether the field is empty.</summary>
    public bool CanCropsPlant(int item_id) => GetCropsData(item_id) is not { CropId: not 0 };

    /// <summary>Seconds until it is ripe.</summary>
    public int GetRemainTime(CropData data) => Math.Max(0, data.EndTime - TimeManager.Instance.GetServerTime());

    /// <summary>Seconds until the last of them is ripe.</summary>
    public int GetLongestRemineTime() => m_cropsdata.Select(GetRemainTime).DefaultIfEmpty().Max();
}
