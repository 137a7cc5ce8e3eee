/*
 * Fills a popup over one building with the state of its running cycle and offers to end that cycle
 * for gems or an item. Show hands the record to SetAnimalData, which writes what stays the same
 * while the popup is open; Refresh then runs on every update for the time and the gem price. The
 * record is the one the building holds, so changes made to it elsewhere show up here. Either
 * button ends in SpeedUp, which passes the payment on with the request.
 */
namespace QuayMeadow.Game;

/// <summary>What an animal or a well is making, how long it still takes, and what makes it ready at once.</summary>
public sealed class AnimalInfoView : BuildingPopup
{

    public Label lbl_crop_name, lbl_output_num, lbl_durability, lbl_remain_time, lbl_gem_cost, lbl_item_cost;
    public RawImage tex_crop_icon, tex_icon_gem, tex_icon_item;
    public Node obj_durability, obj_speedup, btn_speedup_gem, btn_speedup_item;

    [Unbound] public AnimalData? animal_data;
    /// <summary>
    /// Remaining time last written to the labels. GetRemainTime never goes below 0, so -1 forces
    /// the next Refresh to write.
    /// </summary>
    private int shown_time;

    public static void Show(AnimalData data, BuildGameObject obj) => GUIManager.Instance.ShowLayout<AnimalInfoView>(view => view.SetAnimalData(data, obj));

    public override void OnShow()
    {
        base.OnShow();
        EventListener.Get(btn_speedup_gem).onClick = _ =>
        {
            // Fixed at the tap: the price confirmed and the gems taken stay equal though the cycle
            // runs on meanwhile.
            int cost = animal_data!.GetSpeedPrice();
            CostGemConfirmView.Show(cost, UtilsFunc.I18n("gems.for.now", lbl_crop_name.Text), () => SpeedUp(ItemIds.Gem, PlayerDataManager.Instance.SetGemCache(-cost)));
        };
        EventListener.Get(btn_speedup_item).onClick = _ =>
        {
            if (BagDataManager.Instance.GetItemCountById(ItemIds.WarmMash) > 0) SpeedUp(ItemIds.WarmMash, BagDataManager.Instance.UpdateBagCache(ItemIds.WarmMash, -1));
            else SkipItem.TellTooFew(ItemIds.WarmMash);
        };
    }

    public void SetAnimalData(AnimalData data, BuildGameObject obj)
    {
        StandOver(obj);
        animal_data = data;
        shown_time = -1;
        int product = data.GetOutputID(), plain = obj.GetOutputNum().FirstOrDefault();
        lbl_crop_name.Text = UtilsFunc.I18n(ItemConfig.GetRow(product)?.name ?? "");
        tex_crop_icon.SetTexture(new BagItemData(product).icon);
        tex_icon_gem.SetTexture(new BagItemData(ItemIds.Gem).icon);
        tex_icon_item.SetTexture(new BagItemData(ItemIds.WarmMash).icon);
        lbl_item_cost.Text = "1";
        // Only the look changes; a tap still gets through and tells that there are too few.
        btn_speedup_item.Get<PressFeel>()!.IsGrey = BagDataManager.Instance.GetItemCountById(ItemIds.WarmMash) < 1;

        // Green marks a yield that the bonus has changed.
        int yield = Growth.PiecesOf(plain, LaboratoryDataManager.Instance.GetOutputBonusByItemID(obj.GetConfigID()));
        lbl_output_num.Text = yield == plain ? $"+{yield}" : string.Format(BuffManager.DeepGreenFormat, $"+{yield}");

        bool is_auto = data.IsAutoOutput() || data.IsAutoOutputCycle();
        // a well never grows old
        obj_durability.Active = !is_auto || obj.GetTotalDurability() > 0;
        lbl_durability.Text = $"{data.GetRemainDurability()}/{data.GetTotalDurability()}";
        obj_speedup.Active = !is_auto || ItemComposeAutoConfig.GetRow(product) is { cost_gem: > 0 };
        btn_speedup_item.Active = !is_auto;
        Refresh();
    }

    protected override void OnUpdate() => Refresh();

    private void Refresh()
    {
        // Skips the label work until the time differs: 90 is written once, then nothing until 89.
        if (animal_data == null || animal_data.GetRemainTime() is var left && left == shown_time) return;
        shown_time = left;
        lbl_remain_time.Text = UtilsFunc.formatH2M2S2Timer(left);
        lbl_gem_cost.Text = animal_data.GetSpeedPrice().ToString();
        if (left == 0) Hide();
    }

    private void SpeedUp(int cost_type, PendingChange spent)
    {
        AnimalDataManager.Instance.RequestSpeedUp(animal_data!, current_build_obj!, cost_type, spent);
        Hide();
    }
}
