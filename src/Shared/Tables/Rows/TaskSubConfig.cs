using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A goal of a main task.</summary>
[ProtoContract]
public sealed class TaskSubConfig : TableRow<int, TaskSubConfig, TaskSubList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), Asset] public List<string> icon { get; set; } = [];
    [ProtoMember(3), Follows(nameof(Symbol))] public int icon_sub { get; set; }    // small picture on top; 0 = none
    [ProtoMember(4), TextKey("task.desc.{0}")] public string desc { get; set; } = "";
    [ProtoMember(5), Holds<GoalKind>] public int task_type { get; set; }
    [ProtoMember(6), RefersTo<MapConfig>] public int goto_map_id { get; set; }    // where it has to be reached; 0 = wherever the player is
    [ProtoMember(7), Holds<TaskGotoType>] public int goto_type { get; set; }
    [ProtoMember(8)] public int show_goto { get; set; }
    [ProtoMember(9)] public int goto_in_fog { get; set; }
    [ProtoMember(10)] public int goto_fog_first { get; set; }
    [ProtoMember(11)] public int goto_param { get; set; }
    [ProtoMember(12, IsPacked = true)] public int[] goto_param_list { get; set; } = [];
    [ProtoMember(13)] public int demand { get; set; }
    [ProtoMember(14)] public int target_ids { get; set; }    // what it is about, where that is not what leads there
    [ProtoMember(15)] public List<PBintArray> way_point { get; set; } = [];    // [x, y] each
    [ProtoMember(16)] public int points { get; set; }    // score on an event map
    [ProtoMember(17)] public int speed_cost { get; set; }    // gems for each missing one; 0: not for gems
    [ProtoMember(18)] public int no_task_id { get; set; }

    public override int Key => id;

    public GoalKind Kind => (GoalKind)task_type;

    /// <summary>The small picture that says what is to be done with the large one: clear, build, harvest, hand over. 0 = none.</summary>
    public int Symbol => Kind switch
    {
        GoalKind.Clear => 1,
        GoalKind.Repair or GoalKind.Place or GoalKind.Build => 2,
        GoalKind.Harvest => 3,
        GoalKind.HandIn or GoalKind.BuildForNeighbour => 4,
        _ => 0,
    };

    /// <summary>The row that the goal is about; 0 = any.</summary>
    public int Target => target_ids != 0 ? target_ids : goto_param;
}

/// <summary>What leads the player to the goal.</summary>
public enum TaskGotoType
{
    Market = 1,
    Build = 2,
    Resource = 3,
    ResourceByOutput = 4,
    Chest = 5,
    Map = 6,
    Bomb = 7,
    NPC = 8,
    ResourceGroup = 9,
    BuildGroup = 10,
    ByUniqueId = 11,
    MultipleId = 12,
}

[ProtoContract]
public sealed class TaskSubList : IRowList<TaskSubConfig>
{
    [ProtoMember(1)] public List<TaskSubConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TaskSubList))]
partial class TableModel;
