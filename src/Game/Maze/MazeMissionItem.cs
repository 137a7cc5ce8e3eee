namespace QuayMeadow.Game;

/// <summary>A court of the maze: folded a picture of its keeper, unfolded what there is to do and what it pays.</summary>
public sealed class MazeMissionItem : Component
{
    public const float FoldSeconds = 0.3f;
    private const float width_fold = 120, width_unfold = 520;

    public Image img;
    public Sprite spr_selected, spr_normal;
    /// <summary>What is there while it is folded, and while it is not.</summary>
    public Node folded, subView;
    public RawImage img_icon_small, img_icon;
    public Label txt_name, txt_desc, txt_count;
    public Node obj_mark_little, obj_mark_big, rewardsParent, btn_go;
    public RewardItemEx[] rewards;

    private bool isFolded;

    private static TaskDataManager Tasks => TaskDataManager.Instance;

    /// <param name="index">its place in the chain</param>
    /// <param name="mazeMissionSubView">where it lies</param>
    /// <param name="taskMainConfig">the mission</param>
    /// <param name="progress">the place of the one that the player is at; -1 when all are done</param>
    public void SetData(int index, MazeMissionSubView mazeMissionSubView, TaskMainConfig taskMainConfig, int progress)
    {
        var goal = TaskSubConfig.GetRow(taskMainConfig.sub_task_ids[0])!;
        bool is_done = progress == -1 || index < progress, is_future = !is_done && index > progress;
        int count = index != progress ? goal.demand : Tasks.GetCurrMainMazeTask() is { } task ? Tasks.GetSubTaskByMazeMainTask(task)?.CurrentProgress ?? 0 : 0;
        img_icon.SetTexture(goal.icon);
        img_icon_small.SetTexture(goal.icon);
        img_icon_small.SetGreyColor(is_future);
        txt_name.Text = UtilsFunc.I18n(taskMainConfig.name);
        txt_desc.Text = UtilsFunc.I18n(taskMainConfig.desc);
        txt_count.Text = $"{UtilsFunc.I18n(goal.desc)}  {count}/{goal.demand}";
        obj_mark_little.Active = obj_mark_big.Active = is_done;
        rewardsParent.Active = !is_done;
        // the window also opens at home
        RewardItemEx.Fill(rewards, TaskRewards.Of(taskMainConfig, taskMainConfig.map_id));
        foreach (var cell in rewards) EventListener.Get(cell.Node).onClick = it => RankingView.Tell(it, cell.item_id);
        btn_go.Active = index == progress;
        EventListener.Get(btn_go).onClick = static _ => Go();
        // what lies ahead is no secret, but nobody is there yet
        EventListener.Get(Node).onClick = _ => { if (!is_future) mazeMissionSubView.SelectItem(index); };

        isFolded = true;
        Tween.Kill(Node);
        Node.Rect!.Size = new(width_fold, Node.Rect.Height);
        ShowInside();
    }

    public void Unfold() => Turn(fold: false);
    public void Fold() => Turn(fold: true);

    /// <summary>The player has them already; now they are seen to arrive.</summary>
    public void FlyRewards()
    {
        var place = UIItemAnimationManager.PlaceOf(subView);
        foreach (var cell in rewards)
        {
            var (item, count) = (cell.item_id, cell.item_count);
            if (cell.Node.Active) UIItemAnimationManager.Instance.PlayClaimItemAnim(new BagItemData(item), place, () => Arrival.Count(item, count));
        }
    }

    /// <summary>To the gate of the court, and once that is open to its keeper.</summary>
    private static void Go()
    {
        GUIManager.Instance.HideLayout(LayoutType.RankingView);
        if (Tasks.GetCurrMainMazeTask() is { } task && Tasks.GetSubTaskByMainTaskID(task).FindLast(static it => !it.IsFinish) is { } part)
            Tasks.TaskGoto(TaskSubConfig.GetRow(part.ConfigId)!, part);
    }

    private void Turn(bool fold)
    {
        if (fold == isFolded) return;
        isFolded = fold;
        folded.Active = subView.Active = false;
        Tween.Kill(Node);
        Tween.Size(Node, new(fold ? width_fold : width_unfold, Node.Rect!.Height), FoldSeconds).OnDone(ShowInside);
    }

    private void ShowInside()
    {
        (folded.Active, subView.Active) = (isFolded, !isFolded);
        img.Sprite = isFolded ? spr_normal : spr_selected;
    }
}
