using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>A question with its answers, of which A is right. Players see them shuffled.</summary>
[ProtoContract]
public sealed class TargetingSubQuestionConfig : TableRow<int, TargetingSubQuestionConfig, TargetingSubQuestionList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2), TextKey("question.{0}")] public string key_question { get; set; } = "";
    [ProtoMember(3), TextKey("question.{0}.a")] public string key_answer_A { get; set; } = "";
    [ProtoMember(4), TextKey("question.{0}.b")] public string key_answer_B { get; set; } = "";
    [ProtoMember(5), TextKey("question.{0}.c")] public string key_answer_C { get; set; } = "";
    [ProtoMember(6), TextKey("question.{0}.d")] public string key_answer_D { get; set; } = "";
    [ProtoMember(8)] public int hp { get; set; }    // points that the right answer takes off whoever asks

    public override int Key => id;

    /// <summary>The texts of the answers: 0 = A.</summary>
    public string[] Answers => [key_answer_A, key_answer_B, key_answer_C, key_answer_D];
}

[ProtoContract]
public sealed class TargetingSubQuestionList : IRowList<TargetingSubQuestionConfig>
{
    [ProtoMember(1)] public List<TargetingSubQuestionConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TargetingSubQuestionList))]
partial class TableModel;
