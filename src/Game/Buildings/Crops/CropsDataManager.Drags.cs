using System.Numerics;
using Player;

namespace QuayMeadow.Game;

// A seed, or the sickle, is dragged over the fields. Each of them answers at once; the server is asked at the end, for all together.
public sealed partial class CropsDataManager
{
    private const float FlightGap = 0.3f;
    private const int Room = 300, PriceHeight = 200;

    /// <summary>The drag has touched the field where it begins. Before that it does nothing.</summary>
    public bool is_planting, is_harvesting;

    /// <summary>The crop that is being sown, and the field where the drag begins: the one whose window it came from, or another that it reached earlier; 0 = none.</summary>
    public int current_plant_id, current_plant_map_obj_id;

    // fields of this drag, and what the player has been shown of them
    private readonly List<int> havest_item_id_cache = [], plant_item_id_cache = [];
    private readonly List<PendingChange> drag_changes = [];

    /// <summary>Sows the field under the finger, if it can be sown.</summary>
    public void DoCheckPlant(BaseGameObject? obj)
    {
        if (obj is not BuildGameObject field) return;
        int id = field.GetID();
        is_planting |= id == current_plant_map_obj_id;
        if (!is_planting || !field.IsCanPlant() || field.Data.status != 0 || !CanCropsPlant(id)) return;
        int cost = GetCropsSeedPrice(current_plant_id);
        if (PlayerDataManager.Instance.GetGoldNum() < cost)
        {
            const string Poor = "tips.not.enough.gold";
            HUDController.Tell(Poor);
            return;
        }
        if (!field.GetOutPutID().Contains(current_plant_id)) return;

        CropsPlantView.instance?.spr_bg.Active = false;
        plant_item_id_cache.Add(id);
        drag_changes.Add(m_cropsdata.Show(id, Sown(id, current_plant_id)));
        drag_changes.Add(PlayerDataManager.Instance.SetGoldCache(-cost));

        var place = field.GetUIPosition(false, is_base: true, 0);
        if (GetCropsIcon(current_plant_id, field is PlantMineBuildGameObject) is [var bundle, var asset]) UIItemAnimationManager.Instance.PlayItemCostAnim(bundle, asset, place);
        UIItemAnimationManager.Instance.PlayGoldCostAnim(cost, place + new Vector3(0, PriceHeight, 0));
        Answer(field);
    }

    /// <summary>Asks the server for what was sown.</summary>
    public void DoPlantEnd()
    {
        if (plant_item_id_cache.Count == 0) return;
        Form form = new() { { "item_id", string.Join('|', plant_item_id_cache) }, { "crop_id", current_plant_id }, { "map_id", MapManager.Instance.GetSceneID() } };
        StoryDataManager.Instance.AddSowingTo(form);
        Request("seed", form, plant_item_id_cache);
    }

    /// <summary>Harvests the field under the finger, if it is ripe. A plant mine takes more than a sickle.</summary>
    public void DoCheckHavest(BaseGameObject? obj)
    {
        if (obj is not BuildGameObject field) return;
        int id = field.GetID();
        is_harvesting |= id == current_plant_map_obj_id;
        if (!is_harvesting || field.GetBuildType() != (int)BuildType.Plant || !IsRipe(id)) return;

        CropsHarvestView.instance?.spr_bg.Active = false;
        havest_item_id_cache.Add(id);
        var crop = GetCropsData(id)!;
        drag_changes.Add(m_cropsdata.Show(id, new() { ItemId = id, Times = crop.Times }));

        BagItemData goods = new(crop.CropId);
        var from = field.GetUIPosition(true, false, Room);
        for (int i = 0; i < field.build_config.CountOf(crop.CropId); i++)
            TimerManager.Instance.DelayCallFunc(_ => UIItemAnimationManager.Instance.PlayClaimItemAnim(goods, from), i * FlightGap);
        MapEffect.Play("mine_effect", "mine_effect1", field.GetBaseWorldPos());
        Answer(field);
    }

    /// <summary>Asks the server for what was harvested.</summary>
    public void DoHavestEnd()
    {
        if (havest_item_id_cache.Count == 0) return;
        Request("harvest", new() { { "item_id", string.Join('|', havest_item_id_cache) }, { "map_id", MapManager.Instance.GetSceneID() } }, havest_item_id_cache);
    }

    private CropData Sown(int field, int crop_id)
    {
        CropData crop = new() { ItemId = field, CropId = crop_id, Times = (GetCropsData(field)?.Times ?? 0) + 1, LeftCost = MapResourceConfig.GetRow(crop_id)?.cost ?? 0 };
        crop.EndTime = Now + GetTotalTime(crop);
        return crop;
    }

    /// <summary>The field nods, heard and felt.</summary>
    private static void Answer(BuildGameObject field)
    {
        field.SetIsClick();
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.crops);
        SoundManager.Instance().VibrateOnceLight();
    }

    private void Request(string action, Form form, List<int> fields)
    {
        fields.Clear();
        NetworkManager.Instance.Request(action, form, pending: [.. drag_changes]);
        drag_changes.Clear();
    }

    /// <summary>The map has gone under the finger.</summary>
    private void ForgetDrag()
    {
        drag_changes.ForEach(static it => it.Cancel());
        drag_changes.Clear();
        havest_item_id_cache.Clear();
        plant_item_id_cache.Clear();
        is_planting = false;
        is_harvesting = false;
        current_plant_id = 0;
        current_plant_map_obj_id = 0;
    }
}
