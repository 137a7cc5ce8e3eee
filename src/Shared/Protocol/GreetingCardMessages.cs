using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(GreetingCardList))]
partial class MessageModel;

/// <summary>Cards that are new or have changed; the others stay.</summary>
[ProtoContract]
public sealed class GreetingCardList : Extensible
{
    [ProtoMember(1)] public List<GreetingCard> GreetingCards { get; } = [];
}

/// <summary>The card that stands on an easel.</summary>
[ProtoContract]
public sealed class GreetingCard : Extensible
{
    /// <summary>The kind of easel: each holds one card.</summary>
    [ProtoMember(1)] public int ResourceId { get; set; }

    /// <summary>Who wrote it and when, joined by "|".</summary>
    [ProtoMember(2)] public string Label { get; set; } = "";

    /// <summary>Seven numbers joined by "|": greeting, four lines (-1 = none), sender, picture.</summary>
    [ProtoMember(3)] public string Content { get; set; } = "";
}
