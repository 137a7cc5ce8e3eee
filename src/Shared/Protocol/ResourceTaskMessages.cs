using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ResourceTaskList))]
partial class MessageModel;

/// <summary>How far the player is with clearing a map.</summary>
[ProtoContract]
public sealed class ResourceTaskList : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>1 = also the reward for all targets together has been given.</summary>
    [ProtoMember(2)] public int LastDraw { get; set; }

    [ProtoMember(3)] public List<ResourceTask> ResourceTasks { get; } = [];
}

[ProtoContract]
public sealed class ResourceTask : Extensible
{
    /// <summary>The group of resources that is to be cleared.</summary>
    [ProtoMember(1)] public int GroupId { get; set; }

    [ProtoMember(2)] public int CurrentNum { get; set; }

    /// <summary>1 = its reward has been given.</summary>
    [ProtoMember(3)] public int IsDraw { get; set; }
}
