using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(RiftMapData))]
[ProtoSerializable(typeof(RiftKeyList))]
partial class MessageModel;

/// <summary>What an island is this time that is another one each time: the rift, or the maze.</summary>
[ProtoContract]
public sealed class RiftMapData : Extensible
{
    /// <summary>0 = there has been none yet.</summary>
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The key that opened it.</summary>
    [ProtoMember(2)] public int KeyId { get; set; }

    [ProtoMember(3)] public RIFT_STATUS Status { get; set; }

    /// <summary>Since when it is open; while it is not, when the next one can be opened.</summary>
    [ProtoMember(4)] public int Time { get; set; }

    [ProtoMember(5)] public List<RiftGroupData> ReplaceGroups { get; } = [];

    /// <summary>New resources of single things, by their ids on the map.</summary>
    [ProtoMember(6)] public List<DictIntInt> ReplaceSingles { get; } = [];
}

public enum RIFT_STATUS
{
    LOCKED = 0,
    OPENED = 1,

    /// <summary>Open still, and the reward for being quick has been paid.</summary>
    REWARDED = 2,
}

/// <summary>What the things of one group have become.</summary>
[ProtoContract]
public sealed class RiftGroupData : Extensible
{
    [ProtoMember(1)] public int GroupId { get; set; }

    /// <summary>The type of resource that stands in the place of each kind.</summary>
    [ProtoMember(2)] public List<DictIntInt> ReplaceRes { get; } = [];
}

[ProtoContract]
public sealed class DictIntInt : Extensible
{
    [ProtoMember(1)] public int Key { get; set; }
    [ProtoMember(2)] public int Value { get; set; }
}

/// <summary>The keys that lie at the gate, a place each.</summary>
[ProtoContract]
public sealed class RiftKeyList : Extensible
{
    [ProtoMember(1)] public List<RiftKeyInfo> RiftKeyInfoes { get; } = [];
}

[ProtoContract]
public sealed class RiftKeyInfo : Extensible
{
    /// <summary>The number of the place.</summary>
    [ProtoMember(1)] public int Index { get; set; }

    [ProtoMember(2)] public int KeyId { get; set; }

    /// <summary>From then on it can be used.</summary>
    [ProtoMember(3)] public int RefreshTime { get; set; }
}
