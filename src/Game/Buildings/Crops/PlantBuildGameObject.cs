namespace QuayMeadow.Game;

/// <summary>A field. What grows there is a model of its own, which changes with the age of the crop.</summary>
[Building(BuildType.Plant)]
public class PlantBuildGameObject : BuildGameObject
{
    private readonly ModelSlot crops_slot;

    public PlantBuildGameObject() => crops_slot = new(this, () => Node.InChildren<PlantCropsNode>()?.Node);

    /// <summary>Whatever grows must be harvested first.</summary>
    public override bool CanStore => CropsDataManager.Instance.CanCropsPlant(GetID()) && base.CanStore;

    public override void OnClick()
    {
        var crops = CropsDataManager.Instance;
        if (crops.CanCropsPlant(GetID()))
            GUIManager.Instance.ShowLayout<CropsPlantView>(view =>
            {
                view.OnShow(this);
                view.SetCropsData(GetOutPutID());
            });
        else if (crops.GetCropsData(GetID()) is { } crop && crops.GetRemainTime(crop) > 0) GUIManager.Instance.ShowLayout<CropsInfoView>(view => view.SetCropData(crop, this));
        else GUIManager.Instance.ShowLayout<CropsHarvestView>(view => view.SetCurrentObject(this));
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        crops_slot.OnModelChanged();
    }

    public override void Clear()
    {
        base.Clear();
        SetCropsModel("", "");
    }

    /// <summary>Shows a crop on the field; without names none.</summary>
    public void SetCropsModel(string bundle, string asset) => crops_slot.Show(bundle, asset);

    protected override void OnUpdate()
    {
        var crops = CropsDataManager.Instance;
        if (crops.CanCropsPlant(GetID())) SetCropsModel("", "");
        else if (crops.GetModelName(crops.GetCropsData(GetID())!, out string bundle, out string asset)) SetCropsModel(bundle, asset);
    }
}
