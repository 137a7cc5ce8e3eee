using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(MazeShop))]
partial class MessageModel;

/// <summary>What the maze offers for its leaves.</summary>
[ProtoContract]
public sealed class MazeShop : Extensible
{
    /// <summary>When there are other offers.</summary>
    [ProtoMember(1)] public int EndTime { get; set; }

    /// <summary>Rows of the trades; a count of 0 marks what has been taken.</summary>
    [ProtoMember(2)] public List<StructIDNum> TradeInfoes { get; } = [];
}
