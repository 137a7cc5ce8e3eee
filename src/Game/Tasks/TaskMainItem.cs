using Player;

namespace QuayMeadow.Game;

/// <summary>A task's card: who asks, and for what. One whose goals are all reached shines.</summary>
public sealed class TaskMainItem : Component
{
    private const float CentreScale = 1.4f, ScaleSeconds = 0.1f, LeaveSeconds = 0.4f;

    public RawImage tex_npc;
    public Node bg_demand, mark_new, btn_claim, obj_done_eff, normal_bg, activity_bg;
    /// <summary>What is asked for, a small picture on each, and a tick on those that are reached.</summary>
    public RawImage[] tex_demand, tex_demand_sub;
    public Node[] spr_demand_mark;
    public CanvasGroup canvas_group;

    private MainTask? shown;

    public int TaskIndex { get; private set; }

    /// <summary>The card in the middle is larger.</summary>
    public bool IsCenter
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Tween.Kill(Node);
            Tween.Scale(Node, value ? CentreScale : 1, ScaleSeconds).Ease(Ease.Linear);
        }
    }

    /// <param name="task_data">a new list has new ones: nothing is done for one that is shown already</param>
    /// <param name="index">its place in the window</param>
    public void SetData(MainTask task_data, int index)
    {
        TaskIndex = index;
        if (shown == task_data) return;
        shown = task_data;
        Tween.Kill(canvas_group);
        canvas_group.Alpha = 1;
        var row = TaskMainConfig.GetRow(task_data.ConfigId)!;
        normal_bg.Active = row.Kind != TaskKind.Special;
        activity_bg.Active = row.Kind == TaskKind.Special;
        tex_npc.SetTexture(NPCConfig.GetRow(row.npc_id)?.icon);

        var goals = TaskDataManager.Instance.GetSubTaskByMainTaskID(task_data);
        bool done = goals.TrueForAll(static it => it.IsFinish);
        obj_done_eff.Active = btn_claim.Active = done;
        bg_demand.Active = !done;
        mark_new.Active = !done && TaskDataManager.Instance.IsNewTask(task_data.Id);
        for (int i = 0; i < tex_demand.Length; i++)
        {
            var slot = tex_demand[i].Node.Parent!;
            slot.Active = i < goals.Count;
            if (i >= goals.Count) continue;
            TaskSubCondition.ShowPicture(TaskSubConfig.GetRow(goals[i].ConfigId)!, tex_demand[i], tex_demand_sub[i]);
            spr_demand_mark[i].Active = goals[i].IsFinish;
        }
    }

    public void CloseBtnClaim() => btn_claim.Active = false;

    /// <summary>It leaves with its reward.</summary>
    public void CloseActivity()
    {
        canvas_group.Alpha = 1;
        Tween.Fade(canvas_group, 0, LeaveSeconds).Ease(Ease.Linear);
    }

    /// <summary>What is new and what is done may be different the next time.</summary>
    protected override void OnDisable() => shown = null;
}
