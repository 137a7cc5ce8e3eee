using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>A list of the contest: who has which place, and what that brings.</summary>
public abstract class RankingRankSubView : TabPage
{
    /// <summary>Seconds in which the player can see their place before its reward comes.</summary>
    private const float ClaimDelay = 1;

    /// <summary>Rows above the player's own one that are seen with it.</summary>
    private const int Above = 2;

    /// <summary>In the place of the list until the player may see it.</summary>
    public Label no_rank_tips;
    /// <summary>Above the list: who is on it.</summary>
    public Label rank_tips;
    public ListView rank_list;
    /// <summary>Leads to somebody's island.</summary>
    public Node obj_visit, btn_visit;

    protected List<RankingItemData> ranking_data = [];

    protected static RankingDataManager Ranking => RankingDataManager.Instance;

    /// <summary>As they were told last.</summary>
    protected abstract List<RankingItemData> Told { get; }

    /// <summary>Says who is on the list.</summary>
    protected abstract string Tips { get; }

    /// <summary>The player's place here brings something.</summary>
    protected abstract bool HasReward { get; }

    /// <summary>Told when it does.</summary>
    protected abstract int Story { get; }

    protected int OwnRow => ranking_data.FindIndex(static it => it.IsOwn);

    public override void OnShow()
    {
        var row = Ranking.Row!;
        bool is_open = Ranking.IsRanked || row.disable_group;
        obj_visit.Active = rank_list.item_temp.Active = false;
        no_rank_tips.Node.Active = !is_open;
        rank_list.Node.Active = rank_tips.Node.Active = is_open;
        no_rank_tips.Text = UtilsFunc.I18n(row.rank_not_open_tips);
        rank_tips.Text = Ranking.IsRanked ? Tips : no_rank_tips.Text;
        ranking_data = [];
        rank_list.getItemCountHandler = () => ranking_data.Count;
        rank_list.updateItemHandler = Fill;
        rank_list.ReloadData();
        rank_list.ResetPosition();
        if (!is_open) return;
        Listen(EventConfig.RANK_INFO_UPDATE, RefreshInfos);
        Ask();
        if (!HasReward) return;
        StoryDataManager.Instance.TriggerStoryByID(Story, one_time_only: false, 0);
        StartRoutine(ClaimCo());
    }

    public override void OnHide() => StopRoutines();

    /// <summary>Offers the way to somebody's island.</summary>
    public void PreVisitPlayer(RankInfo player, Node row)
    {
        // the touch that led here may have begun to close it
        obj_visit.Active = false;
        obj_visit.Position = obj_visit.Position with { Y = row.Position.Y };
        EventListener.Get(btn_visit).onClick = _ =>
        {
            MapManager.Instance.VisitMap(player.UserId);
            GUIManager.Instance.HideLayout(LayoutType.RankingView);
        };
        obj_visit.Active = true;
    }

    protected abstract void Ask();
    protected abstract void Claim();

    /// <summary>The list is there for the first time.</summary>
    protected abstract void Arrive();

    protected virtual void Fill(Node cell, int index) => cell.Get<RankingListItem>()!.SetData(this, ranking_data[index]);

    protected void MoveTo(int row, float seconds) => rank_list.MoveToItemPos(Math.Max(row - Above, 0), seconds > 0, seconds, adaptPos: true);

    private IEnumerator ClaimCo()
    {
        yield return Wait.Seconds(ClaimDelay);
        while (StoryDataManager.Instance.IsCurrentStoryPlaying()) yield return null;
        Claim();
    }

    private void RefreshInfos()
    {
        bool is_first = ranking_data.Count == 0;
        ranking_data = [.. Told];
        rank_list.ReloadData();
        if (is_first && ranking_data.Count > 0) Arrive();
    }
}
