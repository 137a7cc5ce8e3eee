/*
 * Lists the plants that one shed can grow, taking their ids from the shed's config row and handing
 * one to each cell.
 */
namespace QuayMeadow.Game;

/// <summary>What a potting shed can grow.</summary>
public sealed class ResearchView : LayoutBase
{
    public ListView gv_research;

    private int[] research_ids = [];

    /// <param name="config_id">the row of the shed</param>
    public static void Show(int config_id) => GUIManager.Instance.ShowLayout<ResearchView>(view => view.SetData(config_id));

    public override void OnShow()
    {
        gv_research.item_temp.Active = false;
        // Both handlers read the field when they are called, so SetData can swap the array and
        // ReloadData then works with the new ids.
        gv_research.getItemCountHandler = () => research_ids.Length;
        gv_research.updateItemHandler = (cell, index) => cell.Get<ResearchUIItem>()!.SetData(research_ids[index]);
    }

    public void SetData(int config_id)
    {
        research_ids = MapBuildingConfig.GetRow(config_id)!.compose_item_id;
        gv_research.ReloadData();
    }
}
