/*
 * Shows either the choice of a dish or the cooking panel, depending on the pan's state in
 * PanFriedDataManager. SetData stores the building, picks a dish and calls UpdateView, which runs
 * again on each change of the data and swaps the two halves. OnSelectItem keeps the chosen item
 * and its index in step, then has ShowParts fill the ingredient slots. The start of cooking is an
 * event of its own, so a plain update does not run the countdown again.
 */
namespace QuayMeadow.Game;

/// <summary>
/// The window of a pan, around the pan itself. The player drags the ingredients of a dish onto it, takes the dish off the fire at
/// the right moment, and is served.
/// </summary>
public sealed class PanFriedView : BuildingWindow
{
    public const string EVENT_UPDATE_PAN_FRIED_VIEW = nameof(EVENT_UPDATE_PAN_FRIED_VIEW), EVENT_PAN_FRIED_START_COOK = nameof(EVENT_PAN_FRIED_START_COOK);

    public Node mask, prepare_info_root;
    public PanFriedCookPanel cooked_info_root;
    public GridView gv_targets;
    public Label lbl_select_name;
    public StuffUIItem[] parts;
    public PanFriedDragDropItem[] dragDropItems;
    public StuffTipsItem tips_obj;

    private List<int> tb_target_items = [];
    private int cur_select_item, current_select_index;

    private static PanFriedDataManager Data => PanFriedDataManager.Instance;

    public override void OnShow()
    {
        base.OnShow();
        Listen(EVENT_UPDATE_PAN_FRIED_VIEW, UpdateView);
        Listen(EVENT_PAN_FRIED_START_COOK, cooked_info_root.StartCountdown);
        Listen(EventConfig.BAG_INFO_UPDATE, ShowParts);
        tips_obj.Node.Active = false;
        // The list and the choice are passed as functions, so the grid sees the list that SetData
        // puts in later.
        gv_targets.OfferProducts(() => tb_target_items, () => cur_select_item, OnSelectItem, pressed => parts[0].spr_guide_arrow.Active = pressed);
    }

    public void SetData(BaseGameObjectData building)
    {
        SetBuilding(building);
        tb_target_items = ComposeDataManager.Instance.GetComposeIds(building.resource_id);
        // The index comes from the building's config, not from the list shown here, so one past
        // the end falls back to the first dish.
        int ready = PanFriedDataManager.GetCurrentItemEnoughIndex(building.resource_id);
        current_select_index = ready < tb_target_items.Count ? ready : 0;
        cooked_info_root.SetData(building);
        UpdateView();
    }

    public void UpdateView()
    {
        if (m_building_data is not { } building) return;
        var state = Data.GetState(building.id);
        prepare_info_root.Active = state == PanFriedState.Prepare;
        // The panel is switched on before its Refresh below.
        cooked_info_root.Node.Active = state != PanFriedState.Prepare;
        (building.mBaseGameObject as BuildGameObject)?.UpdatePerSecond();
        if (state != PanFriedState.Prepare)
        {
            cooked_info_root.Refresh();
            return;
        }
        // Selecting comes before the reload because the cells compare themselves with the chosen
        // item as they are filled.
        OnSelectItem(tb_target_items[current_select_index]);
        gv_targets.ReloadData();
        gv_targets.MoveToItemPos(current_select_index, false);
    }

    public void OnSelectItem(int dish)
    {
        if (m_building_data is not { } building) return;
        // The dish must be in the list; for another one IndexOf gives -1, which the next
        // UpdateView would use as an index.
        current_select_index = tb_target_items.IndexOf(dish);
        ComposeDataManager.Instance.compose_index_cache[building.id] = current_select_index;
        cur_select_item = dish;
        lbl_select_name.Text = new BagItemData(dish).Name;
        ShowParts();
    }

    protected override void OnCreate()
    {
        // nobody leaves a dish on the fire
        EventListener.Get(mask).onClick = _ =>
        {
            // A cooked dish also keeps the window open, until it is claimed and the pan is back in
            // Prepare.
            if (m_building_data is not { } building || Data.GetState(building.id) == PanFriedState.Prepare) Hide();
        };
        for (int i = 0; i < dragDropItems.Length; i++)
        {
            // The handlers need their own copy: a for loop has one shared variable, which stands
            // at the array's length when they run.
            int part = i;
            EventListener.Get(dragDropItems[i].Node).onPress = (slot, pressed) =>
            {
                parts[part].spr_guide_arrow.Active = tips_obj.Node.Active = pressed;
                if (pressed) tips_obj.ShowOver(slot, new BagItemData(ItemComposeConfig.GetRow(cur_select_item)!.cost_id[part]));
            };
        }
    }

    private void ShowParts()
    {
        // The bag can change before a building or a dish is set, and then there is nothing to
        // show.
        if (m_building_data is not { } building || ItemComposeConfig.GetRow(cur_select_item) is not { } recipe) return;
        for (int i = 0; i < parts.Length; i++)
        {
            var part = parts[i];
            // Slots past the end of the recipe are hidden and skipped: with two ingredients, slot
            // 2 has no entry in cost_id.
            part.Node.Active = i < recipe.cost_id.Length;
            if (!part.Node.Active) continue;
            part.spr_guide_arrow.Active = false;
            part.tex_icon.SetTexture(new BagItemData(recipe.cost_id[i]).icon);
            part.DemandNum = recipe.cost_num[i];
            part.CurrentNum = BagDataManager.Instance.GetItemCountById(recipe.cost_id[i]);
            dragDropItems[i].SetData(cur_select_item, building);
        }
    }
}
