/*
 * Supplies the worldwide list to RankingRankSubView, which runs the showing, the claim and the
 * refresh. Ask requests page 0 when the tab opens, and Fill requests more once the last loaded row
 * gets its cell. The base class then takes over the longer list from Told at the next
 * RANK_INFO_UPDATE.
 */
namespace QuayMeadow.Game;

/// <summary>Everybody who takes part, page by page.</summary>
[TabPage(LayoutType.RankingView, RankingView.World, order: 6, "rank.tab.world")]
public sealed class RankingWorldSubView : RankingRankSubView
{
    private const float GlideSeconds = 0.5f;

    public override bool Exists => Ranking.GetRankSingleInfo() != null;
    public override bool HasNews => HasReward;

    protected override List<RankingItemData> Told => Ranking.GetGlobalInfos();
    protected override string Tips => Ranking.GetRankSingleInfo() is { IsEnd: true, GlobalPlace: > 0 and var place }
        ? UtilsFunc.I18n("rank.place.world", place) : UtilsFunc.I18n(Ranking.Row!.btn_tips[^1]);
    protected override bool HasReward => Ranking.GetRankSingleInfo() is { HasGlobalReward: true };

    protected override int Story => Ranking.Row!.fte_global;

    protected override void Ask() => Ranking.RequestGlobalInfo(0);
    protected override void Claim() => Ranking.RequestGetGlobalReward();

    protected override void Arrive()
    {
        // Runs only when the list goes from empty to filled, so later pages do not pull the player
        // back to their own row.
        if (HasReward && OwnRow is >= 0 and var row) MoveTo(row, GlideSeconds);
    }

    protected override void Fill(Node cell, int index)
    {
        base.Fill(cell, index);
        // With 50 rows loaded, filling index 49 is what asks for more.
        if (index == ranking_data.Count - 1) Ranking.RequestMoreOfWorld();
    }
}
