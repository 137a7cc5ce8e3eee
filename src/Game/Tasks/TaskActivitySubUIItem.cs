using Player;

namespace QuayMeadow.Game;

/// <summary>A goal that gives points. A tap leads to it.</summary>
public sealed class TaskActivitySubUIItem : Component
{
    public RawImage tex_icon, tex_icon_sub;
    public Label lbl_progress, lbl_desc, lbl_points_desc, lbl_points;
    public Node spr_guide, spr_done;

    /// <param name="sub_id">its row</param>
    /// <param name="task_info">how far it is; null when the server has not counted it yet</param>
    public void SetData(int sub_id, SubTask? task_info)
    {
        var goal = TaskSubConfig.GetRow(sub_id)!;
        TaskSubCondition.ShowPicture(goal, tex_icon, tex_icon_sub);
        lbl_desc.Text = UtilsFunc.I18n(goal.desc);
        int progress = task_info?.CurrentProgress ?? 0;
        bool done = progress >= goal.demand, leads = !done && task_info is not { IsFinish: true } && goal.show_goto != 0;
        lbl_progress.Node.Active = lbl_points_desc.Node.Active = lbl_points.Node.Active = !done;
        spr_done.Active = done;
        spr_guide.Active = leads;
        lbl_points.Text = $"{goal.points}";
        lbl_progress.Text = $"{progress}/{goal.demand}";
        EventListener.Get(Node).onClick = _ => { if (leads) TaskDataManager.Instance.TaskGoto(goal, task_info); };
    }
}
