namespace QuayMeadow.Game;

/// <summary>A field for resources. What is ripe there is mined like any other, with energy.</summary>
[Building(BuildType.PlantMine)]
public sealed class PlantMineBuildGameObject : PlantBuildGameObject
{
    /// <summary>The server has told of crops.</summary>
    public const string UPDATE_PLANT_MINE_BUILD_MODEL = nameof(UPDATE_PLANT_MINE_BUILD_MODEL);

    /// <summary>The more often it was sown, the wilder it looks. Null for its first look, and for all other buildings.</summary>
    internal static string[]? GrownModel(MapBuildingConfig row, int id)
    {
        if (row.model_change_plant_times.Length == 0 || CropsDataManager.Instance.GetCropsData(id) is not { } crop) return null;
        int look = row.model_change_plant_times.TakeWhile(times => times <= crop.Times).Count();
        return look > 0 ? [.. row.plant_change_models[look - 1].Items] : null;
    }

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        EventManager.Instance.RegisterEvent(UPDATE_PLANT_MINE_BUILD_MODEL, UpdatePlantMineModel);
    }

    public override void Clear()
    {
        base.Clear();
        EventManager.Instance.UnRegisterEvent(UPDATE_PLANT_MINE_BUILD_MODEL, UpdatePlantMineModel);
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        if (!m_data.IsInFog()) ResourceGameObject.ShowSteadyCost(m_data);
    }

    public override void OnClick()
    {
        if (!m_data.IsCanMine()) base.OnClick();
    }

    /// <summary>It stays where it was built.</summary>
    public override void OnHold()
    {
        if (MapCameraController.instance?.InputStatus == MapInputStatus.Normal && m_data.IsCanMine() && m_data.GetMineConfig() is { mine_type: not 0 }) ShowHUD();
    }

    public override void ShowHUD() => hud_res_hold_info.Show(this);

    private void UpdatePlantMineModel(object[] _) => SetModelName(m_data.GetResName(), null, force_load: false);
}
