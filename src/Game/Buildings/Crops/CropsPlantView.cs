namespace QuayMeadow.Game;

/// <summary>The seeds that go onto a field: one of them is dragged over as many fields as the player likes.</summary>
public sealed class CropsPlantView : FieldPopup
{
    public static CropsPlantView? instance { get; private set; }

    public Node trans_plant_icon;
    /// <summary>A slot for each seed, in the same order. The layout has the first one.</summary>
    public Node[] itemParent;
    public CropsPlantDragDropItem[] crops_item;

    protected override Node FingerStart => trans_plant_icon;

    public void OnShow(PlantBuildGameObject field) => Open(field);

    /// <summary>Offers what the player's level allows, and shows the next crop that it will.</summary>
    public void SetCropsData(int[] crop_ids)
    {
        var crops = CropsDataManager.Instance;
        int level = PlayerDataManager.Instance.Player!.Level;
        bool locked_shown = false;
        while (crops_item.Length < crop_ids.Length) AddSlot();
        for (int i = 0; i < crops_item.Length; i++)
        {
            itemParent[i].Active = i < crop_ids.Length && !locked_shown;
            if (!itemParent[i].Active) continue;
            bool is_plant_mine = current_build_obj is PlantMineBuildGameObject;
            locked_shown = level < crops.GetCropsUnlockLevel(crop_ids[i], is_plant_mine);
            crops_item[i].crops_id = crop_ids[i];
            crops_item[i].Init(locked_shown, (PlantBuildGameObject)current_build_obj!);
        }
    }

    public override void OnHide()
    {
        base.OnHide();
        GUIManager.Instance.HideLayout(LayoutType.CropsTipsInfoView);
    }

    protected override void OnCreate() => instance = this;

    protected override void OnDestroy()
    {
        if (instance == this) instance = null;
    }

    private void AddSlot()
    {
        var slot = itemParent[0].Clone();
        var seed = slot.InChildren<CropsPlantDragDropItem>()!;
        // stories wait for the first one by its name
        seed.Node.Name = $"item{crops_item.Length + 1}";
        (itemParent, crops_item) = ([.. itemParent, slot], [.. crops_item, seed]);
    }
}
