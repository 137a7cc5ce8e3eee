/*
 * Harvests the ripe fields that the sickle is dragged across: FieldTool hands what lies below the
 * finger to OnPass, CropsDataManager does the harvest, and OnPutDown closes the run when the drag
 * ends.
 */
namespace QuayMeadow.Game;

/// <summary>The sickle.</summary>
public sealed class CropsHarvestDragDropItem : FieldTool
{
    private const float Drawn = 60, CutSeconds = 0.3f;

    protected override LayoutType View => LayoutType.CropsHarvestView;
    protected override string TapHint => UtilsFunc.I18n("ui.crops.drag.sickle");

    public void Init(PlantBuildGameObject field) => Init(field, EventListener.CheckIsStory());

    protected override bool IsWantedOn(int field) => CropsDataManager.Instance.IsRipe(field);

    protected override void OnPass(BaseGameObject? target)
    {
        var crops = CropsDataManager.Instance;
        bool ripe = target != null && crops.IsRipe(target.GetID());
        crops.DoCheckHavest(target);
        // Ripe before the call and not after it means that this pass cut the field; bare ground
        // gives no swing.
        if (ripe && !crops.IsRipe(target!.GetID())) Cut();
    }

    protected override bool OnPutDown()
    {
        var crops = CropsDataManager.Instance;
        crops.DoHavestEnd();
        // Read before the reset, as FieldTool closes the window on true.
        bool worked = crops.is_harvesting;
        crops.is_harvesting = false;
        return worked;
    }

    private void Cut()
    {
        Tween.Kill(Node);
        Node.Angle = Drawn;
        Tween.Turn(Node, 0, CutSeconds).Ease(Ease.OutBack);
    }
}
