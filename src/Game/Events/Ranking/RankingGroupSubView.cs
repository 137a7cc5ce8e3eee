using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Those around the player. What has changed since the last look is played: the player's own row travels to its new place.</summary>
[TabPage(LayoutType.RankingView, RankingView.Group, order: 5, "rank.tab.group")]
public sealed class RankingGroupSubView : RankingRankSubView
{
    private const float GlideSeconds = 0.5f, TravelSeconds = 1, LiftSeconds = 0.3f, Lifted = 1.05f;

    /// <summary>A copy of the player's own row, which lies over the list while it travels.</summary>
    public RankingListPlayerItem effect_player_item;
    /// <summary>Keeps the finger from the list meanwhile.</summary>
    public Node obj_mask;

    public override bool Exists => Ranking.GetRankSingleInfo() != null && !Ranking.Row!.disable_group;
    public override bool HasNews => HasReward;

    protected override List<RankingItemData> Told => Ranking.GetGroupInfos();
    protected override string Tips => UtilsFunc.I18n(Ranking.Row!.btn_tips[1]);
    protected override bool HasReward => Ranking.GetRankSingleInfo() is { HasGroupReward: true };

    protected override int Story => Ranking.Row!.fte_group;

    public override void OnShow()
    {
        EndTravel();
        base.OnShow();
    }

    public override void OnHide()
    {
        base.OnHide();
        EndTravel();
    }

    protected override void Ask() => Ranking.RequestGroupInfo();
    protected override void Claim() => Ranking.RequestGetGroupReward();

    protected override void Arrive()
    {
        int row = OwnRow;
        if (row < 0) return;
        int from = Ranking.LastPlace, to = ranking_data[row].Player!.RankIndex;
        Ranking.LastPlace = to;
        if (from < 0 || from == to || Ranking.HasRankReward) MoveTo(row, GlideSeconds);
        else StartRoutine(RankingChangeCo(from, row));
    }

    /// <param name="from">the place that the player had</param>
    /// <param name="row">that of the new place</param>
    private IEnumerator RankingChangeCo(int from, int row)
    {
        var own = ranking_data[row];
        int won = from - own.Player!.RankIndex, start = Math.Max(0, ranking_data.FindIndex(it => it.Player?.RankIndex == from));
        var traveller = effect_player_item.Node;
        obj_mask.Active = true;
        Put(row, own with { IsAway = true });
        MoveTo(start, 0);
        effect_player_item.SetData(own);
        effect_player_item.ShowPlace(from);
        traveller.Active = true;
        traveller.Position = rank_list.GetItemByIndex(start)!.Position;
        if (won > 0) SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.rank_up);
        yield return Tween.Scale(traveller, Lifted, LiftSeconds).Ease(Ease.OutBack);

        // the others pass below it, one place after the other
        MoveTo(row, TravelSeconds);
        double begin = Time.Now;
        while (rank_list.IsGliding)
        {
            float way = Math.Min(1, (float)(Time.Now - begin) / TravelSeconds);
            effect_player_item.ShowPlace(from - (int)MathF.Round(won * way));
            yield return null;
        }
        effect_player_item.ShowPlace(own.Player.RankIndex);

        yield return Tween.Move(traveller, rank_list.GetItemByIndex(row)!.Position, GlideSeconds);
        yield return Tween.Scale(traveller, 1, LiftSeconds);
        Put(row, own with { PlacesWon = won });
        EndTravel();
    }

    private void Put(int row, RankingItemData data)
    {
        ranking_data[row] = data;
        rank_list.ReloadData();
    }

    private void EndTravel() => obj_mask.Active = effect_player_item.Node.Active = false;
}
