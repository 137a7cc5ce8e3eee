/*
 * Shows one growing crop over its field, counts down its time and offers to finish it for gems or
 * tonics. SetCropData fills in what stays the same for a crop, and OnUpdate refreshes what changes
 * with the seconds. Both buttons end in Finish, which sends the request through CropsDataManager
 * and then turns the same window to the nearest field of the same config id, or hides it. The crop
 * is looked up again through the current field at each update and tap.
 */
using Player;

namespace QuayMeadow.Game;

/// <summary>How long a crop still grows, what it will give, and what makes it ripe at once.</summary>
public sealed class CropsInfoView : BuildingPopup
{
    public Label lbl_remain_time, lbl_crop_name, lbl_output_num, lbl_item_cost, lbl_gem_cost;
    public RawImage tex_crop_icon;
    public Node btn_speedup_gem, btn_speedup_item;

    // pieces of the crop before any bonus: as many tonics does it take
    private int output_num_;
    private int shown_seconds;

    private static CropsDataManager Crops => CropsDataManager.Instance;

    /// <summary>As it is known now: the server may have corrected it.</summary>
    private CropData? crop_data => current_build_obj.Alive() ? Crops.GetCropsData(current_build_obj.GetID()) : null;

    public override void OnShow()
    {
        base.OnShow();
        EventListener.Get(btn_speedup_gem).onClick = _ => FinishForGems();
        EventListener.Get(btn_speedup_item).onClick = _ => FinishWithTonics();
    }

    public void SetCropData(CropData crop, BuildGameObject field)
    {
        StandOver(field);
        // Forces the OnUpdate below to write the time and gem labels, even if this field has just
        // as many seconds left as the one shown before.
        shown_seconds = -1;
        // Output and bonus go by the building's config id, while the crop is looked up by the
        // field's own id on the map.
        int field_id = field.GetConfigID(), count = Crops.GetCropsOutputCount(crop, field_id);
        // what is mined there comes in pieces of its own
        if (MapResourceConfig.GetRow(crop.CropId)?.output_num is [var pieces, ..]) count = pieces;
        int boosted = Growth.PiecesOf(count, LaboratoryDataManager.Instance.GetOutputBonusByItemID(field_id));
        bool is_plant_mine = field is PlantMineBuildGameObject;
        output_num_ = Crops.GetCropsBaseOutputCount(crop, field_id);
        btn_speedup_item.Active = MapManager.Instance.CurMapId == MapIds.Home && !is_plant_mine;
        lbl_crop_name.Text = UtilsFunc.I18n(Crops.GetCropsName(crop.CropId, is_plant_mine));
        lbl_output_num.Text = boosted == count ? $"+{count}" : $"<color=#1BA300>+{boosted}</color>";
        lbl_item_cost.Text = output_num_.ToString();
        // Judged once, when the crop is set; FinishWithTonics counts the bag again at the tap.
        btn_speedup_item.Get<PressFeel>()!.IsGrey = BagDataManager.Instance.GetItemCountById(CropsDataManager.SPEED_UP_ITEM_ID) < output_num_;
        if (Crops.GetCropsIcon(crop.CropId, is_plant_mine) is [var bundle, var asset]) tex_crop_icon.SetTexture(bundle, asset, clear: true);
        OnUpdate();
    }

    protected override void OnUpdate()
    {
        if (crop_data is not { } crop) return;
        int left = Crops.GetRemainTime(crop);
        // The labels are rewritten only when the second changes; the gem cost follows from the
        // same remaining time.
        if (left == shown_seconds) return;
        shown_seconds = left;
        lbl_remain_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        lbl_gem_cost.Text = GemCost(crop).ToString();
        if (left == 0) Hide();
    }

    private int GemCost(CropData crop) => Crops.GetSpeedUpCostGem(crop, current_build_obj!.GetConfigID());

    private void FinishForGems()
    {
        // The crop can ripen or vanish before the tap is handled, and then there is nothing left
        // to pay for.
        if (crop_data is not { } crop || Crops.GetRemainTime(crop) == 0)
        {
            Hide();
            return;
        }
        int cost = GemCost(crop);
        // The cost is worked out once, so the amount asked about is the amount taken; the gem
        // cache is touched only inside the callback.
        CostGemConfirmView.Show(cost, UtilsFunc.I18n("gems.for.now", lbl_crop_name.Text), () => Finish(crop, ItemIds.Gem, PlayerDataManager.Instance.SetGemCache(-cost)));
    }

    private void FinishWithTonics()
    {
        if (crop_data is not { } crop) return;
        if (BagDataManager.Instance.GetItemCountById(CropsDataManager.SPEED_UP_ITEM_ID) >= output_num_)
        {
            Finish(crop, CropsDataManager.SPEED_UP_ITEM_ID, BagDataManager.Instance.UpdateBagCache(CropsDataManager.SPEED_UP_ITEM_ID, -output_num_));
            return;
        }
        SkipItem.TellTooFew(CropsDataManager.SPEED_UP_ITEM_ID);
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
            // Squared lengths sort like distances: 5 and 6 count as 25 and 36. Equal ones go by
            // the smaller logic_pos.x. Only the first is tried, so the window hides if nothing
            // grows there.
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
