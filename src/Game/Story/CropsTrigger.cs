namespace QuayMeadow.Game;

/// <summary>The player is to sow, or to harvest, all fields that there are.</summary>
public sealed class CropsTrigger : StoryTrigger
{
    /// <summary>Shows a finger that passes these fields (BuildGameObject[]).</summary>
    public const string EVENT_FTE_GUIDE_ANIMATE = nameof(EVENT_FTE_GUIDE_ANIMATE);

    /// <summary>To sow; else to harvest.</summary>
    public bool is_plant;

    public override bool NeedRepeat()
    {
        var crops = CropsDataManager.Instance;
        foreach (var data in MapManager.Instance.DictSceneObjData.Values)
            if (data.mBaseGameObject is PlantBuildGameObject && (is_plant ? crops.CanCropsPlant(data.id) : crops.IsRipe(data.id))) return true;
        return false;
    }
}
