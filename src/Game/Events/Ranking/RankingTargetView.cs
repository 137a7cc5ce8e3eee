/*
 * Fills a list with one RankingTargetItem per target of the contest, and reloads it at each
 * contest update so that the cells compare their state again.
 */
namespace QuayMeadow.Game;

/// <summary>All targets of the contest. What is reached is taken here, one by one.</summary>
public sealed class RankingTargetView : LayoutBase
{
    public ListView lv_targets;
    public StuffTipsItem tips;

    private static RankingDataManager Ranking => RankingDataManager.Instance;

    public override void OnShow()
    {
        tips.Node.Active = lv_targets.item_temp.Active = false;
        Listen(EventConfig.RANK_ACTIVITY_INFO_UPDATE, lv_targets.ReloadData);
        lv_targets.getItemCountHandler = static () => Ranking.Row!.target.Count;
        lv_targets.updateItemHandler = (cell, index) => cell.Get<RankingTargetItem>()!.SetData(index, tips);
        lv_targets.ReloadData();
        lv_targets.ResetPosition();
        // Comes after ResetPosition, which would otherwise undo the move. Index 0 needs none, as
        // the list already starts there.
        if (Ranking.GetClaimableTarget() is > 0 and var first) lv_targets.MoveToItemPos(first, tween: false, 0, adaptPos: true);
    }
}
