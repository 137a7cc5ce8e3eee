/*
 * Fills one cost slot of TaskGotoBuildView: SetData sets the bag's count against the step's cost
 * and wires the tap to TaskDataManager's search for a source.
 */
namespace QuayMeadow.Game;

/// <summary>Something that the next step of a building takes. A tap leads to where it is found.</summary>
public sealed class TaskGotoBuildItem : Component
{
    public RawImage tex_item_icon;
    public Label lbl_count;

    public void SetData(int cost_item_id, int cost_item_num)
    {
        // Counted once per call; text and colour stay as they are until SetData runs again.
        int held = BagDataManager.Instance.GetItemCountById(cost_item_id);
        tex_item_icon.SetTexture(new BagItemData(cost_item_id).icon);
        lbl_count.Text = $"{held}/{cost_item_num}";
        // Exactly enough counts as full: 5/5 takes FullColor, 4/5 LackColor.
        lbl_count.Colour = held < cost_item_num ? SettingConfig.Instance.LackColor : SettingConfig.Instance.FullColor;
        ItemTipsView.ShowWhileHeld(Node, cost_item_id);
        EventListener.Get(Node).onClick = _ =>
        {
            // Looks only outside the fog; when no way is found, both windows stay open.
            if (!TaskDataManager.Instance.GotoResourceByOutput(cost_item_id, false, false)) return;
            GUIManager.Instance.HideLayout(LayoutType.TaskGotoBuildView);
            GUIManager.Instance.HideLayout(LayoutType.TaskView);
        };
    }
}
