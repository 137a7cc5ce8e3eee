using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(LuckyDrawList))]
partial class MessageModel;

/// <summary>What lay in the eggs of the Clover House.</summary>
[ProtoContract]
public sealed class LuckyDrawList : Extensible
{
    [ProtoMember(1)] public List<StructIDNum> DrawInfoes { get; } = [];
}
