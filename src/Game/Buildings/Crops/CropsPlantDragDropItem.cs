/*
 * Lets one kind of seed be dragged over empty fields to sow them, and tells its name, price and
 * level in a bubble. CropsPlantView calls Init for each slot that it shows; picking the seed up
 * copies its id into CropsDataManager, OnPass lets the manager sow, and OnPutDown ends the run and
 * clears that id.
 */
namespace QuayMeadow.Game;

/// <summary>The seeds of one crop.</summary>
public sealed class CropsPlantDragDropItem : FieldTool
{
    private const int wheat_id = 10030;
    private const string WHEAT_GUIDE_ARROW_SHOW = nameof(WHEAT_GUIDE_ARROW_SHOW);
    private const float Faint = 0.5f, ReadSeconds = 2.5f;

    /// <summary>
    /// Must be set before Init, which chooses the icon and decides about the arrow by it.
    /// </summary>
    [Unbound] public int crops_id;
    public RawImage tex_icon;
    public Node spr_lock_icon;

    private bool is_plant_mine;
    private DelayedCall? reading;

    protected override LayoutType View => LayoutType.CropsPlantView;
    protected override string TapHint => Enabled
        ? UtilsFunc.I18n("ui.crops.drag.seeds")
        : UtilsFunc.I18n("ui.crops.level", CropsDataManager.Instance.GetCropsUnlockLevel(crops_id, is_plant_mine));

    /// <summary>What is locked tells about itself, but cannot be taken.</summary>
    public void Init(bool is_lock, PlantBuildGameObject field)
    {
        // The lock is checked first, so that a locked seed does not use up the single showing that
        // NeedsArrow records.
        Init(field, !is_lock && NeedsArrow());
        is_plant_mine = field is PlantMineBuildGameObject;
        Enabled = !is_lock;
        spr_lock_icon.Active = is_lock;
        if (CropsDataManager.Instance.GetCropsIcon(crops_id, is_plant_mine) is [var bundle, var asset]) tex_icon.SetTexture(bundle, asset, clear: true);
        tex_icon.Colour = Colour.White with { A = is_lock ? Faint : 1 };
    }

    protected override void OnPress(bool pressed)
    {
        base.OnPress(pressed);
        // Otherwise the delayed hide of an earlier tap could close the bubble in the middle of a
        // new press.
        reading?.Cancel();
        if (pressed) ShowInfo();
        else HideInfo();
    }

    /// <summary>Whoever only taps has time to read the price, too.</summary>
    protected override void OnTap()
    {
        base.OnTap();
        ShowInfo();
        reading = After(ReadSeconds, HideInfo);
    }

    protected override void OnPickedUp() => CropsDataManager.Instance.current_plant_id = crops_id;

    protected override bool IsWantedOn(int field) => CropsDataManager.Instance.CanCropsPlant(field);

    protected override void OnPass(BaseGameObject? target) => CropsDataManager.Instance.DoCheckPlant(target);

    protected override bool OnPutDown()
    {
        var crops = CropsDataManager.Instance;
        crops.DoPlantEnd();
        // Read before the reset below, as FieldTool closes the window on true.
        bool worked = crops.is_planting;
        crops.current_plant_id = 0;
        crops.is_planting = false;
        return worked;
    }

    private void ShowInfo()
    {
        var crops = CropsDataManager.Instance;
        GUIManager.Instance.ShowLayout<CropsTipsInfoView>(tip => tip.OnShow(
            crops_id, crops.GetCropsName(crops_id, is_plant_mine), crops.GetCropsUnlockLevel(crops_id, is_plant_mine), crops.GetCropsSeedPrice(crops_id), Node));
    }

    private static void HideInfo() => GUIManager.Instance.HideLayout(LayoutType.CropsTipsInfoView);

    /// <summary>Each player is shown once where the first seeds go.</summary>
    private bool NeedsArrow()
    {
        // Other seeds, and this one after its first showing, get the arrow only in a story.
        if (crops_id != wheat_id || UtilsFunc.GetString(WHEAT_GUIDE_ARROW_SHOW) == "true") return EventListener.CheckIsStory();
        UtilsFunc.SetString(WHEAT_GUIDE_ARROW_SHOW, "true");
        return true;
    }
}
