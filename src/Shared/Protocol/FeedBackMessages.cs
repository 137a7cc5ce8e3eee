using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(EvaluateScoreInfo))]
partial class MessageModel;

/// <summary>How everybody liked an event's map.</summary>
[ProtoContract]
public sealed class EvaluateScoreInfo : Extensible
{
    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The average for each question.</summary>
    [ProtoMember(2, IsPacked = true)] public float[]? Scores { get; set; }
}
