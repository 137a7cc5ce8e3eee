using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(PiggyBank))]
partial class MessageModel;

/// <summary>What the player has saved in the piggy bank.</summary>
[ProtoContract]
public sealed class PiggyBank : Extensible
{
    [ProtoMember(1)] public int Progress { get; set; }
    [ProtoMember(2)] public int ConfigId { get; set; }
    [ProtoMember(3)] public int EndTime { get; set; }
}
