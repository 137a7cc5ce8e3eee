using Player;

namespace QuayMeadow.Game;

/// <summary>One goal of a task: how far it is, what gems it takes to be there at once, and the way to it.</summary>
public sealed class TaskSubCondition : Component
{
    private const float Seconds = 0.6f, Drop = 50, TextWidth = 440, TextWidthByGems = 300;

    public RawImage tex_icon, tex_icon_sub;
    public Slider bar;
    public Label lbl_progress, lbl_desc, gem_num;
    public Image mark;
    public Node btn_use_gem, btn_help;

    /// <summary>The tick is to fall into its place when the goal is next shown as reached.</summary>
    [Unbound] public bool need_play_fx = true;

    /// <param name="goal">its row</param>
    /// <param name="icon">what is asked for</param>
    /// <param name="small">a picture on it that says what is to be done</param>
    public static void ShowPicture(TaskSubConfig goal, RawImage icon, RawImage small)
    {
        icon.SetTexture(goal.icon);
        if (goal.icon_sub != 0) small.SetTexture("taskicon", $"sub_{goal.icon_sub}");
        else small.SetTexture();
    }

    public void SetData(SubTask part)
    {
        var goal = TaskSubConfig.GetRow(part.ConfigId)!;
        ShowPicture(goal, tex_icon, tex_icon_sub);
        string asked = UtilsFunc.I18n(goal.desc);
        lbl_desc.Text = Condition(goal) is { } condition ? $"{asked}\n<size=26>{condition}</size>" : asked;
        // what is to be handed in counts as long as it is there
        bool hands_in = goal.Kind == GoalKind.HandIn;
        int reached = hands_in ? BagDataManager.Instance.GetItemCountById(goal.Target) : part.CurrentProgress;
        bool done = TaskDataManager.IsReached(part);
        lbl_progress.Text = $"{reached}/{goal.demand}";
        // as on the energy's bar: darker ones would drown in it
        lbl_progress.Colour = !hands_in ? Colour.White : done ? SettingConfig.Instance.PowerFullColor : SettingConfig.Instance.PowerLackColor;
        bar.Value = (float)reached / goal.demand;
        bar.Node.Active = hands_in || !done;
        ShowMark(done);

        btn_use_gem.Active = !done && goal.speed_cost != 0;
        btn_help.Active = !done && goal.show_goto != 0;
        lbl_desc.Node.Rect!.SizeDelta = lbl_desc.Node.Rect.SizeDelta with { X = btn_use_gem.Active ? TextWidthByGems : TextWidth };
        int cost = TaskRules.PriceOfRest(goal, part.CurrentProgress);
        gem_num.Text = $"{cost}";
        EventListener.Get(btn_use_gem).onClick = _ => CostGemConfirmView.Show(cost, UtilsFunc.I18n("gems.for.goal", asked),
            () => NetworkManager.Instance.Request("task_sub_finish", new() { { "task_id", part.Id } }));
        EventListener.Get(btn_help).onClick = _ => TaskDataManager.Instance.TaskGoto(goal, part);
        EventListener.Get(Node).onClick = _ => { if (goal.show_goto == 1 && !done) TaskDataManager.Instance.TaskGoto(goal, part); };
    }

    /// <summary>What the picture and the words do not tell: that a building is sold or repaired, or something happens, from a later level on, or that it counts on one island alone.</summary>
    private static string? Condition(TaskSubConfig goal)
    {
        int level = goal.Kind switch
        {
            GoalKind.Repair or GoalKind.Build or GoalKind.Place => MapBuildingConfig.GetRow(goal.Target)?.unlock.FirstOrDefault() ?? 0,
            GoalKind.HearStory when StoryConfig.GetRow(goal.Target) is { trigger_type: (int)StoryTriggerType.LevelUp } story => story.trigger_param,
            _ => 0,
        };
        if (level > PlayerDataManager.Instance.Player!.Level) return UtilsFunc.I18n("ui.requires.level", level);
        return goal.goto_map_id != 0 && goal.goto_map_id != MapManager.Instance.CurMapId ? UtilsFunc.I18n(MapConfig.GetRow(goal.goto_map_id)!.name) : null;
    }

    /// <summary>The tick falls into its place.</summary>
    public void FxComeout()
    {
        StopMark();
        mark.Node.Active = true;
        mark.Colour = mark.Colour with { A = 0 };
        var rest = mark.Node.Rect!.Anchored;
        mark.Node.Rect.Anchored = rest with { Y = rest.Y + Drop };
        Tween.Fade(mark, 1, Seconds);
        Tween.Anchored(mark.Node, rest, Seconds).Ease(Ease.OutElastic);
    }

    protected override void OnDisable()
    {
        StopMark();
        need_play_fx = true;
    }

    private void ShowMark(bool done)
    {
        if (done && need_play_fx)
        {
            need_play_fx = false;
            FxComeout();
        }
        else mark.Node.Active = done;
    }

    /// <summary>In its place, wherever it was on its way there.</summary>
    private void StopMark()
    {
        Tween.Kill(mark.Node, complete: true);
        Tween.Kill(mark, complete: true);
    }
}
