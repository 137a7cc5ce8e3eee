using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(TaskList))]
[ProtoSerializable(typeof(FinishedTasks))]
partial class MessageModel;

/// <summary>Main tasks with their sub tasks.</summary>
[ProtoContract]
public sealed class TaskList : Extensible
{
    [ProtoMember(1)] public List<MainTask> MainTasks { get; } = [];
    [ProtoMember(2)] public List<SubTask> SubTasks { get; } = [];

    /// <summary>Main tasks that this reply finished.</summary>
    [ProtoMember(3, IsPacked = true)] public int[]? MainTaskIdsNewFinishs { get; set; }

    /// <summary>Sub tasks that this reply finished.</summary>
    [ProtoMember(4, IsPacked = true)] public int[]? SubTaskIsFinishs { get; set; }

    [ProtoMember(5)] public int Code { get; set; }
}

[ProtoContract]
public sealed class MainTask : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Its row in the main task table.</summary>
    [ProtoMember(2)] public int ConfigId { get; set; }

    [ProtoMember(3, IsPacked = true)] public int[]? SubTaskIds { get; set; }
    [ProtoMember(4)] public int MapId { get; set; }

    /// <summary>1 = the only main task of its map, 4 = a task of the maze.</summary>
    [ProtoMember(5)] public int TaskType { get; set; }
}

[ProtoContract]
public sealed class SubTask : Extensible
{
    [ProtoMember(1)] public int Id { get; set; }

    /// <summary>Its row in the sub task table.</summary>
    [ProtoMember(2)] public int ConfigId { get; set; }

    [ProtoMember(3)] public int CurrentProgress { get; set; }
    [ProtoMember(4)] public bool IsFinish { get; set; }

    /// <summary>The building stage that the guidance shows, 0 = none.</summary>
    [ProtoMember(5)] public int BuildingStage { get; set; }
}

/// <summary>Main tasks whose rewards have been taken.</summary>
[ProtoContract]
public sealed class FinishedTasks : Extensible
{
    [ProtoMember(1)] public List<int> ConfigIds { get; } = [];
}
