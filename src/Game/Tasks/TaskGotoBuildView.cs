namespace QuayMeadow.Game;

/// <summary>A building on another map is to be repaired: what its next step takes, so that the player can bring it along.</summary>
public sealed class TaskGotoBuildView : LayoutBase
{
    public Node btn_goto;
    public RawImage tex_map, tex_building;
    public Label lbl_building_name, lbl_building_status;
    /// <summary>As many as a step can cost.</summary>
    public TaskGotoBuildItem[] item_grid;

    /// <param name="map_id">where it stands</param>
    /// <param name="building_id">its row</param>
    /// <param name="building_stage">the step at which it waits</param>
    public void UpdateData(int map_id, int building_id, int building_stage)
    {
        EventListener.Get(btn_goto).onClick = _ =>
        {
            Hide();
            GUIManager.Instance.HideLayout(LayoutType.TaskView);
            Journey.Instance.Plan(map_id, () => TaskDataManager.Instance.GotoBuilding(building_id, goto_in_fog: true, is_build_task: true));
            MapChapterDataManager.Instance.RequestSwitchMap(map_id, isShowLoadingView: true);
        };
        var building = MapBuildingConfig.GetRow(building_id)!;
        var steps = MapBuildingManager.Instance.StepsOf(building);
        tex_building.SetTexture(building.icon);
        tex_map.SetTexture(MapConfig.GetRow(map_id)?.icon);
        lbl_building_name.Text = UtilsFunc.I18n(building.name);
        lbl_building_status.Text = UtilsFunc.I18n("ui.stage.title", building_stage, steps.Count);
        var cost = MapBuildingCostConfig.GetRow(steps.CostOf(building_stage));
        for (int i = 0; i < item_grid.Length; i++)
        {
            bool costs = i < cost?.cost_ids.Length;
            item_grid[i].Node.Active = costs;
            if (costs) item_grid[i].SetData(cost!.cost_ids[i], cost.cost_nums[i]);
        }
    }
}
