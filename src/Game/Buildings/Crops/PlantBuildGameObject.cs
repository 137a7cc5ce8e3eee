namespace QuayMeadow.Game;

/// <summary>A field. What grows there is a model of its own, which changes with the age of the crop.</summary>
[Building(BuildType.Plant)]
public class PlantBuildGameObject : BuildGameObject
{
    private const float ShootSeconds = 0.35f, Shoot = 0.4f;

    private Node? crops_node_trans, crops_obj;

    /// <summary>The model that is wanted; it may still be on its way.</summary>
    private string currentCropsBundleName = "", currentCropsAssetName = "";

    // where the one that stands there goes back to
    private (string Bundle, string Asset) pool;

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
        crops_node_trans = null;
        if (crops_obj.Alive() && FindCropsNode() is { } place) Stand(crops_obj, place);
    }

    public override void Clear()
    {
        base.Clear();
        SetCropsModel("", "");
    }

    /// <summary>Shows a crop on the field; without names none.</summary>
    public void SetCropsModel(string bundle, string asset)
    {
        if (bundle == currentCropsBundleName && asset == currentCropsAssetName || FindCropsNode() == null && bundle != "") return;
        (currentCropsBundleName, currentCropsAssetName) = (bundle, asset);
        if (bundle != "" && asset != "") LoadCrops(bundle, asset);
        else ReturnCrops();
    }

    protected override void OnUpdate()
    {
        var crops = CropsDataManager.Instance;
        if (crops.CanCropsPlant(GetID())) SetCropsModel("", "");
        else if (crops.GetModelName(crops.GetCropsData(GetID())!, out string bundle, out string asset)) SetCropsModel(bundle, asset);
    }

    private Node? FindCropsNode() => crops_node_trans ??= Node.InChildren<PlantCropsNode>()?.Node;

    // PERF: apart from its caller, which runs in every frame and must not build the closure
    private void LoadCrops(string bundle, string asset) => ObjectPoolManager.Instance().GetObject(bundle, asset, crops =>
    {
        if (crops == null) return;
        if (Destroyed || bundle != currentCropsBundleName || asset != currentCropsAssetName || FindCropsNode() is not { } place)
        {
            ObjectPoolManager.Instance().ReturnObject(bundle, asset, crops, false);
            return;
        }
        ReturnCrops();
        (crops_obj, pool) = (crops, (bundle, asset));
        Stand(crops, place);
        crops.Scale = new(1, Shoot);
        Tween.ScaleY(crops, 1, ShootSeconds).Ease(Ease.OutBack);
    }, false);

    private void Stand(Node crops, Node place)
    {
        crops.SetLayer(MapLayer.MapUnit);
        crops.SetParent(place, false);
        crops.LocalPosition = default;
        crops.Active = true;
        MatchLooks();
    }

    private void ReturnCrops()
    {
        if (!crops_obj.Alive()) return;
        Tween.Kill(crops_obj);
        crops_obj.Scale = new(1);
        ObjectPoolManager.Instance().ReturnObject(pool.Bundle, pool.Asset, crops_obj, false);
        crops_obj = null;
    }
}
