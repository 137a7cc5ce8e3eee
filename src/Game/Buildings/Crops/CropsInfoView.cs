using Player;

namespace QuayMeadow.Game;

/// <summary>How long a crop still grows, what it will give, and what makes it ripe at once.</summary>
public sealed class CropsInfoView : BuildingPopup
{
    public Label lbl_remain_time, lbl_crop_name, lbl_output_num, lbl_item_cost, lbl_gem_cost;
    public RawImage tex_crop_icon;
    public Node btn_speedup_gem, btn_speedup_item;

    private CropData? crop_data;
    // pieces of the crop before any bonus: as many tonics does it take
    private int output_num_;
    private int shown_seconds;

    private static CropsDataManager Crops => CropsDataManager.Instance;

    public override void OnShow()
    {
        base.OnShow();
        EventListener.Get(btn_speedup_gem).onClick = _ => FinishForGems();
        EventListener.Get(btn_speedup_item).onClick = _ => FinishWithTonics();
    }

    public void SetCropData(CropData crop, BuildGameObject field)
    {
        if (field != current_build_obj || !spr_bg.Active) StandOver(field);
        (crop_data, shown_seconds) = (crop, -1);
        int field_id = field.GetConfigID(), count = Crops.GetCropsOutputCount(crop, field_id);
        // what is mined there comes in pieces of its own
        if (MapResourceConfig.GetRow(crop.CropId)?.output_num is [var pieces, ..]) count = pieces;
        int boosted = Growth.PiecesOf(count, LaboratoryDataManager.Instance.GetOutputBonusByItemID(field_id));
        bool is_plant_mine = field is PlantMineBuildGameObject;
        output_num_ = Crops.GetCropsBaseOutputCount(crop, field_id);
        btn_speedup_item.Active = MapManager.Instance.CurMapId == MapManager.HomeMap && !is_plant_mine;
        lbl_crop_name.Text = UtilsFunc.I18n(Crops.GetCropsName(crop.CropId, is_plant_mine));
        lbl_output_num.Text = boosted == count ? $"+{count}" : $"<color=#1BA300>+{boosted}</color>";
        lbl_item_cost.Text = output_num_.ToString();
        if (Crops.GetCropsIcon(crop.CropId, is_plant_mine) is [var bundle, var asset]) tex_crop_icon.SetTexture(bundle, asset, clear: true);
        Refresh();
    }

    protected override void OnUpdate()
    {
        if (crop_data != null) Refresh();
    }

    private void Refresh()
    {
        int left = Crops.GetRemainTime(crop_data!);
        if (left == shown_seconds) return;
        shown_seconds = left;
        lbl_remain_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        lbl_gem_cost.Text = GemCost().ToString();
        if (left == 0) Hide();
    }

    private int GemCost() => Crops.GetSpeedUpCostGem(crop_data!, current_build_obj!.GetConfigID());

    private void FinishForGems()
    {
        if (Crops.GetRemainTime(crop_data!) == 0)
        {
            Hide();
            return;
        }
        var (crop, cost) = (crop_data!, GemCost());
        CostGemConfirmView.Show(cost, () => Finish(crop, ItemIds.Gem, PlayerDataManager.Instance.SetGemCache(-cost)));
    }

    private void FinishWithTonics()
    {
        if (BagDataManager.Instance.GetItemCountById(CropsDataManager.SPEED_UP_ITEM_ID) >= output_num_)
        {
            Finish(crop_data!, CropsDataManager.SPEED_UP_ITEM_ID, BagDataManager.Instance.UpdateBagCache(CropsDataManager.SPEED_UP_ITEM_ID, -output_num_));
            return;
        }
        GUIManager.Instance.HUDController.AddStaticTips(UtilsFunc.I18n("ui.notinstorage.title"), "crop_speed_up_item", false);
    }

    private void Finish(CropData crop, int cost_type, PendingChange spent)
    {
        Crops.RequestSpeedUp(crop, cost_type, spent);
        CheckOtherCropsOnHide();
    }

    /// <summary>Goes on to the nearest field of the kind on which something grows, so that a row of them takes one tap each.</summary>
    private void CheckOtherCropsOnHide()
    {
        if (current_build_obj.Alive())
        {
            var here = current_build_obj.Data.GetCenterPos();
            var next = MapManager.Instance.GetPlantGameObjectList(current_build_obj.GetConfigID())
                .OrderBy(it => (it.GetCenterPos() - here).LengthSquared()).ThenBy(static it => it.logic_pos.x).FirstOrDefault();
            if (next?.mBaseGameObject is PlantBuildGameObject field && Crops.GetCropsData(next.id) is { } crop)
            {
                SetCropData(crop, field);
                return;
            }
        }
        Hide();
    }
}
