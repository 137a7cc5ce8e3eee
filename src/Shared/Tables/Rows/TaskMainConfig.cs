using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A main task and what follows it.</summary>
[ProtoContract]
public sealed class TaskMainConfig : TableRow<int, TaskMainConfig, TaskMainList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Holds<TaskStart>] public int type { get; set; }
    [ProtoMember(3, IsPacked = true)] public int[] condition { get; set; } = [];    // the tasks before it, or a level
    [ProtoMember(4), RefersTo<MapConfig>] public int map_id { get; set; }
    [ProtoMember(7), Holds<TaskKind>] public int task_type { get; set; }
    [ProtoMember(8, IsPacked = true), RefersTo<TaskMainConfig>] public int[] next_task { get; set; } = [];
    [ProtoMember(9, IsPacked = true), RefersTo<TaskSubConfig>] public int[] sub_task_ids { get; set; } = [];
    [ProtoMember(10), Goods] public List<PBintArray> reward_ids { get; set; } = [];    // by reward tier
    [ProtoMember(11), ParallelTo(nameof(reward_ids))] public List<PBintArray> reward_nums { get; set; } = [];
    // scores at which the rewards of an event map are reached
    [ProtoMember(12, IsPacked = true)] public int[] reward_points { get; set; } = [];
    [ProtoMember(13, IsPacked = true), Goods] public int[] task_reward_id { get; set; } = [];
    [ProtoMember(14, IsPacked = true), ParallelTo(nameof(task_reward_id))] public int[] task_reward_num { get; set; } = [];
    [ProtoMember(15), RefersTo<NPCConfig>] public int npc_id { get; set; }
    [ProtoMember(16)] public string note { get; set; } = "";
    [ProtoMember(17), TextKey("task.name.{0}")] public string name { get; set; } = "";
    [ProtoMember(18), TextKey("task.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(20, IsPacked = true), LeftBehind] public int[] change_to_id { get; set; } = [];
    [ProtoMember(21, IsPacked = true), RefersTo<MapChestModelConfig>] public int[] chest_model_id { get; set; } = [];

    public override int Key => id;

    public TaskStart Start => (TaskStart)type;
    public TaskKind Kind => (TaskKind)task_type;

    public bool IsTooEarly(int level) => Start == TaskStart.Level && level < condition[0];
}

/// <summary>What a main task waits for.</summary>
public enum TaskStart
{
    /// <summary>It is there when the player first comes to its map.</summary>
    Arrival = 0,
    /// <summary>The rewards of all its conditions have been taken.</summary>
    AfterAll = 1,
    /// <summary>The reward of one of them has been taken.</summary>
    AfterAny = 2,
    Level = 4,
}

public enum TaskKind { Ordinary = 0, EventMap = 1, Special = 2, Neighbour = 3, Maze = 4 }

[ProtoContract]
public sealed class TaskMainList : IRowList<TaskMainConfig>
{
    [ProtoMember(1)] public List<TaskMainConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TaskMainList))]
partial class TableModel;
