using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ReversList))]
partial class MessageModel;

/// <summary>How the tiles of a map lie. Those that are not listed lie as before.</summary>
[ProtoContract]
public sealed class ReversList : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The row of the game.</summary>
    [ProtoMember(2)] public int Id { get; set; }

    [ProtoMember(3)] public List<ReversInfo> ReversInfoes { get; } = [];
}

[ProtoContract]
public sealed class ReversInfo : Extensible
{
    /// <summary>The tile, on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>The side that it shows.</summary>
    [ProtoMember(2)] public int Status { get; set; }
}
