namespace QuayMeadow.Game;

/// <summary>A cell of a ranking: the head of a band, or somebody's place.</summary>
public sealed class RankingListItem : Component
{
    public RankingListStageItem obj_stage;
    public RankingListPlayerItem obj_player;

    private RankingRankSubView page = null!;
    private RankingItemData? shown;

    public void SetData(RankingRankSubView page, RankingItemData row)
    {
        this.page = page;
        // PERF: a list fills its cells at every movement
        if (ReferenceEquals(shown, row)) return;
        shown = row;
        obj_stage.Node.Active = row.Player == null;
        obj_player.Node.Active = row is { Player: not null, IsAway: false };
        if (row.Player == null) obj_stage.SetData(row);
        else obj_player.SetData(row);
    }

    protected override void OnCreate() => EventListener.Get(Node).onClick = _ =>
    {
        if (shown is { Player: { } player, IsOwn: false }) page.PreVisitPlayer(player, Node);
    };
}
