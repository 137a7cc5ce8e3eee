namespace QuayMeadow.Game;

/// <summary>The sickle: it is dragged over as many ripe fields as the player likes.</summary>
public sealed class CropsHarvestView : FieldPopup
{
    public static CropsHarvestView? instance { get; private set; }

    public Node trans_havest_icon;
    public CropsHarvestDragDropItem drag_drop_item;

    protected override Node FingerStart => trans_havest_icon;

    public void SetCurrentObject(PlantBuildGameObject field)
    {
        Open(field);
        drag_drop_item.Init(field);
    }

    protected override void OnCreate() => instance = this;

    protected override void OnDestroy()
    {
        if (instance == this) instance = null;
    }
}
