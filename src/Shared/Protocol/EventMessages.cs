using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(ToldEvents))]
[ProtoSerializable(typeof(Greetings))]
partial class MessageModel;

/// <summary>What only the server knows: of which events the player has heard that they have begun, but not yet that they are over.</summary>
[ProtoContract]
public sealed class ToldEvents : Extensible
{
    [ProtoMember(1)] public List<ToldEvent> Events { get; } = [];
}

/// <summary>What only the server knows: which windows have opened by themselves, or are about to.</summary>
[ProtoContract]
public sealed class Greetings : Extensible
{
    /// <summary>Until then the player is asked on the next arrival how the last event was.</summary>
    [ProtoMember(1)] public int AskedUntil { get; set; }

    /// <summary>The end of the season that has been announced.</summary>
    [ProtoMember(2)] public int Season { get; set; }

    /// <summary>The last warning that it ends: see <see cref="QuayMeadow.Shared.PassSeason.WarningAt"/>.</summary>
    [ProtoMember(3)] public int Warning { get; set; }
}

[ProtoContract]
public sealed class ToldEvent
{
    [ProtoMember(1)] public int Id { get; set; }
    [ProtoMember(2)] public int Begins { get; set; }
    [ProtoMember(3)] public int Ends { get; set; }
}
