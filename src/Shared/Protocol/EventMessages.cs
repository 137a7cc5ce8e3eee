using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ToldEvents))]
partial class MessageModel;

/// <summary>What only the server knows: of which events the player has heard that they have begun, but not yet that they are over.</summary>
[ProtoContract]
public sealed class ToldEvents : Extensible
{
    [ProtoMember(1)] public List<ToldEvent> Events { get; } = [];
}

[ProtoContract]
public sealed class ToldEvent
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Begins { get; set; }
    [ProtoMember(3)] public int Ends { get; set; }
}
