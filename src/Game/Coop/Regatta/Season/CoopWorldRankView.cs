/*
 * OnShow reads the number of places once and the count handler keeps that number, so the list has
 * a fixed length however often it asks. Rows get their index and one shared tip, which starts
 * hidden.
 */
namespace QuayMeadow.Game;

/// <summary>The whole world ranking, as it was when the window opened.</summary>
public sealed class CoopWorldRankView : LayoutBase
{
    public Node no_ranking;
    public ListView lv_ranking;
    public CoopTip coop_tip;

    public override void OnShow()
    {
        coop_tip.Node.Active = false;
        int places = CoopActivityDataManager.Instance.GetWorldRankCoopNum();
        lv_ranking.item_temp.Active = false;
        lv_ranking.getItemCountHandler = () => places;
        lv_ranking.updateItemHandler = (cell, index) => cell.Get<CoopRankingItem>()!.SetData(index, false, coop_tip);
        lv_ranking.ReloadData();
        lv_ranking.ResetPosition();
        no_ranking.Active = places == 0;
    }
}
