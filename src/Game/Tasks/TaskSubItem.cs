using Player;

namespace QuayMeadow.Game;

/// <summary>All about one task: who asks and why, what it gives, and each of its goals. Neighbours' own tasks are shown in it too.</summary>
public sealed class TaskSubItem : Component
{
    /// <summary>From this level on nobody has to be shown the button that leads to a goal.</summary>
    private const int Experienced = 10;

    /// <summary>Lies around the sheet; a tap closes the window.</summary>
    public Node Mask_item;
    public Label lblName, lblDesc, lbl_npc;
    public RawImage tex_npc;
    public RewardItemEx[] rewards;
    /// <summary>Mark what is worth coins, on an event's map that is open again.</summary>
    public RawImage[] exchange_signs;
    public TaskSubCondition[] sub_tasks_ui;

    private MainTask? shown;

    /// <summary>Its place among the sheets.</summary>
    public int subIndex { get; private set; }

    /// <param name="task">of the player's islands or of a neighbour; a new list has new ones: nothing is done for one that is shown already</param>
    /// <param name="index">its place among the sheets</param>
    public void SetData(MainTask task, int index)
    {
        subIndex = index;
        if (shown == task) return;
        shown = task;
        var row = TaskMainConfig.GetRow(task.ConfigId)!;
        var goals = row.Kind == TaskKind.Neighbour ? NpcTaskDataManager.Instance.GetAllSubTask(task) : TaskDataManager.Instance.GetSubTaskByMainTaskID(task);
        lblName.Text = UtilsFunc.I18n(row.name);
        lblDesc.Text = UtilsFunc.I18n(row.desc);
        var npc = NPCConfig.GetRow(row.npc_id);
        tex_npc.SetTexture(npc?.icon_round);
        lbl_npc.Text = npc == null ? "" : UtilsFunc.I18n(npc.name);
        RewardItemEx.Fill(rewards, TaskRewards.Of(row), tell: true);
        for (int i = 0; i < rewards.Length; i++)
        {
            exchange_signs[i].Node.Active = row.Kind == TaskKind.Special && ActivityRetroDataManager.Instance.GetExchangeCoinNum(row.map_id, rewards[i].item_id) > 0;
            exchange_signs[i].SetTexture(ActivityRetroDataManager.Instance.GetRetroCoin(row.map_id)?.icon);
        }

        for (int i = 0; i < sub_tasks_ui.Length; i++)
        {
            sub_tasks_ui[i].Node.Active = i < goals.Count;
            if (i < goals.Count) sub_tasks_ui[i].SetData(goals[i]);
        }
        var first = Array.Find(sub_tasks_ui, static it => it.Node.Active && it.btn_help.Active);
        foreach (var goal in sub_tasks_ui) goal.btn_help.SetButtonEffect(goal == first && PlayerDataManager.Instance.Player?.Level < Experienced, false);
        EventListener.Get(Mask_item).onClick = static _ =>
        {
            GUIManager.Instance.HideLayout(LayoutType.TaskView);
            GUIManager.Instance.HideLayout(LayoutType.NpcTaskView);
        };
    }

    /// <summary>What it gives and how far it is may be different the next time.</summary>
    protected override void OnDisable() => shown = null;
}
