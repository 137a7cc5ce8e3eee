/*
 * SetData wires the list before anything is drawn, sends two requests and draws at once from what
 * the manager already holds. While the component is enabled, each world rank update reloads the
 * rows through Refresh.
 */
namespace QuayMeadow.Game;

/// <summary>The season: how far the cooperative has come, who won the last one, and who leads now.</summary>
public sealed class CoopWorldRanking : Component
{
    private const int Rows = 23;

    public ListView lv_season;
    public CoopTip coop_tip;
    public CoopSpecialTaskTips special_tips;

    private readonly Listening listening = new();

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;

    /// <summary>The page is opened.</summary>
    public void SetData()
    {
        coop_tip.Node.Active = special_tips.Node.Active = false;
        lv_season.item_temp.Active = false;
        lv_season.getItemCountHandler = static () => Rows;
        // Rows differ in height, so the manager gives the size for each index.
        lv_season.GetItemSizeHandler = CoopActivityDataManager.RankingListItemSize;
        lv_season.updateItemHandler = (cell, index) => cell.Get<CoopRankingGroupItem>()!.SetData(index, coop_tip, special_tips);
        Regatta.RequestRankingInfo();
        Regatta.RequestActivityDate();
        Refresh();
        // Only opening goes back to the start; a reload by the event does not call this.
        lv_season.ResetPosition();
    }

    protected override void OnEnable() => listening.To(EventConfig.COOP_WORLD_RANK_UPDATE, _ => Refresh());
    protected override void OnDisable() => listening.Stop();

    private void Refresh() => lv_season.ReloadData();
}
