namespace QuayMeadow.Game;

/// <summary>A step about all fields that can be sown, or harvested.</summary>
public abstract class FieldTrigger : StoryTrigger
{
    /// <summary>To sow; else to harvest.</summary>
    public bool is_plant;

    protected override bool NeedsPlayer => true;

    /// <summary>Those that wait for it now, by their ids. Who cannot pay for seeds has none to sow.</summary>
    protected List<BuildGameObject> FindFields()
    {
        List<BuildGameObject> fields = [];
        foreach (var data in MapManager.Instance.DictSceneObjData.Values)
            if (data is { status: 0, mBaseGameObject: BuildGameObject field } && field.IsCanPlant() && !data.IsInFog() && IsWaiting(field)) fields.Add(field);
        fields.Sort(static (a, b) => a.GetID().CompareTo(b.GetID()));
        return fields;
    }

    private bool IsWaiting(BuildGameObject field)
    {
        var crops = CropsDataManager.Instance;
        if (!is_plant) return crops.IsRipe(field.GetID());
        return crops.CanCropsPlant(field.GetID()) && field.GetOutPutID() is [var first, ..] && PlayerDataManager.Instance.GetGoldNum() >= crops.GetCropsSeedPrice(first);
    }
}
