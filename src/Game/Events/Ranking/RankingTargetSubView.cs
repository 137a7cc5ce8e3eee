namespace QuayMeadow.Game;

/// <summary>What the player does for the contest, and how far the next reward is.</summary>
[TabPage(LayoutType.RankingView, RankingView.Personal, order: 1, "rank.tab.1")]
public sealed class RankingTargetSubView : TabPage
{
    private const float Wobble = 8, WobbleSeconds = 0.2f;

    /// <summary>The event as the calendar shows it, and what there is to do.</summary>
    public Image poster;
    public Label tx_desc;
    /// <summary>The next target: which one of how many, its name, and what it brings.</summary>
    public Label target_reward_level, target_name;
    public RewardItemEx[] rewards;
    public RawImage target_icon;
    public Slider target_progress;
    public Label target_progress_point;
    /// <summary>Opens the list of all targets. It cannot keep still while there is something to be taken.</summary>
    public Node btn_ranking_target;
    public Node news;

    private static RankingDataManager Ranking => RankingDataManager.Instance;

    public override bool Exists => Ranking.GetRankSingleInfo() != null && (RankActivityType)Ranking.Row!.type == RankActivityType.Targets;
    public override bool HasNews => Ranking.IsRewardCanClaim();
    public override string? Title => Ranking.Row!.btn_tips[0];

    public override void OnShow()
    {
        Listen(EventConfig.RANK_ACTIVITY_INFO_UPDATE, Refresh);
        // a server may have contests that go with no event
        var timed = TimedEventConfig.config.Values.FirstOrDefault(static it => it.rank_activity_id == Ranking.GetCurRankID());
        poster.Node.Active = timed != null;
        if (timed?.picture is [var bundle, var picture]) poster.SetSprite(bundle, picture);
        tx_desc.Text = timed?.details is [var detail, ..] ? UtilsFunc.I18n(detail.text) : "";
        target_icon.SetTexture(Ranking.GetPointIcon());
        Refresh();
        StoryDataManager.Instance.TriggerStoryByID(Ranking.Row!.fte_tag1_reward, one_time_only: true, 0);
    }

    public override void OnHide() => KeepStill();

    protected override void OnCreate()
    {
        EventListener.Get(btn_ranking_target).onClick = static _ => GUIManager.Instance.ShowLayout(LayoutType.RankingTargetView);
        foreach (var cell in rewards) EventListener.Get(cell.Node).onClick = it => RankingView.Tell(it, cell.item_id);
    }

    private void Refresh()
    {
        var targets = Ranking.Row!.target;
        Ranking.CaculateProgressByPoint(out int level, out int point, out int most);
        target_reward_level.Text = UtilsFunc.I18n("rank.target.number", level + 1, targets.Count);
        target_name.Text = UtilsFunc.I18n(targets[level].param);
        RewardItemEx.Fill(rewards, [.. OrderRewardConfig.GetRow(targets[level].reward)!.Contents]);
        target_progress_point.Text = $"{point}/{most}";
        target_progress.Value = Math.Min(1, (float)point / most);
        KeepStill();
        news.Active = Ranking.IsRewardCanClaim();
        if (!news.Active) return;
        btn_ranking_target.Angle = -Wobble;
        Tween.Turn(btn_ranking_target, Wobble, WobbleSeconds).Loops(-1, true);
    }

    private void KeepStill()
    {
        Tween.Kill(btn_ranking_target);
        btn_ranking_target.Angle = 0;
    }
}
