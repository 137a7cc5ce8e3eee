using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The boxes of a marathon. Those that the player has reached open one after the other, at a tap on any of them.</summary>
[TabPage(LayoutType.RankingView, RankingView.Boxes, order: 2, "rank.tab.boxes")]
public sealed class RankingMarathonRewardSubView : TabPage
{
    /// <summary>Boxes in a row. The first rows are always there, later ones come once the one above is done.</summary>
    public const int PerRow = 3;

    private const float ScrollSeconds = 0.5f;

    public ListView lv_rewards;
    public GiftTipItemsViewItem obj_reward_tips;
    /// <summary>Nobody taps while boxes open.</summary>
    public Node obj_mask;
    /// <summary>How far the next box is.</summary>
    public Label txt_tips, txt_next;
    public RawImage icon_point;
    public Slider next;

    private readonly Dictionary<int, BoxGoods> opened = [];
    private readonly Listening listening = new();
    private int listed;

    private static MarathonDataManager Data => MarathonDataManager.Instance;
    private static RankingDataManager Ranking => RankingDataManager.Instance;
    private static List<RankActivityConfig.sub_target> Targets => Ranking.Row!.target;

    public override bool Exists => MarathonDataManager.IsShown;
    public override bool HasNews => Data.HasBoxes;

    public bool IsOpen(int box) => opened.ContainsKey(box) || Ranking.IsRewardClaimed(box);

    public override void OnShow()
    {
        opened.Clear();
        obj_mask.Active = obj_reward_tips.Node.Active = false;
        icon_point.SetTexture(Ranking.GetPointIcon());
        Listen(EventConfig.RANK_ACTIVITY_INFO_UPDATE, RefreshInfos);
        RefreshInfos();
        lv_rewards.ResetPosition();
        if (Data.HasBoxes) StoryDataManager.Instance.TriggerStoryByID(Ranking.Row!.fte_reward_single, one_time_only: false, 0);
    }

    /// <summary>Whoever leaves early gets what is in the boxes all the same.</summary>
    public override void OnHide()
    {
        if (obj_mask.Active) EndOpening();
    }

    /// <summary>The tap on a box.</summary>
    public void ShowHoldEffect(int box, Node over)
    {
        if (Data.HasBoxes)
        {
            obj_mask.Active = true;
            StartRoutine(ShowMarathonRewards([.. Enumerable.Range(0, listed).Where(it => !IsOpen(it) && Targets[it].target_point <= Ranking.GetCurScore())]));
            return;
        }
        // the touch that led here may have begun to close it
        obj_reward_tips.Node.Active = false;
        obj_reward_tips.SetData(Targets[box].reward);
        obj_reward_tips.Node.Position = over.Position;
        obj_reward_tips.Node.Active = true;
    }

    protected override void OnCreate()
    {
        lv_rewards.item_temp.Active = false;
        lv_rewards.getItemCountHandler = () => (listed + PerRow - 1) / PerRow;
        lv_rewards.updateItemHandler = (cell, row) => cell.Get<RankingMarathonRowItem>()!.SetData(row, listed, this);
    }

    /// <summary>A story points at a box.</summary>
    protected override void OnUpdate() => lv_rewards.scrollRect.Enabled = !StoryDataManager.Instance.IsCurrentStoryPlaying();

    protected override void OnEnable() => listening.ToTouchBeside(obj_reward_tips.Node, () => obj_reward_tips.Node.Active = false);

    protected override void OnDisable() => listening.Stop();

    private void RefreshInfos()
    {
        for (listed = Math.Min(ChestShow.Seen, Targets.Count); listed < Targets.Count && Ranking.GetCurScore() >= Targets[listed - 1].target_point;) listed = Math.Min(listed + PerRow, Targets.Count);
        lv_rewards.ReloadData();
        Ranking.CaculateProgressByPoint(out _, out int point, out int most);
        (next.Value, txt_next.Text) = ((float)point / most, $"{point}/{most}");
        txt_tips.Text = UtilsFunc.I18n(Data.HasBoxes ? "complete.reward.claim.description2" : "complete.reward.claim.description1");
    }

    /// <summary>A view full of boxes opens, then all that was in them flies away; then come those below.</summary>
    private IEnumerator ShowMarathonRewards(List<int> boxes)
    {
        foreach (var page in boxes.GroupBy(static it => it / ChestShow.Seen))
        {
            lv_rewards.MoveToItemPos(page.Key * ChestShow.Seen / PerRow, tween: true, ScrollSeconds, adaptPos: true);
            yield return Wait.Seconds(ScrollSeconds);
            yield return ChestShow.Play([.. page], Open, box => StartRoutine(opened[box].FlyHome()));
        }
        EndOpening();
    }

    private void Open(int box)
    {
        opened[box] = new();
        var cell = lv_rewards.GetItemByIndex(box / PerRow)!.Get<RankingMarathonRowItem>()!.rewards[box % PerRow];
        cell.Burst(box);
        StartRoutine(opened[box].Rise(cell.Node, OrderRewardConfig.GetRow(Targets[box].reward)!));
    }

    private void EndOpening()
    {
        StopRoutines();
        foreach (var goods in opened.Values) goods.Clear();
        obj_mask.Active = false;
        Data.OpenBoxes();
    }
}
