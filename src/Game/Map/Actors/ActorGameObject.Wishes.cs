using static QuayMeadow.Game.NpcTaskDataManager;

namespace QuayMeadow.Game;

// What those who live on the islands want of the player: a sign over them tells it, and a tap asks.
public sealed partial class ActorGameObject
{
    private NpcTaskBubble? npc_task_bubble;

    private bool HasTask => m_data is { npc_task_id: > 0, npc_task_story_id: > 0 };

    private bool IsTrader => NPCConfig.GetRow(GetConfigID()) is { IsTrader: true };

    /// <summary>For goods.</summary>
    public bool IsWaiting => m_data.status > 0;

    /// <summary>Whether a tap on them leads anywhere.</summary>
    public bool HasWish => IsWaiting || IsTrader || HasTask || SpeaksFor.Alive();

    /// <summary>Whether there is an errand to run for them; <see cref="NpcTaskState.Claimed"/> when there is none.</summary>
    public NpcTaskState TaskState => HasTask ? NpcTaskDataManager.Instance.GetNpcTaskState(m_data.npc_task_id, m_data.npc_task_story_id) : NpcTaskState.Claimed;

    public override bool IsCalling => IsWaiting || HasTask;

    /// <summary>What they have come with: a tap on them is one on it.</summary>
    public BaseGameObject? SpeaksFor { get; set; }

    public override void OnClick()
    {
        if (SpeaksFor.Alive()) SpeaksFor.OnClick();
        else if (IsWaiting) ShowNeeds();
        else if (IsTrader) TraderView.Show(GetID());
        else if (TaskState != NpcTaskState.Claimed) OnCheckNpcTaskClick();
        else Chat();
    }

    public override void OnRecordChanged() => npc_task_bubble?.Refresh();

    protected override void OnLateUpdate()
    {
        SayWhatWaits();
        bool wanted = IsCalling && !MapManager.Instance.is_current_visit && GUIManager.IsShow(LayoutType.MainMenuView) && !m_data.IsInFog();
        if (wanted && npc_task_bubble == null) npc_task_bubble = NpcTaskBubble.Show(this);
        npc_task_bubble?.Node.Active = wanted;
    }

    private void ClearTaskBubble()
    {
        npc_task_bubble?.Return();
        npc_task_bubble = null;
    }

    private void ShowNeeds()
    {
        int npc = GetConfigID();
        var asked = TaskSubConfig.config.Values.FirstOrDefault(it => it.Kind == GoalKind.BuildForNeighbour && it.goto_param == npc);
        if (asked != null && NPCConfig.GetRow(npc) is { } row) BuildBuildingsView.Show(row, asked, m_data.id);
    }

    /// <summary>They tell what it is about, the first time; then their errand is the player's.</summary>
    private void OnCheckNpcTaskClick()
    {
        var (tasks, stories) = (NpcTaskDataManager.Instance, StoryDataManager.Instance);
        int story = m_data.npc_task_story_id;
        var state = TaskState;
        stories.TriggerStoryByID(story, one_time_only: true, 0);
        if (state == NpcTaskState.CanAccept && StoryConfig.GetRow(story) is { } row) stories.Save(row, 1, m_data.npc_task_id);
        else if (tasks.GetNpcTask(m_data.npc_task_id) is { } task) GUIManager.Instance.ShowLayout<NpcTaskView>(view => view.SetData(task, story));
    }
}
