using System.Collections;

namespace QuayMeadow.Game;

/// <summary>The courts of the maze as a row of cards, and the prize behind the last of them.</summary>
[TabPage(LayoutType.RankingView, RankingView.MazeMissions, order: 0, "ui.maze.courts")]
public sealed class MazeMissionSubView : TabPage
{
    /// <summary>From the finished mission to the next one, and from what the player has just cleared to this panel.</summary>
    private const float NextSeconds = 1.6f, LookSeconds = 1.2f;

    public Node items_parent;
    public RawImage img_reward;
    public Node btn_info;
    /// <summary>What the prize is for, and the mark of who has it.</summary>
    public Node txt_reward_desc, obj_final_mark;

    private readonly List<MazeMissionItem> _mazeMissionItems = [];

    private static TaskDataManager Tasks => TaskDataManager.Instance;

    public override bool Exists => Tasks.IsEnteredCurrMazeTask() && RankingDataManager.Instance.IsRunning;

    /// <summary>Whether a mission is done that the player has not seen here.</summary>
    private static bool IsMissionUnseen
    {
        get
        {
            if (Tasks.all_task_list == null || MapManager.Instance.CurMapId != MapIds.HedgeMaze || SwitchSceneView.IsOpen) return false;
            int progress = Tasks.GetMazeMissionProgress();
            // a new maze: what was seen of the last one is over
            if (progress == 0) Tasks.Last_progress = 0;
            return progress != Tasks.Last_progress;
        }
    }

    /// <summary>The window opens by itself for a mission that is done.</summary>
    [Hears(EventConfig.TASK_INFO_UPDATE)]
    [Hears(EventConfig.EVENT_MAP_SWITCH_FINISH)]
    public static void ShowWithRewardClaiming()
    {
        if (IsMissionUnseen) TimerManager.Instance.DelayCallFunc(static _ => { if (IsMissionUnseen) RankingView.Show(RankingView.MazeMissions); }, LookSeconds);
    }

    public override void OnShow()
    {
        int progress = Tasks.GetMazeMissionProgress(), prize = Tasks.GetMazeTaskConfigList()[^1].task_reward_id[0];
        img_reward.SetTexture(new BagItemData(prize).icon);
        EventListener.Get(btn_info).onClick = it => RankingView.Tell(it, prize);
        obj_final_mark.Active = progress == -1;
        txt_reward_desc.Active = progress != -1;

        RefreshItems(progress);

        int last = progress == -1 ? _mazeMissionItems.Count - 1 : progress;
        if (progress == Tasks.Last_progress || progress == 0) SelectItem(last);
        else StartRoutine(Celebrate(progress == -1 ? last : last - 1, last, prize));
        Tasks.Last_progress = progress;
    }

    public override void OnHide() => StopRoutines();

    /// <summary>Unfolds a card and folds the others.</summary>
    public void SelectItem(int index)
    {
        for (int i = 0; i < _mazeMissionItems.Count; i++)
        {
            if (i == index) _mazeMissionItems[i].Unfold();
            else _mazeMissionItems[i].Fold();
        }
    }

    private void RefreshItems(int progress)
    {
        var chain = Tasks.GetMazeTaskConfigList();
        while (_mazeMissionItems.Count < chain.Count) _mazeMissionItems.Add(Assets.FindTemplate("MazeMission")!.Build(items_parent).Get<MazeMissionItem>()!);
        for (int i = 0; i < chain.Count; i++) _mazeMissionItems[i].SetData(i, this, chain[i], progress);
    }

    private IEnumerator Celebrate(int finished, int next, int prize)
    {
        SelectItem(finished);
        yield return Wait.Seconds(MazeMissionItem.FoldSeconds);
        _mazeMissionItems[finished].FlyRewards();
        yield return Wait.Seconds(NextSeconds);
        if (next != finished) SelectItem(next);
        else SpecialItemGetView.Show(prize, SpecialItemGetView.Building);
    }
}
