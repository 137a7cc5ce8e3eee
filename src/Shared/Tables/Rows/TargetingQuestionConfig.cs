using ProtoBuf;

namespace QuayMeadow.Shared;

/// <summary>What an owl asks, one question after the other.</summary>
[ProtoContract]
public sealed class TargetingQuestionConfig : TableRow<int, TargetingQuestionConfig, TargetingQuestionList>
{
    [ProtoMember(1)] public int id { get; set; }
    [ProtoMember(2)] public string note { get; set; } = "";
    [ProtoMember(3, IsPacked = true), RefersTo<TargetingSubQuestionConfig>(Required = true)] public int[] sub_question_ids { get; set; } = [];
    // told after the last right answer, and after each wrong one
    [ProtoMember(4), RefersTo<StoryConfig>] public int story_pass { get; set; }
    [ProtoMember(5), RefersTo<StoryConfig>] public int story_fail { get; set; }

    public override int Key => id;
}

[ProtoContract]
public sealed class TargetingQuestionList : IRowList<TargetingQuestionConfig>
{
    [ProtoMember(1)] public List<TargetingQuestionConfig> configs { get; set; } = [];
}

[ProtoSerializable(typeof(TargetingQuestionList))]
partial class TableModel;
