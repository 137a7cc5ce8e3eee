using ProtoBuf;
using QuayMeadow.Shared;

namespace Player;

[ProtoSerializable(typeof(EvaluateScoreInfo))]
partial class MessageModel;

/// <summary>How everybody liked an event's map.</summary>
[ProtoContract]
public sealed class EvaluateScoreInfo : Extensible
{
    /// <summary>Seconds after its end in which an event is still fresh in the player's mind.</summary>
    public const int Fresh = 2 * Calendar.Day;

    [ProtoMember(1)] public int MapId { get; set; }

    /// <summary>The average for each question.</summary>
    [ProtoMember(2, IsPacked = true)] public float[]? Scores { get; set; }
}
