using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(Fte))]
partial class MessageModel;

/// <summary>The stories that the player has begun.</summary>
[ProtoContract]
public sealed class Fte : Extensible
{
    [ProtoMember(1)] public List<FteItem> FteItems { get; } = [];
}

[ProtoContract]
public sealed class FteItem : Extensible
{
    /// <summary>The story's row.</summary>
    [ProtoMember(1)] public int Node { get; set; }

    /// <summary>1 = told to its end.</summary>
    [ProtoMember(2)] public int IsFinish { get; set; }
}
