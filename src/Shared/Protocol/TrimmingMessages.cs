using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(TrimmingList))]
partial class MessageModel;

/// <summary>New or changed statues.</summary>
[ProtoContract]
public sealed class TrimmingList : Extensible
{
    [ProtoMember(1)] public List<Trimming> Trimmings { get; } = [];
}

/// <summary>What a statue wears.</summary>
[ProtoContract]
public sealed class Trimming : Extensible
{
    /// <summary>The statue on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>A piece for each slot; 0 for none.</summary>
    [ProtoMember(2, IsPacked = true)] public int[] ItemIds { get; set; } = [];

    /// <summary>Gifts that have been taken, as places in the row's list.</summary>
    [ProtoMember(3, IsPacked = true)] public List<int> ClaimedIndexs { get; } = [];
}
