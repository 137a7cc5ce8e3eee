using ProtoBuf;

namespace Player;

[ProtoSerializable(typeof(HuntingAnswerList))]
partial class MessageModel;

/// <summary>How far the player is with those who ask something.</summary>
[ProtoContract]
public sealed class HuntingAnswerList : Extensible
{
    [ProtoMember(1)] public List<HuntingAnswer> HuntingAnswers { get; } = [];
}

[ProtoContract]
public sealed class HuntingAnswer : Extensible
{
    /// <summary>The building that asks, on its map.</summary>
    [ProtoMember(1)] public int ItemId { get; set; }

    /// <summary>1 = the answer just given was right.</summary>
    [ProtoMember(2)] public int IsAnswer { get; set; }

    /// <summary>The place of the current question: so many have been answered.</summary>
    [ProtoMember(3)] public int Question { get; set; }

    /// <summary>1 = there is one.</summary>
    [ProtoMember(4)] public int QuestionStatus { get; set; }
}
