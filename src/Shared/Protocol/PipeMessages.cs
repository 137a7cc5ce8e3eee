using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(PipeInfo))]
partial class MessageModel;

/// <summary>How far the player is with the pipes of a map.</summary>
[ProtoContract]
public sealed class PipeInfo : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>Levels through which the water runs: the place of the next one, too.</summary>
    [ProtoMember(2)] public int FinishGames { get; set; }
}
