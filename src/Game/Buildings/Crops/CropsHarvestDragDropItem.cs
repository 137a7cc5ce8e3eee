namespace QuayMeadow.Game;

/// <summary>The sickle.</summary>
public sealed class CropsHarvestDragDropItem : FieldTool
{
    protected override LayoutType View => LayoutType.CropsHarvestView;

    public void Init(PlantBuildGameObject field) => Init(field, EventListener.CheckIsStory());

    protected override void OnPass(BaseGameObject? target) => CropsDataManager.Instance.DoCheckHavest(target);

    protected override bool OnPutDown()
    {
        var crops = CropsDataManager.Instance;
        crops.DoHavestEnd();
        bool worked = crops.is_harvesting;
        crops.is_harvesting = false;
        return worked;
    }
}
