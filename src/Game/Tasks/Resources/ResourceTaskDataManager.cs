namespace QuayMeadow.Game;

/// <summary>What is to be cleared on the map, and how far the player is with it.</summary>
public sealed class ResourceTaskDataManager : SessionSingleton<ResourceTaskDataManager>
{
    private List<ResourceTask> resource_task_list = [], finish_list = [];
    // asked for and not answered yet
    private List<ResourceTask> claimed = [];

    /// <summary>One target.</summary>
    public sealed class ResourceTask
    {
        /// <summary>The resource that stands for its group.</summary>
        public int tmp_id;
        /// <summary>The group.</summary>
        public int type;
        public int current_num, all_num;
        public bool is_draw;
        public int reward_id;

        public bool IsFinished => !is_draw && current_num >= all_num;
    }

    public int MapId { get; private set; }

    /// <summary>Whether there is nothing more to be had on the map.</summary>
    public bool LastDraw { get; private set; }

    /// <summary>What there is for all targets together.</summary>
    public int RewardId { get; private set; }

    /// <summary>Rewards wait for the window.</summary>
    public bool IsHaveFinish { get; set; }

    public List<ResourceTask> ResourceTaskList
    {
        get
        {
            if (resource_task_list.Count == 0) Init();
            return resource_task_list;
        }
    }

    [Reply("resource_task_list", order: 1)]
    public void RpResourceTask(Player.ResourceTaskList data)
    {
        if (data.MapId != MapId) Build(data.MapId);
        foreach (var task in resource_task_list)
            if (data.ResourceTasks.Find(it => it.GroupId == task.type) is { } known) (task.current_num, task.is_draw) = (known.CurrentNum, known.IsDraw == 1);
        LastDraw = data.LastDraw == 1;
        // what is still to be done comes first, what is over last
        resource_task_list = [.. resource_task_list.OrderBy(static it => it.is_draw ? 2 : it.IsFinished ? 1 : 0)];
        DetectionAccomplish();
        EventManager.Instance.PostEvent(EventConfig.RESOURCE_TASK_UPDATE);
    }

    /// <summary>Begins with the map that is shown, before the server has said anything.</summary>
    public new void Init() => Build(MapManager.Instance.CurMapId);

    /// <summary>Opens the window when a target has been reached, unless something else has the player's attention.</summary>
    public void DetectionAccomplish()
    {
        finish_list = resource_task_list.FindAll(it => it.IsFinished && !claimed.Contains(it));
        IsHaveFinish = finish_list.Count > 0;
        if (IsHaveFinish && !StoryDataManager.Instance.IsCurrentStoryPlaying() && MapManager.Instance.IsLoginFinish) ResourceTaskView.Show(MapId);
    }

    public List<ResourceTask> GetAwardList() => finish_list;

    /// <summary>Takes the rewards of all targets that were found to be reached.</summary>
    public void ReceiveAwardItem()
    {
        if (finish_list.Count > 0) ReceiveAward(string.Join('|', finish_list.Select(static it => it.type)));
    }

    /// <param name="group_id">the groups of the targets, with a | between them</param>
    public void ReceiveAward(string group_id)
    {
        claimed = finish_list;
        finish_list = [];
        NetworkManager.Instance.Request("resource_task_claim", new() { { "group_id", group_id }, { "map_id", MapId } }, Answered, Answered);
        void Answered() => claimed = [];
    }

    private void Build(int map_id)
    {
        MapId = map_id;
        var row = ResourceTaskConfig.GetRow(map_id);
        RewardId = row?.last_reward ?? 0;
        resource_task_list = row == null ? [] : [.. row.achieve_target.Select((target, i) =>
            new ResourceTask { type = target.group_id, all_num = target.count, reward_id = row.reward[i], tmp_id = row.tmp_id[i] })];
    }
}
